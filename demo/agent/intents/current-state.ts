import { getOwn, type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import {
  capitalize,
  designOf,
  getHomeSections,
  getVisibleTexts,
  listed,
  loadSectionSettings,
  type Section,
} from './design'
import type { Fulfilment, Intent, IntentContext, Reply } from './intent'
import { findNamedSection, findSectionByName, getHomeSectionName, isSectionKind } from './section-names'

interface PartDescription {
  /** The purpose of the part, as a sentence for the reply. */
  use: string
  /** Where the part is. Not set for sections of the home page, as their position can change. */
  place?: string
  /** The request that adds such a section. */
  add?: string
}

const ON_CARDS = 'on the product cards.'
const ON_PRODUCT_PAGE = 'on the page of each product.'
const AT_BOTTOM = 'in the bar at the bottom.'
const PARTS: Readonly<Record<string, PartDescription>> = {
  banner: { use: 'It shows first what matters most now, and one tap leads there.' },
  'dots below the banner': { use: 'They show which of its pictures you see.', place: 'below the banner.' },
  countdown: { use: 'It tells shoppers how long an offer still runs.', add: 'Add a countdown' },
  announcement: { use: 'It tells your news in one line.' },
  bestsellers: { use: 'They show what others like to buy.', add: 'Add a section with my bestsellers' },
  categories: { use: 'They lead to each kind of thing that you sell.', add: 'Build a category showcase' },
  reviews: { use: 'They show what your customers say.', add: 'Add a review' },
  questions: { use: 'They answer what customers often ask.', add: 'Add an answer to a common question' },
  promises: { use: 'They say in a few words why one can trust you.', add: 'Add trust badges with my own promises' },
  'moving text': { use: 'It tells your news in a line that runs across the page.' },
  'social links': { use: 'They lead to your pages elsewhere.', add: 'Add links to my Instagram and Facebook' },
  'deal tiles': { use: 'They show what costs less now.', add: 'Show my biggest price cuts on deal tiles' },
  'rows of categories': { use: 'Each shows a few products of one category.' },
  'picture with a text': { use: 'It tells something about you or your products.' },
  video: { use: 'It plays on your home page.', add: 'Add my YouTube video to the home page' },
  'search bar': { use: 'Shoppers find a product there by its name.', place: 'at the top of your home page.' },
  logo: { use: 'It tells shoppers whose app this is.', place: 'at the top of your home page.' },
  header: { use: 'It holds your logo and the icons beside it.', place: 'at the top of every page.' },
  'tab bar': { use: 'It leads to the main pages of your app.', place: 'at the bottom of the app.' },
  'wishlist tab': { use: 'It leads to what a shopper has saved for later.', place: AT_BOTTOM },
  'cart tab': { use: 'It leads to the cart, from where customers pay.', place: AT_BOTTOM },
  'hearts on the cards': { use: 'One tap on a heart saves the product for later.', place: ON_CARDS },
  'product names': { use: 'They say what one buys.', place: ON_CARDS },
  'brand on the cards': { use: 'It says who made the product.', place: ON_CARDS },
  'ratings on the cards': { use: 'They show how your customers rate the product.', place: ON_CARDS },
  prices: { use: 'They come from your shop by themselves.', place: ON_CARDS },
  'buy button': { use: 'One tap puts the product in the cart.', place: ON_CARDS },
  'discount badges': { use: 'They mark what costs less now.', place: ON_CARDS },
  'old price': { use: 'It shows how much a product cost before.', place: ON_CARDS },
  'new badges': { use: 'They mark what has just come into your shop.', place: ON_CARDS },
  'plus on the cards': { use: 'One tap on it puts the product into the cart.', place: ON_CARDS },
  'suggestions in the cart': {
    use: 'They show what else a shopper might like.',
    place: 'in the cart, below what lies there.',
  },
  'quantity selector': { use: 'With it shoppers say how many they want.', place: ON_PRODUCT_PAGE },
  'product description': { use: 'It tells what your shop says of the product.', place: ON_PRODUCT_PAGE },
  'account tab': { use: 'It leads to the profile, with the orders and the way to sign in.', place: AT_BOTTOM },
  'related products': { use: 'They show what goes with a product.', place: ON_PRODUCT_PAGE },
  'checkout button': { use: 'It leads from the cart to the payment.', place: 'at the end of the cart.' },
}

const PART_CAPTURE = `(${Object.keys(PARTS).join('|')})`
const MAX_LISTED_CHANGES = 5
const NEAR_TOP_POSITIONS = 3

/** Intents for questions about the current state of the app and about earlier changes. */
export const howItStandsIntents: Intent[] = [
  {
    examples: ['Where do I see the countdown?', 'Can shoppers see the search bar?', 'What are the reviews for?'],
    requiredPatterns: [
      new RegExp(
        `^\\W*(?:where (?:is|are|do i see)|can shoppers see|what (?:is|are)) (?:the|my|our) ${PART_CAPTURE}(?: for)?\\W*$`,
        'i',
      ),
    ],
    fulfil: describePart,
  },
  {
    examples: ['Where do I see the “Kind words” section?', 'What is the “Kind words” section for?'],
    requiredPatterns: [/^\W*(?:where do i see|what is) the (["“][^"”]{2,60}["”]) (?:section|line)(?: for)?\W*$/i],
    async *fulfil(context) {
      const { section, displayName } = yield* findNamedSection(context, context.captures[0] ?? '')
      const part = Object.keys(PARTS).find((one) => isSectionKind(section.type, one)) ?? 'products'
      return {
        text: `${displayName} is the heading above your ${part}. ${getOwn(PARTS, part)?.use ?? 'Shoppers find them there.'}`,
        options: [`Hide the ${displayName} section`],
        ...(section.title && { completes: `Change the text “${section.title}” to “…”` }),
      }
    },
  },
  {
    examples: ['What does the announcement say?', 'What do the reviews say?', 'What does it say?'],
    requiredPatterns: [
      /^\W*what do(?:es)? (?:it|(?:the|my|our) (banner|countdown|announcement|moving text|reviews|questions)) say\W*$/i,
    ],
    fulfil: quoteSectionTexts,
  },
  {
    examples: ['What did you change?'],
    requiredPatterns: [/^\W*what did you change\W*$/i],
    async *fulfil({ changes }) {
      const namedChanges = changes.filter(({ what }) => what)
      if (namedChanges.length === 0) return NO_CHANGES_REPLY
      return {
        text: `${namedChanges.length > 1 ? 'The last changes were' : 'The last change was'} ${listChanges(namedChanges)}. The clock above the phone lists every step.`,
        options: ['Undo it'],
      }
    },
  },
  {
    examples: ['Why do I see no difference?'],
    requiredPatterns: [/^\W*why do i see no (?:difference|change)\W*$/i],
    async *fulfil({ before, changes }) {
      const last = changes.at(-1)
      if (!last) return NO_CHANGES_REPLY
      // Offers to repeat a gradual change, such as "bigger".
      if (GRADUAL_CHANGE_PATTERN.test(before) && !/ and /i.test(before))
        return { text: 'I am sorry, that was a small step. Shall I go further?', yes: before }
      const ways = Object.entries({
        'Change the font': TEXT_CHANGE_PATTERN,
        'Change the colours': /colour|\bdark\b|\blight\b/i,
      })
      return {
        text: `I am sorry, “${last.what}” may be hard to spot. What shall it look like?`,
        options: [...ways.flatMap(([way, subject]) => (subject.test(last.what) ? [way] : [])), 'Undo it'],
      }
    },
  },
  {
    examples: ['Is it on all pages?'],
    requiredPatterns: [/^\W*is it on all pages\W*$/i],
    async *fulfil(context) {
      const last = context.changes.at(-1)
      if (!last) return NO_CHANGES_REPLY
      const isOnHome = getHomeSections(yield* designOf(context)).some(({ id }) => id === last.section)
      return {
        text: isOnHome
          ? `No, ${listChanges([last])} is on your home page only.`
          : `${capitalize(listChanges([last]))} holds wherever your app shows it. Look at the other pages on the phone.`,
      }
    },
  },
  {
    examples: ['Why is it there twice?'],
    requiredPatterns: [/^\W*why is it there twice\W*$/i],
    async *fulfil(context) {
      const lastSectionId = getLastSectionId(context)
      const section = getHomeSections(yield* designOf(context)).find(
        ({ id, visible }) => id === lastSectionId && visible,
      )
      if (!section) return { text: 'What do you see twice? Name it, and I take one of the two away.' }
      const requests = context.changes.map(({ words }) => words.toLowerCase()).join('\n')
      const texts = getVisibleTexts(yield* loadSectionSettings(context, section.id))
      const line = texts.find((one) => requests.includes(one.toLowerCase())) ?? texts[0]
      const name = section.title ? `the ${getHomeSectionName(section)} section` : getHomeSectionName(section)
      return {
        text: `Shall I take away what I added last, ${name}?`,
        yes: section.title || !line ? `Hide ${name}` : `Remove the “${line}” line`,
      }
    },
  },
  {
    examples: ['That is wrong', 'Why did you do that?'],
    requiredPatterns: [/^\W*(?:that is wrong|why did you do that)\W*$/i],
    async *fulfil({ changes }) {
      const last = changes.findLast(({ what }) => what)
      return last
        ? {
            text: `I am sorry. Shall I take ${listChanges([last])} back? Or tell me what it should be.`,
            yes: 'Undo it',
          }
        : { text: 'I am sorry. What should it be? Name the part of your app, and what should happen to it.' }
    },
  },
  {
    examples: ['Where did you put it?'],
    requiredPatterns: [/^\W*where did you put it\W*$/i],
    async *fulfil(context) {
      if (context.changes.length === 0) return NO_CHANGES_REPLY
      const lastSectionId = getLastSectionId(context)
      const visibleSections = getHomeSections(yield* designOf(context)).filter(({ visible }) => visible)
      const section = visibleSections.find(({ id }) => id === lastSectionId)
      return section
        ? { text: `It stands ${describePosition(section, visibleSections)}` }
        : { text: 'The green line under my reply names what I changed, and the phone shows it.', options: ['Undo it'] }
    },
  },
]

/** Returns the id of the home page section that was changed last. */
const getLastSectionId = ({ changes }: IntentContext) => changes.findLast(({ section }) => section)?.section

/** Lists the latest changes by the names that the chat has shown. */
const listChanges = (changes: IntentContext['changes']) =>
  listed([...new Set(changes.slice(-MAX_LISTED_CHANGES).map(({ what }) => (what.includes('“') ? what : `“${what}”`)))])

const NO_CHANGES_REPLY: Reply = {
  text: 'Nothing is changed yet in this chat. The clock above the phone lists every earlier step.',
  options: ['How is my app designed right now?'],
}

async function* describePart(context: IntentContext): Fulfilment {
  const part = (context.captures[0] ?? '').toLowerCase()
  const { it, is, stands, them } = getGrammar(part)
  const { place: fixedPlace, use = '' } = getOwn(PARTS, part) ?? {}
  const design = yield* designOf(context)
  const sections = getHomeSections(design)
  const visibleSections = sections.filter(({ visible }) => visible)
  const section = findSectionByName(visibleSections, part)
  const isHidden =
    !section &&
    (fixedPlace ? context.isDone(`Hide the ${part}`) || isPartHidden(part, design) : findSectionByName(sections, part))
  if (isHidden) return { text: `${it} ${is} hidden. Shall I show ${them} again?`, yes: `Show the ${part} again` }
  const place = section ? describePosition(section, visibleSections) : fixedPlace
  if (!place) return createMissingPartReply(part)
  const text = `${use} ${it} ${stands} ${place}`
  // Always offers to show the part again, as the design doesn't say what product cards leave out.
  return place === ON_CARDS
    ? { text: `${text} If you miss ${them} there, I can bring ${them} back.`, options: [`Show the ${part} again`] }
    : { text, options: [`Hide the ${part}`] }
}

/** Quotes the texts of the named section, or of the section that was changed last. */
async function* quoteSectionTexts(context: IntentContext): Fulfilment {
  const name = (context.captures[0] ?? '').toLowerCase()
  const sections = getHomeSections(yield* designOf(context))
  const lastSectionId = getLastSectionId(context)
  const section = name ? findSectionByName(sections, name) : sections.find(({ id }) => id === lastSectionId)
  if (!section)
    return name
      ? createMissingPartReply(name)
      : { text: 'Which part of your app do you mean? I can tell you what each of them says.' }
  const texts = getVisibleTexts(yield* loadSectionSettings(context, section.id))
  const quotedTexts = listed(texts.map((text) => `“${text}”`))
  if (name && texts.length < 2)
    return {
      text: quotedTexts
        ? `It says ${quotedTexts}. What should it say instead?`
        : 'Its words are part of the picture. I can draw one with others: what should it say?',
      completes: `Let the ${name} say “…”`,
    }
  return { text: quotedTexts ? `It says ${quotedTexts}.` : 'It has no words of its own.' }
}

const getGrammar = (part: string) =>
  /^(?!dots ).*(?:banner|countdown|announcement|text|video|bar|logo|header|tab|button|description|selector|old price)$|^(?:brand|plus)/.test(
    part,
  )
    ? { it: 'It', is: 'is', stands: 'stands', them: 'it' }
    : { it: 'They', is: 'are', stands: 'stand', them: 'them' }

function isPartHidden(part: string, { home }: JsonRecord): boolean {
  const { header, search } = recordOrEmpty(home)
  return (
    (part === 'search bar' && recordOrEmpty(search).enabled === false) ||
    (part === 'logo' && recordOrEmpty(header).showLogo === false)
  )
}

function describePosition(section: Section, visibleSections: readonly Section[]): string {
  const index = visibleSections.indexOf(section)
  if (index === 0) return 'at the top of your home page.'
  const above = stringOrEmpty(visibleSections[index - 1]?.title)
  return index < NEAR_TOP_POSITIONS
    ? 'near the top of your home page.'
    : `further down on your home page${above ? `, below “${above}”` : ''}.`
}

const createMissingPartReply = (part: string): Reply => ({
  text: `Your home page has no ${part}.`,
  options: [getOwn(PARTS, part)?.add ?? 'Which sections can I add?'],
})

const TEXT_CHANGE_PATTERN = /\b(?:headings|texts?|font)\b/i
/** Matches requests for gradual changes, which can be repeated: "bigger text". */
const GRADUAL_CHANGE_PATTERN = /\b(?:bigg|larg|small|tall|wid|round|dark|strong)er\b/i
