import { refuses } from '../../../src/main/assistant/gates/yes-and-no'
import { inOneSentence } from '../asking-back'
import { wishesIn } from '../hearing'
import { isYesAlone } from '../languages/everyday-words'
import { meaningsOf } from '../learning/meanings'
import { partIn, readSentence, wordsIn } from '../learning/traits'
import { isKnown, isSmallTalk, MAX_SHORT } from '../reading/certainty'
import { hoursIn } from '../reading/told-hours'
import { answeredReview } from '../reading/told-reviews'
import { withToldValue } from '../reading/told-values'
import { understand } from '../reading/understanding'
import { WISHES } from '../wishes'
import { buttonTo } from '../wishes/addresses'
import { APP_DISCOUNT } from '../wishes/app-discounts'
import { capital } from '../wishes/design'
import { IDEAS } from '../wishes/everyday'
import { isNews } from '../wishes/news'
import { inShort } from '../wishes/section-names'
import type { Reply } from '../wishes/wish'
import type { Memory } from './memory'
import { withOtherValue } from './other-values'
import { isLook, isOwnSentence, wantsOtherWords } from './other-words'

/** The whole wish that an answer to a question stands for: "Mon to Fri 9 to 18" after "When are you open?" */
export function completed(begun: string, written: string): string | undefined {
  if (begun.startsWith('Pop-up: ') && NO_POP_UP.test(written)) return 'Add a text to the home page'
  const told = asTold(begun, written)
  const message = ASKS_FOR_TEXT.test(begun) ? told.replace(WHY_FIRST, '').replace(/^\W*make it: ?/i, '') : told
  // "Like “good choice!”" after "What shall it say?"
  const [, quoted] = ASKS_FOR_TEXT.test(begun) ? (QUOTED_ALONE.exec(message) ?? []) : []
  if (quoted) return wholeWish(begun, quoted)
  // "No, only within Europe" answers a customer's question.
  const isForCustomers =
    (begun === 'Question: …' && ASKS_AND_ANSWERS.test(message)) ||
    (/^(?:Question: .+\? “…”|Change the answer to “.+” to “…”)$/.test(begun) && YES_OR_NO.test(message)) ||
    (begun.startsWith('Let the search bar say') && /^\W*wh(?:at|ich) \S+ you\b/i.test(message))
  if (!begun || (declines(begun, message) && !isForCustomers) || HAS_NONE.test(message)) return undefined
  if (begun === 'A … font' && (isLeftToMe(message) || ANY_OTHER.test(message))) return 'A modern font'
  // A yes is no text for the shop.
  if (isLeftToMe(message) || (isYesAlone(message) && !isForCustomers)) return undefined
  // "It's 50 now" after “Free delivery from €60”.
  const [, line = ''] = /^Change the text “(.+)” to “…”$/.exec(begun) ?? []
  const mended = line && withOtherValue(message, line)
  if (mended) return begun.replace('…', () => mended)
  if (begun.endsWith(' opens …')) return buttonTo(message)
  if (begun === 'Review by …' && !wishesIn(WISHES, message)) return answeredReview(message)
  const [, name] = begun.startsWith(APP_DISCOUNT) ? (DISCOUNT_NAMED.exec(message) ?? []) : []
  if (name) return `Call the discount “${name}”`
  const valued = wordsIn(message).length <= MAX_SHORT ? withToldValue(begun, message) : undefined
  if (valued && wishesIn(WISHES, valued)) return valued
  const isQuestion = ASKS_AND_ANSWERS.test(message) || (ASKS_SHOP.test(message) && !wishesIn(WISHES, message))
  if (begun === 'Question: …' && isQuestion) return `Question: ${message.trim()}`
  const part = ONLY_A_PART.test(readSentence(message).symbols.join(' ')) ? partIn(message) : undefined
  if (part && / the …/.test(begun)) return wholeWish(begun, part)
  // "Red" after "In which colour?", whatever else it may mean.
  const isValue = VALUE_ALONE.test(readSentence(message).symbols.join(' '))
  const isAnswer = isForCustomers
    ? true
    : ASKS_FOR_TEXT.test(begun)
      ? meantAsText(message) === 'text' || (NAMES_IT.test(begun) && meantAsText(message) === 'perhaps')
      : isValue ||
        (!FINDS_FAULT.test(message) && !ORDERS.test(message.replace(CALLS_IT, '')) && !wishesIn(WISHES, message))
  // What a shop answers begins with its yes.
  if (isForCustomers && begun.startsWith('Change the answer '))
    return begun.replace(/“…”$/, () => `“${message.trim()}”`)
  return isAnswer ? wholeWish(begun, message) : undefined
}

