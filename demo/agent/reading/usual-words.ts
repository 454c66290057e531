import { own } from '#shared/records'
import { partIn, readSentence } from '../learning/traits'
import { ANY_COLOUR } from '../wishes/colour-names'
import { KIND, PLACES } from '../wishes/section-names'

const ASKS = '(?:(?:please|pls|can you|could you|now|and|then|ok|so)\\W+)*'
/** A whole message that orders something. */
const order = (words: string) => new RegExp(`^\\W*${ASKS}${words}[\\s.!?]*$`, 'iu')

const TAKE_AWAY = '(?:hide|remove|delete|take out|get rid of)'
const BESIDE = '(?:under|below|above|over|before|after)'
const LIST = '([^,.;]+(?:, [^,.;]+)*)'
const PICTURE = '(?:picture|photo|image|pic|foto)'
const NTH = '(first|second|third|last)'
const TAKE_NTH = `(?:take|kick|throw|drop|${TAKE_AWAY}) (?:out )?the ${NTH}`
/** "Turn the beans into", where no pictures are meant. */
const SHAPES =
  '(?:change|turn|switch|make|show|put|display|can|could) (?![^,.;]*\\b(?:banners?|photos?|pictures?|images?|announcement|texts?|words|line|bar|logo)\\b)([^,.;:]{2,40}?) (?:back )?(?:(?:be|in|into|to|as|like) )*'
const AS_ROW =
  '(?:an? )?(?:(?:\\p{L}+ )?(?:slider|slide ?show|carousel)|(?:(?:row|line|something|thing|strip) )?(?:(?:to|you can|that you|one can) )?(?:swipe|slide|scroll)(?:able)?(?: sideways| through)?)'
const AS_GRID = '(?:an? )?(?:(?:normal|plain|simple|regular) )?(?:grid|list|block)(?: again)?'
/** "No, a grid" after a row to swipe. */
const [ROW_ALONE, GRID_ALONE] = [AS_ROW, AS_GRID].map((shape) =>
  order(`(?:(?:no|rather|back to|as|in)\\W+)*(?=an? |slid|grid|list)${shape}(?: instead)?`),
) as [RegExp, RegExp]
const OUT_OF_BANNER = 'take the $1 picture out of the banner'

/** What merchants say of the sections in other words than wishes have. `earlier` is what was spoken of before. */
export function inUsualWords(message: string, earlier: string): string {
  const counted = withPartOfEach(withPageOfEach(message))
    .replace(/\b(?:the )?(?:section|part|row) (?:number |no\.? ?)?([1-6])\b/gi, (_, place) => nth(place))
    .replace(/\b(?:the )?([1-6])(?:st|nd|rd|th) (?:section|part|row)\b/gi, (_, place) => nth(place))
    // On the page of a product, its own picture is meant.
    .replace(BESIDE_PICTURE, (there, beside) =>
      /\bproduct page\b/i.test(earlier) ? `${beside} the product picture` : there,
    )
  const spokenOf = partIn(earlier)
  // "Same for wishlist" after another page.
  const isOfPage = / page$/i.test(earlier)
  const said = USUAL.reduce((words, [like, meant]) => words.replace(like, meant), counted).replace(
    OF_THAT_PART,
    (there, its, below) => own(DETAILS, `${spokenOf} ${(its ?? below).toLowerCase()}`) ?? there,
  )
  if (isOfPage && ON_OTHER_PAGE.test(said)) return said.replace(ON_OTHER_PAGE, '$1 the $2 page')
  if (spokenOf === 'tab bar')
    return said
      .replace(ONE_OF_TABS, 'hide the $1 tab')
      .replace(/\b(?:the )?(?:chosen|selected|active|current) (?:one|tab|icon)\b/i, 'the tab bar icons')
  if (/^(?:categories|products|bestsellers|“.+” section)$/.test(spokenOf ?? ''))
    return said
      .replace(ROW_ALONE, () => `show the ${spokenOf} as a row to swipe`)
      .replace(GRID_ALONE, () => `show the ${spokenOf} as a grid`)
  if (spokenOf === 'prices') return said.replace(/\bthe (sale|reduced|old|discounted) ones?\b/i, 'the $1 prices')
  if (spokenOf === 'reviews') return said.replace(/\bthe one (?=(?:from|by|of) )/i, 'the review ')
  if (spokenOf === 'questions') return said.replace(/\bthe one (?=(?:about|with|on) )/i, 'the question ')
  return spokenOf === 'banner'
    ? said
        .replace(/\bthe one (?=(?:with|of|that says) )/i, 'the picture ')
        .replace(ONE_OF_BANNER, OUT_OF_BANNER)
        .replace(ITS_PICTURE, 'replace the picture of the banner')
    : said
}

