import { countStars, STARS } from '../reading/stars'

/** "And 5 stars", "put hers first" after a review was told. */
export function moreOfReview(message: string, told: string): string | undefined {
  const [, name, text] = /^Review by ([^:,]+)(?:, [1-5] stars)?: (.+)$/s.exec(told) ?? []
  if (!name) return undefined
  const [, stars] = STARS_ALONE.exec(message) ?? []
  if (stars) return `Review by ${name}, ${countStars(stars)} stars: ${text}`
  return HERS_FIRST.test(message) ? `Put the review by ${name} first` : undefined
}
const STARS_ALONE = new RegExp(
  `^\\W*(?:(?:and|also|with|it was|it had|she|he|they|gave|us|me|it)\\W+)*(${STARS})(?: too| please)?[\\s.!]*$`,
  'iu',
)
const HERS_FIRST =
  /^\W*(?:(?:and|please|can you|now)\W+)*(?:put|show|move) (?:hers|his|theirs|her|him|it|that(?: one)?|this(?: one)?|the new one) (?:first|(?:at|to) the (?:top|front|start|beginning))\W*$/i
