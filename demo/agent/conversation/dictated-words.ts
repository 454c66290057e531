import { partIn } from '../learning/traits'
import { capital } from '../wishes/design'
import { type Earlier, withoutPlace } from './earlier'
import { withWordsThere } from './placed-words'

/** What shall stand in the app, or no longer, as an owner dictates it in a whole sentence, in the words of a wish. */
export function withDictatedWords(message: string, before: Earlier, completes: string): string | undefined {
  const written = writtenLast(before, completes)
  const wish =
    withoutSentence(message, written) ??
    withSentenceMoved(message, before.wrote) ??
    withOtherWording(message, written) ??
    withPlaceAndWords(message, before)
  if (wish || completes) return wish
  // Else "the banner that says we love linen" is looked for.
  if (BESIDE_BANNER.test(message)) return withWordsThere(message)
  const [, news = ''] = ADDS_NEWS.exec(message) ?? []
  if (news)
    return /^(?:Announce|Add the announcement)\b/i.test(before.words)
      ? `Announce “${capital(news)}”`
      : `Tell my customers that ${news}`
  const [like, meant = ''] = DICTATED.find(([like]) => like.test(message)) ?? []
  return like && message.replace(like, meant)
}

/** "Could you please add that orders will be sent from Monday?" After other news that stands beside them. */
const ADDS_NEWS =
  /^[^"“”:]*?\b(?:add|write|mention) that ((?:we|our|all|orders?|parcels?|deliver(?:y|ies)|shipping|returns|the (?:shop|store|workshop|caf[eé]))\b [^"“”:?!]{8,100}?)[\s.!?]*$/i
