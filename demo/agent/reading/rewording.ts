import { own } from '#shared/records'
import { straightApostrophes } from '../../../src/main/assistant/gates/apostrophes'
import { partIn, readSentence } from '../learning/traits'
import { ANY_COLOUR, PAPERS } from '../wishes/colour-names'
import { MOMENT } from '../wishes/until'

/** What somebody fears who asks whether a thing is so enough. */
const OTHER_END = { big: 'small', large: 'small', dark: 'light', light: 'dark', bright: 'dark', bold: 'thin' }

/** A message in the words of wishes, without what only stands around them. */
export const reworded = (written: string): string =>
  REWORDINGS.reduce(
    // The same call twice, since `replace` takes words or a function, but not what may be either.
    (said, [like, meant]) => (typeof meant === 'string' ? said.replace(like, meant) : said.replace(like, meant)),
    straightApostrophes(written),
  )

/** "The number on the cart is red, I'd like it green". */
export const ONCE_OTHER = new RegExp(
  `^\\W*((?:the|my|our) [^,.;]+?) (?:is|are) (?:all |so |too |just )?${ANY_COLOUR}[,.;]? (?:but |and )*(?:(?:can|could) (?:you |we )?|i(?:'d| would)? |we(?:'d| would)? |please )*(?:(?:want|like|need|prefer|make|have|rather have) (?:it|them|that) (?:to be |in )?|(?:can|could|should) (?:it|they) be )((?:(?:dark|light|pale|deep) )?${ANY_COLOUR})(?: please)?[\\s.!?]*$`,
  'i',
)

/** "Black buttons with white letters". */
export const WITH_LETTERS = new RegExp(
  `^(.*\\bbuttons?\\b.*?)(?:,| with|,? and)? (?:the )?(${ANY_COLOUR}) (?:letters|text|writing|words|font)(?: on (?:it|them))?[\\s.!]*$`,
  'i',
)

const PAPER = Object.keys(PAPERS).join('|')

