import { type JsonRecord, own, recordOr, textOr } from '#shared/records'
import { designOf, homeSections, type Section } from './design'
import { firstCalled } from './section-names'
import type { Asked, Fulfilment, Reply, Wish } from './wish'

/** Sections of the home page, and what gives the merchant one. */
const SECTIONS: Readonly<Record<string, string>> = {
  banner: 'Which sections can I add?',
  countdown: 'Add a countdown',
  announcement: 'Which sections can I add?',
  bestsellers: 'Add a section with my bestsellers',
  categories: 'Build a category showcase',
  reviews: 'Add a review',
  questions: 'Answer a question that customers ask',
  promises: 'Add trust badges with my own promises',
}

const ON_CARDS = 'on the product cards.'
const AT_BOTTOM = 'in the bar at the bottom.'
/** Where shoppers find what is no section. */
const PLACES: Readonly<Record<string, string>> = {
  'search bar': 'at the top of your home page.',
  logo: 'at the top of your home page.',
  header: 'at the top of every page.',
  'tab bar': 'at the bottom of the app.',
  'wishlist tab': AT_BOTTOM,
  'cart tab': AT_BOTTOM,
  'hearts on the cards': ON_CARDS,
  'product names': ON_CARDS,
  'brand on the cards': ON_CARDS,
  'ratings on the cards': ON_CARDS,
  prices: ON_CARDS,
  'buy button': ON_CARDS,
  'discount badges': ON_CARDS,
  'related products': 'on the page of each product.',
  'checkout button': 'at the end of the cart.',
}

const PART = `(${[...Object.keys(SECTIONS), ...Object.keys(PLACES)].join('|')})`
const MOST_TOLD = 5
const NEAR_TOP = 3

/** What merchants ask about their app as it stands, or about what was changed in it, before they want anything. */
export const howItStandsWishes: Wish[] = [
  {
    like: ['Where is the countdown?', 'Where are the prices?'],
    hears: [new RegExp(`^\\W*where (?:is|are) (?:the|my|our) ${PART}\\W*$`, 'i')],
    fulfil: (asked) => tellOf(asked),
  },
  {
    like: ['Is there already a search bar?', 'Are there already reviews?'],
    hears: [new RegExp(`^\\W*(?:is|are) there already (?:an? |any )?${PART}\\W*$`, 'i')],
    fulfil: (asked) => tellOf(asked, { before: 'Yes. ' }),
  },
  {
    like: ['Why is there a countdown?'],
    hears: [new RegExp(`^\\W*why (?:is|are) there (?:an? )?${PART}\\W*$`, 'i')],
    fulfil: (asked) => tellOf(asked, { asksWhy: true }),
  },
  {
    like: ['What does the announcement say?', 'What does the banner say?', 'What does the green bar say?'],
    hears: [
      /^\W*(?:and )?what (?:does|is in|is on|stands in) (?:the |my )(?:(banner|countdown)|(?:\w+ )?(?:announcement|bar|strip|line)(?: (?:at|on) (?:the )?top)?)(?: say| read)?\W*$/i,
    ],
    async *fulfil(asked) {
      const name = asked.said[0]?.toLowerCase() || 'announcement'
      const section = firstCalled(homeSections(yield* designOf(asked)), name)
      if (!section) return absent(name)
      const completes = `Let the ${name} say “…”`
      return section.title
        ? { text: `It says “${section.title}”. What should it say instead?`, completes }
        : { text: 'Its words are part of the picture. I can draw one with others: what should it say?', completes }
    },
  },
  {
    like: ['How many sections does my home page have?'],
    hears: ['how many', 'sections'],
    beside: 'home|page|does|have',
    async *fulfil(asked) {
      const { length } = homeSections(yield* designOf(asked)).filter(({ visible }) => visible)
      return { text: `Your home page has ${length} sections.`, options: ['How is my app designed right now?'] }
    },
  },
  {
    like: ['What did you change?', 'What did you just change?'],
    hears: [
      /^\W*(?:(?:so|and|wait|but|ok|hm+)\W+)*what (?:exactly )?(?:did you|have you|was|has)( just| now)? (?:changed?|do|done)( just now| last| now)?\W*$/i,
    ],
    async *fulfil({ changes, said }) {
      const told = changes.slice(said.some(Boolean) ? -1 : -MOST_TOLD).map(({ what }) => `“${what}”`)
      if (told.length === 0)
        return { text: 'Nothing yet in this chat.', options: ['How is my app designed right now?'] }
      const which = told.length > 1 ? 'The last changes were' : 'The last change was'
      return {
        text: `${which} ${new Intl.ListFormat('en').format(told)}. The clock above the phone lists every step.`,
        options: ['Undo it'],
      }
    },
  },
  {
    like: ['Where did you put it?'],
    hears: [/^\W*where did you put it\W*$/i],
    async *fulfil(asked) {
      const section = asked.changes.at(-1)?.section
      const shown = homeSections(yield* designOf(asked)).filter(({ visible }) => visible)
      const put = section && shown.findLast(({ id, type }) => id === section || type === section)
      return put
        ? { text: `It stands ${placeOf(put, shown)}` }
        : { text: 'The green line under my reply names what I changed, and the phone shows it.', options: ['Undo it'] }
    },
  },
]

async function* tellOf(asked: Asked, { before = '', asksWhy = false } = {}): Fulfilment {
  const part = (asked.said[0] ?? '').toLowerCase()
  const [it, verb, them] = ONE.test(part) ? ['It', 'is', 'it'] : ['They', 'are', 'them']
  const hide = `Hide the ${part}`
  const show = `Show the ${part} again`
  const design = yield* designOf(asked)
  const sections = homeSections(design)
  const shown = sections.filter(({ visible }) => visible)
  const section = firstCalled(shown, part)
  const place = section ? placeOf(section, shown) : own(PLACES, part)
  const isHidden = section ? false : place ? asked.isDone(hide) || isOff(part, design) : firstCalled(sections, part)
  if (isHidden) return { text: `${it} ${verb} hidden. Shall I show ${them} again?`, yes: show }
  if (!place) return absent(part)
  const stands = `${before}${it} ${verb === 'is' ? 'stands' : 'stand'} ${place}`
  if (asksWhy) return { text: `${stands} That is how your design has it. Shall I take ${them} off?`, yes: hide }
  // The design does not tell what the cards leave out.
  return place === ON_CARDS
    ? { text: `${stands} If you miss ${them} there, I can bring ${them} back.`, options: [show] }
    : { text: stands }
}

const ONE = /(?:banner|countdown|announcement|bar|logo|header|tab|button)$|^brand/

function isOff(part: string, { home }: JsonRecord): boolean {
  const { header, search } = recordOr(home)
  return (
    (part === 'search bar' && recordOr(search).enabled === false) ||
    (part === 'logo' && recordOr(header).showLogo === false)
  )
}

function placeOf(section: Section, shown: readonly Section[]): string {
  const at = shown.indexOf(section)
  const above = textOr(shown[at - 1]?.title)
  return at < NEAR_TOP
    ? 'near the top of your home page.'
    : `on your home page${above ? `, below “${above}”` : ''}. Scroll down on the phone to see it.`
}

const absent = (part: string): Reply => ({
  text: `Your home page has no ${part}.`,
  options: [own(SECTIONS, part) ?? 'Which sections can I add?'],
})
