/*
 * Turns a merchant's sentence about the product page into a change of the design's
 * `productDetails`. A wish whose patch follows from the words alone gives it in `with`, as a value
 * or as a function of the captured words, for the tool `set_product_page`. A wish that depends on
 * the present design has a `fulfil` generator, which reads the design through `designOf`, may stop
 * with a refusal, and otherwise calls the same tool. One wish calls no tool itself and passes on a
 * reworded sentence. Wishes for the page's texts share `styleText`, which gets the new look from
 * `lookOf`. The capture groups in `hears` decide which words reach these functions, so pattern and
 * function have to change together.
 */
import { recordOr, textOr } from '#shared/records'
import { ANY_COLOUR_SAID, COLOUR, COLOUR_NAME, hexOf, inkOn, inWords, PAPERS, seenOn } from './colour-names'
import { capital, designOf } from './design'
import { stepped } from './sizes'
import type { Asked, Fulfilment, Wish } from './wish'

/**
 * The groups here capture nothing, so a wish that joins this with a capturing pattern gets only
 * the words of that other pattern. A noun at the end is required: “add-to-cart button” and “order
 * now bar” fit, a bare “add to cart” does not.
 */
const BUY_BUTTON = '(?:buy|add[- ]to[- ](?:cart|basket|bag)|order)(?: now)? (?:button|bar)'

/** The texts of a product's page by what merchants call them, and the size of each, in points, when none is set. */
const TEXTS = [
  { said: 'old prices?', part: 'comparePrice', called: 'old price', size: 16 },
  { said: 'prices?', part: 'price', called: 'price', size: 22 },
  { said: '(?:product )?(?:names?|titles?)', part: 'title', called: 'name', size: 23 },
  { said: 'headings?|headlines?', part: 'sectionTitle', called: 'headings', size: 17 },
  { said: '(?:product )?descriptions?|texts?|letters|words|fonts?(?: size)?', part: 'body', called: 'texts', size: 14 },
] as const
/**
 * The one capturing group is the outer one, so the whole name arrives as a single word or phrase,
 * such as “old price”. `styleText` matches it against the same `said` patterns to find its entry,
 * so a text added to `TEXTS` is both heard and found.
 */
const TEXT = `(${TEXTS.map(({ said }) => said).join('|')})`
/**
 * Has no group around the whole, so a wish has to wrap it in parentheses, both to capture the
 * trait and to keep the alternatives together. `lookOf` takes what it doesn't know as a size,
 * weight or place for a colour, so a new word of that kind needs a branch there too.
 */
const TRAIT = `big(?:ger)?|larger?|small(?:er)?|bold(?:er)?|thin(?:ner)?|middle|cent(?:re|er)(?:ed)?|left|${COLOUR_NAME}|${Object.keys(PAPERS).join('|')}`

/** Sizes, colours and whatever else there is to choose of a product. */
const CHOICES = {
  circles: { style: 'swatches', how: 'from little circles where it is a colour' },
  buttons: { style: 'buttons', how: 'from buttons of one size' },
  list: { style: 'dropdown', how: 'from a list that opens' },
} as const
/**
 * The cast hides that an unknown word gives undefined, on which reading `style` or `how` would
 * throw. It holds because the wish builds its pattern from the keys of `CHOICES`. Lower case is
 * needed as those keys are lower case while a merchant may write “Circles”.
 */
const choicesAs = (style: string) => CHOICES[style.toLowerCase() as keyof typeof CHOICES]

/** How high they are, in points. */
const PICTURES = { usual: 320, least: 200, most: 560 }
/**
 * Has the same shape as `PICTURES`, since both are handed to `stepped` as the range in which a
 * size may move: here from 28 to 56.
 */
const QUANTITY = { usual: 38, least: 28, most: 56 }

