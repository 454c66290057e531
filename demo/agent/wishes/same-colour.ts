import { contrast } from '#shared/colors'
import { recordOr, textOr } from '#shared/records'
import { COLOUR_NAME } from './colour-names'
import { barColour, designOf } from './design'
import type { Reply, Wish } from './wish'

/** The parts whose colour can be taken over, and those that can take it. */
const KNOWN = 'buttons?|links?|header|top bar|headings?|titles|text|background|pages?|app|rest|others?'
const PARTS = `${KNOWN}|tab bar|bottom bar|announcement|countdown|reviews|(?:product )?cards|["“][^"”]{2,60}["”] section`

const BEFORE_PART = 'make|change|put|give|colou?r|paint|can|could|you|we|please|i|want|have|and|also|now|the|my|our'

const IN_MAIN_COLOUR = /^(?:buttons?|links?|app)$/
const HAVE_IT: Reply = {
  text: 'Buttons and links share the main colour of your app.',
  options: ['Another colour for the buttons'],
}

/** The one takes the colour that the other has. */
export const sameColourWishes: Wish[] = [
  {
    like: ['Make the buttons the same colour as the header', 'The header in the same colour as the buttons'],
    hears: [
      new RegExp(
        `^(?:\\W*(?:${BEFORE_PART})\\b)*\\W*(${PARTS})(?: bar)?(?: colou?r)? (?:should |to |must )?(?:be |have |get |in )*(?:the )?(?:same (?:colou?r|${COLOUR_NAME}) (?:as|like)|colou?r of|match(?:es|ing)?) (?:the |my |our )?(${KNOWN})\\b`,
        'i',
      ),
    ],
    async *fulfil(asked) {
      const [part = '', other = ''] = asked.said.map((said) => said.toLowerCase())
      if (IN_MAIN_COLOUR.test(part) && IN_MAIN_COLOUR.test(other)) return HAVE_IT
      const design = yield* designOf(asked)
      const { background, primary, text } = recordOr(design.colors)
      const page = textOr(background) || '#ffffff'
      const colour = /header|bar/.test(other)
        ? barColour(design, 'top')
        : /background|page/.test(other)
          ? page
          : /text|heading|title/.test(other)
            ? textOr(text) || '#18181b'
            : textOr(primary) || '#3451b2'
      if (
        !/header|bar|background|page|reviews|cards|announcement|countdown|["“]/.test(part) &&
        (contrast(colour, page) ?? 0) < 3
      ) {
        return {
          text: `The ${other} ${other.endsWith('s') ? 'have' : 'has'} almost the colour of your pages, so nobody would see such ${part}. Shall I do it the other way round?`,
          yes: `Make the ${other} the same colour as the ${part}`,
        }
      }
      return { text: '', comesTo: `Make the ${part} ${colour}` }
    },
  },
]
