let idCounter = 0

/** Returns a unique block id such as "text-block-mgq3x8k20". The counter separates ids from the same millisecond. */
export function newId(type: string): string {
  const kebab = type.replace(/[A-Z]/g, (letter, index) => (index ? '-' : '') + letter.toLowerCase())
  return `${kebab}-${Date.now().toString(36)}${(idCounter++ % 1296).toString(36)}`
}
