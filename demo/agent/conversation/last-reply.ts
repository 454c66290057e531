import { refuses } from '../../../src/main/assistant/gates/yes-and-no'
import { inOneSentence } from '../asking-back'
import { heardBy, wishesIn } from '../hearing'
import { everydayIn, saysYes } from '../languages/everyday-words'
import { partIn, readSentence } from '../learning/traits'
import { answeredReview, toldReview } from '../reading/told-reviews'
import { understand } from '../reading/understanding'
import { inUsualWords } from '../reading/usual-words'
import { WISHES } from '../wishes'
import { ABOUT_US } from '../wishes/about-us'
import { ANY_COLOUR } from '../wishes/colour-names'
import { capital } from '../wishes/design'
import { NO_WORDS } from '../wishes/pictures'
import { MOMENT } from '../wishes/until'
import { toldWith } from '../wishes/wish'
import { completed } from './answers'
import { chosenOf, sayingThat } from './chosen-offer'
import { speakingOf, TAKES_AWAY, withoutStart } from './earlier'
import { goingOn } from './follow-ups'
import { yesOrNo } from './in-few-words'
import type { Memory } from './memory'
import { AS_BEFORE, AWAY, otherChoice } from './objections'
import { withOtherValue } from './other-values'
import { saidAnew, wantsOtherWords } from './other-words'
import { placeForNews } from './placed-words'

/** "Ok, works now" wants no report any more. */
const WORKS_AGAIN = /\b(?:works?|working|fine)\b.*\b(?:now|again)\b|\b(?:solved|never ?mind)\b/i
/** "Can you fix it" after "Shall I write to the Tessaly team about it?" */
const WANTS_HELP =
  /^\W*(?:(?:can|could|will) you |please |just )*(?:fix|repair|solve|help)(?: (?:it|that|this|me))?(?: please)?\W*$/i
/** "On my samsung", "only when I open the cart", "he says wrong code". */
const TELLS_MORE =
  /^\W*(?:(?:it|happens|only|just|always|mostly|and)\W+)*(?:on|in|when|since|after|every|while|with|(?:he|she|they|it) (?:says?|gets?|sees?|shows?))\b/i
