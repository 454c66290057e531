import { ANY_COLOUR } from '../wishes/colour-names'

/** A message without what only says who wants it, why or when, and with its little words written out. */
export const withoutAsides = (message: string) =>
  ASIDES.reduce((words, [like, meant]) => words.replace(like, meant), message).replace(/ {2,}/g, ' ')

/** The order matters: each row reads what those above it have left. */
const ASIDES: readonly (readonly [like: RegExp, meant: string])[] = [
  // What people say while they think, or speak into their phone.
  [
    /(?<=^[^:"“]*)(?:^|[\s,]+)(?:basically|honestly|literally|to be honest|you know|kind ?of|kinda|sort ?of|sorta|like i said|so yeah|how do you (?:say|call it)|what'?s the word|u+m+|u+h+|erm+|if that makes sense)(?![\w-])[,.]*(?! (?:what|how|where|why|the|my|if)\b)/gi,
    ' ',
  ],
  // "Make it dark? No. Can you make the text bigger": what is asked and answered with a no is not wanted.
  [
    /^[^.?!:"“]{4,60}\? *(?:(?:hm+|oh|god|hell|well)\W+)*(?:no+|nah|nope|never|rather not)(?: (?:way|thanks|thank you|please)|,? (?:i|we) (?:hate|do not|don'?t|never) [^.,;!?]{2,30})?[.,;!]+ *(?=\S+ \S)/i,
    '',
  ],
  // "I have changed my mind about the reviews, they should stay".
  [
    /^\W*i(?: have|'ve)? changed my mind (?:regarding|about|on|with|concerning) ((?:the|my|our) [^,.;]{3,30})[,.;:] *(?:and )?(?:they|it|that|those)\b/i,
    '$1',
  ],
  // "Can we talk about the buttons for a second" names only what it is about.
  [
    /^\W*(?:(?:ok|now|next|so)\W+)*(?:(?:can|could) (?:we|i) (?:talk|speak) about|let'?s (?:talk|speak) about|(?:one word|something|a question) (?:about|on)|regarding|concerning|as for) ((?:the|my|our) [^,.;]{3,30}?)(?: for a (?:sec|second|minute|moment))?\W*$/i,
    '$1',
  ],
  // "Sorry, I wrote nonsense. What I meant is the letters on the buttons".
  [/^.*\bwhat i (?:really )?(?:meant?|wanted|want)(?: to say)? (?:is|was)(?: that)?:? (?=\S+ \S)/i, ''],
  // "Make it christmassy, but don't touch the logo": nothing of that changes it.
  [
    /(?<=\S \S \S.*),? (?:but|and|just|only) (?:please )?(?:do not|don'?t|without) (?:touch|chang)(?:e|ing)? (?:the |my |our )?(?:logo|photos|pictures|products|prices)\W*$/i,
    '',
  ],
  // "My friend has a countdown in his app, I want that too".
  [
    /^\W*(?:my|our|the|an?|all|other|every) (?:\p{L}+ ){1,3}?(?:has|have|had|got) ((?:an?|this|these|such|the|some) [^,.;]{3,40}?)(?: (?:in|on) (?:his|her|their|its|the) (?:app|shop|store|page)s?)?[,.;!]* *(?:and )?(?:i|we) (?:want|need|would like|'d like)(?: (?:it|that|this|one|the same))?(?: (?:also|too|as well))?\W*$/iu,
    'i want $1',
  ],
  // "The others have it. I want that too".
  [
    /(?<=\S \S.*)[,.;!] *(?:and )?(?:i|we) (?:want|need|would like|'d like)(?: (?:it|that|this|one|the same))? (?:also|too|as well)\W*$/i,
    '',
  ],
  // "I have seen that my colleague's app has a countdown".
  [
    /^\W*(?:i|we) (?:have |'ve )?(?:seen|saw|noticed)\b[^,.;]{0,40}? (?:that )?(?:his|her|their|this|that|the other|another|some|[\p{L}]+'s) (?:app|shop|store)s? (?:has|have|had)(?= (?:an?|this|these|such|the|some) )/iu,
    'i want',
  ],
  // "She says still too small".
  [
    /^\W*(?:she|he|they|my \p{L}+) (?:says?|thinks?|finds?) (?:that )?(?:it'?s |it is |they are )?(?=(?:still|too|more|again|not)\b)/iu,
    '',
  ],
  // "Ok I do it later. How much does it cost?" puts off what was spoken of, and asks something else.
  [
    /^\W*(?:(?:ok(?:ay)?|no|yes|sorry|well|hm+)\W+)*(?:(?:i|we)(?:'ll| will| can)? (?:do|send|make|look for|find|get) (?:it|that|this|one|them)(?: to you)? )?(?:later|tomorrow|tonight|another time|next week|not now)(?: today)?[.,;!]+ *(?:(?:and|but|so|now|first)\W+)*(?=\S+ \S)/i,
    '',
  ],
  // "My wife wants green, like our tractor" and "she'd prefer it green" name a colour for what was spoken of.
  [
    new RegExp(
      `^\\W*(?:(?:but|and|ok|no|now|so)\\W+)*(?:he|she|they|my \\p{L}+)(?: wants?| prefers?|(?: would|'d) (?:like|prefer|want)) (?:(?:it|them|that|this) )?(?:(?:to be|in) )?(?=(?:(?:the|my|our) (?:\\p{L}+ ){1,2}(?:in )?)?${ANY_COLOUR}\\b(?! \\p{L}))`,
      'iu',
    ),
    '',
  ],
  [new RegExp(`(?<=^[^:"“]*\\b${ANY_COLOUR})[\\s,.;]+(?:just )?like (?:my|our) \\p{L}+[\\s.!]*$`, 'iu'), ''],
  // "It's too small, nobody will see that. Put it at the top".
  [
    /(?<=^[^:"“]*\btoo \p{L}+),? (?:so |because |and )?(?:nobody|no one|people) (?:will|can|can'?t|won'?t|would) (?:ever |even )?(?:see|notice|find|read) (?:it|that|this|them)(?=[,.;!])/iu,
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
  // "Remove “Handmade with love” we don't do this any more".
  [
    /(?<=^\W*(?:please |pls |can you )*(?:remove|hide|delete|take)\b.*),? (?:because |since |as |cause )?(?:we|i|they|its?|that)(?:'s| is| are|'re)? (?:don'?t|do not|no longer|not|never|stopped|gone|\p{L}+ing)\b[^,.;"“]*?(?: any ?more| any longer| now)?\W*$/iu,
    '',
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