/** An answer without what is said to me beside it: "I told you, 7 to 4 Monday to Saturday". */
const asTold = (begun: string, written: string) =>
  begun === 'Opening hours: …' ? hoursIn(written) : written.replace(TOLD_BEFORE, '')
const TOLD_BEFORE =
  /^\W*(?:(?:oh|sorry|well|but|ok|hey|no|as|like)\W+)*i (?:(?:have|'ve|already|just|did) )*(?:told (?:you|u)|said|wrote|mentioned)(?: (?:you|it|that|this|already|before|above|twice))*\b[\s,.:;!-]+(?=\S)/i

/** "Good coffee and no fuss" is a text for the app, and declines nothing. */
const declines = (begun: string, message: string) =>
  refuses(message) && (!ASKS_FOR_TEXT.test(begun) || wordsIn(message).length < 3 || DECLINES_FIRST.test(message))
const DECLINES_FIRST =
  /^\W*(?:(?:no|nope|nah|oh|ok|sorry|hm+)\b[,.!]|(?:no |oh |ok )?(?:stop|cancel|wait|not (?:now|yet|today)|later|never ?mind|forget|leave|skip|hold|don'?t|do not)\b)/i

/** "Not a pop-up, just on the page". */
const NO_POP_UP = /^\W*(?:no|not)\b.*\bpop-?ups?\b|^\W*(?:no\W+)?(?:just|only|rather) on the (?:home ?)?page\W*$/i

const QUOTED_ALONE =
  /^\W*(?:(?:something|maybe|like|or|for example|how about|just)\W+)*["“]([^"“”]+)["”](?:\W+please)?\W*$/i

/** "Call it WELCOME10" after a discount. */
const DISCOUNT_NAMED =
  /^\W*(?:(?:and|ok|please|can you|can we|i want to|let's)\W+)*(?:(?:call|name) it|(?:the |with the )?(?:code|name) (?:is|should be|must be|shall be)?|it should be called) ?["“]?([\p{L}\d][\p{L}\d %-]{1,30}?)["”]?(?: please)?[\s.!]*$/iu

/** "Do you ship abroad? To all of Europe." */
const ASKS_AND_ANSWERS = /^[^?]{3,}\?["”]?\s+\S/

/** "I don't have any yet" and "ok" after "Send me its link" leave the question open. */
export function notYet({ completes, options, sent }: Memory, message: string): Reply | undefined {
  const isAsked = (completes || sent) && (HAS_NONE.test(message) || (options.length === 0 && isYesAlone(message)))
  return isAsked
    ? {
        text: `No hurry: I go on as soon as you have it. ${sent ? 'Or shall I draw a poster with your product photos, or look for a free photo?' : 'What else would you like to change?'}`,
        options: sent ? ['Make a poster', 'Can you find a photo for me?'] : IDEAS,
        completes,
        sent,
      }
    : undefined
}
const HAS_NONE =
  /^\W*(?:(?:no|oh|sorry|but|well|hm+|ok)\W+)*(?:(?:i|we) (?:(?:do not|don'?t) have|have(?:n'?t| not)(?: got)?|have(?: got)? no) ?(?:(?:any|an?|one|it|them|that|some|my) ?)?(?:\p{L}+ ?)?|none|no \p{L}+|not|(?:i|we)(?:'ll| will) (?:send|do|tell you) (?:it|that|them|one))(?: ?(?:yet|right now|now|at the moment|here|later|so far|with me))*\W*$/iu

/** What a shop tells its customers begins like an answer to me. */
const YES_OR_NO =
  /^\W*(?:yes|no|sure|of course|always|never|sometimes)\b(?!.*\b(?:wait|forget|never ?mind|stop|leave|sorry|actually|mean|meant)\b).*\S \S/is
/** "How long does shipping take?", as customers ask it. */
const ASKS_SHOP =
  /^\W*(?:do|can|could|are|is|how|what|when|where|which)\b.*\b(?:you|your|i|we|delivery|shipping|returns?|orders?)\b[^.!]*$/i

/** "Make it bigger" leaves open what it speaks of, and the next message may say just that. */
export function withOpenPart({ updated }: Reply, message: string): string {
  if (updated) return ''
  const [, verb = '', how = ''] = POINTS_AT.exec(message) ?? []
  return verb && `${capital(verb.toLowerCase())} the …${how}`
}

const POINTS_AT =
  /^\W*(?:please |can you |could you )*(make|move|put|hide|show|remove) (?:it|this|that|them)\b(.*?)(?: please)?\W*$/i
const VALUE_ALONE =
  /^(?:(?:in|on|for|to|with|maybe|a|nice|the|make|it) )*\{(?:colour|number|page|occasion)\}(?: (?:please|pls|then|page))*$/
const ONLY_A_PART = /^(?:(?:the|my|our|oh|i|mean) )*\{part\}$/

/** The wish that comes in place of an answer: "No wait, a countdown". */
export function insteadOf(begun: string, message: string): string | undefined {
  const rest = message.replace(TURNS_AWAY, '')
  if (!begun || rest === message || !/\S\s+\S/.test(rest)) return undefined
  return /^(?:an?|some) /i.test(rest) && isKnown(`Add ${rest}`) ? `Add ${rest}` : rest
}

const TURNS_AWAY =
  /^\W*(?:(?:hm+|oh|ok|wait|sorry|actually|never ?mind|forget (?:it|that)|leave (?:it|that)|stop|no(?:pe)?(?=[,.;!]| (?:wait|actually|sorry|an?|first|make|put|show|hide|remove|i)\b))\b[\s,.;!]*)+(?:(?:but|rather|i(?:'d| would) rather have|just|first|i mean|i meant)\s+)*/i

/** Asks once more before something stands in the app that may have been a wish: "Autumn colours". */
export function inDoubt(begun: string, message: string): Reply | undefined {
  if (begun === 'Review by …' && !refuses(message) && meantAsText(message) === 'text')
    return { text: 'Who said that?', completes: `Review by …: ${capital(message)}` }
  if (!ASKS_FOR_TEXT.test(begun)) return undefined
  if (isLeftToMe(message)) {
    if (ON_THE_PAGE.test(begun)) return { ...ONLY_YOU_KNOW, completes: begun }
    const welcome = wholeWish(begun, WELCOME)
    return welcome === undefined
      ? undefined
      : { text: `How about “${WELCOME}”? It is true in every shop.`, yes: welcome, completes: begun }
  }
  if (declines(begun, message) || meantAsText(message) !== 'perhaps') return undefined
  const yes = wholeWish(begun, message)
  const understood = understand(message)
  const other = understood && 'sentences' in understood ? inOneSentence(understood.sentences.slice(0, 1)) : ''
  return yes === undefined
    ? undefined
    : {
        text: `Shall it say “${givenIn(message, begun)}”?`,
        yes,
        options: isKnown(other) ? [other] : [],
        completes: begun,
      }
}

/** "Typo, the last digit is 8" after a phone number: what shall stand there, only the merchant can say. */
export function otherWordsFor(wrote: string, message: string): Reply | undefined {
  const rest = message.replace(FINDS_WRONG, '').replace(OF_LETTERS, '')
  if (!wrote || rest === message || refuses(rest) || isLook(rest)) return undefined
  const begun = `Change the text “${wrote}” to “…”`
  const meant = rest && meantAsText(rest) === 'text' ? wholeWish(begun, rest) : undefined
  return {
    text: `What should it say in place of “${inShort(wrote)}”?`,
    options: meant ? [meant] : [],
    completes: begun,
  }
}

/** "Add a flower emoji", "lowercase please". */
const OF_LETTERS =
  /^.*\b(?:emojis?|smileys?|commas?|exclamation marks?|capitals?|(?:lower|upper) ?case|sentences?|letters?)\b.*$/i
const FINDS_WRONG =
  /^\W*(?:not (?:on|at|in|from|until|till)\b.*|(?:(?:that(?:'?s| is)|it(?:'?s| is)) )?(?:wrong|not right|incorrect|a typo)(?: (?:number|time|date|day|text|word|name|year|spelling))?|too (?:long|short)|typo|mistake|sorry|oops|no|nah|oh|wait|actually|rather|better|hm+|i (?:mean|meant)|(?:make|let) it(?: say)?)\b[\s,.;:!]*(?:(?:wait|sorry|just|only|make it|it'?s|it (?:was|is|should be))\b[\s,.;:!]*)*/i

/** "Something nicer" after "Which one would you like?" */
const ANY_OTHER =
  /^\W*(?:(?:just|maybe|any|some|give me|i want)\W+)*(?:something|another one|a|one)? ?(?:nicer|better|prettier|else|different|other|another one|any)(?: one| font)?(?: please)?\W*$/i

/** More than a line is worth reading only when it is true. */
const ONLY_YOU_KNOW: Reply = {
  text: 'Only you know what is true of it. A fact or two are enough, such as where it is done, by whom and since when: just write them here.',
  options: ['Say in a few words who we are'],
}
const ON_THE_PAGE = /^Write “…” /

/** "Shorter", where nothing is written yet, leaves it to me too. */
const isLeftToMe = (message: string) =>
  LEFT_TO_ME.test(message) || HAS_ME_WRITE.test(message) || wantsOtherWords(message.trim())
/** "Write something nice for it". */
const HAS_ME_WRITE =
  /^\W*(?:(?:can you|could you|please|just)\W+)*(?:write|say|put|invent|make|make up|think of|come up with) (?:it|something|anything|one)(?: up)?(?: (?:nice|good|fun|funny|short|sweet|catchy|cool))?(?: for (?:it|me|us|that))?(?: please)?\W*$/i
const LEFT_TO_ME =
  /^\W*(?:(?:i )?(?:don'?t|do not) (?:know|mind|care)|no idea|you (?:choose|decide|pick|write (?:it|something))|up to you|whatever|anything|something nice|what (?:would|do) you (?:suggest|think|write)|surprise me)\b[^,]{0,20}$/i
const WELCOME = 'Welcome to our new app'

function wholeWish(begun: string, message: string): string | undefined {
  const { places } = readSentence(message)
  // "Something with blue I guess, but not too dark" names one colour.
  const [colour] = places.length === 1 && places[0]?.kind === 'colour' ? places : []
  return [givenIn(message, begun), colour?.value]
    .flatMap((value) => (value ? begun.replace('…', () => value) : []))
    .find((whole) => wishesIn(WISHES, whole))
}

/** An answer without what only stands around it. */
const givenIn = (message: string, begun: string) =>
  message
    .replace(CALLS_IT, '')
    .replace(SOMETHING_LIKE, '')
    .replace(ASKS_FOR_TEXT.test(begun) ? BEFORE_TEXT : BEFORE_ANSWER, '')
    .replace(
      /(?:,? (?:please|pls|thanks|thank you|i meant?))?[\s.!]+$|,? (?:please|pls|thanks|thank you|i meant?)$/i,
      '',
    )
    .replace(/^["“'](.*)["”']$/, '$1')

/** Their answer stands in the app as the merchant writes it. */
export const ASKS_FOR_TEXT = /“…”|^(?:Pop-up|Facts|Promises): …|^Rename /
/** Headings and tabs are often called like a wish: "New in". */
const NAMES_IT = /^(?:Change the text|Rename|Call) /

/** "Change that to Shop by room" after "What should it say?" */
const CALLS_IT =
  /^\W*(?:please )?(?:(?:change|rename|turn|make|set) (?:it|that|this) (?:to|into) |(?:(?:yes|ok|then),? )*add (?:it|that|them)(?: then)?: ?)/i
const BEFORE_ANSWER =
  /^\s*(?:(?:ok|okay|well|yes|actually|it'?s|it is|that is|that's|we are|we're|use|take|please|with|until|till|just|let it say|it should say|say|write)\b[\s,:]*)*/i
/** "We can't promise that. Say With you in 3 days". */
const WHY_FIRST =
  /^[^.;!]+[.;!] (?:(?:please|so|just|better)\W+)*(?=(?:say|write|call it|make it say|let it say|it should say)\b)/i
/** "Something about free shipping" says what it shall say. */
const SOMETHING_LIKE = /^\W*(?:maybe |just )?(?:something|anything) (?:like|about|along the lines of) (?=\S+ \S)/i
/** "We are hiring" and "just arrived" stand in the app as they are. */
const BEFORE_TEXT =
  /^\s*(?:(?:ok|okay|yes|well|(?:short|bett|nic)er|rather|maybe|text|title|words|like this|make it|(?:yes |ok |then )*add it(?: then)?)[,:]\s+)*(?:(?:(?:ok|okay|yes|well|please|just)\s+)*(?:let it say|make it say|it should say|(?:call|name) it|write|say(?! (?:hello|hi|yes|goodbye)\b)|to(?! (?:all|our|my|the|every\w+|whom)\b))\b[\s,:]*)?/i
/** Who wants or asks something else has left the question alone. */
const ORDERS =
  /^\W*(?:and|also|plus) |^\W*(?:please |can you |could you |now |and )*(?:make|put|add|hide|show|remove|delete|move|change|give|build|send|open|undo|what|who|why|how|where|when|which|can|could|do|does|is|are)\b|^[^?]*\?\W*$/i

/** Whether a message is to stand in the app as it is, or is a wish, a complaint or a question of its own. */
function meantAsText(message: string): 'text' | 'perhaps' | 'no text' {
  if (isOwnSentence(message) || bringsOther(message)) return 'no text'
  if (/^\W*not? (?!.*[”"])/i.test(message)) return 'perhaps'
  if (HAS_QUOTES.test(message) || SAYS_IT.test(message) || isNews(message)) return 'text'
  if (GREETS.test(message)) return wordsIn(message).length > 2 ? 'text' : 'perhaps'
  if (CHANGES_IT.test(message)) return 'no text'
  if (SPEAKS_TO_ME.test(message) || FINDS_FAULT.test(message) || wishesIn(WISHES, message)) return 'no text'
  const understood = understand(message)
  const { certainty = 0 } = understood ?? {}
  if (WANTS.test(message) || OF_A_PART.test(readSentence(message).symbols.join(' ')))
    return certainty >= LIKELY_MEANT && understood?.kind !== 'unsure' ? 'no text' : 'perhaps'
  if (TELLS.test(message)) return 'text'
  // "Made with love" is no thanks then.
  const isWish =
    understood?.kind === 'unable' ||
    ((understood?.kind === 'sure' || understood?.kind === 'likely') && !understood.sentences.every(isSmallTalk))
  return isWish && certainty >= MAY_BE_MEANT && !isPhrase(message) ? 'perhaps' : 'text'
}

/** "The opening hours are 9 to 5" has a place of its own. */
function bringsOther(message: string): boolean {
  const [first] = meaningsOf(message)
  return first !== undefined && first.certainty > CLEARLY_OTHER && /^Add (?:our|links) /.test(first.sentence)
}
const CLEARLY_OTHER = 0.95

/** "Fresh homeware every week" is near to a wish for new products, and was asked for. "Autumn picks" can be either. */
const isPhrase = (message: string) =>
  wordsIn(message).length > 2 && !SPEAKS_OF_LOOKS.test(message) && partIn(message) === undefined
const SPEAKS_OF_LOOKS =
  /\b(?:colou?rs?|looks?|style|theme|design|mood|feeling|fonts?|pictures?|dark|light|more|less|too|something|an?|(?:bigg|small|larg|dark|light|round|bright|warm|calm|bold|soft|nic|simpl)er)\b/i

/** Shops greet their customers too. */
const GREETS = /^\W*(?:hello|hi|welcome|good (?:morning|evening|day))\b/i
/** "Center it" comes too early, and still is no text. */
const CHANGES_IT =
  /^\W*(?:please |and )?(?:make|put|move|cent(?:er|re)|align|colou?r|hide|remove|delete|shorten|cut|fix|check|correct|translate) (?:it|that|them|this|her|him)\b/i
const LIKELY_MEANT = 0.45
const MAY_BE_MEANT = 0.6

const HAS_QUOTES = /^\W*["“'][^"”]+["”']\W*$/
const SAYS_IT =
  /^\W*(?:(?:ok|okay|yes|well|please|just|maybe|then|and)\W+)*(?:(?:let it|make it|it (?:should|must|can|could)|have it) (?:say|read)|say|write(?! (?:an?|the|some|my|our)\b)|the (?:text|words) should be|call it|(?:change|rename|turn|make|set) (?:it|that|this) (?:to|into))\b/i

/** A shop says "we" to its customers, and seldom "I". */
const SPEAKS_TO_ME = new RegExp(
  [
    String.raw`\b(?:i|i'm|i'd|i've|i'll|im|mine|you (?:(?:can|could)(?! (?:return|order|pay|find|buy|visit|call|reach|send|shop|come|pick)\b)|did|have|changed?|made))\b|\?\W*$`,
    String.raw`^\W*(?:(?:what|who|why|how|where|when|which)(?:'?s| (?:is|are|was|were|does|do|did|should|can|about))|can|could|do|does|is|are)\b`,
    String.raw`\b(?:on|in|of|from) the (?:home ?page|phone|app|screen|(?:first|cart|product|category|profile) page)\b`,
    String.raw`^\W*the (?:phone|app|screen|preview) `,
    String.raw`^\W*(?:never ?mind|wait|forget (?:it|that)|hold on|leave it|stop|sorry|not now|actually|instead|no[,.!]|hm+|oh|and|also|plus|but|something (?:for|with|else))\b`,
  ].join('|'),
  'i',
)

/** "The photos of my products look too small". */
const FINDS_FAULT = new RegExp(
  [
    String.raw`\btoo \p{L}+\W*$|\b(?:too|so|very|really|a bit|kind of) (?:small|big|large|tiny|huge|dark|light|bright|pale|gr[ae]y|dull|boring|loud|busy|empty|thin|thick|slow|long|short|wide|narrow|high|low|cold|ugly|plain|hard|crowded|cheap|much)\b`,
    String.raw`\b(?:looks?|feels?|seems?) (?:\p{L}+ ){0,2}(?!forward|good|great|like)\p{L}+\W*$`,
    String.raw`\b(?:hard|difficult|impossible) to (?:read|see|find)\b`,
    String.raw`\b(?:is|are) (?:still |just |really )?(?:ugly|boring|wrong|missing|gone|broken|blurry|cut off|unreadable|awful|horrible|terrible|weird|strange|off|confusing|not (?:good|nice|right|readable|visible|clear|there))\b`,
    String.raw`\b(?:should|must|needs? to) (?:be|come|go|stand|have)\b`,
  ].join('|'),
  'iu',
)

/** "Make your home cosy" is said to customers. */
const WANTS =
  /^(?!.*\byour(?:self)?\b)\W*(?:please |now )*(?:make|put|add|hide|show|remove|delete|move|change|give|build|send|undo|bring|take|use (?!(?:the )?code)|turn|set|let|less|more|no|without|first|(?:bigg|small|larg|dark|light|round|bright|warm|calm|bold)er|(?:we|they|people|customers) (?:want|need)|(?:they|people|customers) (?:can'?t|cannot|don'?t))\b|\b(?:please|pls)\W*$/i

/** "We make everything by hand". */
const TELLS = /^\W*we (?!need|want|would|should|could|can'?t|have to|use)\p{L}+ /iu

/** "The buttons are dark", and not "Small shop, big heart". */
const OF_A_PART = /(?:^| )(?:the|my|this|that|these|those|no|less|more) \{part\}/
