// The signs for copyright and trade marks are pictures to the standard, but words to a reader.
const EMOJI = /(?![©®™])\p{Extended_Pictographic}/u

/** The first emoji of a text; null without one. */
export function findEmoji(text = ''): string | null {
  return EMOJI.exec(text)?.[0] ?? null
}