const BESIDE_BANNER =
  /^[^"“”:]*\b(?:text|line|words|sentence|note) (?:right )?(?:under|below|above|over) the (?:banner|picture) (?:that says|saying)\b/i

/** Who is asked for other words for a text may want none there. */
const writtenLast = ({ wrote }: Earlier, completes: string) =>
  /^Change the text “(.+)” to “…”$/.exec(completes)?.[1] ?? wrote

/** "Please take away the sentence again" and "I should like the whole sentence gone" are said of what was just written. */
function withoutSentence(message: string, written: string): string | undefined {
  if (!written || /["“”]/.test(message)) return undefined
  const gone = message.replace(TAKES_IT_AWAY, () => `remove the text “${written}”`)
  return gone === message
    ? undefined
    : gone
        .replace(BEFORE_WISH, '')
        .replace(/,? please(?=\W*$)/i, '')
        .replace(NEW_PICTURE, 'replace the picture of the banner')
}
const ITS_WORDS =
  '(?:the|that|this|my|your) (?:whole |new |entire )?(?:sentence|text|line|words|phrase|wording)(?! (?:about|with|that|on|in|at|of|from|below|above|under|colou?r|size)\\b)'
const TAKES_IT_AWAY = new RegExp(
  `\\b(?:(?:take away|take out|remove|delete|get rid of|drop) ${ITS_WORDS}|take ${ITS_WORDS} (?:away|out|off|down)|(?:want|like|have|see) ${ITS_WORDS} (?:gone|removed|deleted|away|taken (?:away|out|off)))(?: again)?`,
  'i',
)
/** "And tell me how I can get a new picture". */
const NEW_PICTURE =
  /(?:tell me |show me )?how (?:i can|can i|do i|to) (?:get|have|put in|add) (?:a|another) (?:new |other |different )?(?:picture|photo|image)(?: there| instead)?\b/i
const BEFORE_WISH = /^[^“]*?(?=remove the text “)/

/** "Put the text below the banner" wants no further one. */
function withSentenceMoved(message: string, written: string): string | undefined {
  const [, where] = written ? (MOVES_SENTENCE.exec(message) ?? []) : []
  return where && `Move the “${written}” section ${where}`
}
const MOVES_SENTENCE =
  /^\W*(?:(?:please|can you|could you|now|and|no)\W+)*(?:put|move|place) (?:the|that|this) (?:text|sentence|line|words) ((?:right )?(?:below|under|above|over) (?:the|my) [^"“”:,.;!?]+?|to the (?:top|end|bottom))(?: please)?\W*$/i

/** 'Could the heading "Just arrived" perhaps read "New in"?' and, of what was just written, 'can the sentence read "New in"?' */
function withOtherWording(message: string, written: string): string | undefined {
  const [start = '', old = '', between = '', next = '', end = ''] = message.split(/["“”]/)
  const isReworded =
    (PREFERS.test(between) && ENDS.test(end)) || (WRITES.test(between) && /^\W*(?:there|instead)\b/i.test(end))
  if (next && isReworded && !REFUSES.test(between) && !TYPO.test(start)) return `Change the text “${old}” to “${next}”`
  return written && !next && old && old !== written && OF_SENTENCE.test(start) && ENDS.test(between)
    ? `Change the text “${written}” to “${old}”`
    : undefined
}
const PREFERS = /\b(?:be|become|say|read|prefer|called|rather have|(?:would|[’']d|should) like)\W*$/i
const WRITES = /\b(?:write|put|say|use)\W*$/i
const REFUSES = /\b(?:not|never) (?:to )?(?:be|become|say|read)\W*$|\band\b/i
const TYPO = /\b(?:typo|question|answer)\b/i
const OF_SENTENCE =
  /\b(?:(?:make|let|have) (?:the|that|this) (?:sentence|text|line|words|phrase)|(?:delete|remove|replace|swap) (?:the|that|this) (?:sentence|text|line|words|phrase) (?:and (?:write|put|say)|with|by|for)|(?:the|that|this) (?:sentence|text|line|words|phrase) (?:(?:should|must|could|can|to|into|perhaps|rather|now|simply) )*(?:be|say|read|to|into))\W*$/i
const ENDS = /^\W*(?:(?:instead|please|now|rather|thank you|thanks)\b\W*)*$/i

/** 'Now under this I want the text "Roasted weekly"', 'no, a text. Under the banner. "Roasted weekly"': in any order. */
function withPlaceAndWords(message: string, { section, words }: Earlier): string | undefined {
  const [start = '', text = '', end = '', more] = message.split(/["“”]/)
  const around = `${start} ${end}`
  if (text.length < 3 || more !== undefined || CHANGES_TEXT.test(around)) return undefined
  if (!WANTS_TEXT.test(around) && !/\b(?:add|write)\W*$/i.test(start)) return undefined
  const part = partIn(withoutPlace(words))
  const subject = section ? `the “${section}” section` : part && `the ${part}`
  const [, side = '', beside = ''] = BESIDE.exec(around) ?? []
  const there = /^(?:this|that|it|them|those|these)$/i.test(beside)
    ? subject
    : beside.replace(ONE_PICTURE, 'the banner')
  const where = there
    ? `${/^(?:above|over)$/i.test(side) ? 'above' : 'below'} ${there}`
    : !side && AT_END.test(around)
      ? 'at the end of the home page'
      : ''
  const wish = `Write “${text}” ${where}`
  return where && wish !== message ? wish : undefined
}
/** The one large picture of a home page. */
const ONE_PICTURE = /^(?:the|my|our) (?:(?:large|big|huge|top|main) )?(?:picture|photo|image|pic)$/i
const WANTS_TEXT = /\b(?:an?|the|this|some|following) (?:\p{L}+ )?(?:text|line|sentence|words|slogan)\b/iu
const CHANGES_TEXT = /\b(?:change|move|rename|hide|remove|delete|replace|bigger|smaller|instead|says|button|not)\b/i
const BESIDE =
  /\b(under|underneath|below|beneath|above|over) (this|that|it|them|those|these|(?:the|my|our) \p{L}+(?: (?!(?:i|we|please|with|put|write|and|a|the|something|saying|that)\b)\p{L}+)?)(?=\W|$)/iu
const AT_END = /\b(?:at|to) the (?:very )?(?:end|bottom)(?: of (?:the|my) (?:home ?)?page)?(?=\W*$|[,.;:])/i

const LEAD =
  '^\\W*(?:(?:ok|okay|so|now|then|and|no|well|please|just|can you|could you|i (?:want|would like)(?: to)?)\\W+)*'
const MUST = '(?:must|should|has to|needs to|shall|could|can|may)'
const CALLED = '(?:now |please |rather )?(?:(?:be )?(?:called|named|say|read)|be)'
const TAB =
  '(?:(?:tab|menu|icon) )?["“]?(?!(?:tab|menu|icon|bar)\\b)((?:first|second|third|last) tab|(?<=(?:tab|menu|icon) ["“]?)\\p{L}+)["”]?'
const NAME = '["“]?([^"“”.,;:!?]{2,30}?)["”]?'
const END = '(?: (?:please|now|instead))*[\\s.!?]*$'

const DICTATED: readonly (readonly [like: RegExp, meant: string])[] = [
  // '"Just arrived" or whatever it's called, move it to the top'.
  [
    /^.*?(?:["“]([^"“”]{3,40})["”]|\bthe ([^"“”,.;:]{3,40}?)),? or (?:whatever|however) (?:it|that|they|those)(?:'?s|'?re| is| are) called[,.;]? (?:please |can you |just )*(move|put|hide|remove|show|make) (?:it|that|them)\b/i,
    '$3 the $1$2',
  ],
  // "Rename the tab Shop, it must be called Coffees", "I want that the tab Shop is called Coffees".
  [
    new RegExp(
      `${LEAD}(?:rename|change) the ${TAB}[,.;]? (?:and |so )?(?:it |that )?${MUST} ${CALLED} ${NAME}${END}`,
      'iu',
    ),
    'Rename $1 to “$2”',
  ],
  [
    new RegExp(
      `${LEAD}(?:that )?the ${TAB} (?:${MUST}|is) (?:now |please |rather )?(?:be )?(?:called|named) ${NAME}${END}`,
      'iu',
    ),
    'Rename $1 to “$2”',
  ],
  // "In the menu down, change Shop for Coffees".
  [
    new RegExp(
      `${LEAD}(?:in|on) the (?:tab bar|bar|menu|tabs)(?: (?:down|below|at the bottom|down there))?,? (?:change|rename) ["“]?(\\p{L}+)["”]? (?:to|into|in|for|by) ${NAME}${END}`,
      'iu',
    ),
    'Rename $1 to “$2”',
  ],
  // "The word Shop down there, I want Coffees".
  [
    new RegExp(
      `${LEAD}(?:instead of )?the (?:word|name) ["“]?(\\p{L}+)["”]?(?: (?:down there|there|at the bottom|in the (?:bar|menu)))?,? (?:i (?:want|prefer|would prefer)|(?:please )?(?:put|write)) ${NAME}${END}`,
      'iu',
    ),
    'Rename $1 to “$2”',
  ],
  // "So I change the name Shop to Coffees".
  [
    new RegExp(
      `${LEAD}(?:i |we )?(?:change|rename) the (?:name|tab|word) ["“]?(?!(?:of|on|in|at|from|to|for|under|below|tab|bar)\\b)(\\p{L}+)["”]? (?:to|into|in) ${NAME}${END}`,
      'iu',
    ),
    'Rename $1 to “$2”',
  ],
  // "Under the banner write fresh bread daily", "text under banner: fresh bread daily".
  ...(['under|below|beneath', 'above|over'] as const).map(
    (side) =>
      [
        new RegExp(
          `${LEAD}(?:(?:an? )?(?:text|line) )?(?:${side}) (?:the |my )?(\\p{L}+(?: \\p{L}+)?)(?::|,? (?:please )?(?:write|put)(?! (?:an?|the|some|my|it|that|this|something)\\b):?) ["“]?([^"“”:?]{6,200}?)["”]?[\\s.!]*$`,
          'iu',
        ),
        `Write “$2” ${side.startsWith('under') ? 'below' : 'above'} the $1`,
      ] as const,
  ),
  // "Ok just put a text then. Never run out of coffee".
  [
    new RegExp(
      `${LEAD}(?:(?:put|add|write|make) |(?=[^.,;!]*:))(?:an?|some) (?:little |short |small )?(?:text|line|sentence|slogan)(?: there| then| please| pls| instead)*[.,:;!]+ (?!(?:it|that|this|the|under|below|above|over|at|on|in|saying|with|and|i|make|put|maybe|something|can|could|you|about|for|please|thanks|also|then|but|now put|remove|delete|hide|move|change|show|add|turn|take|let|use|give|undo|send|open)\\b)["“]?([^"“”?]{10,200}?)["”]?[\\s.!]*$`,
      'i',
    ),
    'Write “$1” on the home page',
  ],
  // "I should like the welcome text to sound a little warmer".
  [
    /^[^"“”:]*\b(?:the|my|our) (?:welcome|greeting|welcoming|opening) (?:text|words|line|sentence|message)\b[^"“”:]* (?:warmer|friendlier|nicer|better|kinder|(?:more|less) \p{L}+|different)\b[^"“”:]*$/iu,
    'Let the banner say something else',
  ],
  // "The top banner is bad, put something about our new beans".
  [
    /^[^"“”:]*\bbanner\b[^"“”:]*[,.;!] (?:please |can you |just )*(?:put|write|say) something (?:about|bout|on|with) [^"“”:]+$/i,
    'Let the banner say something else',
  ],
]
