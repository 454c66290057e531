type Slips = readonly (readonly [written: RegExp, meant: string | ((...found: string[]) => string)])[]

const QUOTED = /"[^"]*"|“[^”]*”/g
const LOOKS = 'big|small|large|tall|high|loud|little|dark|light|bright|wide|long|short|thin|bold|hard|busy'

/** What would turn a wish round: "turn of the snow", "the buttons are to big", and "the text is tiny", which is a complaint. */
const TURNED_ROUND: Slips = [
  [/\b(take|taking|turn|switch|get) of(?= (?:the|my|our|that)\b)/gi, '$1 off'],
  [/ of(?=[\s.!?]*$)/gi, ' off'],
  [/^(\W*(?:please )?)(?:do not|don'?t) show /gi, '$1hide '],
  // "The banner should not be so big."
  [
    new RegExp(
      `\\b(?:should|must|need)(?: not|n'?t|nt) (?:to )?be (?:so|that|this|as|quite so) (?=(?:${LOOKS})\\b)`,
      'gi',
    ),
    'is too ',
  ],
  // "No reviews on the home page."
  [/^(\W*)no (?!more |idea|changes?|problem|way)(?=(?:\p{L}+ ){1,2}(?:on|in) (?:the|my) )/giu, '$1hide the '],
  // "Hmm ok but I don't want the snow."
  [
    /^((?:\W|\b(?:please|hm+|oh|ok|okay|well|yes|but|and|so)\b)*)(?:i|we) (?:do not|don'?t) (?:need|want) (?=(?:the|my|our|any|that|those) )/gi,
    '$1hide ',
  ],
  [new RegExp(`\\b(is|are|looks?|feels?) to (?=(?:${LOOKS})\\b)`, 'gi'), '$1 too '],
  [new RegExp(`(?<!\\b(?:change|set|make|switch|turn)\\b.*)\\bto(?= (?:${LOOKS})[\\s.!?]*$)`, 'gi'), 'too'],
  [
    new RegExp(
      `\\b(is|are|looks?) (?:so|very|really|quite|pretty|rather|way|super) (?=(?:${LOOKS}|huge|tiny|narrow)\\b)`,
      'gi',
    ),
    '$1 too ',
  ],
  [
    /(?<!\b(?:make|want|sure|should|like|need|if|not|what|how|where|which|when)\b.*)\b(is|are|looks?) (?=(?:small|tiny|big|huge|narrow)\b(?! (?:enough|but)\b))/gi,
    '$1 too ',
  ],
]

/** Short words that are written wrong so often that no likeness is needed. */
const USUAL: Slips = [
  [/\b(do|does|did|ca|wo|is|are|was|have|has|would|could|should)nt\b/gi, "$1n't"],
  [/\b(what|where|that|who|how)s\b(?! ?app)/gi, "$1's"],
  [/\bits(?= (?:too|so|very|a|not|still|just|ok|fine|hard|ugly|really|already|nearly|almost|getting)\b)/gi, "it's"],
  [/(?<=%) of(?= (?:this|until|all|every))/gi, ' off'],
  [/^(\W*)were (?=open|clos|moving|back|on|in|at|an?\b)/gi, '$1we are '],
  [/\bid (?=(?:like|love|want|prefer|rather)\b)/gi, "i'd "],
  [/\binsta\b/gi, 'instagram'],
  [/\bbg\b/gi, 'background'],
  [/\bbtn(s?)\b/gi, 'button$1'],
  [/\bthe (?:part|section|bit|row|block|thing) with the /gi, 'the '],
  [/^(\W*)(?:would it be possible|would you be so kind|would you mind) (?:to |as to )?/gi, '$1please '],
  [/\bteh\b/gi, 'the'],
  [/\b(can|could|would|will|thank|did|do) u\b/gi, '$1 you'],
  [/\b(?<=(?:make|change|on|in|is) )ur\b/gi, 'your'],
  [/\bwh?it\b|(?<= )w\/?(?= \p{L}{3})/giu, 'with'],
  [/\bppl\b/gi, 'people'],
  [/\bu\b/gi, 'you'],
  [/\bur\b/gi, 'your'],
  [/\bad(?= (?:an?|the|some|my) )/gi, 'add'],
  [/\b(mak|hav|giv)\b/gi, '$1e'],
  [/\bwat\b/gi, 'what'],
  [/\bwats\b/gi, "what's"],
  [/\bsho\b|\bshwo\b/gi, 'show'],
  [/\bshu?l?d\b/gi, 'should'],
  [/\bmor\b/gi, 'more'],
  [/\bles\b/gi, 'less'],
  [/\bgos\b/gi, 'goes'],
  [/\b(s?he)s\b/gi, "$1's"],
  [/\b(they|you)(re|ve)\b/gi, "$1'$2"],
]

/** What stands in quotes stays as it is. */
export const rewriting = (slips: Slips) => (message: string) => {
  const quotes = message.match(QUOTED)?.values()
  return slips
    .reduce(
      // The same call twice, since `replace` takes words or a function, but not what may be either.
      (said, [written, meant]) =>
        typeof meant === 'string' ? said.replace(written, meant) : said.replace(written, meant),
      message.replace(QUOTED, '""'),
    )
    .replace(/""/g, () => quotes?.next().value ?? '""')
}

/** The least that any message needs before somebody listens to it. */
export const turnedBack = rewriting(TURNED_ROUND)

/** For words that others read. */
export const wellSpelled = rewriting(USUAL)

export const withoutUsualSlips = rewriting([...USUAL, ...TURNED_ROUND])

/** Some quote words as 'New in'. Wishes know "New in". */
export const doubleQuoted = (text: string) =>
  text.replace(/(?<![\p{L}\p{N}])'((?:[^'"“”]|(?<=\p{L})'(?=\p{L})){3,80})'(?![\p{L}\p{N}])/gu, '"$1"')
