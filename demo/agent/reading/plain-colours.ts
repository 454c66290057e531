import { ANY_COLOUR, PAPERS } from '../wishes/colour-names'

const PAPER = Object.keys(PAPERS).join('|')

/** A message with its colours as wishes know them: "a quiet sage green", "brown dark" and "caramel!! #c68b59" have other words too. */
export const inPlainColours = (message: string): string =>
  PLAIN.reduce((said, [like, meant]) => said.replace(like, meant), message)

/** The order matters: each row reads what those above it have made of the message. */
const PLAIN: readonly (readonly [like: RegExp, meant: string])[] = [
  // Who knows the code means just that, whatever they call it.
  [new RegExp(`^\\W*(?:(?:no|yes|ok|in|make it)\\W+)*${ANY_COLOUR}[\\s,.!-]+(#[\\da-f]{6})\\b`, 'i'), '$1'],
  [/\b(sage|olive|mint) green\b/gi, '$1'],
  [/\bold rose\b/gi, 'soft rose'],
  // "Browns and blues".
  [/\b(red|blue|green|brown|pink|purple|yellow|grey|beige)s\b/gi, '$1'],
  [/\b(?:warm|creamy) white\b/gi, 'ivory'],
  [
    new RegExp(
      `(?<!\\b(?:the|an?|is|that|this) )\\b(${ANY_COLOUR}) (dark|light)(?=[\\s.!?]*$|[,.;!]| please\\b)`,
      'gi',
    ),
    '$2 $1',
  ],
  [
    new RegExp(
      `\\b(?:(?:soft|calm|quiet|gentle|muted|dusty|pastel|powder|subtle|delicate|mild),? )+(?=${ANY_COLOUR}\\b)`,
      'gi',
    ),
    'soft ',
  ],
  // They are soft and warm by themselves.
  [
    new RegExp(
      `\\b(?:(?:very|soft|warm|light|pale|creamy) )+(?=(?:${PAPER.replace('white|', '')}|sage|caramel)\\b)`,
      'gi',
    ),
    '',
  ],
]