/** The order matters: each row reads what those above it have made of the message. */
const REWORDINGS: readonly (readonly [like: RegExp, meant: string | ((...found: string[]) => string)])[] = [
  // "Product page: the price is too small".
  [
    /^\W*(?:(?:on|in) )?(?:the )?(product|cart|profile|wishlist|orders|search|home)(?: page)?: (.*\b(?:too|is|are|make|should|hide|bigger|smaller|needs?)\b[^.!?]*)[.!?]*$/i,
    '$2 on the $1 page',
  ],
  // "Could you maybe make it larger, if it's not too much trouble?"
  [
    /(?:^|[\s,]+)(?:possibly|kindly|if (?:it'?s|it is|that'?s|that is) (?:not too much (?:trouble|work|to ask)|not too (?:hard|difficult)|ok(?:ay)?(?: with you)?|possible|no trouble|alright)|if you (?:can|could|don'?t mind|have (?:the )?time)|when you have (?:a minute|a moment|time))(?=[\s,.!?]|$)/gi,
    ' ',
  ],
  // "Can you hide the logo?" asks for it, and not whether.
  [/^\W*(?:can|could|would|will) (?:you|we) (?:please |maybe |just )*(?=(?:hide|remove|delete) \S)/i, ''],
  // "The free delivery line, can that be at the bottom instead?"
  [
    /^\W*(the [^,.;!?]{3,40}), (?:can|could|may|should) (?:it|that|they) (?:please )?(?:be|go|stand|come) (?:at|to|on) the (?:very )?(top|bottom|end)\b(?: (?:instead|please|of the (?:home )?page))*[\s?.!]*$/i,
    'move $1 to the $2',
  ],
  // "I want the banner gone".
  [
    /\bi(?:'d| would)? (?:want|need|like) ((?:the|my|that|this|those) (?:\p{L}+ ){1,3}?)(?:gone|removed|out|away)\b/iu,
    'hide $1',
  ],
  // "The tab called Saved".
  [/\bthe tab (?:called|named|with the name) ["“]?(\p{L}+)["”]?/iu, 'the $1 tab'],
  // "Delete the account thing at the bottom".
  [
    /^\W*(?:please |can you |could you )*(?:hide|remove|delete|lose|get rid of|take) (?:the |my )?(home|shop|search|cart|saved|account|profile|orders)(?: (?:thing|button|icon|symbol|bit|one))? (?:at|in|from|on|off) (?:the )?(?:very )?(?:bottom|menu|(?:bottom|tab) (?:bar|menu))(?: (?:away|off|out|please|pls))*\W*$/i,
    'hide the $1 tab',
  ],
  // "Change the name of the shop tab to Browse".
  [
    /^\W*(?:please |can you |could you |i want to )*change the name of (?:the |my )?(\p{L}+) tab (?:to|into) ["“]?([^"“”]{2,30}?)["”]?[\s.!?]*$/iu,
    'rename the $1 tab to “$2”',
  ],
  // "When people tap the banner they should see the beans".
  [
    /^\W*(?:when|if) (?:people|customers|they|someone|you|i) (?:tap|press|click|touch)(?:s|es)? (?:on )?(?:the|my) (?:banner|big picture|top picture),? (?:it|they|you|i) should (?:see|open|(?:go|get|lead|land) (?:to|on)) /i,
    'link the banner to ',
  ],
  [/\bonly show (?=(?:\d|one|two|three|four|five|six)\b)/i, 'show only '],
  // "I want a slideshow" speaks of a banner, and of none that is there.
  [
    /^\W*(?:(?:can|i|you|we|want|have|need|add|make|please) )+(?:an? )?(?:slide ?show|slider|carousel)[\s.!?]*$/i,
    'Can banners take turns?',
  ],
  // "Make the products bigger": their pictures are what one sees of them.
  [/\b(the |my |our )?products (?=(?:a (?:bit|little) |much )?(?:bigger|larger|smaller)\b)/i, '$1product pictures '],
  [/\b(bigger|larger|smaller) products\b/i, '$1 product pictures'],
  // "No discount badges", and not "no, the badges".
  [
    /^\W*no (\p{L}+(?: \p{L}+)?)(?: please| pls| thanks)?[\s.!]*$/iu,
    (said, part = '') => (partIn(part) ? `hide the ${part}` : said),
  ],
  // "On my home page the text should be bigger": all sizes are those of the home page too.
  [
    /(?=.*\b(?:bigg|larg|small|bold)er\b|(?<=\b(?:bigg|larg|small|bold)er\b.*))\b(?:on|of|in) (?:the|my|our) (?:home ?page|front page|first page|start page|home screen)\b ?/i,
    '',
  ],
  // "My grandson says the text is too small", but "the banner should say" is no talk of people.
  [
    /^\W*(?:(?:my|our|some|the|every|all|an?|one) (?!(?:build|app|phone|preview|screen|page|store|update|window|computer)\b)(?:\p{L}+ ){1,3}|(?:people|customers|clients|everybody|everyone|they) )(?:always |often |just )?(?:says?|said|tells?|told|thinks?|complains?|keeps? (?:saying|telling))(?: me| us)?(?: that)? (?=\p{L}+ \p{L}+)/iu,
    (said) => (partIn(said) ? said : ''),
  ],
  // "My wife hates the font".
  [
    /^\W*(?:my|our|some|the|a) (?!(?:app|phone|shop|store)\b)(?:\p{L}+ ){1,2}(hate|love|like|dislike)s? (?=(?:the|my|our|that|this) )/iu,
    'i $1 ',
  ],
  // "And can I get rid of it?"
  [
    /^\W*(?:(?:ok|and|so|then)\W+)*can (?:i|we) ((?:get rid of|remove|hide|delete|lose) (?:it|that|them|this|those))\W*$/i,
    '$1',
  ],
  // "Can you do all of this: smaller banner, bigger text".
  [
    /^\W*(?:(?:please|can you|could you|i (?:want|need|have))\W+)*(?:(?:do|change|make|fix|want|need) )?(?:all (?:of )?)?(?:this|these|the following|(?:some|a few|two|three|several) (?:things|changes|wishes))(?: for me)? ?: */i,
    '',
  ],
  // "A soft pink just for the background".
  [/(?<!\b(?:but|and) )\b(?:just|only) (?=for the\b)/gi, ''],
  // "The pictures are too small, can you fix that?" has said all before it.
  [
    /[,.;!?]+\s*(?:and )?(?:please )?(?:(?:can|could|would) you (?:please )?)?(?:fix|change|mend|solve|sort|help(?: me)?(?: with)?|do something about) (?:that|this|it)(?: please| for me)?[\s.!?]*$/i,
    '',
  ],
  // "What's the title of the banner?" asks for no headings.
  [
    /\bwhat(?:'s| is| are| does it say)(?: (?:the|written|standing))?(?: (?:titles?|texts?|headings?|headlines?|words?|wording))? (?:of|on|in) (?:the|my|our) (?:first |big )?(banner|countdown|announcement|top bar|reviews|questions)(?: section)?\W*$/i,
    'what does the $1 say',
  ],
  // "Is the writing large enough?" fears that it is too small.
  [
    /\b(is|are) ((?:the|my|our) [^,.;?]{3,30}?) (big|large|dark|light|bright|bold) enough\b/i,
    (_, is = '', part = '', size = '') => `${part} ${is} too ${own(OTHER_END, size.toLowerCase())}`,
  ],
  // "What's that moving line at the top?"
  [
    /^\W*what(?:'?s| is| are) (?:that|this|those|these) ([^,.;?]+?)(?: (?:at|on|there|up|down)\b[^,.;?]*)?\W*$/i,
    (said, thing = '') => {
      const part = partIn(thing) && partIn(said)
      return part ? `what is the ${part} for` : said
    },
  ],
  // "Our coffee is organic, say that somewhere".
  [
    /^\W*([^,.;!?"“”]{8,60})[,.;!] +(?:and )?(?:please |can you |could you |just )*(?:say|write|mention) (?:that|this|it)(?: (?:somewhere|there|please|in the app|on the home page|at the top))*[\s.!?]*$/i,
    'tell my customers that $1',
  ],
  // "The little dots under the banner, can they go?" is about the dots.
  [
    /^\W*((?:the|that|those|these|this) (?:\p{L}+ ){1,3}(?:under|below|above|over|on|in|at|behind|beside|next to) (?:the |my )?\p{L}+),? (?:can|could|may) (?:it|that|they) (?:please )?(?:go|disappear|be (?:removed|hidden))(?: away)?[\s?.!]*$/iu,
    'hide $1',
  ],
  // "The search bar takes so much space, can it go?"
  [
    /\b(?:can|could|may) (it|that|they|(?:the|that|this) [\p{L} ]{3,30}?) (?:please )?(?:go|disappear|be (?:removed|hidden))(?: away)?[\s?.!]*$/iu,
    'hide $1',
  ],
  // "Put the account tab away", "nobody needs the search tab".
  [
    /^\W*(?:please |can you |could you )*(?:put away|take (?:away|out|off)|lose|drop|kill|(?:i|we|you|people) (?:do not|don'?t) need|nobody (?:needs|uses)|(?:put|take)(?=.* (?:away|out|off)[\s.!?]*$))(?: the| my| that)? (\w+) tab(?: away| out| off| there)?[\s.!?]*$/i,
    'hide the $1 tab',
  ],
  // "Remove “Account” from the bottom".
  [
    /^\W*(?:please |can you |could you )*(?:hide|remove|delete|take) (?:the )?["“]?(?!text|words|labels|names|icons)(\w+)["”]? (?:away |off |out )?(?:from|of|at|in) (?:the )?(?:bottom|menu|tab bar|bottom bar|bar at the bottom|menu at the bottom)[\s.!?]*$/i,
    'hide the $1 tab',
  ],
  // "One tab too many at the bottom, I don't need search there".
  [
    /^.*\b(?:tabs?|bottom|menu)\b[^,.;]*[,.;] *(?:i|we|you|people) (?:do not|don'?t) need (?:the )?(\w+) there[\s.!]*$/i,
    'hide the $1 tab',
  ],
  // "Change cart to bag".
  [
    /^\W*(?:please )?change (?:the )?(?:word )?(cart|wishlist|orders) (?:to|into) ["“]?(\p{L}+(?: \p{L}+)?)["”]?[\s.!]*$/iu,
    'call the $1 $2',
  ],
  // "Change home to start", and not to dark.
  [
    /^\W*(?:please |can you )*change (?:the )?(home|shop|search|saved|account|profile)(?: tab)? (?:to|into) ["“]?(\p{L}+)["”]?[\s.!?]*$/iu,
    (said, name = '', next = '') =>
      readSentence(next).places.length > 0 || /^(?:dark|light)/i.test(next) ? said : `rename ${name} to “${next}”`,
  ],
  // "Say bag instead of cart".
  [
    /^\W*(?:please |can you )*(?:say|write|use) ["“]?(\p{L}+(?: \p{L}+)?)["”]? instead of (?:the word )?["“]?(cart|wishlist|orders)["”]?[\s.!]*$/iu,
    'call the $2 $1',
  ],
  // "I also want my Instagram somewhere, it's @fernandloom".
  [
    /^(?!.*\b(?:colou?rs?|style|look|design|photos?|pictures?|posts?)\b)[^@?,;]*\b(instagram|facebook|tiktok|pinterest)\b[^@?]*@([\w.-]*\w)\W*$/i,
    'we are $2 on $1',
  ],
  // "Add a banner that says welcome".
  [
    /^\W*(?:please |can you |could you |i want |i need )*(?:(?:add|make|create|put|show) )?an? (?:new |big )*(banner|poster) (?:that says|which says|saying|with the words?|with the text) ["“]?([^"“”]{2,60}?)["”]?[\s.!?]*$/i,
    'make a $1 that says “$2”',
  ],
  // "Now the banner, can I have one that says Spring is here".
  [
    /^[^"“]*\b(banner|poster)\b[^"“]*?\b(?:one|something) (?:that says|which says|saying|with the words?) /i,
    'make a $1 that says ',
  ],
  // "The home page should start with the reviews, then the products, then the rest".
  [
    /^.*\b(?:home ?page|page|app) (?:should |must |could )?(?:starts?|begins?|opens?) with ([^,]+)((?:,? (?:and )?then [^,]+)+?)(?:,? (?:and )?then (?:the rest|everything else|all the others?))?[\s.!?]*$/i,
    (_, first: string, others: string) =>
      `put my home page in this order: ${first}${others.replace(/,? (?:and )?then /gi, ', ')}`,
  ],
  // "Make the deals first, then the banner, then the beans".
  [
    /^\W*(?:please |can you |could you |make |put |show |i want )*([^,.;]+?) (?:should (?:come|be) )?first((?:,? (?:and )?then [^,.;]+?){2,})[\s.!?]*$/i,
    (_, first: string, others: string) =>
      `put my home page in this order: ${first}${others.replace(/,? (?:and )?then /gi, ', ')}`,
  ],
  [
    /^.*\bfirst (?=the |my |our )([^,.;]+)((?:,? (?:and )?then [^,.;]+?){2,})(?: (?:at|to) the end)?[\s.!?]*$/i,
    (_, first: string, others: string) =>
      `put my home page in this order: ${first}${others.replace(/,? (?:and )?then /gi, ', ')}`,
  ],
  // "Put the reviews, the products and the questions at the top".
  [
    /^\W*(?:please |can you |could you )*(?:put|move|show|i want) ((?:[^,]+, )+[^,]+? and [^,]+?) (?:at the (?:very )?top|first|to the top)\W*$/iu,
    'put my home page in this order: $1',
  ],
  // "I have no reviews yet, take that part out".
  [
    /(?<=, )((?:please |can you )?(?:take|remove|hide|move|put|delete)) (?:that|this) (?:part|section|bit|thing)\b/i,
    '$1 it',
  ],
  // "Everything is fine but the reviews should come earlier".
  [
    /^\W*(?:everything(?:'s| is)|it'?s(?: all)?|all|that'?s) (?:very |really )?(?:fine|good|great|lovely|ok|okay|perfect|nice)(?: so far| now)?,? (?:but|only|just|except that) (?=\S+ \S+ \S)/i,
    '',
  ],
  // "Swap the first two sections".
  [/\bthe first two (?:sections|parts|rows|blocks|things)\b/i, 'the first and the second section'],
  // "Put the reviews between the products and the banner".
  [
    /^(\W*(?:please |can you |could you )*(?:put|move|place|i want) .+?) (?:right |in )?between ((?:the )?(?:[“"][^”"]+[”"] section|[\p{L} ]+?)) and .+$/iu,
    '$1 below $2',
  ],
  // "Replace the banner with one about gift boxes", "can the first picture show our candles", "show lamps in the banner".
  [
    /^\W*(?:please |can you |could you |i want to |can |could |let )*(?:(?:replace|change) (?:the|my) (?:banner|first picture|big picture) (?:with|to|for) (?:one|something) (?:about|for|with|of)|(?:the|my) (?:banner|first picture|big picture|main picture) (?:should )?(?:shows?|be about)|show(?= .* (?:in|on) the (?:banner|big picture|first picture)\W*$)|(?:use|take) (?:an?|the) (?:photo|picture) of(?= .* (?:for|as|in) the banner\W*$)) (?:the |my |our )?((?!something|other|another|more|less|new pictures?)[\p{L} ]{3,30}?)(?: (?:instead|in place) of .*)?(?: (?:in|on|for|as) the (?:banner|big picture|first picture))?[\s.?!]*$/iu,
    'make a banner for $1',
  ],
  // "I don't want the banner gone, just smaller".
  [
    /^.*?\b(?:don't|do not) want (the [\p{L} ]{3,30}?) (?:gone|away|removed|hidden)\W+(?:i )?(?:just|only|but)(?: want it)? (\p{L}+er)\b.*$/iu,
    'make $1 $2',
  ],
  // "Show only gifts and tea in the categories".
  [
    /\bshow only ((?!the (?:categories|products)\b)[^,.;]+?) (?:in|among|under|as) (?:the )?categories\b/i,
    'show only the categories $1',
  ],
  // "The pictures of the categories are too small".
  [/\bthe (?:pictures?|photos?|images?) (?:of|in|for) the categories\b/i, 'the categories'],
  // "And a countdown till Sunday midnight for my winter sale".
  [
    new RegExp(
      `^[^,;"“]*\\b(?:count ?down|timer) (?:until|till?|to) ${MOMENT} for (?:my|our|the) ([\\w' ]{3,25}?)[\\s.!]*$`,
      'i',
    ),
    'count down to $1 and let the countdown say “$2 ends in”',
  ],
  // "A countdown for our tasting on 14 January".
  [new RegExp(`^[^,;"“]*\\b(?:count ?down|timer) (?:for|to) [^,;"“]*?\\b${MOMENT}[\\s.!]*$`, 'i'), 'count down to $1'],
  // "I'd like a softer background, maybe cream".
  [
    new RegExp(
      `^[^,.;:]*\\bbackground\\b[^,.;:]*[,:;-] (?:(?:maybe|perhaps|like|something like|say|a|in) )*(${ANY_COLOUR})[\\s.!]*$`,
      'i',
    ),
    'make the background $1',
  ],
  // "I paid Apple, what now?"
  [/(\S+ \S+)[,.;!?]+ *(?:and |so )?what (?:now|next|(?:do|should|must) i do(?: now)?)[\s.!?]*$/i, '$1'],
  // "I want another colour at the top".
  [/\b((?:an)?other|different|new) colou?r (?:at|on|for) (?:the )?top\b/i, '$1 colour for the header'],
  [/\b((?:an)?other|different|new) colou?r (?:at|on|for) (?:the )?bottom\b/i, '$1 colour for the tab bar'],
  // "Make the top white and the bottom black". "The message at the top" is no header.
  [new RegExp(`(?<!\\b(?:at|on) )\\bthe top(?= (?:(?:dark|light) )?${ANY_COLOUR}\\b)`, 'i'), 'the header'],
  [new RegExp(`(?<!\\b(?:at|on) )\\bthe bottom(?= (?:(?:dark|light) )?${ANY_COLOUR}\\b)`, 'i'), 'the tab bar'],
  // "Can the top be blue?" "The picture at the top" is no header.
  [
    /(?<!\b(?:at|on|to) )\bthe (?:very )?top(?= (?:(?:should|could|can|must|to) |be |in |is (?!the\b)|(?:a (?:bit|little) )?(?:small|slimm|thinn|tall|dark|light)er\b))/i,
    'the header',
  ],
  [
    /(?<!\b(?:at|on|to) )\bthe (?:very )?bottom(?= (?:(?:should|could|can|must|to) |be |in |is (?!the\b)))/i,
    'the tab bar',
  ],
  // "Not that blue, more like navy".
  [
    new RegExp(
      `^\\W*(?:no,? )?not (?:that|this|so|the|a)? ?${ANY_COLOUR}[,.;]? (?:(?:but|more|rather|something|maybe|like|a) )*(${ANY_COLOUR})[\\s.!]*$`,
      'i',
    ),
    '$1',
  ],
  // "More beige" is said of what lies behind everything: nobody could see beige buttons.
  [
    new RegExp(
      `^\\W*(?:(?:a bit|a little|some|with|maybe|and|but) )*more (${Object.keys(PAPERS).join('|')})(?: (?:tones?|please|in it))*[\\s.!]*$`,
      'i',
    ),
    'make the background $1',
  ],
  // "White, not cream".
  [new RegExp(`(?<=\\b${ANY_COLOUR}),? (?:and |but )?not (?:so |this |that |the )?${ANY_COLOUR}\\b`, 'gi'), ''],
  // "Shop name in green".
  [
    new RegExp(
      `(?=.*\\b(?:colou?r|${ANY_COLOUR})\\b|(?<=\\bcolou?r\\b.*))\\b(?:(?:the|my) )?(?:shop|store) name\\b(?! (?:at|on|to|in the) )`,
      'i',
    ),
    'the text in the header',
  ],
  // "Beige please" is said of what is behind everything.
  [
    new RegExp(
      `^\\W*(?:(?:make|it|the|whole|app|everything|i|we|want|would like|in|something|maybe|can|could|be|use|go|all)\\W+)*(${PAPER})(?: (?:please|then|everywhere|pages?))*[\\s.!?]*$`,
      'i',
    ),
    'make the background $1',
  ],
  // "Change the colour of the prices to red" is about the prices.
  [
    /^(\W*(?:please |can you |could you )*)(?:change|set|make|turn|switch) the colou?rs? (?:of|for) (?=.* (?:to|into|in) (?!the\b))/i,
    '$1make ',
  ],
  // "Change the colour of the reviews" asks which one.
  [
    /^\W*(?:please |can you |could you |i want to )*(?:(?:change|switch|i (?:do not|don'?t) like|i want|i need) (?:the )?colou?rs? (?:of|for|on)|(?:i want |i need |can i have |give me )?(?:an?|some)? ?(?:other|another|different|new) colou?r for) (?:the |my |our )?((?!(?:my|the|our) |.*\b(?:page|to|into|in)\b)[\p{L} ]+?)(?: please)?[\s.!?]*$/iu,
    'the $1 in another colour',
  ],
  // "Bright red please".
  [new RegExp(`\\b(?:bright|vibrant|nice|beautiful) (?=${ANY_COLOUR}\\b)`, 'gi'), ''],
  // "Bigger font on the cart page": texts have one size everywhere but with a product.
  [
    /^(?=.*\b(?:bigg|larg|small)er\b)(.*\b(?:font|text|letters|writing)\b.*?) (?:on|of|in) (?:the |my )?(?:(?!product )\p{L}+ page|(?:whole )?app)\b/iu,
    '$1',
  ],
  // "I want big round buttons", "green buttons with rounded corners".
  [
    new RegExp(
      `\\b(big|small|large|huge),? (?:and )?((?:round|square|(?:dark |light )?${ANY_COLOUR})) buttons\\b`,
      'i',
    ),
    '$1 buttons and $2 buttons',
  ],
  [/^(.*\bbuttons?\b.*?),? with (round|square|straight)(?:ed)? corners\W*$/i, '$1 and $2 buttons'],
  // "Button text black".
  [new RegExp(`\\bbuttons? (text|letters|words)\\b(?=.*\\b${ANY_COLOUR}\\b)`, 'i'), '$1 on the buttons'],
  // "My customers can't read the prices".
  [
    /^\W*(?:(?:i|we|you|people|they|(?:my |our )?(?:customers|clients)) (?:can'?t|can(?:no| no)t|can hardly)|nobody can) (?:even |really )?read ((?:the|my) [\p{L} ]{3,30}?)(?: properly| well| at all| on my phone)?[\s.!]*$/iu,
    '$1 is too small',
  ],
  // "Bigger letters for the prices".
  [
    /\b(bigger|larger|smaller|bolder|bold) (?:letters|text|writing|words|font|print|numbers) (?:for|on|in|of) (?:the |my )?(prices|headings|titles|buttons|product names|tabs|announcement)\b/i,
    'the $2 $1',
  ],
  // "That is not our green, ours is #1f7a4d".
  [
    new RegExp(
      `^[^#"“]*\\b${ANY_COLOUR}\\b[^#"“]*[,.;:-] *(?:but |and )?our(?:s| ${ANY_COLOUR}) (?:is|would be) (${ANY_COLOUR}|#[\\da-f]{6})[\\s.!]*$`,
      'i',
    ),
    'make the buttons $1',
  ],
  // "My logo is dark green, make the app match".
  [
    new RegExp(
      `^\\W*(?:my|our) (?:logo|sign|brand|shop|website|packaging)s? (?:is|are) ((?:(?:dark|light|pale|deep) )?${ANY_COLOUR})[,.;] (?=.*\\b(?:match|same|too|also|fit|like that)\\b).*$`,
      'i',
    ),
    'make the buttons $1',
  ],
  [ONCE_OTHER, 'make $1 $2'],
  // "Change the colour to match my logo, a warm terracotta".
  [
    new RegExp(
      `^(?=.*\\bcolou?rs?\\b)(?!.*\\b(?:background|header|text|prices?|headings?|bar|icons?|not)\\b)[^,.:;]*[,:;-] (?:(?:a|an|some|something|like|nice|warm|soft|kind of|maybe|it'?s|that'?s) )*(${ANY_COLOUR})[\\s.!]*$`,
      'i',
    ),
    'make the buttons $1',
  ],
  // "Make the green buttons blue": the first colour only tells which ones.
  [
    new RegExp(
      `\\b(the|my|our|those|these|all) (?:(?:dark|light|pale|deep) )?${ANY_COLOUR} ((?!(?:to|into|in|for|with|by|and|or|but|is|are|should)\\b)\\p{L}+(?: on \\p{L}+ \\p{L}+)?)(?= (?:(?:should|could|can) be |to |into |in )?(?:(?:dark|light|pale|deep) )?${ANY_COLOUR}(?: please)?[\\s.!?]*$)`,
      'iu',
    ),
    '$1 $2',
  ],
  // "Text white on the buttons", "buttons black, text white".
  [
    new RegExp(
      `\\b(text|letters|words|writing) (${ANY_COLOUR})(?= (?:on|in|of) )|(?<=\\bbuttons? ${ANY_COLOUR},? (?:and )?)(text|letters|words|writing) (${ANY_COLOUR})`,
      'i',
    ),
    '$2$4 $1$3',
  ],
  [WITH_LETTERS, '$1, the text on the buttons $2'],
  // "A white header with my logo in the middle".
  [/^(.*\b(?:header|top bar)\b.*?),? with (?:my |the )?logo ((?:in|on) the .*)$/i, '$1 and put my logo $2'],
  // "White header with black icons".
  [
    new RegExp(
      `^(.*\\b(header|top bar|tab bar|bottom bar|menu)\\b.*?),? (?:with|and) (${ANY_COLOUR}) (?:icons|symbols|letters|text)[\\s.!]*$`,
      'i',
    ),
    '$1 and make the $2 icons $3',
  ],
  // "Remove the announcement and add a new one".
  [
    /^\W*(?:please |can you )*(?:remove|delete|take off) the (announcement|banner)(?: text)?,? and (?:add|make|write|put)(?: up)? (?:a new one|another(?: one)?|a new text)\W*$/i,
    'the $1 should say something else',
  ],
  // "Change my shop name to Fernhill".
  [
    /^\W*(?:please |can you |could you )*(?:change|set) (?:the |my |our )?(?:name of (?:the |my |our )?(?:shop|store)|(?:shop|store)(?:'s)? name) (?:to|into) ["“]?([^"“”]{2,40}?)["”]?[\s.!]*$/iu,
    'change my app name to “$1”',
  ],
  // "Call my app Fernhill": no tab is called "my app".
  [
    /^\W*(?:please |can you )?(?:rename|call|name) (?:(?:my|our) (?:app|shop|store)|the app) (?:to |into )?["“]?([^"“”]{2,40}?)["”]?[\s.!]*$/iu,
    'change my app name to “$1”',
  ],
  // "Call the cart tab Bag".
  [
    /^\W*(?:please |can you )?(?:call|name) (?:the |my )?(\p{L}+) tab ["“]?([^"“”]{2,30}?)["”]?[\s.!]*$/iu,
    'rename the $1 tab to “$2”',
  ],
]
