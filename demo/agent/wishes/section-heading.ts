import { type JsonRecord, recordOr, textOr } from '#shared/records'
import { ANY_COLOUR_SAID, inWords, seenOn } from './colour-names'
import { capital, dataOf, designOf } from './design'
import { inShort, sectionNamed } from './section-names'
import { stepped } from './sizes'
import type { Asked, Fulfilment, Wish } from './wish'
import { HEADINGS } from './words'

/** "The headings" are all of them, whichever section was spoken of before. */
const HEADING = /^.*\b(?:heading|title|headline) (?:of|on|in|over|above|from)\b/i
const NAMED = '(["“][^"”]{2,60}["”](?= section)|reviews|categories|questions|bestsellers)(?: section)?'

/** The heading of one section, which can differ from the others. */
export const sectionHeadingWishes: Wish[] = [
  {
    like: ['Make the heading of the “Kind words” section bigger', 'A smaller title on the “Kind words” section'],
    hears: ['big(?:ger)?|larger?|(small(?:er)?)', HEADING, NAMED],
    async *fulfil(asked) {
      const [isSmaller, said] = asked.said
      const { heading } = recordOr(recordOr((yield* designOf(asked)).typography).roles)
      const how = isSmaller ? 'smaller' : 'larger'
      return yield* setHeading(asked, said, how, ({ fontSize }) => ({
        fontSize: stepped(fontSize ?? recordOr(heading).size, HEADINGS, Boolean(isSmaller)),
      }))
    },
  },
  {
    like: ['Make the heading of the “Kind words” section green'],
    hears: [ANY_COLOUR_SAID, HEADING, NAMED],
    beside: 'colou?r',
    async *fulfil(asked) {
      const [colour = '', said] = asked.said
      const { background } = recordOr((yield* designOf(asked)).colors)
      const color = seenOn(textOr(background) || '#ffffff', colour)
      if (!color) return { text: `Nobody could read ${inWords(colour)} words there, so nothing was changed.` }
      return yield* setHeading(asked, said, inWords(colour), () => ({ color }))
    },
  },
]

async function* setHeading(asked: Asked, said = '', how: string, styled: (now: JsonRecord) => JsonRecord): Fulfilment {
  const { section, called } = yield* sectionNamed(asked, said)
  if (!section.title || section.titleKey === 'text') return { text: `${capital(called)} has no heading.` }
  const name = `“${inShort(section.title)}”`
  const { sectionStyle } = yield* dataOf(asked, section.id)
  const titleStyle = styled(recordOr(recordOr(sectionStyle).titleStyle))
  if (Object.values(titleStyle).includes(undefined)) return { text: `The heading ${name} can’t get any ${how}.` }
  yield* asked.use('set_section_style', { blockId: section.id, style: { titleStyle } })
  return {
    text: `The heading ${name} is ${how} now, and the others stay as they are.`,
    unchanged: `The heading ${name} is ${how} already.`,
    updated: `Heading ${name}`,
  }
}
