/** A message without what only says who wants it, why or when, and with its little words written out. */
export const withoutAsides = (message: string) =>
  ASIDES.reduce((words, [like, meant]) => words.replace(like, meant), message)

/** The order matters: each row reads what those above it have left. */
const ASIDES: readonly (readonly [like: RegExp, meant: string])[] = [
  // "She says still too small".
  [
    /^\W*(?:she|he|they|my \p{L}+) (?:says?|thinks?|finds?) (?:that )?(?:it'?s |it is |they are )?(?=(?:still|too|more|again|not)\b)/iu,
    '',
  ],
  // "Put the gift boxes first, it's Christmas" says only why.
  [
    /(?<=\S \S.*),? (?:because |since |as )?it'?s (?:nearly |almost |soon |so |getting )*(?:christmas|easter|diwali|halloween|winter|spring|summer|autumn|cold|hot|warm|raining)(?: soon| time| outside| now| here| out)*[\s.!]*$/i,
    '',
  ],
  // "Remove search from the menu we have it on top already" says only why.
  [
    /(?<=^\W*(?:remove|hide|delete|take)\b.*),? (?:because |since |as |cause )?(?:we|i|it)(?:'s| is|'ve| have| got)(?: got)? [^,.;]*\balready\W*$/i,
    '',
  ],
  // "What's “Better coffee”? I never wrote this".
  [
    /(?<=\S \S.*)[,.;?!]+ *i (?:never|didn'?t) (?:even )?(?:wrote|write|put|added?|ask(?:ed)? for|said|say) (?:this|that|it)(?: there)?\W*$/i,
    '?',
  ],
  // "Smaller n in the middle". What stands in quotes or after a colon stays as it is.
  [/(?<=^[^:"“]*\S )n(?= \S[^"“]*$)/i, 'and'],
  // "I'm done. Publish!" says only when.
  [
    /^\W*(?:ok(?:ay)?,? )?(?:(?:i'?m|we'?re|i am|we are) )?(?:all )?(?:done|finished|ready)[,.!]+\s*(?=(?:\S+ ){0,3}(?:publish|send|build|submit|launch|release)\b)/i,
    '',
  ],
  // "I asked for a countdown, not a banner".
  [
    /^\W*(?:(?:no|but|sorry|hey)\W+)*i (?:asked (?:you )?(?:for|to)|said|meant|mean|wanted(?! to\b)|told you to) (?!that\b|i\b|it\b)([^,.]+?)(?:,? (?:and )?not .+)?$/i,
    '$1',
  ],
  // "Twice as big" goes on with what was spoken of, as "bigger" does.
  [/\b(?:twice|double|three times) (?:as (?:big|large)|the size)\b/i, 'bigger'],
  // "Too much, somewhere in between" asks for one step back.
  [
    /^\W*(?:(?:that'?s|now|no|ok|way|far)\W+)*too \p{L}+[,.;!]+ *(?=(?:(?:maybe|rather|somewhere|something) )*in between\W*$)/iu,
    '',
  ],
  // "Also “since 2011”" after words that were written.
  [/^\W*(?:(?:and|also|plus) )+(?=["“][^"“”]+["”]\W*$)/i, 'add '],
]
