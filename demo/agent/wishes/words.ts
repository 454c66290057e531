import { FONT_FAMILIES } from '#shared/designer/fonts'
import { numberOr, recordOr, recordsIn, textOr } from '#shared/records'
import { themeMode } from '#theme/looks/rules/colors'
import { COLOUR, paintFor } from './colour-names'
import { bottomTabs, capital, designOf } from './design'
import { headingWeight } from './letter-weights'
import { shadeName } from './painting'
import { stepped } from './sizes'
import type { Fulfilment, Wish, WishContext } from './wish'

/** Fonts for headings, keyed by the words with which merchants describe them. */
const HEADING_FONTS: Readonly<Record<string, string>> = {
  'handwrit(?:ten|ing)|cursive|script|romantic': 'Pacifico',
  'playful|fun|funny|retro|vintage': 'Lobster',
  'sporty|strong|heavy': 'Anton',
  'elegant|classic|serif': 'Abril Fatface',
}
/** Fonts for the whole app. */
const MODERN_FONTS = ['Poppins', 'Barlow'] as const
const PLAIN_FONTS = ['Lato', 'PT Sans'] as const
const CASES: Readonly<Record<string, string>> = {
  'small and capital letters': 'none',
  'lower case': 'lowercase',
  capitals: 'uppercase',
}
export const HEADINGS = { usual: 19, least: 15, most: 32 }
const headingFont = (style = '') =>
  Object.entries(HEADING_FONTS).find(([words]) => new RegExp(words, 'i').test(style))?.[1] ?? 'Abril Fatface'

