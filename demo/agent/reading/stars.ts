/** "5 stars", as merchants write it. */
export const STARS = '(?:[1-5]|one|two|three|four|five) ?(?:stars?|⭐|★)|[★⭐]+|[1-5]\\/5'
const NUMBERS = ['one', 'two', 'three', 'four', 'five']

export function countStars(stars: string): number {
  const signs = stars.match(/[★⭐]/g)?.length ?? 0
  return Number(/[1-5]/.exec(stars)?.[0]) || NUMBERS.indexOf(/\p{L}+/u.exec(stars)?.[0] ?? '') + 1 || signs
}
