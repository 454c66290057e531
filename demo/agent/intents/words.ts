/*
 * Answers requests about fonts, text sizes, letter spacing, heading styles and the names of the
 * cart, wishlist and orders. Simple intents describe one tool call with "call" and "with"; those
 * that depend on the current design or on several steps are generators, which read the design
 * through designOf and then call tools. The font intents share setAppFont, whose reply text is an
 * unfinished sentence that each of them completes. Helpers declared below the list are used inside
 * functions that run later, except renamePage, which is a hoisted function declaration.
 */
import { FONT_FAMILIES } from '#shared/designer/fonts'
import { filterRecords, numberOr, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { themeMode } from '#theme/looks/rules/colors'
import { COLOUR_CAPTURE, getVisibleColour } from './colour-names'
import { bottomTabs, capitalize, designOf } from './design'
import { getHeadingWeight } from './font-weights'
import type { Fulfilment, Intent, IntentContext } from './intent'
import { formatShadeName } from './painting'
import { getNextSize } from './sizes'

/** Fonts for headings, keyed by the words with which merchants describe them. */
const HEADING_FONTS: Readonly<Record<string, string>> = {
  'handwrit(?:ten|ing)|cursive|script|romantic': 'Pacifico',
  'playful|fun|funny|retro|vintage': 'Lobster',
  'sporty|strong|heavy': 'Anton',
  'elegant|classic|serif': 'Abril Fatface',
}
/** Fonts for the whole app. */
const MODERN_FONTS = ['Poppins', 'Barlow'] as const
/**
 * Holds two fonts, as the modern list does, so that a repeated request still changes something: an
 * app that already has Lato gets PT Sans.
 */
const PLAIN_FONTS = ['Lato', 'PT Sans'] as const
/**
 * The keys serve twice: joined as the alternatives of a pattern, and for looking up the CSS
 * text-transform value. They must be in lower case, because the captured words are lowered before
 * the lookup.
 */
const TEXT_CASES: Readonly<Record<string, string>> = {
  'small and capital letters': 'none',
  'lower case': 'lowercase',
  capitals: 'uppercase',
}
/**
 * Passed to getNextSize as the range for heading sizes.
 */
export const HEADINGS = { usual: 19, least: 15, most: 32 }
/**
 * Each key is a piece of a regular expression, so the style is tested against the keys in turn
 * rather than looked up: "vintage" matches the second key and gives Lobster. A style that matches
 * none, or a missing one, gives Abril Fatface.
 */
const getHeadingFont = (style = '') =>
  Object.entries(HEADING_FONTS).find(([words]) => new RegExp(words, 'i').test(style))?.[1] ?? 'Abril Fatface'

/** Intents for fonts, text sizes and the app's built-in words. */
export const wordIntents: Intent[] = [
  {
    examples: ['Use the font Lato', 'Poppins for everything'],
    requiredPatterns: [`(${FONT_FAMILIES.join('|')})`],
    beside: 'font|everything|everywhere|all|texts?|headings?|titles?|prices?|buttons?',
    async *fulfil(context) {
      const font = findFont(context.captures[0] ?? '')
      // Prices, buttons or headings named alone get the font for themselves. A message with "all",
      // "every…" or "texts" matches no role and goes on to setAppFont, so "Lato for all prices"
      // changes the whole app.
      const textRole = TEXT_ROLES.find(({ pattern }) => pattern.test(context.words))
      if (textRole) {
        const { role, displayName } = textRole
        const style = { family: font, weight: getHeadingWeight(font) }
        yield* context.callTool('set_typography', { patch: { roles: { [role]: style } } })
        return {
          text: `Your ${displayName} are written in ${font} now.`,
          updated: `${capitalize(displayName)} in ${font}`,
        }
      }
      const reply = yield* setAppFont(context, font)
      return { ...reply, text: `${reply.text} now.`, options: ['Elegant headings', 'Bigger text'] }
    },
  },
  {
    examples: ['One font for everything', 'The same font everywhere'],
    requiredPatterns: ['one|same', 'fonts?', 'everything|everywhere|all|headings?|titles?'],
    beside: 'texts?|only|and|single|headings?|titles?',
    async *fulfil(context) {
      // Setting the font that the app already has still has an effect: setAppFont also gives it to
      // each role that had a family of its own. Lato steps in if the design names no font.
      const { fontFamily } = recordOrEmpty((yield* designOf(context)).typography)
      const reply = yield* setAppFont(context, stringOrEmpty(fontFamily) || 'Lato')
      return { ...reply, text: `${reply.text} now, the headings too.`, options: ['Change the font'] }
    },
  },
  {
    examples: ['Which fonts can I have?', 'What fonts are there?'],
    requiredPatterns: ['which|what', 'fonts', 'can|could|are there|available|possible'],
    beside: 'choose|have|use|there',
    answer: {
      text: `These: ${FONT_FAMILIES.join(', ')}. Pacifico looks handwritten, Lobster playful, Abril Fatface like a magazine, and Anton strong.`,
      options: ['Use the font Barlow', 'Elegant headings', 'A handwritten font for the headings'],
    },
  },
  {
    examples: ['Change the font', 'I want another font'],
    requiredPatterns: ['font'],
    beside: 'other|another|different|new|nicer|better|fancy|boring|ugly|headings?|titles?',
    answer: {
      text: 'Which one would you like?',
      options: ['A modern font', 'Elegant headings', 'A handwritten font for the headings'],
      completes: 'A … font',
    },
  },
  {
    examples: ['A modern font', 'A friendlier font', 'I want a simple font'],
    requiredPatterns: [
      '(modern|friendl(?:y|ier)|round(?:er)?|soft(?:er)?)|clean(?:er)?|simpler?|plain(?:er)?|normal',
      'font',
    ],
    beside: 'more|everywhere|look|something',
    async *fulfil(context) {
      const { fontFamily } = recordOrEmpty((yield* designOf(context)).typography)
      // Only the modern, friendly, round and soft words stand in the capturing group. "Simple",
      // "clean", "plain" and "normal" match without a capture and lead to the plain fonts.
      const [first, second] = context.captures[0] ? MODERN_FONTS : PLAIN_FONTS
      // Uses the second font if the app already has the first.
      const reply = yield* setAppFont(context, first === fontFamily ? second : first)
      return { ...reply, text: `${reply.text} now.`, options: ['Elegant headings'] }
    },
  },
  {
    examples: [
      'Elegant headings',
      'A handwritten font for the headings',
      'A playful font',
      'A sporty font for the titles',
    ],
    requiredPatterns: [`(${Object.keys(HEADING_FONTS).join('|')})`, 'font(?! size)|headings?|titles?'],
    beside: 'more|headings?|titles?|font',
    call: 'set_typography',
    // The reply and the summary below call getHeadingFont with the same capture, so they name the
    // font that is set here.
    with: (style) => ({ patch: { roles: { heading: { family: getHeadingFont(style), weight: '400' } } } }),
    reply: (style) =>
      `Your headings are written in ${getHeadingFont(style)} now. Longer texts keep a font that is easy to read.`,
    updated: (style) => `Headings in ${getHeadingFont(style)}`,
    next: ['Bigger headings'],
  },
  {
    examples: ['Bigger text', 'Make all texts larger', 'Smaller text'],
    requiredPatterns: ['big(?:ger)?|larger?|(small(?:er)?|tiny)', 'texts?|words|font|everything'],
    beside: 'all|everywhere|size',
    // The group captures only the words for small, so a capture means one step down and none means
    // one step up.
    fulfil: (context) => scaleTexts(context, context.captures[0] ? -1 : 1),
  },
  {
    examples: ['More room between the letters', 'Less space between the letters'],
    requiredPatterns: ['(less|smaller)|more|bigger', 'room|space|gaps?|distance', 'between', 'letters|words'],
    call: 'set_typography',
    // Sets fixed values instead of steps: "more" gives 0.6 however often it is asked, and "less"
    // goes straight back to 0. Headings and body text get the same spacing.
    with: (less) => {
      const style = { letterSpacing: less ? 0 : 0.6 }
      return { patch: { roles: { heading: style, body: style } } }
    },
    reply: (less) => `The letters stand ${less ? 'closer together' : 'further apart'} now.`,
    updated: 'Room between letters',
  },
  {
    examples: ['Bigger headings', 'Make the headings smaller'],
    requiredPatterns: ['(small(?:er)?)|big(?:ger)?|larger?', 'headings?|(?<!product )titles'],
    beside: 'all|sections?|home|page',
    async *fulfil(context) {
      const isSmaller = Boolean(context.captures[0])
      const { heading } = recordOrEmpty(recordOrEmpty((yield* designOf(context)).typography).roles)
      const size = getNextSize(recordOrEmpty(heading).size, HEADINGS, isSmaller)
      // No next size means that the limit is reached, so the reply says so and no tool is called.
      if (size === undefined) return { text: `Your headings are as ${isSmaller ? 'small' : 'large'} as they can be.` }
      yield* context.callTool('set_typography', { patch: { roles: { heading: { size } } } })
      return { text: `Your headings are ${isSmaller ? 'smaller' : 'larger'} now.`, updated: 'Size of the headings' }
    },
  },
  {
    examples: ['Headings in capitals', 'Headings in lower case', 'Headings with small and capital letters'],
    requiredPatterns: ['headings?|titles?', `(${Object.keys(TEXT_CASES).join('|')})`],
    beside: 'write|all|with',
    call: 'set_typography',
    with: (letters) => ({ patch: { roles: { heading: { textTransform: TEXT_CASES[letters.toLowerCase()] } } } }),
    reply: (letters) => `Your headings stand in ${letters.toLowerCase()} now.`,
    updated: (letters) => `Headings in ${letters.toLowerCase()}`,
  },
  {
    examples: ['Make the headings gold', 'The titles in dark green'],
    requiredPatterns: [COLOUR_CAPTURE, '(?:section )?(?:headings?|titles?)'],
    beside: 'all|colou?r',
    async *fulfil(context) {
      const [colour = ''] = context.captures
      // Reduces the theme to dark or light by its background, since the shade for the colour name
      // is chosen per mode. Whatever themeMode returns besides "dark" counts as light.
      const mode = themeMode(recordOrEmpty((yield* designOf(context)).colors).background) === 'dark' ? 'dark' : 'light'
      const color = getVisibleColour(mode, colour)
      yield* context.callTool('set_typography', { patch: { roles: { heading: { color } } } })
      return { text: `Your headings are ${formatShadeName(colour, color)} now.`, updated: 'Colour of the headings' }
    },
  },
  {
    examples: ['Let the headings fade in', 'Animate the titles'],
    requiredPatterns: ['fade|animated?', 'headings?|titles?'],
    beside: 'section',
    call: 'set_text_animation',
    with: { animation: { style: 'fade', durationMs: 600 } },
    reply: 'The headings fade in as shoppers scroll.',
    updated: 'Headings that fade in',
  },
  {
    examples: ['Call the cart something else'],
    requiredPatterns: ['call', '(cart|wishlist|orders) something else'],
    // Asks for the name without changing anything. The completed sentence, such as “Call the cart
    // “Basket””, fits the next intent, whose pattern accepts curly quotes and refuses "something"
    // as a name.
    answer: (said) => ({ text: 'What shall it be called?', completes: `Call the ${said.toLowerCase()} “…”` }),
  },
  {
    examples: ['Call the cart Basket', 'Call the wishlist "Favourites"'],
    requiredPatterns: [/\bcall (?:the |my )?(cart|wishlist|orders) (?!something\b)["“]?([\p{L} ]{2,20})["”]?/iu],
    fulfil: renamePage,
  },
]

/**
 * Restores the listed spelling, so "poppins" becomes "Poppins". A name that isn't in the list is
 * returned as it came.
 */
const findFont = (name: string) => FONT_FAMILIES.find((font) => font.toLowerCase() === name.toLowerCase()) ?? name

/** Matches requests about texts alone, which don't change the font of headings. */
const TEXTS_ONLY_PATTERN = /^(?!.*\b(?:all|every\w*|headings?|titles?)\b).*\btexts?\b/i
/**
 * The lookahead at the start scans the whole message, so an excluded word counts wherever it
 * stands, even after the role's name.
 */
const createExclusivePattern = (words: string) =>
  new RegExp(`^(?!.*\\b(?:all|every\\w*|texts?)\\b).*\\b(?:${words})\\b`, 'i')
/** Texts that can have a font of their own. */
const TEXT_ROLES = [
  { pattern: createExclusivePattern('headings?|titles?'), role: 'heading', displayName: 'headings' },
  { pattern: createExclusivePattern('prices?'), role: 'price', displayName: 'prices' },
  { pattern: createExclusivePattern('buttons?'), role: 'button', displayName: 'buttons' },
] as const
/**
 * Sets the font of the whole app, including headings and other texts that had their own. If the message is only about
 * texts, headings keep their font.
 */
async function* setAppFont(context: IntentContext, font: string): Fulfilment {
  const updated = `Font ${font}`
  // "Texts in Lato" changes only the body role and leaves the app's fontFamily alone. "All texts
  // in Lato" fails this pattern and takes the longer way below.
  if (TEXTS_ONLY_PATTERN.test(context.ownWords)) {
    yield* context.callTool('set_typography', { patch: { roles: { body: { family: font } } } })
    return { text: `Your texts speak in ${font}`, updated }
  }
  const { typography } = yield* designOf(context)
  // Collects the roles that have a family of their own, because these would otherwise keep it when
  // the app's font changes. Roles without one are left out of the patch. The weight is added only
  // if the old and new fonts call for different ones, so a role's weight is otherwise not touched.
  const roles = Object.entries(recordOrEmpty(recordOrEmpty(typography).roles)).flatMap(([name, role]) => {
    const family = stringOrEmpty(recordOrEmpty(role).family)
    const weight = getHeadingWeight(font)
    return family ? [[name, { family: font, ...(weight !== getHeadingWeight(family) && { weight }) }]] : []
  })
  yield* context.callTool('set_typography', { patch: { fontFamily: font, roles: Object.fromEntries(roles) } })
  // Ends without "now" or a full stop, as the callers append " now." or " now, the headings too."
  return { text: `Your app speaks in ${font}`, updated }
}

/** The available text sizes, as factors of the default size. */
const TEXT_SCALES = [0.8, 0.86, 0.92, 1, 1.12, 1.25, 1.4]

async function* scaleTexts({ callTool, done }: IntentContext, step: 1 | -1): Fulfilment {
  const { scale } = recordOrEmpty(recordOrEmpty(done.set_typography).patch)
  // Moves one place along the list: from 1, a step up gives 1.12 and a step down 0.92. Stepping
  // past either end gives undefined, which leads to the reply that the limit is reached. The
  // truthiness check below relies on no factor being 0.
  const newScale = TEXT_SCALES[TEXT_SCALES.indexOf(numberOr(scale, 1)) + step]
  const how = step > 0 ? 'larger' : 'smaller'
  if (!newScale) return { text: `Your texts are as ${step > 0 ? 'large' : 'small'} as they can be.` }
  yield* callTool('set_typography', { patch: { scale: newScale } })
  return {
    text: `All texts are ${how} now, ${step > 0 ? 'and easier to read' : 'so more fits on a screen'}.`,
    updated: `${capitalize(how)} text`,
  }
}

/**
 * Renames the cart, the wishlist or the orders in all texts of the app and in the tab bar. The new name is capitalised
 * where the old one was.
 */
async function* renamePage(context: IntentContext): Fulfilment {
  const [oldName = '', requestedName = ''] = context.captures
  // Matches whole words only, so "cart" doesn't touch "carton". It has no g flag on purpose: a
  // global pattern remembers its position between calls of test, and the filter below would skip
  // texts. The replacement makes its own global copy.
  const oldNamePattern = new RegExp(`\\b${oldName}\\b`, 'i')
  const name = capitalize(requestedName)
  // With Favourites for the wishlist, "Your wishlist is empty" first becomes "Your favourites is
  // empty" and then "Your favourites are empty". A name that ends in a double s, such as Express,
  // keeps "is".
  const replaceName = (text: string) =>
    text
      .replace(new RegExp(oldNamePattern, 'gi'), (found) => (/^\p{Lu}/u.test(found) ? name : name.toLowerCase()))
      // Adjusts the verb to the new word: "Your favourites are empty".
      .replace(new RegExp(`(?<=\\b${name}) is\\b`, 'i'), (is) => (/[^s]s$/.test(name) ? ' are' : is))

  const { keys } = yield* context.callTool('get_copy_keys', { search: oldName.toLowerCase(), limit: 200 })
  // Leaves out locked texts and those whose English wording lacks the old name as a whole word, so
  // that only texts to be reworded are written back.
  const texts = filterRecords(keys).filter(({ en, locked }) => !locked && oldNamePattern.test(stringOrEmpty(en)))
  yield* context.callTool('set_copy', {
    entries: Object.fromEntries(texts.map(({ key, en }) => [stringOrEmpty(key), replaceName(stringOrEmpty(en))])),
  })
  // Compares the id as well as the label, so a tab whose label was changed earlier can still be
  // found by its id. Without a matching tab, only the texts change.
  const tab = bottomTabs(yield* designOf(context)).find(({ id, label }) =>
    [id, label.toLowerCase()].includes(oldName.toLowerCase()),
  )
  if (tab) yield* context.callTool('update_bottom_tabs', { tabs: [{ id: tab.id, label: name }] })
  return {
    text: `Wherever your app said “${oldName.toLowerCase()}”, it says “${name}” now.`,
    updated: `${capitalize(oldName.toLowerCase())} called ${name}`,
  }
}
