import { own } from '#shared/records'
import { readSentence, wordsIn } from '../learning/traits'
import { SURE } from '../reading/certainty'
import { understand } from '../reading/understanding'
import { withoutStart } from './earlier'
import type { Memory } from './memory'
import { isOwnSentence } from './other-words'

/** Parts that stand on one page alone. */
const PAGE_OF: Readonly<Record<string, string>> = {
  'product description': 'product',
  'quantity selector': 'product',
  'related products': 'product',
  'buy button': 'product',
  'checkout button': 'cart',
  'suggestions in the cart': 'cart',
}
/** What a page of the app's own can have too, beside the home page. */
const MAY_STAND_THERE =
  /^(?:text|prices|headings|background|reviews|promises|search bar|categories|buttons|logo|product (?:names|pictures|description)|discount badges|quantity selector|related products|buy button|checkout button|.+ (?:on the cards|in the cart))$/
const LONGEST = 9

/** The page that the talk is about: "what is in the cart?" */
function pageSpokenOf({ before, told }: Memory): string | undefined {
  // "What do people see when they tap a lamp?" names its page in the answer alone.
  const [, answered] = /^The (\S+) page shows, /.exec(told.answer) ?? []
  if (answered) return answered
  const { places } = readSentence(told.question || before.words)
  const page = places.find(({ kind }) => kind === 'page')?.value ?? own(PAGE_OF, places[0]?.value ?? '')
  return page && /^(?:home|checkout|category)$/.test(page) ? undefined : page
}

/** "Bigger pics" after a question about the cart, where that is more certain than all else. */
export function saidOnPage(message: string, memory: Memory): string | undefined {
  const page = pageSpokenOf(memory)
  const [, words] = QUOTED_ALONE.exec(message) ?? []
  if (page && words) return `Put “${words}” at the top of the ${page} page`
  const said = withoutStart(message)
    .replace(/(?:,? (?:please|pls|then|too))*[\s.!?]*$/i, '')
    .replace(THERE, '')
    .replace(ITS_BUTTON, (button) => own(BUTTON_OF, page ?? '') ?? button)
  if (
    !page ||
    !said ||
    isOwnSentence(message) ||
    wordsIn(said).length > LONGEST ||
    /["“:]/.test(said) ||
    ASKS.test(said)
  )
    return undefined
  const { places } = readSentence(said)
  if (places.some(({ kind, value }) => kind === 'page' || (kind === 'part' && !MAY_STAND_THERE.test(value))))
    return undefined
  // "Show me what you changed" is no part of any page.
  const alone = places.length === 0 ? understand(said) : undefined
  if (alone && alone.certainty >= SURE && /^(?:sure|told)$/.test(alone.kind)) return undefined
  const isThere = (sentence: string) =>
    new RegExp(`\\b${page}\\b`, 'i').test(sentence) ||
    readSentence(sentence).places.some(({ value }) => own(PAGE_OF, value) === page)
  // The checkout button stands on no other page, so its wish need not name that.
  const isOfPage = places.some(({ value }) => own(PAGE_OF, value) === page)
  return [`${said} on the ${page} page`, ...(isOfPage ? [said] : [])]
    .map((whole) => {
      const understood = understand(whole)
      // The page is known, so less is enough than for a message that comes out of nowhere.
      if (!understood || understood.certainty < LEAST) return undefined
      if (understood.kind === 'open') return isThere(understood.sentence) ? whole : undefined
      if (understood.kind !== 'sure' && understood.kind !== 'likely') return undefined
      return understood.sentences.every(isThere) ? understood.sentences.join(' and ') : undefined
    })
    .find(Boolean)
}

/** What shoppers press there, and no other button can be meant. */
const BUTTON_OF: Readonly<Record<string, string>> = { cart: 'the checkout button', product: 'the buy button' }
const ITS_BUTTON = /\b(?:the|that|this) (?:big )?button\b(?: (?:down|up) there| at the (?:bottom|end))?/i
const LEAST = 0.5
/** "And where is the button?" wants none moved, and "the same for the wishlist" is about another page. */
const ASKS = /\bsame\b|^\W*(?:where|what|why|who|how|when|which|is|are|do|does|did|was|will)\b/i
const QUOTED_ALONE = /^\W*["“]([^"“”]{3,80})["”]\W*$/
const THERE = / (?:in |on |to |up |down )?there$/i
