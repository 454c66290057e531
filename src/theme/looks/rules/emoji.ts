// Unicode counts ©, ® and ™ as pictographs, but they are ordinary text.
const EMOJI = /(?![©®™])\p{Extended_Pictographic}/u

/** Returns the first emoji in a text; null when there is none. */
export function findEmoji(text = ''): string | null {
  return EMOJI.exec(text)?.[0] ?? null
}