/** What a shopper sees of one product: its pictures, its texts and the button to buy it. */
export const productPageWishes: Wish[] = [
  {
    like: ['Let the pictures on the product page fill the whole width'],
    hears: [
      'pictures|photos|images',
      'product page',
      '(?:fill|whole|full|entire)(?: the)?(?: (?:whole|full|entire))? width|edge to edge',
    ],
    beside: 'show',
    call: 'set_product_page',
    with: { target: 'productDetails', patch: { images: { inset: 0, fit: 'cover' } } },
    says: 'The pictures on the product page reach from edge to edge.',
    updated: 'Pictures on the product page',
  },
  {
    like: ['Bigger pictures on the product page', 'Make the photos on the product page smaller'],
    hears: [
      '(?:product )?(?:pictures?|photos?|images?)',
      'product page',
      'big(?:ger)?|larger?|taller|(small(?:er)?|flatter)',
    ],
    // The new height depends on the present one, so the design is read before the tool is called.
    // Both steps run through `yield*`, which passes on whatever they yield and gives back their
    // result.
    async *fulfil(asked) {
      // Only the words for smaller stand in a capture group. “Bigger” fits the pattern without
      // capturing anything, so an empty place here means larger.
      const isSmaller = Boolean(asked.said[0])
      const { productDetails } = recordOr((yield* designOf(asked)).productPage)
      // Starts from the height that is set now. The last argument is the direction: true goes down
      // towards 200, false up towards 560.
      const height = stepped(recordOr(recordOr(productDetails).images).height, PICTURES, isSmaller)
      // Undefined means that there is no step left in this direction. Returning here, before the
      // tool is called, leaves the design as it was.
      if (height === undefined) return { text: `They are as ${isSmaller ? 'small' : 'large'} as they can be.` }
      // The null is sent on purpose: a patch without the key would say nothing about an aspect
      // ratio that is set already, and the height is meant to decide.
      const images = { height, aspectRatio: null }
      yield* asked.use('set_product_page', { target: 'productDetails', patch: { images } })
      return {
        text: `The pictures on the product page are ${isSmaller ? 'smaller' : 'larger'} now.`,
        updated: 'Pictures on the product page',
        options: ['Let the pictures on the product page fill the whole width'],
      }
    },
  },
  {
    like: ['Show the whole pictures on the product page'],
    hears: ['whole|uncropped', 'pictures|photos|images', 'product page'],
    beside: 'show',
    call: 'set_product_page',
    with: { target: 'productDetails', patch: { images: { fit: 'contain' } } },
    says: 'The pictures on the product page show whole, with room around them where their shape differs.',
    updated: 'Pictures on the product page',
    next: ['Let the pictures on the product page fill the whole width'],
  },
  {
    like: ['Show the choices on the product page as circles', 'Choices on the product page in a list'],
    hears: ['choices', 'product page', `(${Object.keys(CHOICES).join('|')})`],
    beside: 'show|as|in',
    call: 'set_product_page',
    // Translates the merchant's word into the value for the design: “circles” becomes `swatches`,
    // and “list” becomes `dropdown`.
    with: (style) => ({ target: 'productDetails', patch: { variations: { style: choicesAs(style).style } } }),
    // Gets the same captured word as `with`, so the sentence and the patch come from one entry of
    // `CHOICES`. Its `how` has to fit into the middle of this sentence.
    says: (style) => `Shoppers choose a size or colour ${choicesAs(style).how} now.`,
    updated: 'Choice of sizes and colours',
  },
  {
    like: ['Show the product pictures as a gallery', 'Product pictures in a grid'],
    hears: ['product pictures|pictures on the product page', '(gallery|grid|slider|stack|full ?screen)'],
    beside: 'show',
    call: 'set_product_page',
    // “Full screen” becomes `fullscreen`. Replacing a string removes just the first space, which
    // is enough because the pattern allows one at most.
    with: (style) => ({
      target: 'productDetails',
      patch: { images: { style: style.toLowerCase().replace(' ', '') } },
    }),
    says: 'Shoppers look at the pictures of a product in a new way.',
    updated: 'Pictures on the product page',
    next: ['Fold up the product description'],
  },
  {
    like: ['Keep the buy button in sight', 'A sticky buy button', 'The add-to-cart button should always be visible'],
    hears: [BUY_BUTTON, 'sticky|sticks?|floats?|floating|in sight|stays?|fixed|always|visible|disappears?|up|higher'],
    beside:
      'keep|move|visible|in view|screen|(?:at|to) the bottom|when|while|scroll(?:ing|s)?|down|product|page|customers|shoppers',
    // Looks at the design first, so a merchant whose button floats already is told so and no
    // change is made.
    async *fulfil(asked) {
      const { productDetails } = recordOr((yield* designOf(asked)).productPage)
      // Only a stored `true` counts as floating. A missing `buyBar`, or one without this setting,
      // goes on to the tool call.
      if (recordOr(recordOr(productDetails).buyBar).floating === true) {
        return { text: 'It floats above the foot of the product page already, however far a shopper scrolls.' }
      }
      yield* asked.use('set_product_page', { target: 'productDetails', patch: { buyBar: { floating: true } } })
      return {
        text: 'The buy button stays at the foot of the product page, however far a shopper scrolls. Now it floats on a card of its own, so nobody misses it.',
        updated: 'Buy button that floats',
      }
    },
  },
  {
    like: ['Make the buy button green', 'A navy add to cart button'],
    hears: [BUY_BUTTON, COLOUR],
    beside: 'product|page|colou?r',
    call: 'set_product_page',
    // Sets the ground and the words in one patch. With the ground alone, a text colour chosen for
    // the earlier ground would stay, and might not be readable on the new one.
    with: (colour) => {
      const button = { backgroundColor: hexOf(colour), textColor: inkOn(hexOf(colour)) }
      return { target: 'productDetails', patch: { buyBar: { button } } }
    },
    // Uses the merchant's colour, not the hex value that went into the patch.
    says: (colour) => `The buy button on the product page is ${inWords(colour)} now.`,
    updated: 'Colour of the buy button',
    next: ['Make the buttons green'],
  },
  {
    like: ['Make the text on the buy button white'],
    hears: [ANY_COLOUR_SAID, `(?:texts?|letters|words|writing) (?:on|in|of) (?:the |my )?${BUY_BUTTON}`],
    // Unlike the wish for the button's colour, this one can't work from the sentence alone:
    // whether the words can be read depends on the ground they stand on, which comes from the
    // design.
    async *fulfil(asked) {
      const [colour = ''] = asked.said
      const { colors, productPage } = yield* designOf(asked)
      const { button } = recordOr(recordOr(recordOr(productPage).productDetails).buyBar)
      // Finds the ground in order of precedence: the button's own colour, then the primary colour
      // of the app, then a fixed blue. The operator is `||`, so an empty string falls through as
      // well. The check below is only as good as this guess at what the shopper sees.
      const ground = textOr(recordOr(button).backgroundColor) || textOr(recordOr(colors).primary) || '#3451b2'
      // `seenOn` returns the colour to use, which is what goes into the patch, or something falsy
      // if none will do on this ground. `lookOf` passes the same 4.5, so both refuse by one
      // measure.
      const textColor = seenOn(ground, colour, 4.5)
      // Has to come before the tool call, as the reply promises that nothing was changed.
      if (!textColor) return { text: 'Nobody could read that on the button, so nothing was changed.' }
      // Patches the text colour alone and leaves the button's ground out, even where that came
      // from a fallback above.
      yield* asked.use('set_product_page', { target: 'productDetails', patch: { buyBar: { button: { textColor } } } })
      return { text: `The words on the buy button are ${inWords(colour)} now.`, updated: 'Words on the buy button' }
    },
  },
  {
    like: ['Let the buy button say “Get it”'],
    hears: [/\bbuy button says? ["“]([^"”]{2,30})["”]/i],
    beside: 'let',
    // Makes no change itself but hands on another sentence: “Let the buy button say “Get it””
    // comes to: Change the text “Add to Cart” to “Get it”. The pattern takes 2 to 30 characters
    // and no double quotes, straight or curly, so the captured text can't end the quotation early.
    answer: (text) => ({ text: '', comesTo: `Change the text “Add to Cart” to “${text}”` }),
  },
  {
    like: ['A rounder buy button', 'Make the buy button square'],
    hears: [BUY_BUTTON, '(round(?:er|ed)?|pill)|square|straight|angular'],
    beside: 'product|page|corners',
    call: 'set_product_page',
    // Only “round” and its forms, and “pill”, are captured. “Square”, “straight” and “angular” fit
    // without a capture, so `round` is empty and the radius becomes 2 instead of 30.
    with: (round) => ({ target: 'productDetails', patch: { buyBar: { button: { radius: round ? 30 : 2 } } } }),
    // Tests the same capture as `with`, so that the sentence agrees with the radius that was set.
    says: (round) => `The buy button on the product page has ${round ? 'round ends' : 'straight corners'} now.`,
    updated: 'Shape of the buy button',
  },
  {
    like: ['A bigger buy button'],
    hears: [BUY_BUTTON, 'big(?:ger)?|larger?|tall(?:er)?'],
    beside: 'product|page',
    call: 'set_product_page',
    with: { target: 'productDetails', patch: { buyBar: { button: { height: 60, fontSize: 18 } } } },
    says: 'The buy button on the product page is taller, with larger words.',
    updated: 'Larger buy button',
  },
  {
    like: ['A smaller buy button'],
    hears: [BUY_BUTTON, 'small(?:er)?|flat(?:ter)?'],
    beside: 'product|page',
    call: 'set_product_page',
    with: { target: 'productDetails', patch: { buyBar: { button: { height: 50, fontSize: 15 } } } },
    says: 'The buy button on the product page is flatter, with smaller words.',
    updated: 'Smaller buy button',
  },
  {
    like: [
      'Make the price on the product page bigger',
      'Smaller product names on the product page',
      'Make the description on the product page green',
      'Put the name on the product page in the middle',
    ],
    hears: [TEXT, 'product page', `(${TRAIT})`],
    beside: 'put|in the|on the|side|texts?|colou?r',
    fulfil: styleText,
  },
  {
    // It stands on no other page.
    like: ['Make the product description bigger', 'Product descriptions in dark green'],
    hears: ['(?:product )?(descriptions?)', `(${TRAIT})`],
    beside: 'put|in the|on the|side|texts?|colou?r',
    fulfil: styleText,
  },
  {
    like: ['A bigger quantity selector', 'Make the quantity selector smaller'],
    hears: ['(big(?:ger)?|larger?)|small(?:er)?', 'quantity(?: selector| buttons?| field)?'],
    beside: 'product|page',
    // Works like the wish for the height of the pictures, but with the capture the other way
    // round: there the words for smaller are captured, here those for bigger.
    async *fulfil(asked) {
      // “Smaller” fits outside the capture group and leaves this place empty, which makes it
      // false.
      const isBigger = Boolean(asked.said[0])
      const { productDetails } = recordOr((yield* designOf(asked)).productPage)
      // `stepped` expects to be told whether to go down, hence the negation. Passing `isBigger` as
      // it is would turn both directions round.
      const size = stepped(recordOr(recordOr(productDetails).quantity).size, QUANTITY, !isBigger)
      // No step is left between 28 and 56 in this direction, so the wish ends before the tool is
      // called.
      if (size === undefined) return { text: `It is as ${isBigger ? 'large' : 'small'} as it can be.` }
      yield* asked.use('set_product_page', { target: 'productDetails', patch: { quantity: { size } } })
      return {
        text: `The buttons for the quantity are ${isBigger ? 'larger' : 'smaller'} now.`,
        updated: 'Quantity on the product page',
      }
    },
  },
  {
    like: ['Fold up the product description', 'Put the product details into tabs'],
    hears: ['(fold up|tabs)', 'product (?:description|details)'],
    call: 'set_product_page',
    // The pattern captures “fold up” or “tabs”, and whatever isn't “tabs” becomes an accordion.
    // Lower case makes “Tabs” count too.
    with: (mode) => ({
      target: 'productDetails',
      patch: { content: { mode: mode.toLowerCase() === 'tabs' ? 'tabs' : 'accordion' } },
    }),
    says: 'The product page is shorter: who wants the details opens them.',
    updated: 'Details on the product page',
  },
]

/**
 * Changes one trait of one text. It relies on the order of the patterns in `hears`: the text is
 * captured first, the trait second. For “Make the price on the product page bigger” it gets
 * “price” and “bigger”, finds 22 points where no size is set, and patches `price` with a font size
 * of 27. As a function declaration it is hoisted, so the wishes above can refer to it.
 */
async function* styleText(asked: Asked): Fulfilment {
  // Lower case is needed because neither the patterns built from `TEXTS` below nor the tests in
  // `lookOf` ignore case. The defaults keep both values strings if a capture is missing.
  const [said = '', trait = ''] = asked.said.map((words) => words.toLowerCase())
  // The anchors make the whole phrase fit one entry, so “old price” can't be taken for “price”.
  // The inner group is needed too: in `headings?|headlines?` the anchors would otherwise hold for
  // one alternative each. If nothing fits, the price is taken.
  const text = TEXTS.find((one) => new RegExp(`^(?:${one.said})$`).test(said)) ?? TEXTS[1]
  const { colors, productPage } = yield* designOf(asked)
  // `text` is renamed to `looks` because the name already stands for the entry of `TEXTS`.
  const { background, text: looks } = recordOr(recordOr(productPage).productDetails)
  // A size that isn't set gives NaN, and `||` replaces that, like 0, with the usual size of this
  // text. So the first “bigger” starts from a real number: 14 for the description.
  const now = Number(recordOr(recordOr(looks)[text.part]).fontSize) || text.size
  // The ground behind the texts: the page's own background, else that of the whole app, else
  // white. It matters only when the trait is a colour.
  const page = textOr(background) || textOr(recordOr(colors).background) || '#ffffff'
  // `how` is only for the sentence in the reply. It has to be taken out here, or it would go into
  // the design with the rest.
  const { how, ...look } = lookOf(trait, now, page)
  // A look has the key `color` only when the trait was taken for a colour, and its value is falsy
  // if it can't be read on this ground. Without the test for the key, each change of size, weight
  // or place would be refused as well.
  if ('color' in look && !look.color)
    return { text: 'Nobody could read that on the product page, so nothing was changed.' }
  // The computed key limits the patch to the one text that was named, and `look` holds the single
  // property that changes.
  yield* asked.use('set_product_page', { target: 'productDetails', patch: { text: { [text.part]: look } } })
  return {
    text: `The ${text.called} on the product page ${text.called.endsWith('s') ? 'are' : 'is'} ${how} now.`,
    updated: `${capital(text.called)} on the product page`,
  }
}

/**
 * Turns a trait into the property to set and the words that describe it. Expects lower case. The
 * first test that fits decides, and a colour is what remains at the end.
 */
function lookOf(trait: string, size: number, page: string) {
  // Adds 5 points up to a limit of 40: 22 becomes 27, while 38 becomes 40 and not 43.
  if (/^(?:big|large)/.test(trait)) return { how: 'bigger', fontSize: Math.min(size + 5, 40) }
  // Takes off 4 points down to 10: 14 becomes 10, and so does 12. The steps differ in size, so
  // smaller doesn't exactly undo bigger: 14 goes to 19 and back to 15.
  if (/^small/.test(trait)) return { how: 'smaller', fontSize: Math.max(size - 4, 10) }
  if (/^bold/.test(trait)) return { how: 'bold', fontWeight: '800' }
  if (/^thin/.test(trait)) return { how: 'thin', fontWeight: '400' }
  // The stem `cent` covers both spellings, “centre” and “center”, and the longer forms.
  if (/^(?:middle|cent)/.test(trait)) return { how: 'in the middle', textAlign: 'center' }
  if (trait === 'left') return { how: 'on the left', textAlign: 'left' }
  // Reached by the colours and papers that `TRAIT` names. The key `color` is there even if
  // `seenOn` finds nothing readable, and `styleText` relies on that to tell a refused colour from
  // a look without one.
  return { how: inWords(trait), color: seenOn(page, trait, 4.5) }
}