/** Intents for fonts, text sizes and the app's built-in words. */
export const wordWishes: Wish[] = [
  {
    like: ['Use the font Lato', 'Poppins for everything'],
    hears: [`(${FONT_FAMILIES.join('|')})`],
    beside: 'font|everything|everywhere|all|texts?|headings?|titles?|prices?|buttons?',
    async *fulfil(context) {
      const font = fontNamed(context.said[0] ?? '')
      const alone = TEXT_ROLES.find(({ said }) => said.test(context.words))
      if (alone) {
        const { role, called } = alone
        const look = { family: font, weight: headingWeight(font) }
        yield* context.use('set_typography', { patch: { roles: { [role]: look } } })
        return { text: `Your ${called} are written in ${font} now.`, updated: `${capital(called)} in ${font}` }
      }
      const speaks = yield* speakIn(context, font)
      return { ...speaks, text: `${speaks.text} now.`, options: ['Elegant headings', 'Bigger text'] }
    },
  },
  {
    like: ['One font for everything', 'The same font everywhere'],
    hears: ['one|same', 'fonts?', 'everything|everywhere|all|headings?|titles?'],
    beside: 'texts?|only|and|single|headings?|titles?',
    async *fulfil(context) {
      const { fontFamily } = recordOr((yield* designOf(context)).typography)
      const speaks = yield* speakIn(context, textOr(fontFamily) || 'Lato')
      return { ...speaks, text: `${speaks.text} now, the headings too.`, options: ['Change the font'] }
    },
  },
  {
    like: ['Which fonts can I have?', 'What fonts are there?'],
    hears: ['which|what', 'fonts', 'can|could|are there|available|possible'],
    beside: 'choose|have|use|there',
    answer: {
      text: `These: ${FONT_FAMILIES.join(', ')}. Pacifico looks handwritten, Lobster playful, Abril Fatface like a magazine, and Anton strong.`,
      options: ['Use the font Barlow', 'Elegant headings', 'A handwritten font for the headings'],
    },
  },
  {
    like: ['Change the font', 'I want another font'],
    hears: ['font'],
    beside: 'other|another|different|new|nicer|better|fancy|boring|ugly|headings?|titles?',
    answer: {
      text: 'Which one would you like?',
      options: ['A modern font', 'Elegant headings', 'A handwritten font for the headings'],
      completes: 'A … font',
    },
  },
  {
    like: ['A modern font', 'A friendlier font', 'I want a simple font'],
    hears: ['(modern|friendl(?:y|ier)|round(?:er)?|soft(?:er)?)|clean(?:er)?|simpler?|plain(?:er)?|normal', 'font'],
    beside: 'more|everywhere|look|something',
    async *fulfil(context) {
      const { fontFamily } = recordOr((yield* designOf(context)).typography)
      const [first, second] = context.said[0] ? MODERN_FONTS : PLAIN_FONTS
      // Uses the second font if the app already has the first.
      const speaks = yield* speakIn(context, first === fontFamily ? second : first)
      return { ...speaks, text: `${speaks.text} now.`, options: ['Elegant headings'] }
    },
  },
  {
    like: ['Elegant headings', 'A handwritten font for the headings', 'A playful font', 'A sporty font for the titles'],
    hears: [`(${Object.keys(HEADING_FONTS).join('|')})`, 'font(?! size)|headings?|titles?'],
    beside: 'more|headings?|titles?|font',
    call: 'set_typography',
    with: (style) => ({ patch: { roles: { heading: { family: headingFont(style), weight: '400' } } } }),
    says: (style) =>
      `Your headings are written in ${headingFont(style)} now. Longer texts keep a font that is easy to read.`,
    updated: (style) => `Headings in ${headingFont(style)}`,
    next: ['Bigger headings'],
  },
  {
    like: ['Bigger text', 'Make all texts larger', 'Smaller text'],
    hears: ['big(?:ger)?|larger?|(small(?:er)?|tiny)', 'texts?|words|font|everything'],
    beside: 'all|everywhere|size',
    fulfil: (context) => scaleTexts(context, context.said[0] ? -1 : 1),
  },
  {
    like: ['More room between the letters', 'Less space between the letters'],
    hears: ['(less|smaller)|more|bigger', 'room|space|gaps?|distance', 'between', 'letters|words'],
    call: 'set_typography',
    with: (less) => {
      const look = { letterSpacing: less ? 0 : 0.6 }
      return { patch: { roles: { heading: look, body: look } } }
    },
    says: (less) => `The letters stand ${less ? 'closer together' : 'further apart'} now.`,
    updated: 'Room between letters',
  },
  {
    like: ['Bigger headings', 'Make the headings smaller'],
    hears: ['(small(?:er)?)|big(?:ger)?|larger?', 'headings?|(?<!product )titles'],
    beside: 'all|sections?|home|page',
    async *fulfil(context) {
      const isSmaller = Boolean(context.said[0])
      const { heading } = recordOr(recordOr((yield* designOf(context)).typography).roles)
      const size = stepped(recordOr(heading).size, HEADINGS, isSmaller)
      if (size === undefined) return { text: `Your headings are as ${isSmaller ? 'small' : 'large'} as they can be.` }
      yield* context.use('set_typography', { patch: { roles: { heading: { size } } } })
      return { text: `Your headings are ${isSmaller ? 'smaller' : 'larger'} now.`, updated: 'Size of the headings' }
    },
  },
  {
    like: ['Headings in capitals', 'Headings in lower case', 'Headings with small and capital letters'],
    hears: ['headings?|titles?', `(${Object.keys(CASES).join('|')})`],
    beside: 'write|all|with',
    call: 'set_typography',
    with: (letters) => ({ patch: { roles: { heading: { textTransform: CASES[letters.toLowerCase()] } } } }),
    says: (letters) => `Your headings stand in ${letters.toLowerCase()} now.`,
    updated: (letters) => `Headings in ${letters.toLowerCase()}`,
  },
  {
    like: ['Make the headings gold', 'The titles in dark green'],
    hears: [COLOUR, '(?:section )?(?:headings?|titles?)'],
    beside: 'all|colou?r',
    async *fulfil(context) {
      const [colour = ''] = context.said
      const mode = themeMode(recordOr((yield* designOf(context)).colors).background) === 'dark' ? 'dark' : 'light'
      const color = paintFor(mode, colour)
      yield* context.use('set_typography', { patch: { roles: { heading: { color } } } })
      return { text: `Your headings are ${shadeName(colour, color)} now.`, updated: 'Colour of the headings' }
    },
  },
  {
    like: ['Let the headings fade in', 'Animate the titles'],
    hears: ['fade|animated?', 'headings?|titles?'],
    beside: 'section',
    call: 'set_text_animation',
    with: { animation: { style: 'fade', durationMs: 600 } },
    says: 'The headings fade in as shoppers scroll.',
    updated: 'Headings that fade in',
  },
  {
    like: ['Call the cart something else'],
    hears: ['call', '(cart|wishlist|orders) something else'],
    answer: (said) => ({ text: 'What shall it be called?', completes: `Call the ${said.toLowerCase()} “…”` }),
  },
  {
    like: ['Call the cart Basket', 'Call the wishlist "Favourites"'],
    hears: [/\bcall (?:the |my )?(cart|wishlist|orders) (?!something\b)["“]?([\p{L} ]{2,20})["”]?/iu],
    fulfil: callIt,
  },
]