const PUTS_THAT =
  /^\W*(?:(?:ok|yes|and|then|please|can you|could you)\W+)*(?:(?:put|write|add|show|make|place|hang)\b(?=.*\b(?:that|it|this)\b).*\b(?:top|sign|bar|banner|line|somewhere|home|page|first|start|front|see)\b|(?:(?:i (?:think|guess|suppose)|maybe|perhaps|rather|an?|the|little|small|line|sign|note|bar|notice|strip)\W+)*(?:at |on )?(?:the )?(?:very )?(?:top|home ?page|first page|somewhere)\b)[^“"]*$/i

/** "Here is a picture of my workshop, put it on the home page" looks for no goods called so. */
export function withPicture(words: string, sent: string): string | undefined {
  if (sent && (words === NO_WORDS || HERE_IT_IS.test(words))) return sent
  return !wishesIn(WISHES, words) && TO_HOME.test(words) ? 'Use it as a banner' : undefined
}
const HERE_IT_IS = /^\W*(?:(?:ok|yes|sure)\W+)?(?:here|this|take this|that)\b(?:\W+\p{L}+){0,4}\W*$/iu
const TO_HOME =
  /\b(?:picture|photo|image)\b.*[,.;!] .*\b(?:put|use|show|place|add) (?:it|this|that)\b.*\b(?:home ?page|front page|first page|banner|at the top|on top)\b/i

/** "Put it at the top" and "with cushions" after "Send me the picture". */
function pictureMeant(sent: string, words: string): string | undefined {
  if (!/ picture of | banner$/.test(sent)) return undefined
  if (IS_THEIRS.test(words)) return sent
  if (AT_TOP.test(words)) return 'Use it as a banner'
  const [, where = '', beside = ''] = BESIDE_PART.exec(words) ?? []
  if (partIn(beside))
    return `Put a picture of ours ${/above|over/i.test(where) ? 'above' : 'below'} the ${partIn(beside)}`
  const [, subject] = sent.endsWith(' banner') ? (SHOWS.exec(words) ?? []) : []
  return subject && `Make a banner for ${subject}`
}
const TAKES_IT =
  /\b(?:take|put|get) (?:it|that|this|the old one) (?:away|off|out|down)\b|\b(?:hide|remove|delete) (?:it|that|this|the old one)\b/i
const IS_THEIRS =
  /^\W*(?:(?:use|take|i want) )?(?:the (?:one|picture|photo)|one|mine|my own|my (?:picture|photo)) (?:with|of|from|on)\b/i
const PUT_IT = '^\\W*(?:(?:no|and|ok|please|actually)\\W+)*(?:(?:put|show|place|i want) (?:it|that) )?(?:right )?'
const AT_TOP = new RegExp(
  `${PUT_IT}(?:(?:at|on|to) (?:the )?(?:very )?top|first)(?: of (?:the|my) (?:home ?)?page)?(?: please)?\\W*$`,
  'i',
)
const BESIDE_PART = new RegExp(
  `${PUT_IT}(above|over|below|under|after|next to|beside) ((?:the|my) [\\p{L} ]+?)(?: please)?\\W*$`,
  'iu',
)
const SHOWS =
  /^\W*(?:(?:can|could|should) it |maybe |rather |please |draw )*(?:me )?(?:something |one |it )?(?:with|of|for|about|show(?:ing)?) (?:an? |the |my |our |some )?([\p{L} ]{4,40}?)(?: on it)?(?: please)?\W*$/iu

/** "I liked them square better", "left was better". */
const LIKED_BEFORE =
  /^\W*(?:(?:hm+|no|nah|oh|ugh|well|ok|actually|sorry|i think|maybe|honestly)\W+)*(?:i (?:liked|preferred) .*\b(?:better|more|before|old|earlier)\b.*|i preferred .+|i liked (?:it|them|that|those) \p{L}+|(?:it|that|this|the (?:old |first |other )?\p{L}+|the one before|\p{L}+) (?:was|were|looked) (?:much )?(?:better|nicer|prettier|right|fine)(?: before| earlier)?)\W*$/iu

/** "My customers need those" after the hearts were hidden. */
const NEEDS_IT =
  /^\W*(?:(?:no|oh|wait|but|sorry|hm+|actually)\W+)*(?:i|we|they|people|(?:(?:my|our|the) )?(?:customers|clients|shoppers)) (?:still |really |do )*(?:needs?|use) (?:that|those|them|it|these|this)(?: one)?(?:\W+(?:sorry|though|please|a lot|still|back))*\W*$/i
/** "Actually keep them" says the same. */
const KEEPS_IT = /^\W*(?:(?:no|oh|wait|but|sorry|hm+|actually|please|let's|maybe)\W+)*keep (?:them|it|that|those)\W*$/i
/** "But keep them big" after they became so. */
const KEEPS_SO = /(?:^|[.,;!] )(?:(?:but|and|please|no|ok)\W+)*(?:keep|leave) (?:it|them|that|those) \p{L}+\W*$/iu
/** "Hm no, keep them green". */
const KEEPS_COLOUR = new RegExp(
  `^\\W*(?:(?:no|oh|wait|hm+|actually)\\W+)+(?:keep|leave) (?:it|them|that|those) ${ANY_COLOUR}\\W*$`,
  'i',
)
/** "Ok, add one" after "Your home page has no countdown". */
const ADDS_ONE = /^\W*(?:(?:ok|yes|then|please|can you|well)\W+)*add (?:one|it|that)(?: then| please)*\W*$/i
const OF_BEFORE = /\b(?:old|before)\b/i
const KEEPS_COLOURS = /^\W*(?:no\W+)?(?:please |just |but )*keep (?:my|the|our) (?:old )?colou?rs\W*$/i

/** "Put it somewhere people see it" after "our post office is on strike this week". */
export function newsJustTold({ told, yes }: Memory, words: string): string | undefined {
  const isNews = !yes && TELLS_NEWS.test(told.question) && !partIn(told.question)
  return isNews && PUTS_THAT.test(words) ? `Announce "${capital(told.question.replace(/[\s.!]+$/, ''))}"` : undefined
}
const TELLS_NEWS = /^\W*(?:we|our|my|the|there|all|orders|parcels|from|today|tomorrow)\b[^?:"“]{10,90}$/i

/** "It's @harbourroast" after "Do you mean this? Add links to my Instagram": a yes that has answered the next question too. */
function withValueFor(yes: string, words: string): string | undefined {
  const [offered] = yes && HAS_VALUE.test(words) ? heardBy(WISHES, yes) : []
  const { completes = '' } = offered && 'answer' in offered.wish ? toldWith(offered.wish.answer, offered.said) : {}
  return /“…”/.test(completes) ? undefined : completed(completes, words)
}
const HAS_VALUE = /\d|@\w|https:/

const COUNTS_TO_THAT =
  /\b(?:count ?down|timer|clock)\b.*\b(?:that|then|it|this)\W*$|\bcount (?:the )?(?:days )?(?:down )?(?:to|till?|until) (?:that|then|it)\W*$/i

/** What an answer to the last reply means: a bare yes or no, or "the second one". "Annuler" is a no then, and takes nothing back. */
export function answered(memory: Memory, words: string): string | undefined {
  const { yes, options, changes, choice, completes, hasJustChanged, sent, told, waiting, before } = memory
  // "No, the other grey was better" at the beginning of a conversation is said of the one before.
  if (before.words === '' && !yes && options.length === 0 && LIKED_BEFORE.test(words) && !OF_BEFORE.test(words))
    return 'Undo it'
  if (LIKED_BEFORE.test(words) || (!waiting && KEEPS_COLOURS.test(words)))
    return hasJustChanged ? 'Undo it' : OF_BEFORE.test(words) ? 'How do I get an older design back?' : 'No, leave it'
  if (hasJustChanged && TAKES_AWAY.test(before.words) && (NEEDS_IT.test(words) || KEEPS_IT.test(words)))
    return 'Undo it'
  if (hasJustChanged && AS_BEFORE.test(words)) return 'Undo it'
  if (hasJustChanged && KEEPS_SO.test(words) && !KEEPS_COLOUR.test(words)) return 'No, leave it'
  // They were green before the change, and in the very shade that is meant.
  if (hasJustChanged && KEEPS_COLOUR.test(words)) return 'Undo it'
  if (hasJustChanged && changes.at(-1)?.what === ABOUT_US && OF_ONESELF.test(words)) return `Say who we are: “${words}”`
  const [, another] = before.words.startsWith('Review by ') ? (FROM_ANOTHER.exec(words) ?? []) : []
  if (another) return toldReview(words)?.sentence ?? answeredReview(another)
  if ((yes && WORKS_AGAIN.test(words)) || ((yes || hasJustChanged) && KEEPS_IT.test(words))) return 'No, leave it'
  const popUp = withCode([...options, hasJustChanged ? choice.taken : ''], words)
  if (popUp) return popUp
  // "Can it count down to that" after "we have a new shop in Leeds, opening 3 February".
  const [, day = ''] = COUNTS_TO_THAT.test(words) ? (new RegExp(`\\b${MOMENT}`, 'i').exec(told.question) ?? []) : []
  if (day) return `Count down to ${day}`
  // "I have no other picture. Can't you take it away for now?"
  const [, unwanted] = TAKES_IT.test(words) ? (/^Replace the (\S+) picture of the banner$/.exec(sent) ?? []) : []
  if (unwanted) return `Take the ${unwanted} picture out of the banner`
  const picture = pictureMeant(sent, words)
  if (picture) return picture
  if (yes.startsWith('Problem: ') && WANTS_HELP.test(words)) return yes
  if (yes.startsWith('Problem: ') && TELLS_MORE.test(words)) return `${yes}, ${words}`
  const other = /^\W*no\b/i.test(words) ? otherChoice(memory, words) : undefined
  if (other) return other
  const chosen = waiting ? undefined : sayingThat([...new Set([yes, ...options].filter(Boolean))], words)
  if (chosen) return chosen
  const news = aboutNews(yes, words)
  if (news) return news
  const value = withValueFor(yes, words)
  if (value) return value
  const adding = options.filter((option) => option.startsWith('Add '))
  if (adding.length === 1 && ADDS_ONE.test(words)) return adding[0]
  if (yes && (saysYes(words) || ALL_OF_THEM.test(words) || yesOrNo(words) === 'yes')) return yes
  if (AS_SAID.test(words) && (yes || options[0])) return yes || options[0]
  const more = withMore(yes, words)
  if (more) return more
  if (hasJustChanged && ALL_OF_THEM.test(words)) return 'Do the others have it too?'
  // "Take them off" after a question about the dots.
  const hiding = hasJustChanged || !AWAY.test(words) ? [] : options.filter((option) => TAKES_AWAY.test(option))
  if (hiding.length === 1) return hiding[0]
  // "Saturday!" after "Shall it say “New candles on Friday”?"
  const [, text = ''] = /["“]([^"“”]+)["”]$/.exec(yes) ?? []
  const mended = text && withOtherValue(words, text)
  // Where it shall stand is asked again.
  if (mended) return completes ? yes.replace(text, () => mended) : `Tell my customers that ${mended}`
  if (yes && ((everydayIn(words) && refuses(words)) || yesOrNo(words) === 'no')) return 'No, leave it'
  // "No, the logo" after "Shall I make the header smaller?"
  const isOtherPart = partIn(yes) !== undefined && OTHER_PART.test(readSentence(words).symbols.join(' '))
  const corrected = isOtherPart ? goingOn(words, speakingOf(yes)) : undefined
  if (corrected) return corrected
  const open = GO_THERE.test(words) ? options.find((option) => option.startsWith('Open ')) : undefined
  const offered = yes ? [yes, ...options] : options
  // "I meant the search bar" mends what was just done, and takes none of the offers after it.
  const chosenNow = hasJustChanged && /\bi meant?\b/i.test(words) ? undefined : chosenOf(offered, words)
  return open ?? newsPlaced(yes, words) ?? chosenNow ?? otherChoice(memory, words)
}

/** "And from Tom: arrives quickly". */
const FROM_ANOTHER = /^\W*(?:(?:and|also|plus|ok|one more|another(?: one)?|one)\W+)+((?:from|by) .+)$/is

/** "Do what you said first". */
const AS_SAID =
  /^\W*(?:(?:ok|yes|then|please|just|well)\W+)*(?:do|make|try|take) (?:it )?(?:what|as|like|whatever) you (?:said|say|suggest(?:ed)?|proposed?|recommend(?:ed)?|told me)(?: first| before)?(?: please| then)?\W*$/i

/** "Also the snow" after "Shall I hide the hearts?" says yes, and adds to it. */
function withMore(offer: string, words: string): string | undefined {
  // "Yes good. And now a countdown".
  const [, next = ''] = offer ? (YES_AND.exec(words) ?? []) : []
  const further = next ? understand(next) : undefined
  if (further?.kind === 'sure') return inOneSentence([...further.sentences, offer])
  const [, thing = ''] = offer ? (ALSO_THE.exec(words) ?? []) : []
  const wish = /^(?:hide|remove|delete|take off) /i.test(offer) ? `hide ${thing}` : goingOn(words, speakingOf(offer))
  // What is offered may end with a name, which would take in all that follows.
  return thing && wish && wishesIn(WISHES, wish)
    ? `${capital(wish)} and ${offer.charAt(0).toLowerCase()}${offer.slice(1)}`
    : undefined
}
const YES_AND =
  /^\W*(?:(?:yes|yeah|ok|okay|sure|good|great|perfect|super|exactly|right|please|do it|do that)\W+)+(?:and|also|then|plus)(?: now| then| also)* (\S+ \S.*)$/i
const ALSO_THE =
  /^\W*(?:(?:yes|ok|and|also|plus)\W+)+((?:the|my|our) [\p{L} ]{3,40}?)(?: (?:too|also|as well|please))*\W*$/iu

/** "The code is WELCOME10" after a pop-up with an offer. */
function withCode(offers: readonly string[], words: string): string | undefined {
  const [, code] = CODE.exec(words) ?? []
  const popUp = offers.find((offer) => /^Pop-up: .*\d ?%/.test(offer))
  return code && popUp && `${popUp}, code ${code}`
}
const CODE = /^\W*(?:(?:and|with|the|our|use)\W+)*code(?: is|:)? ["“]?([\p{L}\d-]{3,20})["”]?[\s.!]*$/iu

/** What is said of news that the assistant has offered to announce: that it shall, when it holds, or in other words. */
function aboutNews(offer: string, words: string): string | undefined {
  const [, news = ''] = NEWS_OFFERED.exec(offer) ?? []
  if (!news) return undefined
  if (TELLS_THEM.test(words)) return offer
  if (SAYS_WHEN.test(words)) return offer.replace(news, () => `${news} ${words.replace(/^\W*(?:and|only|just) /i, '')}`)
  if (wantsOtherWords(words)) return 'Add an announcement'
  const [, anew] = NEWS_OFFERED.exec(saidAnew(withoutStart(words), offer) ?? '') ?? []
  return anew && `Tell people ${anew}`
}

const OTHER_PART = /^(?:(?:no|not|oh|sorry|actually|i|mean|meant|rather) )+(?:the|my|our) \{part\}(?: please)?$/

const SAYS_WHEN =
  /^\W*(?:(?:and|only|just) )?(?:from|over|above|until|till|on|at|starting|this|next|tomorrow|today)\b(?=.*(?:\d|day|week|month|tomorrow))[\w ]{0,30}\W*$/i
/** "I am Anna and I make candles" after the home page got a text about the shop. */
const OF_ONESELF =
  /^\W*(?:(?:i am|i'?m) (?!not\b|sorry\b|lost\b|looking\b|trying\b|happy\b|done\b|confused\b|sure\b)|my name is )\p{L}+.{4,}/iu
/** "Can you tell customers" says yes to it. */
const TELLS_THEM =
  /^\W*(?:(?:please|can you|could you|and|just|yes)\W+)*(?:tell|inform|let|show) (?:them|people|every\w+|(?:(?:my|our|the|all) )*(?:customers|shoppers))(?: know)?(?: that| this| it| please)*\W*$/i
/** After "Do you mean this? Remove the prices from the cards". */
const ALL_OF_THEM = /^\W*(?:(?:yes|on|from|for)\W+)*(?:all of (?:them|it)|everywhere|every one)(?: please)?\W*$/i
/** "Not this week, next week" mends the news that it was asked about. */
const NEWS_OFFERED = /^(?:Announce|Let the announcement (?:also )?say) ["“](.+)["”]$/
/** "Open it" after "Open Publish" was offered. */
const GO_THERE =
  /^\W*(?:(?:ok|okay|yes|please|can you|and)\W+)*(?:open (?:it|that)|(?:take|bring) me there|go there)\W*$/i

const ONLY_COLOUR = /^(?:(?:and|but|yes|ok|in|make|it|that) )*\{colour\}(?: please)?$/

/** "Put a big sign at the top with that" after "We have 20% off until Sunday". `offer` is the wish that announces it. */
export function newsPlaced(offer: string, written: string): string | undefined {
  const words = inUsualWords(written, '')
  const placed = placeForNews(offer, words)
  const { symbols, places } = readSentence(words)
  const isPlaced = PUTS_THAT.test(words) || ONLY_COLOUR.test(symbols.join(' '))
  if (placed || !/^(?:Announce|Let the announcement (?:also )?say) /.test(offer) || !isPlaced) return placed
  // "In red" and "make that line red" say yes, and how.
  const colour = places.find(({ kind }) => kind === 'colour')
  return colour ? `${offer} and make the announcement ${colour.value}` : offer
}
