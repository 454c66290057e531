import { filterRecords, getOwn, type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { getColourName } from '../../service/design/colour-words'
import { hasColourName } from './colour-names'
import { designOf, getBarColour } from './design'
import type { Intent } from './intent'

/** A bar on the phone, with the name that intents use and its colour. */
interface VisibleBar {
  name: string
  colour: string
}

const BAR_NAMES: Readonly<Record<string, string>> = {
  AnnouncementBar: 'announcement',
  MarqueeText: 'announcement',
  CountdownTimer: 'countdown',
}

/** Returns the bars on the phone's home page, from top to bottom. */
function getVisibleBars(design: JsonRecord): VisibleBar[] {
  const { primary } = recordOrEmpty(design.colors)
  const sectionBars = filterRecords(recordOrEmpty(design.home).blocks).flatMap(({ type, visible, backgroundColor }) => {
    const name = getOwn(BAR_NAMES, stringOrEmpty(type))
    return name && visible !== false ? { name, colour: stringOrEmpty(backgroundColor) || stringOrEmpty(primary) } : []
  })
  return [
    { name: 'header', colour: getBarColour(design, 'top') },
    ...sectionBars,
    { name: 'tab bar', colour: getBarColour(design, 'tabs') },
  ]
}

/** Returns the name of the bar with the given colour, as in "the blue bar". Undefined if there is none. */
export const findBarByColour = (design: JsonRecord, colour: string, isBelow = false): string | undefined => {
  const matches = getVisibleBars(design).filter((bar) => hasColourName(bar.colour, colour))
  return matches.at(isBelow ? -1 : 0)?.name
}

export const colouredBarIntents: Intent[] = [
  {
    examples: ['Where is the blue bar?'],
    requiredPatterns: [/^where is the (.+) bar\?$/i],
    async *fulfil(context) {
      const [colour = ''] = context.captures
      const design = yield* designOf(context)
      const name = findBarByColour(design, colour)
      if (name) return { text: `That is the ${name}.`, options: [`Another colour for the ${name}`] }
      const bars = getVisibleBars(design)
      const descriptions = bars.map((bar) => `the ${bar.name} is ${getColourName(bar.colour)}`)
      return {
        text: `I see no ${colour} bar on your home page: ${descriptions.slice(0, -1).join(', ')} and ${descriptions.at(-1)}. Which one do you mean?`,
        options: bars.map(({ name }) => `Another colour for the ${name}`),
      }
    },
  },
]
