import { type JsonRecord, recordsIn, textOr } from '#shared/records'
import { capital, dataOf, designOf, homeSections, sectionOf, topOf } from './design'
import type { Asked, Wish } from './wish'

/** What a strip of icons says about the shop, by its icon, and the wish that adds it. */
const FACTS = [
  { name: 'phone number', said: /phone/i, icon: 'call-outline', add: 'Add our phone number' },
  { name: 'e-mail address', said: /mail/i, icon: 'mail-outline', add: 'Where do customers find our e-mail address?' },
  { name: 'address', said: /address/i, icon: 'location-outline', add: 'Add our address' },
  { name: 'opening hours', said: /hours|times|open/i, icon: 'time-outline', add: 'Add our opening hours' },
] as const

const FACT =
  '(?:the |my |our )?((?:tele)?phone(?: number)?|(?:e-?mail )?address|opening (?:hours|times)|business hours|hours)'
/** "That line with the hours". */
const ITS_LINE = '(?:(?:the|that|this) (?:line|text|bit|part|row|thing) (?:with|about|of) )?'
const IN_APP = '(?: (?:in|on|from) (?:the|my) (?:app|home ?page))?(?: (?:there|right|correct|now))*[\\s.!?]*$'

/** The phone number, address and opening hours that stand in the app already. */
export const shopFactWishes: Wish[] = [
  {
    like: ['Remove our phone number', 'Take off the opening hours'],
    hears: [
      new RegExp(
        `^\\W*(?:please |can you )*(?:hide|remove|delete|take (?:off|out|away)) ${ITS_LINE}${FACT}${IN_APP}`,
        'i',
      ),
    ],
    async *fulfil(asked) {
      const { name, icon } = factNamed(asked.said[0])
      const there = yield* itemWith(asked, icon)
      if (!there) return { text: `Your home page does not show any ${name}.` }
      const items = there.items.filter((item) => item !== there.item)
      yield* asked.use('update_block', { blockId: there.blockId, data: { items } })
      return { text: `“${there.text}” is gone from your home page.`, updated: `No ${name}` }
    },
  },
  {
    like: ['Move the opening hours to the top', 'Put our phone number at the end of the page'],
    hears: [
      new RegExp(
        `^\\W*(?:(?:please|can you|could you|no|i meant?|move|put|show|have|i want)\\W+)*${FACT}[,.]? (?:should (?:be|stand|go) |must (?:be|stand|go) )?(?:(?:right|further) )?(?:to|at|on) (?:the )?(?:very )?(?:(top|start)|end|bottom)(?: of (?:the|my) (?:app|(?:home ?|front |first )?page))?(?: please)?[\\s.!?]*$`,
        'i',
      ),
    ],
    async *fulfil(asked) {
      const { name, icon, add } = factNamed(asked.said[0])
      const there = yield* itemWith(asked, icon)
      if (!there) return { text: '', comesTo: add }
      const sections = homeSections(yield* designOf(asked))
      const [place, toPosition] = asked.said[1] ? ['top', topOf(sections)] : ['end', sections.length - 1]
      const text = `“${there.text}” stands at the ${place} of your home page`
      if (sections[toPosition]?.id === there.blockId) return { text: `${text} already.`, isSo: true }
      yield* asked.use('move_block', { blockId: there.blockId, toPosition })
      const beside = there.items.length > 1 ? ', with the others beside it' : ''
      return { text: `${text} now${beside}.`, updated: `${capital(name)} at the ${place}` }
    },
  },
  {
    like: ['What is our phone number?', 'When are we open?'],
    hears: [
      new RegExp(
        `^\\W*(?:(?:where|what|which)(?:'?s| is| are)|where do (?:customers|people) (?:see|find)|is|are|do i have|does it (?:say|show)) ${FACT}${IN_APP}|^\\W*when are we (open)[\\s?]*$|^\\W*${FACT} (?:is|are|has|have)(?: been)? (?:wrong|old|outdated|changed|not right|incorrect)\\W*$`,
        'i',
      ),
    ],
    async *fulfil(asked) {
      const { icon, add } = factNamed(asked.said.find(Boolean))
      const there = yield* itemWith(asked, icon)
      return there
        ? {
            text: `Your home page says “${there.text}”. What should it say instead?`,
            completes: `Change the text “${there.text}” to “…”`,
          }
        : { text: '', comesTo: add }
    },
  },
]

const factNamed = (said = '') => FACTS.find((fact) => fact.said.test(said)) ?? FACTS[0]

/** The section that has that icon, and what stands beside it. */
async function* itemWith(asked: Asked, icon: string) {
  for (const type of ['InfoStrip', 'SocialProof']) {
    const section = yield* sectionOf(asked, type)
    const items: JsonRecord[] = section ? recordsIn((yield* dataOf(asked, section.id)).items) : []
    const item = items.find((one) => one.icon === icon)
    if (section && item) return { blockId: section.id, items, item, text: textOr(item.text) || textOr(item.title) }
  }
  return undefined
}
