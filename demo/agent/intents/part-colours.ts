/*
 * Colours single parts of the app, and the words or icons on them. COLOURED_PARTS holds, for each
 * part, how to read its present colour from the design and which tool call changes it; the
 * patterns are built from the same table, so a part is only recognised for what it has a call for.
 * Handlers that need a readable shade or a step from the present colour load the design first and
 * call a tool afterwards. A request to match two parts is turned into a plain request with a
 * colour code.
 */
import { contrast } from '#shared/colors'
import { getOwn, type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { themeMode } from '#theme/looks/rules/colors'
import { mixHex } from '#theme/looks/writer'
import { ANY_COLOUR_CAPTURE, findVisibleShade, formatColourName, getHexCode, getTextColour } from './colour-names'
import { designOf, getBarColour } from './design'
import type { Fulfilment, Intent, IntentContext, ToolCallTuple } from './intent'

/** A part of the app with a colour of its own, usually with text on it. */
interface ColouredPart {
  /**
   * The name for replies, which may differ from the key that merchants type: "header" is answered
   * as "top bar".
   */
  displayName: string
  /** Returns the current colour of the part. */
  getColour(design: JsonRecord): string
  /**
   * Builds the call without running it. A part that lacks this is left out of PAINTABLE_PARTS. The
   * text colour is chosen by the caller to suit the new colour, and a part may ignore it, as the
   * Checkout button does.
   */
  getColourCall?(colour: string, textColor: string): ToolCallTuple
  /**
   * Changes only the words on the part. Without it, the part is missing from PARTS_WITH_TEXT.
   */
  getTextColourCall?(textColor: string): ToolCallTuple
}

/**
 * Falls back to the same blue as createPalette does for a store without a saved primary colour.
 */
const getPrimaryColour = ({ colors }: JsonRecord) => stringOrEmpty(recordOrEmpty(colors).primary) || '#3451b2'
const createBuyButtonCall = (button: JsonRecord): ToolCallTuple => [
  'set_product_page',
  { target: 'productDetails', patch: { buyBar: { button } } },
]
const createSearchBarCall = (search: JsonRecord): ToolCallTuple => [
  'update_screen',
  { screen: 'home', settings: { search } },
]

/**
 * Kept apart from the table because it is also the fallback wherever a part is looked up by name.
 */
const HEADER: ColouredPart = {
  displayName: 'top bar',
  getColour: (design) => getBarColour(design, 'top'),
  // Icons get the colour of the text, since both have to stand out from the same bar.
  getColourCall: (backgroundColor, textColor) => [
    'set_header_search',
    { header: { backgroundColor, textColor, iconColor: textColor } },
  ],
  getTextColourCall: (textColor) => ['set_header_search', { header: { textColor, iconColor: textColor } }],
}

/**
 * The keys are what merchants type. They go into the patterns unescaped and are looked up in lower
 * case, so they must be lower case and free of special regex characters.
 */
const COLOURED_PARTS: Readonly<Record<string, ColouredPart>> = {
  header: HEADER,
  'search bar': {
    displayName: 'search bar',
    // Uses the search bar's own colour, then that of cards, then white, so that there is a
    // background to compare text with.
    getColour: ({ colors, home }) =>
      stringOrEmpty(recordOrEmpty(recordOrEmpty(home).search).backgroundColor) ||
      stringOrEmpty(recordOrEmpty(colors).card) ||
      '#ffffff',
    // Moves the text colour a fifth of the way towards the background, which makes the words in
    // the bar a little softer than full text.
    getColourCall: (backgroundColor, textColor) =>
      createSearchBarCall({ backgroundColor, textColor: mixHex(textColor, backgroundColor, 0.2) }),
    getTextColourCall: (textColor) => createSearchBarCall({ textColor }),
  },
  buttons: {
    displayName: 'buttons',
    getColour: getPrimaryColour,
    getTextColourCall: (textColor) => ['set_buttons', { patch: { primary: { textColor } } }],
  },
  'buy button': {
    displayName: 'buy button on the product page',
    // A button without a colour of its own counts as having the primary colour, so text is checked
    // against that.
    getColour: (design) => {
      const { buyBar: bar } = recordOrEmpty(recordOrEmpty(design.productPage).productDetails)
      return stringOrEmpty(recordOrEmpty(recordOrEmpty(bar).button).backgroundColor) || getPrimaryColour(design)
    },
    getColourCall: (backgroundColor, textColor) => createBuyButtonCall({ backgroundColor, textColor }),
    getTextColourCall: (textColor) => createBuyButtonCall({ textColor }),
  },
  'checkout button': {
    displayName: 'Checkout button',
    getColour: ({ colors }) => stringOrEmpty(recordOrEmpty(colors).success),
    // The Checkout button takes its colour from the palette's success colour. A later change of
    // palette can replace it, since getSuccessColour in painting.ts falls back to the primary
    // colour if the two don't fit.
    getColourCall: (success) => ['set_colors', { colors: { success } }],
  },
}
/**
 * Gives "(header|search bar|buy button|checkout button)". The plain buttons are absent, as they
 * have no getColourCall, so requests to colour them don't match here.
 */
const PAINTABLE_PARTS = `(${Object.keys(COLOURED_PARTS)
  .filter((name) => COLOURED_PARTS[name]?.getColourCall)
  .join('|')})`
/**
 * Gives "(header|search bar|buttons|buy button)"; the Checkout button has no call for its text.
 */
const PARTS_WITH_TEXT = `(${Object.keys(COLOURED_PARTS)
  .filter((name) => COLOURED_PARTS[name]?.getTextColourCall)
  .join('|')})`

/** Intents for the colours of single parts, such as the header or the buy button. */
export const partColourIntents: Intent[] = [
  {
    examples: [
      'Make the header green',
      'Make the search bar white',
      'Make the buy button green',
      'Make the checkout button green',
      'Make the header darker',
    ],
    requiredPatterns: [`${ANY_COLOUR_CAPTURE}|(dark|light)(?:er)?`, PAINTABLE_PARTS],
    beside: 'colou?r|background',
    fulfil: colourPart,
  },
  {
    examples: [
      'Make the text on the buttons white',
      'Make the text in the header white',
      'Black letters in the search bar',
    ],
    requiredPatterns: [ANY_COLOUR_CAPTURE, `(?:text|letters|words) (?:on|in|of) (?:the |my )?${PARTS_WITH_TEXT}`],
    async *fulfil(context) {
      const [colour = '', name = ''] = context.captures.map((said) => said.toLowerCase())
      const design = yield* designOf(context)
      const { displayName, getColour, getTextColourCall } = getOwn(COLOURED_PARTS, name) ?? HEADER
      const background = getColour(design)
      // May return another shade of the colour, or nothing if none can be read on this background.
      // The limit 4.5 is the contrast that painting.ts also demands for text. Without a shade, the
      // reply suggests changing the background and no tool is called.
      const textColor = findVisibleShade(background, colour, 4.5)
      if (!textColor || !getTextColourCall)
        return {
          text: `Nobody could read that on the ${name}, so nothing was changed. Another colour behind the words may help:`,
          options: [`Another colour for the ${name}`],
        }
      yield* context.callTool(...getTextColourCall(textColor))
      return {
        text: `The words on the ${displayName} are ${formatColourName(colour)} now.`,
        updated: `Words on the ${name}`,
      }
    },
  },
  {
    examples: ['Make the icons in the header green', 'Make the tab bar icons green'],
    requiredPatterns: [ANY_COLOUR_CAPTURE, 'icons in the header|icons in the (tab bar)|(tab bar) icons'],
    async *fulfil(context) {
      // The pattern has two groups for "tab bar", one for each word order, and at most one is
      // filled. If both are empty, the icons in the header are meant.
      const [colour = '', ...tabBarWords] = context.captures
      const bar = tabBarWords.some(Boolean) ? 'tab bar' : 'header'
      // The shade is checked against the bar that the icons lie on, so that bar has to be settled
      // first.
      const iconColor = findVisibleShade(
        getBarColour(yield* designOf(context), bar === 'header' ? 'top' : 'tabs'),
        colour,
      )
      if (!iconColor)
        return {
          text: `Nobody could see ${formatColourName(colour)} on that bar, so it stays as it is. The bar itself can have another colour:`,
          options: [`Another colour for the ${bar}`],
        }
      // In the tab bar only the active colour changes, which is why the reply speaks of the chosen
      // tab and not of all icons.
      yield* bar === 'header'
        ? context.callTool('set_header_search', { header: { iconColor } })
        : context.callTool('set_tab_bar', { patch: { activeColor: iconColor, selectedTint: 'accent' } })
      return {
        text: `The ${bar === 'header' ? 'icons at the top are' : 'chosen tab stands out in'} ${formatColourName(colour)} now.`,
        updated: `Icons in the ${bar}`,
      }
    },
  },
  {
    examples: ['Make the number on the cart green'],
    requiredPatterns: [ANY_COLOUR_CAPTURE, 'number on the cart'],
    async *fulfil({ captures: [colour = ''], callTool }) {
      // One object serves both tools, so that the number looks the same in the header and in the
      // tab bar. The digits get a colour derived from the fill.
      const badge = { badgeColor: getHexCode(colour), badgeTextColor: getTextColour(getHexCode(colour)) }
      yield* callTool('set_header_search', { header: badge })
      yield* callTool('set_tab_bar', { patch: badge })
      return { text: `The number on the cart is ${formatColourName(colour)} now.`, updated: 'Number on the cart' }
    },
  },
  {
    examples: ['Make the banner blue', 'Make the logo white'],
    requiredPatterns: [ANY_COLOUR_CAPTURE, '(banner)|logo'],
    beside: 'colou?r',
    // Only "banner" is captured, so an empty second argument means the logo. This intent just
    // explains and changes nothing.
    answer: (_, banner) =>
      banner
        ? {
            text: 'The banner is a picture, and has the colours of that. Another picture would change them.',
            options: ['Replace the picture of the banner', 'Colour my app after my banner'],
          }
        : {
            text: 'Your logo is a picture, and has the colours of that. Where dark letters would vanish, as on a dark bar, they turn white by themselves.',
            options: ['Change the logo in the header'],
          },
  },
  {
    examples: ['Make the buttons the same colour as the header', 'Make the header the same colour as the buttons'],
    requiredPatterns: [
      /^\W*make (?:the |my )?(.+?) the same colou?r as (?:the |my )?(buttons|header|background|text)\W*$/i,
    ],
    async *fulfil(context) {
      const [part = '', otherPart = ''] = context.captures.map((said) => said.toLowerCase())
      const design = yield* designOf(context)
      const { background, text } = recordOrEmpty(design.colors)
      const page = stringOrEmpty(background) || '#ffffff'
      // A map of its own instead of COLOURED_PARTS, since the page background and the text can be
      // named here too. Its keys match the alternatives in the pattern.
      const colours = { buttons: getPrimaryColour(design), header: getBarColour(design, 'top'), background: page, text }
      // Matters for the text above all, whose saved colour may be missing; the fallback is the
      // text colour of the light base palette.
      const colour = stringOrEmpty(getOwn(colours, otherPart)) || '#18181b'
      // Buttons and text lie on the page itself, so a colour too close to the page's is refused.
      // With a white header on white pages the contrast is 1, below 3, and the reply offers the
      // reverse. A header may have the colour of the page, so it isn't checked.
      if (/^(?:buttons|text|headings)$/.test(part) && (contrast(colour, page) ?? 0) < 3)
        return {
          text: `The ${otherPart} ${otherPart === 'buttons' ? 'have' : 'has'} almost the colour of your pages, so nobody would see such ${part}. Shall I do it the other way round?`,
          yes: `Make the ${otherPart} the same colour as the ${part}`,
        }
      // Runs as if the merchant had typed the colour code: with buttons in #3451b2, the header
      // request becomes "Make the header #3451b2".
      return { text: '', redirectsTo: `Make the ${part} ${colour}` }
    },
  },
]

/**
 * Handles both a named colour and a step. The first pattern captures one or the other, so either
 * colour or step is empty; the part comes third because its pattern is second.
 */
async function* colourPart(context: IntentContext): Fulfilment {
  const [colour = '', step = '', name = ''] = context.captures.map((said) => said.toLowerCase())
  const design = yield* designOf(context)
  const { displayName, getColour, getColourCall } = getOwn(COLOURED_PARTS, name) ?? HEADER
  const oldColour = getColour(design)
  // Holds for a named colour only. If a step was captured, both values are replaced below.
  let newColour = getHexCode(colour)
  let colourName = formatColourName(colour)
  // "Dark" asks for a dark colour, "darker" only for one step.
  if (step === 'dark' && !/darker/i.test(context.words) && themeMode(oldColour) === 'light') {
    // A single step towards black would leave a light part merely greyish, so "dark" gets a fixed
    // dark shade here.
    newColour = '#27272a'
    colourName = 'dark'
  } else if (step) {
    // Goes 30% of the way to black or white from the present colour, so repeated requests go
    // further each time. "Dark" for a part that is dark already also ends up here, and the reply
    // then says "darker".
    newColour = mixHex(oldColour, step === 'dark' ? '#000000' : '#ffffff', 0.3)
    colourName = `${step}er`
  }
  // The text colour is derived from the final colour, after any step, so that words on the part
  // fit what is really saved.
  if (getColourCall) yield* context.callTool(...getColourCall(newColour, getTextColour(newColour)))
  return {
    text: `The ${displayName} is ${colourName} now.`,
    updated: `Colour of the ${name}`,
  }
}
