const START = '^\\W*(?:(?:yes|yeah|ok|so|and|now|but|then|wait|thanks|please)\\W+)*'
/** A whole message, or what one ends with: "Leave the photo. Is the app ready to go live?" */
const question = (words: string) => new RegExp(`${START}${words}\\W*$`, 'iu')
const atLast = (words: string) => new RegExp(`^(?:[^"“]*[.,;!?] )?\\W*(?:(?:and|so|but)\\W+)*${words}\\W*$`, 'iu')

const MY = '(?:the|my|our)'
const PEOPLE = '(?:my |our |the )?(?:customers|shoppers|clients|people|users)'
const BAG = '(?:little |small |tiny |shopping )*(?:bag|basket|trolley)(?: (?:icon|symbol|sign|thing))?'

/** What merchants ask, in the words of the question that is answered. */
export const USUAL_QUESTIONS: readonly (readonly [like: RegExp, meant: string])[] = [
  [
    question(
      `what (?:else )?can (?:you|i|we) (?:show|put|have|add) (?:on|to) ${MY} (?:home ?|first )?page(?: instead| then| too)*`,
    ),
    'which sections can i add?',
  ],
  [question(`what(?:'?s| is) ${MY} ${BAG} (?:at the bottom|down there)(?: for)?`), 'what is the cart tab for?'],
  [
    atLast(
      `(?:the )?(?:one|thing|icon)? ?[^.?!]*\\b${BAG}[.,;!?] *(?:is|so) (?:that|this|it) (?:is )?where ${PEOPLE.replace('people', 'people|they')} pay`,
    ),
    'what is the cart tab for?',
  ],
  // "And the bigger letters, how do they get to my customers?"
  [
    atLast(
      `(?:how (?:do|does|will|can) (?:they|it|that|this|these|those|[^,.;?]*changes?) (?:get|come|go|reach)(?: to)? ${PEOPLE}|(?:can|do|will|does) ${PEOPLE} (?:already |now )?see (?:it|that|this|them|the changes?)(?: now| already| too| yet)*)`,
    ),
    'do my customers see my changes at once?',
  ],
  [
    atLast(
      `is ${MY} app (?:now )?ready to (?:go live|launch|publish|be published|go out|go (?:in)?to the (?:app )?stores?)(?: now)?`,
    ),
    'is my app ready for the store?',
  ],
  // "The line should disappear by itself after the 14th, is that possible?"
  [
    /^[^"“:]*\b(?:disappear|vanish|go away|come off|hide|end)s? (?:by (?:itself|themselves)|automatically|alone) (?:after|on|from) (?:the )?(?:\d|\p{L}+day\b)[^"“:]*$/iu,
    'can you do it by itself at a certain time?',
  ],
  [
    question(
      `can ${MY} ([^,.;:?]{3,25}?) be (?:shown|sorted|listed|grouped|filtered|split|ordered) by (?!price|name)(\\p{L}+)(?:[?,.;:] [^"“]*)?`,
    ),
    'can customers filter $1 by $2?',
  ],
  [atLast(`(?:which|what) ([\\p{L} ]{3,25}?)(?: do)? (?:i|we) have in ${MY} (?:shop|store)`), 'which $1 do i sell?'],
  // "Is it possible that the photos on top change alone, one after other?"
  [
    atLast(
      `(?:can|could|will|is (?:it )?possible (?:that|to have)) ${MY} (?:(?:big |top )?(?:photos|pictures|images|slides)(?: (?:at|on|in) (?:the )?(?:top|banner))|banner(?: pictures| photos)?) (?:to )?change (?:alone|by (?:itself|themselves)|automatically)(?:,? [^.?!]*)?`,
    ),
    'how many pictures does my banner have?',
  ],
  // As it is asked by those who think in another language.
  [/(?<=^\W*|[.,;!?] )is possible (?=(?:that|to)\b)/i, 'is it possible '],
  // "I am a little confused. Are the headings now smaller or larger?"
  [/^\W*(?:i am|i'?m) (?:(?:a|little|bit|so|now) )*(?:confused|lost|unsure|not sure)[.,;!]+ *(?=\S+ \S)/i, ''],
]