/** "Product page: smaller pictures, bigger price" names the page once for both. */
function withPageOfEach(message: string): string {
  const [, page = '', wishes = ''] = PAGE_FIRST.exec(message) ?? []
  return wishes && !/["“]/.test(wishes)
    ? wishes
        .split(/, | and /)
        .map((wish) => `${wish} on the ${page.toLowerCase().replace(/ page$/, '')} page`)
        .join(', ')
    : message
}
const PAGE_FIRST =
  /^\W*(?:on |in )?(?:the )?(product page|cart(?: page)?|profile(?: page)?|wishlist page|orders page|search page): ([^:]{4,120}?)[\s.!]*$/i

/** "Top bar: logo in the middle, darker" brings no words to read. */
function withPartOfEach(message: string): string {
  const [, named = '', looks = ''] = /^\W*(?:the |my )?([\p{L} ]{3,30}): ([^:"“]{3,80}?)[\s.!]*$/iu.exec(message) ?? []
  const { symbols, places } = readSentence(named)
  const part = symbols.join(' ') === '{part}' ? (places[0]?.value ?? '') : ''
  if (!HAS_LOOKS.test(part)) return message
  return looks
    .split(/, | and /)
    .map((look) =>
      readSentence(look).places.some(({ kind, value }) => kind === 'part' && value !== 'text')
        ? look
        : `make the ${part} ${look}`,
    )
    .join(', ')
}
/** What is said of them is how they shall look. */
const HAS_LOOKS =
  /^(?:header|tab bar|search bar|logo|buttons|buy button|checkout button|prices|headings|text|background|icons in the header|product (?:cards|names|pictures)|.+ on the cards)$/

const ON_OTHER_PAGE =
  /(?<=\b(?:same|also|too|and)\b.*)\b(for|on|in) (?:the )?(wishlist|cart|profile|orders|search)\W*$/i
const BESIDE_PICTURE = new RegExp(`\\b(${BESIDE}) the ${PICTURE}\\b`, 'i')

const nth = (place: string) => `the ${PLACES[Number(place) - 1]} section`

/** "The names under them" after the categories are no names of products. */
const DETAIL = '(names|text|words|letters|icons|buttons?|pictures|background)'
const OF_THAT_PART = new RegExp(
  `(?<!\\b(?:put|move|add|write|show) )\\b(?:(?:their|its) ${DETAIL}|the ${DETAIL} (?:under|below|in|on|behind) (?:it|them|those))\\b`,
  'i',
)
const DETAILS: Readonly<Record<string, string>> = {
  'tab bar names': 'the labels in the tab bar',
  'tab bar words': 'the labels in the tab bar',
  'tab bar text': 'the labels in the tab bar',
  'tab bar icons': 'the icons in the tab bar',
  'categories names': 'the names of the categories',
  'categories words': 'the names of the categories',
  'categories text': 'the names of the categories',
  'buttons text': 'the text on the buttons',
  'buttons words': 'the text on the buttons',
  'buttons letters': 'the text on the buttons',
  'product cards button': 'the plus on the cards',
  'product cards buttons': 'the plus on the cards',
  'product cards pictures': 'the product pictures',
  'reviews background': 'the reviews',
}

/** "And kick out the third one" after the pictures of the banner. */
const ONE_OF_BANNER = order(`${TAKE_NTH} one(?: out| away| off)?`)

/** "Remove the last one" after the menu at the bottom was spoken of. */
const ONE_OF_TABS = order(`${TAKE_NTH} (?:one|icon|button)(?: out| away| off)?`)

/** "No, I mean the picture" after "the banner is ugly". */
const ITS_PICTURE = order(`(?:no\\W+)?(?:i mean(?:t)? )?(?:the|its) ${PICTURE}`)

/** The order matters: each row reads what those above it have made of the message. */
const USUAL: readonly (readonly [like: RegExp, meant: string])[] = [
  // The first word says what is wanted, and what follows it may be words for the app, where nobody looks for slips.
  ...Object.entries({
    change: 'chnage|cahnge|chagne|chaneg|chang|chage',
    make: 'mkae|maek|amke',
    remove: 'remvoe|reomve|remov',
    rename: 'renmae|renam',
    write: 'wirte|wriet|rite',
  }).map(([verb, slips]) => [new RegExp(`^(\\W*${ASKS})(?:${slips})\\b`, 'i'), `$1${verb}`] as const),
  // "Do people see the reviews when they open a lamp" asks of its page.
  [
    /\b(?:when|after|once) (?:they|you|i|we|people|someone|somebody|customers|shoppers) (?:open|tap|click|press)(?: on)? (?:an?|the|one) (?!(?:app|shop|store|page|link|menu|banner|category|collection|cart|basket|tab|phone|photo|picture|image|plus|heart|search|button|icon|logo)\b)\p{L}+/iu,
    'on the product page',
  ],
  // "The text is too long when you open it" is about a product too.
  [
    /(?<=\b(?:texts?|descriptions?|photos?|pictures?|prices?)\b.*) (?:when|after|once) (?:they|you|i|we|people|customers|shoppers) (?:open|tap|click|press)(?: on)? (?:it|them|one)\b/i,
    ' on the product page',
  ],
  [/\badress\b/gi, 'address'],
  [/\b(?:start|front|landing) ?(?:page|screen)\b/gi, 'home page'],
  [/\bon the (?=bottom\b)/gi, 'at the '],
  [
    order('(?:let|have) ((?:the|my) .+?) (?:come |be |stand |go )?(before|after|above|below|under) (.+)'),
    'put $1 $2 $3',
  ],
  [order('(?:add|show|put) (?:\\d|some|two|three|four|a few|these|the) facts?: (.+)'), 'Facts: $1'],
  // "It is too thin make it thicker" is said without a breath.
  [
    /^(\W*(?:the|my|it|its|it's|they|that)\b[^,.;:!?"“]* \p{L}+)(?<!\b(?:and|then|please|pls|you|to|i|just|now|we|can|but|so|not)) (?=(?:change|make|put|move|take|remove|hide|turn) (?:it|them|that)\b)/iu,
    '$1, ',
  ],
  // "The announcement text" is a part of it.
  [
    /\b(the|my) (announcement|countdown|header|banner) (text|letters|icon)\b(?! (?:to|into|should|must|say))/gi,
    '$1 $3 on $1 $2',
  ],
  [/^(\W*)were (?=open|closed|moving|back|on|in|at)/i, '$1we are '],
  // "Add text and make it green": nobody wants the other texts green.
  [/^(\W*(?:please |can you )*(?:add|write) (?:an? |some )?(?:texts?|line|message)),? and make it [^"“]*$/i, '$1'],
  [order('(?:change|rename|edit) (?:the |my )?(?:tab names|names of (?:the |my )?tabs)'), 'rename a tab'],
  // "The buttons should say shop now": most of them say what the buy button does.
  [
    order(
      '(?:the |my )?(?:buy |product )?buttons? (?:should|must|could|can|to) say (?!something\\b)["“]?([^"“”]{3,30}?)["”]?',
    ),
    'Change the text “Add to cart” to “$1”',
  ],
  [order('(?:some |a )?text (at the (?:bottom|end|top))(?: please)?'), 'add a text $1 of the home page'],
  // "Pls: banner bigger, reviews first", "1. hide the countdown 2. move the beans up".
  [
    /^\W*(?:(?:pls|please|to ?do|changes?|wish(?:es)?|(?:my |a )?(?:to-?do )?list|(?:i|we) (?:need|want)): *|1[.)] +(?=\p{L}))/iu,
    '',
  ],
  [/(?<=\p{L}\S*)[,;.]? [2-9][.)] +(?=\p{L})/giu, ', '],
  [/^(\W*)i (?:just |also )?think (?=(?:the|my|our|we|it)\b)/i, '$1'],
  // "The old price next to it in red".
  [/\b(the (?:old|former|crossed out) prices?) (?:next to|beside|under|below) (?:it|them|the new ones?)\b/i, '$1'],
  // "What can you change about my prices?"
  [
    order('what (?:can|could) (?:you|i|we) (?:change|do|make) (?:about|with|on|to|of) ((?:the|my|our) [^,.;?]{3,30}?)'),
    '$1',
  ],
  // "The wishlist is called saved, I want favourites" wants no "saved".
  [
    /^.*\b(?:is|are) called ["“]?([^,"“”]{2,30}?)["”]?,? (?:but |and )?(?:i(?:'d| would)? (?:want|like|prefer)|we want|it should be|make it|call it) ["“]?([^,"“”]{2,30}?)["”]?[\s.!]*$/i,
    'it says $1, I want $2',
  ],
  // "A dark header with white text" asks for both.
  [
    new RegExp(
      `(?:\\b(?:how about|what about|i want|i'd like) )?\\b(?:an? |the )?((?:dark|light)(?: ${ANY_COLOUR})?|${ANY_COLOUR}) (header|top bar|announcement|countdown|buttons) with ((?:dark |light )?${ANY_COLOUR}) (?:texts?|letters|words|writing)\\b`,
      'i',
    ),
    'make the $2 $1 and make the text on the $2 $3',
  ],
  // "Our colour: dusty pink" brings no words to read.
  [/\b(colou?rs?): (?=[^"“:,]{3,24}$)/i, '$1 '],
  // "The “new” badges" are those that say so.
  [/["“”](new|sale|sold out|offer)["“”] (?=(?:badge|label|sticker|sign|tag)s?\b)/gi, '$1 '],
  // "The banner: remove".
  [order(`((?:the |my )?[\\p{L} ]{3,30}): (hide|remove|delete|keep)`), '$2 $1'],
  // "Put the instagram links away", "take down the reviews, nobody reads them".
  [
    new RegExp(
      `^\\W*${ASKS}(?:take(?=[^,.;:]* (?:away|down)\\b)|(?:put|throw)(?=[^,.;:]* away\\b)) (?:away |down )?((?:the|my|our|that|this|those) (?:(?! (?:away|down)\\b)[^,.;:!?])+)(?: away| down)?(?=[\\s.!?]*$|[,.;!] )`,
      'i',
    ),
    'hide $1',
  ],
  [order(`${TAKE_AWAY} what you (?:just |have )*(?:added|did|made|put there)(?: just now)?`), 'Undo it'],
  // "Put a shop now button on it" after a poster.
  [
    order(
      `(?:i (?:want|need) |put |add |make |place )?an? ["“]?((?!(?:buy|order) now button\\W*$)(?:shop|buy|order|see|learn|discover|explore|view|read)(?: \\p{L}+){1,2}?)["”]? button(?: (?:on|in|to|onto|under) (?:it|that|the (?:big |top |new )?(?:banner|poster|${PICTURE})))?`,
    ),
    'put a “$1” button on the banner',
  ],
  [
    order('(?:i (?:want|need) |put |add |make )?a button (?:that says|saying|with) ["“]?((?:shop|buy) \\p{L}+)["”]?'),
    'put a “$1” button on the banner',
  ],
  // "Ok, hide" goes on with what was spoken of.
  [order('(hide|remove|delete)(?: please)?'), '$1 it'],
  [order('away with (it|that|them|those)'), 'hide $1'],
  [
    order(`(${TAKE_AWAY}) the last (?:two|2)(?: (?:sections|parts|things|rows|blocks))?(?: away| out| off)?`),
    '$1 the last section and $1 the last section',
  ],
  // "Remove “Handmade with love”": whatever part of the page says so.
  [
    order(`${TAKE_AWAY} (?:the )?(?:words?|text|line|title|sentence|part|section)? ?(["“][^"”]+["”])`),
    'hide the line about $1',
  ],
  // "Put thank you for supporting a small business at the end of the page".
  [
    order(
      `(?:put|write|add|say) ((?:thank|hand ?made|made|welcome|enjoy|see you|with love|since|happy|merry|we (?:are|love|make|bake))\\b[^,.;"“]{10,70}?) (?:at|on|to) the (?:very )?(end|bottom|top)(?: of (?:the|my) (?:home ?)?(?:page|app))?`,
    ),
    'write “$1” at the $2 of the home page',
  ],
  // "Did you delete my logo?" asks for no such thing.
  [
    /^\W*(?:(?:so|and|wait|but|ok|hm+|hey)\W+)*(did|have) you (?:(?:also|just|really|accidentally|maybe) )*(?:changed?|deleted?|removed?|hide|hidden|moved?|los[et]|renamed?|replaced?) (?=(?:the|my|our) )/i,
    '$1 you touch ',
  ],
  // "The little facts (ships in 2 days) above the banner".
  [new RegExp(` \\([^)]*\\)(?= ${BESIDE} (?:the|my) )`, 'i'), ''],
  // "Hide prices section".
  [
    new RegExp(
      `^(\\W*${ASKS}(?:hide|remove|delete|move|put)) (?!(?:the|my|our|all|an?|some|any|this|that|these|those|it|them|only|every|one|both|first|last)\\b)(?=(?:\\p{L}+ ){1,2}(?:section|row|strip|banner)\\b)`,
      'iu',
    ),
    '$1 the ',
  ],
  // "Delete everything except the banner and the products", "only show the banner and the beans".
  [
    order(
      `${TAKE_AWAY} (?:everything|all)(?: the)?(?: other)?(?: sections| parts| else)* (?:except|but|apart from|other than)(?: for)? (?=.*\\b${KIND}\\b)${LIST}`,
    ),
    'hide all sections except $2',
  ],
  [order(`(?:only|just) (?:show|keep) (?=.*\\b${KIND}\\b)(?=.* and )${LIST}`), 'hide all sections except $2'],
  [
    order(`${TAKE_AWAY} (?:everything|all(?: the)? (?:sections|parts)) (?:below|under|after) ([^,.;]+)`),
    'hide all sections below $1',
  ],
  [
    order('(?:everything|all) (?:below|under|after) ([^,.;]+?) (?:can|should|must|has to) (?:go|disappear)(?: away)?'),
    'hide all sections below $1',
  ],
  // "Take off free delivery, it's not true".
  [
    order(
      `(?:take off|${TAKE_AWAY}) (?:the )?([^,.;]{4,40}?),? (?:because |as |since )?(?:it|that)(?:'?s| is) (?:not|no longer) (?:true|right|correct)(?: any ?more)?`,
    ),
    'hide the line about $1',
  ],
  [/\b(?:ship|deliver)(?: \p{L}+)? (?:for )?free(?= any ?more\b)/iu, 'do free delivery'],
  // "We don't do free delivery any more, take that off", "remove the free delivery from the moving line".
  [
    order(
      `(?:we|i) (?:don'?t|do not|no longer|stopped) (?:do|offer|have|give|sell|doing|offering|giving|selling) ([^,.;]{4,40}?)(?: any ?more| any longer| now)?[,.;]? (?:(?:so|and|please|can you)\\s+)*(?:take|${TAKE_AWAY}) (?:it|that|this)(?: off| away| out| down)?`,
    ),
    'hide the line about $1',
  ],
  [
    order(
      `(?:take|${TAKE_AWAY}) (?:the )?([^,.;]{4,40}?) (?:from|out of|off) the (?:[\\w\\-]+ )?(?:line|ticker|announcement|strip|ribbon|moving text)(?: (?:at|on) (?:the )?top)?`,
    ),
    'hide the line about $1',
  ],
  // "Change just arrived into a slider", "make it a normal list and not something to swipe".
  [order(`${SHAPES}${AS_ROW}`), 'show $1 as a row to swipe'],
  [order(`${SHAPES}${AS_GRID}(?:,? (?:and )?(?:not|no|instead of) [^,.;]+)?`), 'show $1 as a grid'],
  // "Delete the third photo of the slideshow".
  [
    order(
      `${TAKE_NTH} (?:${PICTURE}|slide|banner)(?: (?:in|of|from|out of) the (?:banner|slider|slideshow|carousel))?(?: out| away| off)?`,
    ),
    OUT_OF_BANNER,
  ],
  [
    order(
      `the ${NTH} (?:${PICTURE}|slide)(?: (?:in|of) the (?:banner|slider|slideshow|carousel))?,? (?:can |could |should |must )?(?:(?:it|that) )?(?:be |come |go |stand )?first`,
    ),
    'show the $1 picture of the banner first',
  ],
  // "The third photo in the slider is ugly".
  [
    order(
      `the ${NTH} (?:${PICTURE}|slide)(?: (?:in|of) the (?:banner|slider|slideshow|carousel))? (?:is|looks) (?:so |too |a bit |very )?(?:ugly|old|boring|bad|wrong|dark|blurry)`,
    ),
    'replace the $1 picture of the banner',
  ],
  // "Round the corners of the search bar" leaves all others as they are.
  [
    order('(?:make |have )?(?:round|soften)(?:ed)?(?: off)? (?:the )?corners (?:of|on|for) (?:the |my )?([^,.;]+?)'),
    'make the $1 rounder',
  ],
  // "Make it bold and in the middle" moves nothing to another place of the page.
  [/(?<=\b(?:bold|\p{L}+er)) and (?:in the (?:middle|centre|center)|cent(?:re|er)ed)(?=[\s.!]*$)/iu, ' and centre it'],
  // "The old price next to it, can that go".
  [
    order(
      '((?:the|my|that|those) [^,.;]{3,40}?)(?: next to (?:it|them))?,? (?:can|could|should) (?:it|that|they|those) (?:go|disappear|be (?:hidden|removed))(?: away)?',
    ),
    'hide $1',
  ],
  // "Put the countdown higher" wants no taller one.
  [/\bmore (?=(?:high|low|bigg|small|larg)er\b)/gi, ''],
  [
    /\b(?:put|move|bring|show) ([^,.;?]+?) (?:an? (?:bit|little) )?(?:higher|further up|more up|up a (?:bit|little))(?: up)?(?=[\s,.;!?]*$|[,.;!?] | and )/i,
    'move $1 up',
  ],
  // "Put more things in it, like 8".
  [
    order(
      '(?:put|show|add|have) (?:more )?(?:things|products|items|stuff)(?: (?:in|on|to) (?:it|there))?,? (?:like|maybe|say|about|up to) (\\d{1,2})',
    ),
    'show $1 of them',
  ],
  // "Show 6 categories, not 8".
  [order('(?:show|have|i want) (\\d+) categories,? (?:and )?(?:not|instead of) \\d+'), 'show only $1 categories'],
  // "Delete everything and start new with just products".
  [
    order(
      `${TAKE_AWAY} (?:everything|all),? (?:and )?(?:start (?:new|over|again|fresh) with|keep|leave|show) (?:just|only) (?=.*\\b${KIND}\\b)${LIST}`,
    ),
    'hide all sections except $2',
  ],
  // "The FAQ is too long, keep only 2".
  [
    /^\W*(?:the |my )?(?:faqs?|questions)(?: section)? (?:is|are) too (?:long|many|much)[,.;]? (?:please )?(?:keep|show|leave) (?:only|just) (\w+)\W*$/i,
    'keep only $1 questions',
  ],
  // "I want “handmade in Leeds” in it".
  [order(`i(?: want| need|'d like) (["“'][^"“”']{3,60}["”']) (?:also )?(?:in|on) (it|there|that)`), 'add $1 to it'],
  // "Also add one: are the mugs handmade? Yes, every single one".
  [
    /^\W*(?:(?:and|also|now|please|can you)\W+)*(?:add (?:another |a new )?(?:one|question)[:,]?|(?:another|one more)(?: one| question)?[:,]) ([^?]{5,}\?\W+\S.*)$/is,
    'Question: $1',
  ],
  // "Who's Ines": they have a name in the app.
  [/^\W*who(?:'?s| is) ((?!this|that|she|he|it|there)[\p{L}]{3,15})\W*$/iu, 'where does it say $1'],
  // "Remove the kind words title but keep the reviews".
  [
    /^(\W*(?:please |can you )*(?:hide|remove|delete)) (?:the )?([^,.;]{3,40}?) (?:title|heading|headline)(?:,? (?:but|and) (?:keep|leave|not) [^,.;]+)?[\s.!?]*$/i,
    '$1 the heading of the $2 section',
  ],
  // "Move them up under the categories" names one place.
  [new RegExp(`\\b(?:up|down) (?=(?:right |just )?${BESIDE} (?:the|my) )`, 'i'), ''],
  // "A text between just arrived and most loved: All made by women".
  [
    /^\W*(?:(?:please|can you|i (?:want|need)|i'd like|add|put)\W+)+(an? (?:\p{L}+ )?(?:text|line|sentence)) between (?:the |my )?([\p{L}“” ]+?) and [\p{L}“” ]+?(?=:)/iu,
    'add $1 below the $2',
  ],
  // "Headline for the products: Things we love".
  [
    /^\W*(?:new |the )?(?:headline|heading|title|name) (?:for|of|over|above) (?:the |my )?([\p{L} ]{3,30}): ?["“]?([^"“”:]{2,40}?)["”]?[\s.!]*$/iu,
    'call the $1 “$2”',
  ],
  // "From our regulars -> Reviews".
  [/^\W*["“]?([^"“”<>:]{3,40}?)["”]? ?(?:-+>|=+>|→) ?["“]?([^"“”<>]{2,40}?)["”]?\s*$/, 'change $1 to $2'],
  // "The text says small workshops, that's not true".
  [
    /^[^,.;"“]* says? (?:that )?["“]?([^,.;"“”]{4,60}?)["”]?[,.;]? (?:but |and )?(?:that|it|this|which|thats|its)(?:'?s| is)? (?:not|no longer|wrong|old|false|outdated)\b[^,.;]*$/i,
    'why does the app say $1',
  ],
  // "Move the reviews up to just below the banner".
  [new RegExp(`\\b(?:up |down )?to (?:just |right )(?=${BESIDE} (?:the|my) )`, 'i'), ''],
  // "New section: our team".
  [/^\W*(?:a )?new (?:section|part|block)(?: ?[:,-] ?| about )(?=\S)/i, 'add a section about '],
  // "Home page: categories, new products, reviews. Nothing else".
  [
    /^\W*(?:(?:make |put |i want )?(?:the |my )?(?:home ?page|first page|start page)(?: should be| order)?|new order(?: please)?): ([\p{L} ]+(?:, (?:and |then )?[\p{L} ]+){1,9})(?:[.;] .*)?[\s.!]*$/iu,
    'put my home page in this order: $1',
  ],
  // "A countdown under the reviews" speaks of a new one.
  [
    order(
      `(?:add (?:an? )?|(?:put|place|show|make|have|i (?:want|need|'d like)|can i have) an? |an? )(?:countdown|timer|clock) (?:right )?((?:at|to) the (?:very )?(?:top|bottom|end)\\b[^,.;]*|${BESIDE} the [^,.;]+?)`,
    ),
    'Add a countdown and move the countdown $1',
  ],
  // "Under the deals I want a picture of our roaster".
  [
    order(
      `(${BESIDE}) ((?:the|my) [^,.;]+?),? (?:i(?:'d| would)? (?:want|need|like)|please|add|put|can you (?:add|put)|there should be) (an? [^,.;]+?)`,
    ),
    'add $3 $1 $2',
  ],
  // "Can it be under the photo instead": the one that everybody sees first.
  [new RegExp(`\\b(${BESIDE}) the ${PICTURE}\\b(?! (?:of|with|in|on)\\b)`, 'i'), '$1 the banner'],
  [new RegExp(`\\b(${BESIDE} the [^,.;]+?) instead(?: of [^,.;]+)?[\\s.?!]*$`, 'i'), '$1'],
  // "Above the deals, not below".
  [new RegExp(`\\b(${BESIDE} the [^,.;]+?),? (?:and )?not ${BESIDE}(?: (?:it|them))?[\\s.!]*$`, 'i'), '$1'],
  // "The bestsellers right below the header".
  [
    /(?<=\b(?:put|move|have|show|want)\b.*) (?:right |directly |just )?(?:under|below) the (?:header|search bar|logo)\b/i,
    ' at the top',
  ],
  // "Put a picture there": what was just added has it beside or below.
  [
    /\b(an?|another) (photo|picture|image|pic) (?:there|(?:beside|next to) (?:it|that))(?=(?: please)?\W*$)/i,
    '$1 $2 below it',
  ],
  // "The thing with the 3 icons".
  [
    /\bthe (?:thing|strip|row|part|section|bar|line|bit) with (?:the |those )?(?:(?:\d|\p{L}+) )?icons\b/iu,
    'the promises',
  ],
]
