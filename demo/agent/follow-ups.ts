import { guessedIn } from './hearing'
import { partIn } from './parts'
import { LIGHT_WISHES } from './wishes'
import type { Reply } from './wishes/wish'

/** The last wish that changed the design. */
export interface Earlier {
  words: string
  /** It shows on all pages. */
  isEverywhere: boolean
}

const SLIGHTLY = '(?:(?:a|an|little|bit|touch|shade|slightly|even|much|still) )*'
const MORE = `(${SLIGHTLY}(?:less \\p{L}+|\\p{L}+er))(?: please)?[\\s.!?]*$`
const START = '^\\W*(?:(?:and|now|but|then|please|can you|could you) )*'

/** "A little darker", "and bigger". */
const MORE_OF_IT = new RegExp(`${START}${MORE}`, 'iu')
/** "Make them a bit smaller", "show it again". */
const WITH_IT = new RegExp(
  `${START}(?:make (?:it|them|that|those)(?= ${MORE})|(?:show|hide|remove|bring|move|put) (?:it|them|that|those)(?! on))`,
  'iu',
)
/** "Now the same for the cart page". */
const SAME = new RegExp(`${START}(?:do |make )?(?:the )?same (?:for|on|in|with|to) (?:the |my )?([^.!?]+)`, 'i')
const PAGE = /\b(?:home|product|category|cart|wishlist|profile|orders?|search|sign-in|login) ?(?:page|screen)\b/i

/** The whole wish of a short message that goes on with the one before it; null for any other message. */
export function goingOn(message: string, { words }: Earlier): string | null {
  const wish = sameFor(message, words) ?? withPart(message, partIn(words)?.name)
  return wish && wish !== words && guessedIn(LIGHT_WISHES, wish) ? wish : null
}

function sameFor(message: string, earlier: string): string | undefined {
  const [, other] = SAME.exec(message) ?? []
  const [old] = PAGE.test(other ?? '') ? (PAGE.exec(earlier) ?? []) : [partIn(earlier)?.said]
  return other && old && earlier.replace(old, other)
}

function withPart(message: string, part: string | undefined): string | undefined {
  const [, more] = MORE_OF_IT.exec(message) ?? []
  if (!part) return undefined
  if (more) return `Make the ${part} ${more}`
  return WITH_IT.test(message) ? message.replace(/\b(?:it|them|that|those)\b/i, `the ${part}`) : undefined
}

/** What was changed on all pages is on that one too. */
export function isThereToo(message: string, { isEverywhere }: Earlier): Reply | undefined {
  const page = PAGE.exec(SAME.exec(message)?.[1] ?? '')?.[0]
  if (!page || !isEverywhere) return undefined
  return { text: `The last change holds for all pages, so the ${page.toLowerCase()} has it already.` }
}
