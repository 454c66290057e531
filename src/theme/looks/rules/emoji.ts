// Excludes ©, ® and ™, which Unicode counts as pictographs.
const EMOJI = /(?![©®™])\p{Extended_Pictographic}/u

export function findEmoji(text = ''): string | null {
  return EMOJI.exec(text)?.[0] ?? null
}
