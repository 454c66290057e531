import { straightApostrophes } from '../../src/main/assistant/gates/apostrophes'
import { partIn } from './learning/traits'
import { ANY_COLOUR } from './wishes/colour-names'
import { MOMENT } from './wishes/until'

/** A message in the words of wishes, without what only stands around them. */
export const reworded = (written: string): string =>
  straightApostrophes(written)
    .replace(PAGE_FIRST, '$2 on the $1 page')
    .replace(POLITELY, ' ')
    .replace(ASKS_TO_HIDE, '')
    .replace(CAN_IT_STAND, 'move $1 to the $2')
    .replace(WANTS_GONE, 'hide $1')
    .replace(CALLED_SO, 'the $1 tab')
    .replace(OTHER_NAME, 'rename the $1 tab to “$2”')
    .replace(ON_HOME, '')
    .replace(SOMEBODY_SAYS, whoSays)
    .replace(SOMEBODY_HATES, 'i $1 ')
    .replace(MAY_I_HIDE, '$1')
    .replace(ALL_OF_THIS, '')
    .replace(JUST_THERE, '')
    .replace(MEND_IT, '')
    .replace(ITS_WORDS, 'what does the $1 say')
    .replace(SAY_THAT, 'tell my customers that $1')
    .replace(THAT_MAY_GO, 'hide $1')
    .replace(MAY_GO, 'hide $1')
    .replace(TAB_AWAY, 'hide the $1 tab')
    .replace(OFF_THE_BAR, 'hide the $1 tab')
    .replace(NEEDLESS_TAB, 'hide the $1 tab')
    .replace(OTHER_WORD, 'call the $1 $2')
    .replace(OWN_ACCOUNT, 'we are $2 on $1')
    .replace(ONE_THAT_SAYS, 'make a $1 that says ')
    .replace(
      STARTS_WITH,
      (_, first: string, others: string) => `put my home page in this order: ${first}${others.replace(THEN, ', ')}`,
    )
    .replace(SEVERAL_FIRST, 'put my home page in this order: $1')
    .replace(THAT_PART, '$1 it')
    .replace(ALL_FINE_BUT, '')
    .replace(FIRST_TWO, 'the first and the second section')
    .replace(BETWEEN_TWO, '$1 below $2')
    .replace(ONE_ABOUT, 'make a banner for $1')
    .replace(NOT_GONE, 'make $1 $2')
    .replace(ITS_PICTURES, 'the categories')
    .replace(COUNTDOWN_OF, 'count down to $1 and let the countdown say “$2 ends in”')
    .replace(COUNTDOWN_FOR, 'count down to $1')
    .replace(MAYBE_BACKGROUND, 'make the background $1')
    .replace(WHAT_NOW, '$1')
    .replace(NO_OTHER_COLOUR, '')
    .replace(COLOUR_OF, '$1make ')
    .replace(LETTERS_OF, 'the $2 $1')
    .replace(OURS_IS, 'make the buttons $1')
    .replace(ONCE_OTHER, 'make $1 $2')
    .replace(COLOUR_LAST, 'make the buttons $1')
    .replace(OLD_COLOUR, '$1 $2')
    .replace(LETTERS_SO_ON, '$2 $1')
    .replace(WITH_LETTERS, '$1, the text on the buttons $2')
    .replace(RENAME_APP, 'change my app name to “$1”')
    .replace(CALL_TAB, 'rename the $1 tab to “$2”')

