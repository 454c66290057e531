let idCounter = 0

/** Returns a new section id. All types share one counter, so that two made in the same millisecond differ. */
export function newId(type: string): string {
  const kebab = type.replace(/[A-Z]/g, (letter, at) => (at ? '-' : '') + letter.toLowerCase())
  return `${kebab}-${Date.now().toString(36)}${(idCounter++ % 1296).toString(36)}`
}
