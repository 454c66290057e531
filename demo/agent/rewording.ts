import { straightApostrophes } from '../../src/main/assistant/gates/apostrophes'
import { partIn } from './learning/traits'
import { ANY_COLOUR } from './wishes/colour-names'

/** A message in the words of wishes, without what only stands around them. */
export const reworded = (written: string): string =>
  straightApostrophes(written)
    .replace(SOMEBODY_SAYS, whoSays)
    .replace(MEND_IT, '')
    .replace(WHAT_NOW, '$1')
    .replace(NO_OTHER_COLOUR, '')
    .replace(COLOUR_OF, '$1make ')
    .replace(LETTERS_OF, 'the $2 $1')
    .replace(COLOUR_LAST, 'make the buttons $1')

/** "The banner should say" is no talk of people. */
const whoSays = (said: string) => (partIn(said) ? said : '')

/** "My grandson says that". */
const SOMEBODY_SAYS =
  /^\W*(?:(?:my|our|some|the|every|all|an?|one) (?!(?:build|app|phone|preview|screen|page|store|update|window|computer)\b)(?:\p{L}+ ){1,3}|(?:people|customers|clients|everybody|everyone|they) )(?:always |often |just )?(?:says?|said|tells?|told|thinks?|complains?|keeps? (?:saying|telling))(?: me| us)?(?: that)? (?=\p{L}+ \p{L}+)/iu
/** "The pictures are too small, can you fix that?" has said all before it. */
const MEND_IT =
  /[,.;!?]+\s*(?:and )?(?:please )?(?:(?:can|could|would) you (?:please )?)?(?:fix|change|mend|solve|sort|help(?: me)?(?: with)?|do something about) (?:that|this|it)(?: please| for me)?[\s.!?]*$/i
/** "I paid Apple, what now?" */
const WHAT_NOW = /(\S+ \S+)[,.;!?]+ *(?:and |so )?what (?:now|next|(?:do|should|must) i do(?: now)?)[\s.!?]*$/i
/** "White, not cream". */
const NO_OTHER_COLOUR = new RegExp(
  `(?<=\\b${ANY_COLOUR}),? (?:and |but )?not (?:so |this |that |the )?${ANY_COLOUR}\\b`,
  'gi',
)
/** "Change the colour of the prices to red" is about the prices. */
const COLOUR_OF =
  /^(\W*(?:please |can you |could you )*)(?:change|set|make|turn|switch) the colou?rs? (?:of|for) (?=.* (?:to|into|in) )/i
/** "Bigger letters for the prices". */
const LETTERS_OF =
  /\b(bigger|larger|smaller|bolder|bold) (?:letters|text|writing|words|font|print|numbers) (?:for|on|in|of) (?:the |my )?(prices|headings|titles|buttons|product names|tabs|announcement)\b/i
/** "Change the colour to match my logo, a warm terracotta". */
const COLOUR_LAST = new RegExp(
  `^(?=.*\\bcolou?rs?\\b)(?!.*\\b(?:background|header|text|prices?|headings?|bar|icons?|not)\\b)[^,.:;]*[,:;-] (?:(?:a|an|some|something|like|nice|warm|soft|kind of|maybe|it'?s|that'?s) )*(${ANY_COLOUR})[\\s.!]*$`,
  'i',
)
