import { type JsonRecord, own, recordOr, recordsIn, textOr } from '#shared/records'
import { colourInWords } from '../../service/design/colour-words'
import { isColourNamed } from './colour-names'
import { barColour, designOf } from './design'
import type { Wish } from './wish'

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
  const { primary } = recordOr(design.colors)
  const lines = recordsIn(recordOr(design.home).blocks).flatMap(({ type, visible, backgroundColor }) => {
    const name = own(BAR_NAMES, textOr(type))
    return name && visible !== false ? { name, colour: textOr(backgroundColor) || textOr(primary) } : []
  })
  return [
    { name: 'header', colour: barColour(design, 'top') },
    ...lines,
    { name: 'tab bar', colour: barColour(design, 'tabs') },
  ]
}

/** Returns the name of the bar with the given colour, as in "the blue bar". Undefined if there is none. */
export const barCalled = (design: JsonRecord, colour: string, isBelow = false): string | undefined => {
  const alike = getVisibleBars(design).filter((bar) => isColourNamed(bar.colour, colour))
  return alike.at(isBelow ? -1 : 0)?.name
}

export const seenBarWishes: Wish[] = [
  {
    like: ['Where is the blue bar?'],
    hears: [/^where is the (.+) bar\?$/i],
    async *fulfil(context) {
      const [colour = ''] = context.said
      const design = yield* designOf(context)
      const name = barCalled(design, colour)
      if (name) return { text: `That is the ${name}.`, options: [`Another colour for the ${name}`] }
      const bars = getVisibleBars(design)
      const seen = bars.map((bar) => `the ${bar.name} is ${colourInWords(bar.colour)}`)
      return {
        text: `I see no ${colour} bar on your home page: ${seen.slice(0, -1).join(', ')} and ${seen.at(-1)}. Which one do you mean?`,
        options: bars.map(({ name }) => `Another colour for the ${name}`),
      }
    },
  },
]
