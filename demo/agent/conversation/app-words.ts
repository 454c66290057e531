import { parseJson, recordOr, recordsIn, textOr } from '#shared/records'
import { partIn } from '../learning/traits'
import type { Step, ToolAnswer } from '../script'
import { isLook } from './other-words'
import { ASKS, NOW } from './placed-words'

export type Asking<Value> = AsyncGenerator<Step, Value, ToolAnswer | undefined>

export async function* look(call: string, args = {}): Asking<ReturnType<typeof recordOr>> {
  const answered: ToolAnswer | undefined = yield { call, with: args }
  return recordOr(parseJson(answered?.failed ? '' : (answered?.text ?? '')))
}

/**
 * The wish for other words in place of those that the app brings along, which merchants name without quotes: "add to cart
 * should be add to basket". After talk of the tabs, "shop should be beans" names one of them.
 */
export async function* withAppWords(
  message: string,
  { tabs, earlier }: { tabs: readonly string[]; earlier: string },
): Asking<string | undefined> {
  // "Change home to start and cart to bag".
  const [, first = '', second = ''] = TWO_CHANGES.exec(message) ?? []
  const both = first
    ? [yield* withAppWords(first, { tabs, earlier }), yield* withAppWords(`change ${second}`, { tabs, earlier })]
    : []
  if (both[0] && both[1]) return `${both[0]} and ${both[1].charAt(0).toLowerCase()}${both[1].slice(1)}`
  for (const { old: named, next } of rewordingsIn(message.replace(AND, '').replace(ON_BUY_BUTTON, 'add to cart'))) {
    const old = named.replace(/ (?:button|tab)$/i, '')
    if (!old || isLook(next) || IS_NO_NAME.test(next)) continue
    // They stand in many places.
    if (/^(?:cart|wishlist|orders)$/i.test(old)) return `Call the ${old.toLowerCase()} “${next}”`
    const tab = tabs.find((label) => label.toLowerCase() === old.toLowerCase())
    if (
      tab &&
      (/\b(?:tab|called|change|rename)\b/i.test(message) || /^Rename /.test(earlier) || partIn(earlier) === 'tab bar')
    )
      return `Rename ${tab} to “${next}”`
    if (!/\S \S/.test(old) && !NAMES_WORD.test(message)) continue
    const { keys } = yield* look('get_copy_keys', { search: old, limit: 200 })
    const isThere = recordsIn(keys).some(({ en }) => textOr(en).toLowerCase() === old.toLowerCase())
    // "Change shop now to order now" asks for no order of the sections, whether the app says so or not.
    if (isThere || IS_WORDING.test(old)) return `Change the text “${old}” to “${next}”`
  }
  return undefined
}

const IS_WORDING =
  /^(?:shop|buy|order|view|see|show|learn|discover|read|get|book|join|start) (?:now|all|more|it|them|here|today|everything)$/i
/** "The cart should be on the left", "change home to look nicer". */
const IS_NO_NAME =
  /^(?:look|feel|be|on|in|at|below|above|under|next|first|last|gone|hidden|there|away|from|for|shown|sorted|the same)\b/i
const TWO_CHANGES = /^(\W*(?:change|rename) [^"“”]+? to [^"“”]+?),? and ([^"“”]+? to [^"“”]+)$/i
/** "Change the text on the buy button to …". */
const ON_BUY_BUTTON = /\b(?:the )?(?:text|words?|wording) (?:on|of|in) the (?:buy|cart|add to cart) button\b/i
const AND = /^\W*(?:(?:and|also|then|now|plus)\W+)+/i
const NAMES_WORD = /\b(?:words?|text|button|label)\b/i

const aFew = (name: string) => `["“]?(?<${name}>[^"“”,.]{2,40}?)["”]?`
const SAID =
  '(?:the |my )?(?:(?:words?|text|button|label|tab|title|heading|headline|name(?! (?:of|for|on|in|under|below|at|to)\\b))(?: text| that says| called)? )?'
const CHANGE = new RegExp(`^\\W*${ASKS}(?:change|replace|rename|swap|turn) ${SAID}`, 'i')
const END = `(?:,? (?:please|pls|instead|${NOW}|everywhere))*[\\s.!?]*$`
const REWORDS = [
  `^\\W*where it (?:says|reads) ${aFew('old')},? (?:i want|i'd like|write|put|say) ${aFew('next')}${END}`,
  `^\\W*${SAID}${aFew('old')}(?: button| tab)? (?:should|must|could) (?:be called|be|say|read) ${aFew('next')}${END}`,
  `^\\W*(?:i (?:want|need|would like|should like)|i'd like) ${SAID}${aFew('old')}(?: button| tab)? to (?:say|read|be called) ${aFew('next')}${END}`,
  `^\\W*${ASKS}(?:can|could|let|have|make) ${SAID}${aFew('old')}(?: button| tab)? (?:say|read|be called) ${aFew('next')}${END}`,
  `^\\W*${ASKS}(?:(?:say|write|use|put|make it)(?: the word)? )?${aFew('next')},? (?:instead of|(?:and )?not) ${SAID}${aFew('old')}[\\s.!]*$`,
].map((pattern) => new RegExp(pattern, 'i'))

/** What may stand for what. "Change add to cart to add to bag" has three places where the new words can begin. */
export function rewordingsIn(message: string): { old: string; next: string }[] {
  const [start = ''] = CHANGE.exec(message) ?? []
  const pair = message.slice(start.length).replace(new RegExp(END, 'i'), '').replace(/["“”]/g, '')
  // "Turn just arrived into a grid" gives no new name.
  const cuts = start ? [...pair.matchAll(/ (?:to|into(?! an? )|with|by|for) /gi)].reverse() : []
  return [
    ...cuts.map((cut) => ({ old: pair.slice(0, cut.index), next: pair.slice(cut.index + cut[0].length) })),
    ...REWORDS.flatMap((pattern) => {
      const { old, next } = pattern.exec(message)?.groups ?? {}
      return old && next ? { old, next } : []
    }),
  ].filter(({ old, next }) => old.length <= LONGEST && next.length <= LONGEST && !/[,.]/.test(old + next))
}
const LONGEST = 40