/** "Could you maybe make it larger, if it's not too much trouble?" */
const POLITELY =
  /(?:^|[\s,]+)(?:possibly|kindly|if (?:it'?s|it is|that'?s|that is) (?:not too much (?:trouble|work|to ask)|not too (?:hard|difficult)|ok(?:ay)?(?: with you)?|possible|no trouble|alright)|if you (?:can|could|don'?t mind|have (?:the )?time)|when you have (?:a minute|a moment|time))(?=[\s,.!?]|$)/gi
/** "The free delivery line, can that be at the bottom instead?" */
const CAN_IT_STAND =
  /^\W*(the [^,.;!?]{3,40}), (?:can|could|may|should) (?:it|that|they) (?:please )?(?:be|go|stand|come) (?:at|to|on) the (?:very )?(top|bottom|end)\b(?: (?:instead|please|of the (?:home )?page))*[\s?.!]*$/i
/** "Can you hide the logo?" asks for it, and not whether. */
const ASKS_TO_HIDE = /^\W*(?:can|could|would|will) (?:you|we) (?:please |maybe |just )*(?=(?:hide|remove|delete) \S)/i
/** "Change the name of the shop tab to Browse". */
const OTHER_NAME =
  /^\W*(?:please |can you |could you |i want to )*change the name of (?:the |my )?(\p{L}+) tab (?:to|into) ["“]?([^"“”]{2,30}?)["”]?[\s.!?]*$/iu
/** "I want the banner gone". */
const WANTS_GONE =
  /\bi(?:'d| would)? (?:want|need|like) ((?:the|my|that|this|those) (?:\p{L}+ ){1,3}?)(?:gone|removed|out|away)\b/iu
/** "The tab called Saved". */
const CALLED_SO = /\bthe tab (?:called|named|with the name) ["“]?(\p{L}+)["”]?/iu
/** All sizes are those of the home page too. */
const ON_HOME =
  /\b(?:on|of|in) (?:the|my|our) (?:home ?page|front page|first page|start page|home screen) (?=.*\b(?:bigg|larg|small|bold)er\b)/i

/** "The banner should say" is no talk of people. */
const whoSays = (said: string) => (partIn(said) ? said : '')

/** "Product page: the price is too small". */
const PAGE_FIRST =
  /^\W*(?:(?:on|in) )?(?:the )?(product|cart|profile|wishlist|orders|search|home)(?: page)?: (.*\b(?:too|is|are|make|should|hide|bigger|smaller|needs?)\b[^.!?]*)[.!?]*$/i
/** "My grandson says that". */
const SOMEBODY_SAYS =
  /^\W*(?:(?:my|our|some|the|every|all|an?|one) (?!(?:build|app|phone|preview|screen|page|store|update|window|computer)\b)(?:\p{L}+ ){1,3}|(?:people|customers|clients|everybody|everyone|they) )(?:always |often |just )?(?:says?|said|tells?|told|thinks?|complains?|keeps? (?:saying|telling))(?: me| us)?(?: that)? (?=\p{L}+ \p{L}+)/iu
/** "The pictures are too small, can you fix that?" has said all before it. */
const MEND_IT =
  /[,.;!?]+\s*(?:and )?(?:please )?(?:(?:can|could|would) you (?:please )?)?(?:fix|change|mend|solve|sort|help(?: me)?(?: with)?|do something about) (?:that|this|it)(?: please| for me)?[\s.!?]*$/i
/** "My wife hates the font". */
const SOMEBODY_HATES =
  /^\W*(?:my|our|some|the|a) (?!(?:app|phone|shop|store)\b)(?:\p{L}+ ){1,2}(hate|love|like|dislike)s? (?=(?:the|my|our|that|this) )/iu
/** "And can I get rid of it?" */
const MAY_I_HIDE =
  /^\W*(?:(?:ok|and|so|then)\W+)*can (?:i|we) ((?:get rid of|remove|hide|delete|lose) (?:it|that|them|this|those))\W*$/i
/** "Can you do all of this: smaller banner, bigger text". */
const ALL_OF_THIS =
  /^\W*(?:(?:please|can you|could you|i (?:want|need|have))\W+)*(?:(?:do|change|make|fix|want|need) )?(?:all (?:of )?)?(?:this|these|the following|(?:some|a few|two|three|several) (?:things|changes|wishes))(?: for me)? ?: */i
/** "A soft pink just for the background". */
const JUST_THERE = /(?<!\b(?:but|and) )\b(?:just|only) (?=for the\b)/gi
/** "What's the title of the banner?" asks for no headings. */
const ITS_WORDS =
  /\bwhat(?:'s| is| are) (?:the|written|standing)(?: (?:titles?|texts?|headings?|headlines?|words?|wording))? (?:of|on|in) (?:the|my|our) (banner|countdown|announcement)\b/i
/** "Our coffee is organic, say that somewhere". */
const SAY_THAT =
  /^\W*([^,.;!?"“”]{8,60})[,.;!] +(?:and )?(?:please |can you |could you |just )*(?:say|write|mention) (?:that|this|it)(?: (?:somewhere|there|please|in the app|on the home page|at the top))*[\s.!?]*$/i
/** "The search bar takes so much space, can it go?" */
const MAY_GO =
  /\b(?:can|could|may) (it|that|they|(?:the|that|this) [\p{L} ]{3,30}?) (?:please )?(?:go|disappear|be (?:removed|hidden))(?: away)?[\s?.!]*$/iu
/** "The little dots under the banner, can they go?" is about the dots. */
const THAT_MAY_GO =
  /^\W*((?:the|that|those|these|this) (?:\p{L}+ ){1,3}(?:under|below|above|over|on|in|at|behind|beside|next to) (?:the |my )?\p{L}+),? (?:can|could|may) (?:it|that|they) (?:please )?(?:go|disappear|be (?:removed|hidden))(?: away)?[\s?.!]*$/iu
/** "Put the account tab away", "nobody needs the search tab". */
const TAB_AWAY =
  /^\W*(?:please |can you |could you )*(?:put away|take (?:away|out|off)|lose|drop|kill|(?:i|we|you|people) (?:do not|don'?t) need|nobody (?:needs|uses)|(?:put|take)(?=.* (?:away|out|off)[\s.!?]*$))(?: the| my| that)? (\w+) tab(?: away| out| off| there)?[\s.!?]*$/i
/** "Remove “Account” from the bottom". */
const OFF_THE_BAR =
  /^\W*(?:please |can you |could you )*(?:hide|remove|delete|take) (?:the )?["“]?(\w+)["”]? (?:away |off |out )?(?:from|of|at|in) (?:the )?(?:bottom|menu|tab bar|bottom bar|bar at the bottom|menu at the bottom)[\s.!?]*$/i
/** "One tab too many at the bottom, I don't need search there". */
const NEEDLESS_TAB =
  /^.*\b(?:tabs?|bottom|menu)\b[^,.;]*[,.;] *(?:i|we|you|people) (?:do not|don'?t) need (?:the )?(\w+) there[\s.!]*$/i
/** "Change cart to bag". */
const OTHER_WORD =
  /^\W*(?:please )?change (?:the )?(?:word )?(cart|wishlist|orders) (?:to|into) ["“]?(\p{L}+)["”]?[\s.!]*$/iu
/** "I also want my Instagram somewhere, it's @fernandloom". */
const OWN_ACCOUNT = /^[^@?]*\b(instagram|facebook|tiktok|pinterest)\b[^@?]*@([\w.-]*\w)\W*$/i
/** "Now the banner, can I have one that says Spring is here". */
const ONE_THAT_SAYS =
  /^[^"“]*\b(banner|poster)\b[^"“]*?\b(?:one|something) (?:that says|which says|saying|with the words?) /i
/** "I have no reviews yet, take that part out". */
const THAT_PART =
  /(?<=, )((?:please |can you )?(?:take|remove|hide|move|put|delete)) (?:that|this) (?:part|section|bit|thing)\b/i
/** "Everything is fine but the reviews should come earlier". */
const ALL_FINE_BUT =
  /^\W*(?:everything(?:'s| is)|it'?s(?: all)?|all|that'?s) (?:very |really )?(?:fine|good|great|lovely|ok|okay|perfect|nice)(?: so far| now)?,? (?:but|only|just|except that) (?=\S+ \S+ \S)/i
const FIRST_TWO = /\bthe first two (?:sections|parts|rows|blocks|things)\b/i
/** "Put the reviews between the products and the banner". */
const BETWEEN_TWO =
  /^(\W*(?:please |can you |could you )*(?:put|move|place|i want) .+?) (?:right |in )?between ((?:the )?(?:[“"][^”"]+[”"] section|[\p{L} ]+?)) and .+$/iu
/** "The home page should start with the reviews, then the products, then the rest". */
const STARTS_WITH =
  /^.*\b(?:home ?page|page|app) (?:should |must |could )?(?:starts?|begins?|opens?) with ([^,]+)((?:,? (?:and )?then [^,]+)+?)(?:,? (?:and )?then (?:the rest|everything else|all the others?))?[\s.!?]*$/i
const THEN = /,? (?:and )?then /gi
/** "Put the reviews, the products and the questions at the top". */
const SEVERAL_FIRST =
  /^\W*(?:please |can you |could you )*(?:put|move|show|i want) ((?:[^,]+, )+[^,]+? and [^,]+?) (?:at the (?:very )?top|first|to the top)\W*$/iu
/** "Replace the banner with one about gift boxes", "can the first picture show our candles", "show lamps in the banner". */
const ONE_ABOUT =
  /^\W*(?:please |can you |could you |i want to |can |could |let )*(?:(?:replace|change) (?:the|my) (?:banner|first picture|big picture) (?:with|to|for) (?:one|something) (?:about|for|with|of)|(?:the|my) (?:banner|first picture|big picture|main picture) (?:should )?(?:shows?|be about)|show(?= .* (?:in|on) the (?:banner|big picture|first picture)\W*$)|(?:use|take) (?:an?|the) (?:photo|picture) of(?= .* (?:for|as|in) the banner\W*$)) (?:the |my |our )?((?!something|other|another|more|less|new pictures?)[\p{L} ]{3,30}?)(?: (?:instead|in place) of .*)?(?: (?:in|on|for|as) the (?:banner|big picture|first picture))?[\s.?!]*$/iu
/** "I don't want the banner gone, just smaller". */
const NOT_GONE =
  /^.*?\b(?:don't|do not) want (the [\p{L} ]{3,30}?) (?:gone|away|removed|hidden)\W+(?:i )?(?:just|only|but)(?: want it)? (\p{L}+er)\b.*$/iu
/** "The pictures of the categories are too small". */
const ITS_PICTURES = /\bthe (?:pictures?|photos?|images?) (?:of|in|for) the categories\b/i
/** "And a countdown till Sunday midnight for my winter sale". */
const COUNTDOWN_OF = new RegExp(
  `^[^,;"“]*\\b(?:count ?down|timer) (?:until|till?|to) ${MOMENT} for (?:my|our|the) ([\\w' ]{3,25}?)[\\s.!]*$`,
  'i',
)
/** "I'd like a softer background, maybe cream". */
const MAYBE_BACKGROUND = new RegExp(
  `^[^,.;:]*\\bbackground\\b[^,.;:]*[,:;-] (?:(?:maybe|perhaps|like|something like|say|a|in) )*(${ANY_COLOUR})[\\s.!]*$`,
  'i',
)
/** "A countdown for our tasting on 14 January". */
const COUNTDOWN_FOR = new RegExp(`^[^,;"“]*\\b(?:count ?down|timer) (?:for|to) [^,;"“]*?\\b${MOMENT}[\\s.!]*$`, 'i')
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
/** "That is not our green, ours is #1f7a4d". */
const OURS_IS = new RegExp(
  `^[^#"“]*\\b${ANY_COLOUR}\\b[^#"“]*[,.;:-] *(?:but |and )?our(?:s| ${ANY_COLOUR}) (?:is|would be) (${ANY_COLOUR}|#[\\da-f]{6})[\\s.!]*$`,
  'i',
)
/** "The number on the cart is red, I'd like it green". */
export const ONCE_OTHER = new RegExp(
  `^\\W*((?:the|my|our) [^,.;]+?) (?:is|are) (?:all |so |too |just )?${ANY_COLOUR}[,.;]? (?:but |and )*(?:(?:can|could) (?:you |we )?|i(?:'d| would)? |we(?:'d| would)? |please )*(?:want|like|need|prefer|make|have|rather have) (?:it|them|that) (?:to be |in )?((?:(?:dark|light|pale|deep) )?${ANY_COLOUR})(?: please)?[\\s.!?]*$`,
  'i',
)
/** "Make the green buttons blue": the first colour only tells which ones. */
const OLD_COLOUR = new RegExp(
  `\\b(the|my|our|those|these|all) (?:(?:dark|light|pale|deep) )?${ANY_COLOUR} ((?!(?:to|into|in|for|with|by|and|or|but|is|are|should)\\b)\\p{L}+(?: on \\p{L}+ \\p{L}+)?)(?= (?:(?:should|could|can) be |to |into |in )?(?:(?:dark|light|pale|deep) )?${ANY_COLOUR}(?: please)?[\\s.!?]*$)`,
  'iu',
)
/** No tab is called "my app". */
const RENAME_APP =
  /^\W*(?:please |can you )?(?:rename|call|name) (?:(?:my|our) (?:app|shop|store)|the app) (?:to |into )?["“]?([^"“”]{2,40}?)["”]?[\s.!]*$/iu
/** "Call the cart tab Bag". */
const CALL_TAB = /^\W*(?:please |can you )?(?:call|name) (?:the |my )?(\p{L}+) tab ["“]?([^"“”]{2,30}?)["”]?[\s.!]*$/iu
/** "Text white on the buttons". */
const LETTERS_SO_ON = new RegExp(`\\b(text|letters|words|writing) (${ANY_COLOUR})(?= (?:on|in|of) )`, 'i')
/** "Black buttons with white letters". */
export const WITH_LETTERS = new RegExp(
  `^(.*\\bbuttons?\\b.*)(?:,| with|,? and) (?:the )?(${ANY_COLOUR}) (?:letters|text|writing|words|font)(?: on (?:it|them))?[\\s.!]*$`,
  'i',
)
/** "Change the colour to match my logo, a warm terracotta". */
const COLOUR_LAST = new RegExp(
  `^(?=.*\\bcolou?rs?\\b)(?!.*\\b(?:background|header|text|prices?|headings?|bar|icons?|not)\\b)[^,.:;]*[,:;-] (?:(?:a|an|some|something|like|nice|warm|soft|kind of|maybe|it'?s|that'?s) )*(${ANY_COLOUR})[\\s.!]*$`,
  'i',
)
