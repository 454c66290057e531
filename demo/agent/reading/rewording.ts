import { straightApostrophes } from '../../../src/main/assistant/gates/apostrophes'
import { ANY_COLOUR } from '../wishes/colour-names'
import { MOMENT } from '../wishes/until'

/** A message in the words of wishes, without what only stands around them. */
export const reworded = (written: string): string =>
  REWORDINGS.reduce((said, [like, meant]) => said.replace(like, meant), straightApostrophes(written))

/** The order matters: each row reads what those above it have made of the message. */
const REWORDINGS: readonly (readonly [like: RegExp, meant: string])[] = [
  // "Our coffee is organic, say that somewhere", "grass fed, no antibiotics, folk should know".
  [
    /^\W*([^.;!?"“”]{8,60})[,.;!] +(?:and )?(?:(?:please |can you |could you |just )*(?:say|write|mention|shout) (?:that|this|it)(?: (?:somewhere|there|please|in the app|on the home page|at the top))*|(?:people|folks?|customers|shoppers|clients|everybody|everyone|they) (?:should|must|need to|have to) (?:know|see|read)(?: (?:that|this|it))?)[\s.!?]*$/i,
    'announce “$1”',
  ],
  // "Yellow buttons with dark text".
  ...(['dark|black', 'light|white'] as const).map(
    (shade) =>
      [
        new RegExp(
          `^([^"“]*\\bbuttons\\b[^"“]*?),? (?:(?:but|and) )?with (?:${shade}) (?:texts?|letters|words|writing)(?: on (?:it|them))?[\\s.!]*$`,
          'i',
        ),
        `$1 and make the text on the buttons ${shade.split('|')[1]}`,
      ] as const,
  ),
  // "I also want my Instagram somewhere, it's @fernandloom".
  [
    /^(?!.*\b(?:colou?rs?|style|look|design|photos?|pictures?|posts?)\b)[^@?,;]*\b(instagram|facebook|tiktok|pinterest)\b[^@?]*@([\w.-]*\w)\W*$/i,
    'we are $2 on $1',
  ],
  // "And a countdown till Sunday midnight for my winter sale".
  [
    new RegExp(
      `^[^,;"“]*\\b(?:count ?down|timer) (?:until|till?|to) ${MOMENT} for (?:my|our|the) ([\\w' ]{3,25}?)[\\s.!]*$`,
      'i',
    ),
    'count down to $1 and let the countdown say “$2 ends in”',
  ],
  // "Is the writing large enough?" fears that it is too small.
  [/\b(?:is|are) ((?:the|my|our) [^,.;?]{3,30}?) (?:big|large) enough\b/i, '$1 is too small'],
  // "White header with black icons".
  [
    new RegExp(`^(.*\\b(header|tab bar)) with (${ANY_COLOUR}) (?:icons|text)[\\s.!]*$`, 'i'),
    '$1 and make the $2 icons $3',
  ],
  // "Make the green buttons blue": the first colour only tells which ones.
  [
    new RegExp(
      `\\b(the|my|our|those|these|all) (?:(?:dark|light|pale|deep) )?${ANY_COLOUR} ((?!(?:to|into|in|for|with|by|and|or|but|is|are|should)\\b)\\p{L}+(?: on \\p{L}+ \\p{L}+)?)(?= (?:(?:should|could|can) be |to |into |in )?(?:(?:dark|light|pale|deep) )?${ANY_COLOUR}(?: please)?[\\s.!?]*$)`,
      'iu',
    ),
    '$1 $2',
  ],
]
