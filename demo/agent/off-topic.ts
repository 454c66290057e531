import { tellingWords } from './hearing'
import { wholeWords } from './other-words'
import { partIn } from './parts'
import { hasKnownWord } from './spelling'
import type { Reply } from './wishes/wish'

const OFF_TOPIC: Reply = {
  text: 'That is beyond me, but I know your shop’s app: I change its colours, texts and sections, and help you publish it.',
  options: ['What can you do?', 'Surprise me'],
}

const SHOP =
  'undo|backups?|designer|media|settings|help|suits?|studio|boutique|caf[eé]|bakery|business|colou?rs?|warmth|mood|feel(?:s|ing)?|apps?|shops?|stores?|customers?|shoppers?|clients?|buyers?|(?:home)?pages?|screens?|sections?|sales?|sell(?:ing)?|sold|offers?|discounts?|orders?|delivery|shipping|cart|basket|checkout|wishlist|tabs?|push|updates?|builds?|publish(?:ed)?|launch|designs?|themes?|dark|light|preview|phone|tessaly|apple|google|android|iphone|brands?|website|instagram|announcement|home'
/** "Is this fine?" may be about the app, and "What's my next step?" too. */
const MAY_BE_SHOP = `${SHOP}|here|this|it|that|these|them|they|ours?|my|we|you|i|me|look(?:s|ing)?`

/** What people ask any assistant for. */
const PASTIME =
  "weather|what should i (?:cook|eat|wear|read)|(?:an?|some|any) (?:good )?(?:books?|pizza|plumber|doctor|lawyer|restaurant|joke)|my (?:dog|cat|printer|computer|landlord)|lose weight|(?:to|will it) rain|raining|forecast|football|the (?:game|match)|(?:a|an|some|any|another) (?:\\p{L}+ )?(?:poem|joke|riddle|song|story|recipe|movie|film|music)|sing|netflix|(?:to|at) the (?:airport|station|beach|dentist|doctor)|trains?|flights?|taxi|hotel|traffic|president|politics|homework|horoscope|lottery|bitcoin|what time is it|what day is it|how old are you|where do you live|marry me|i love you|i(?:'m| am) (?:bored|hungry|tired|sad)|(?:for|my) (?:dinner|lunch|car|taxes)"

const QUESTION =
  "who|what|when|where|why|which|how|is|are|was|were|does|did|do (?:you|i|we|they|people)|can|will|what's|who's|where's|when's"
/** "What else?" is about nothing new. */
const NO_SUBJECT = "not|now|else|next|come|happened|happens|mean|means|first|more|again|many|much|long|there's|don't"

let patterns: Record<'shop' | 'mayBeShop' | 'pastime' | 'question' | 'noSubject', RegExp> | undefined

/** What is plainly no matter of a shop or its app, be it a poem or who won the game. */
export function offTopic(message: string): Reply | undefined {
  patterns ??= {
    shop: wholeWords(SHOP),
    mayBeShop: wholeWords(MAY_BE_SHOP),
    pastime: wholeWords(PASTIME),
    question: new RegExp(`^\\W*(?:(?:hey|hi|so|and|please)\\W+)*(?:${QUESTION})\\b`, 'i'),
    noSubject: new RegExp(`^(?:${QUESTION}|${NO_SUBJECT})$`, 'i'),
  }
  const { shop, mayBeShop, pastime, question, noSubject } = patterns
  if (shop.test(message) || partIn(message)) return undefined
  const asksOther =
    question.test(message) && !mayBeShop.test(message) && tellingWords(message).some((word) => !noSubject.test(word))
  // Two words may be a slip, and four that nobody here has heard of are none.
  const isStrange = message.split(/\s+/).length > 3 && tellingWords(message).length > 0 && !hasKnownWord(message)
  return asksOther || isStrange || pastime.test(message) ? OFF_TOPIC : undefined
}