const fontNamed = (name: string) => FONT_FAMILIES.find((font) => font.toLowerCase() === name.toLowerCase()) ?? name

/** Matches requests about texts alone, which don't change the font of headings. */
const TEXTS_ONLY_PATTERN = /^(?!.*\b(?:all|every\w*|headings?|titles?)\b).*\btexts?\b/i
const createExclusivePattern = (words: string) =>
  new RegExp(`^(?!.*\\b(?:all|every\\w*|texts?)\\b).*\\b(?:${words})\\b`, 'i')
/** Texts that can have a font of their own. */
const TEXT_ROLES = [
  { said: createExclusivePattern('headings?|titles?'), role: 'heading', called: 'headings' },
  { said: createExclusivePattern('prices?'), role: 'price', called: 'prices' },
  { said: createExclusivePattern('buttons?'), role: 'button', called: 'buttons' },
] as const
/**
 * Sets the font of the whole app, including headings and other texts that had their own. If the message is only about
 * texts, headings keep their font.
 */
async function* speakIn(context: WishContext, font: string): Fulfilment {
  const updated = `Font ${font}`
  if (TEXTS_ONLY_PATTERN.test(context.ownWords)) {
    yield* context.use('set_typography', { patch: { roles: { body: { family: font } } } })
    return { text: `Your texts speak in ${font}`, updated }
  }
  const { typography } = yield* designOf(context)
  const roles = Object.entries(recordOr(recordOr(typography).roles)).flatMap(([name, role]) => {
    const family = textOr(recordOr(role).family)
    const weight = headingWeight(font)
    return family ? [[name, { family: font, ...(weight !== headingWeight(family) && { weight }) }]] : []
  })
  yield* context.use('set_typography', { patch: { fontFamily: font, roles: Object.fromEntries(roles) } })
  return { text: `Your app speaks in ${font}`, updated }
}

/** The available text sizes, as factors of the default size. */
const TEXT_SCALES = [0.8, 0.86, 0.92, 1, 1.12, 1.25, 1.4]

async function* scaleTexts({ use: callTool, done }: WishContext, step: 1 | -1): Fulfilment {
  const { scale } = recordOr(recordOr(done.set_typography).patch)
  const next = TEXT_SCALES[TEXT_SCALES.indexOf(numberOr(scale, 1)) + step]
  const how = step > 0 ? 'larger' : 'smaller'
  if (!next) return { text: `Your texts are as ${step > 0 ? 'large' : 'small'} as they can be.` }
  yield* callTool('set_typography', { patch: { scale: next } })
  return {
    text: `All texts are ${how} now, ${step > 0 ? 'and easier to read' : 'so more fits on a screen'}.`,
    updated: `${capital(how)} text`,
  }
}

/**
 * Renames the cart, the wishlist or the orders in all texts of the app and in the tab bar. The new name is capitalised
 * where the old one was.
 */
async function* callIt(context: WishContext): Fulfilment {
  const [old = '', wished = ''] = context.said
  const word = new RegExp(`\\b${old}\\b`, 'i')
  const name = capital(wished)
  const renamed = (text: string) =>
    text
      .replace(new RegExp(word, 'gi'), (found) => (/^\p{Lu}/u.test(found) ? name : name.toLowerCase()))
      // Adjusts the verb to the new word: "Your favourites are empty".
      .replace(new RegExp(`(?<=\\b${name}) is\\b`, 'i'), (is) => (/[^s]s$/.test(name) ? ' are' : is))

  const { keys } = yield* context.use('get_copy_keys', { search: old.toLowerCase(), limit: 200 })
  const texts = recordsIn(keys).filter(({ en, locked }) => !locked && word.test(textOr(en)))
  yield* context.use('set_copy', {
    entries: Object.fromEntries(texts.map(({ key, en }) => [textOr(key), renamed(textOr(en))])),
  })
  const tab = bottomTabs(yield* designOf(context)).find(({ id, label }) =>
    [id, label.toLowerCase()].includes(old.toLowerCase()),
  )
  if (tab) yield* context.use('update_bottom_tabs', { tabs: [{ id: tab.id, label: name }] })
  return {
    text: `Wherever your app said “${old.toLowerCase()}”, it says “${name}” now.`,
    updated: `${capital(old.toLowerCase())} called ${name}`,
  }
}
