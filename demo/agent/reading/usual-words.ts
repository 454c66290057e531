import { partIn } from '../learning/traits'
import { ANY_COLOUR } from '../wishes/colour-names'
import { KIND, PLACES } from '../wishes/section-names'
import { inPlainColours } from './plain-colours'
import { USUAL_QUESTIONS } from './usual-questions'

const ASKS = '(?:(?:please|pls|can you|could you|now|and|then|ok|so)\\W+)*'
/** A whole message that orders something. */
const order = (words: string) => new RegExp(`^\\W*${ASKS}${words}[\\s.!?]*$`, 'iu')

const DAY = '(?:(?:mon|tues|wednes|thurs|fri|satur|sun)day)'
const TOP_BAR = '(?:top bar|header|bar at the top|upper bar)'
/** A look that something can have, and no text. */
const NO_WORDS = `(?:(?:dark|light|pale) )?${ANY_COLOUR}|bold|italic|left|right|(?:bigg|small|larg|tall|dark|light|round|soft)er`
const TAKE_AWAY = '(?:hide|remove|delete|take out|get rid of)'

/** A message in the words that wishes have, without what only stands beside them. `earlier` is what was spoken of before. */
export function inUsualWords(message: string, earlier: string): string {
  const said = [...USUAL_QUESTIONS, ...USUAL]
    .reduce((words, [like, meant]) => words.replace(like, meant), inPlainColours(message))
    .replace(NTH, (_, number, nth) => `the ${PLACES[Number(number ?? nth) - 1]} section`)
    .replace(/ {2,}/g, ' ')
  const spokenOf = partIn(earlier) ?? ''
  return AFTER.reduce(
    (words, [part, like, meant]) =>
      part.test(spokenOf) ? words.replace(like, meant.replace('{part}', spokenOf)) : words,
    said,
  )
}

/** "Section 3" and "the 3rd section". */
const NTH =
  /\b(?:the )?(?:(?:section|part|row) (?:number |no\.? ?)?([1-6])|([1-6])(?:st|nd|rd|th) (?:section|part|row))\b/gi

const TAKES_ONE = order(
  `(?:take|kick|throw|drop|${TAKE_AWAY}) (?:out )?the (first|second|third|last) (?:one|icon|button)(?: out| away| off)?`,
)
/** What "one" and "it" stand for after some parts of the app were spoken of. */
const AFTER: readonly (readonly [part: RegExp, like: RegExp, meant: string])[] = [
  [/^banner$/, TAKES_ONE, 'take the $1 picture out of the banner'],
  [/^banner$/, /\bthe one (?=(?:with|of|that says) )/i, 'the picture '],
  [/^tab bar$/, TAKES_ONE, 'hide the $1 tab'],
  [/^(?:categories|products|bestsellers|“.+” section)$/, order('(?:no\\W+)?an? grid'), 'show the {part} as a grid'],
]

/** The order matters: each row reads what those above it have made of the message. */
const USUAL: readonly (readonly [like: RegExp, meant: string])[] = [
  [/\b(?:start|front|landing) ?(?:page|screen)\b/gi, 'home page'],
  [/\bthe (account|search|cart) (?:thing|icon) at the bottom\b/i, 'the $1 tab'],
  [
    /\bwhat are (?:the|those) (?:(?:little|small|tiny|round|grey) )*dots (?:under|below) the (?:big |top )?(?:picture|banner)(?=\W*$)/i,
    'what are the dots below the banner for',
  ],
  // "The menu that is down", "the bar in the bottom", "the strip of the top".
  [
    /(?<=\b(?:the|of|my|our) )(?:down|below) (menu|bar)\b|\b(menu|bar) (?:that|which) is (?:down|below|at the bottom)\b/gi,
    'tab bar',
  ],
  [
    /\b(menu|bar|buttons|icons|row|strip|line|text|words|picture) (?:of|in) (?:the )?(top|bottom)\b(?! (?:bar|menu|row|left|right|corner)\b)/gi,
    '$1 at the $2',
  ],
  [/\b(bar|strip) up there\b/gi, '$1 at the top'],
  // "Make the tab bar white and the icons blue" speaks of those on it.
  [
    /(?<=\b(?:tab bar|bottom bar|bar at the bottom|bottom menu)\b[^.;!?"“]*\band )(?:make )?(?:the|its) icons(?= (?:in )?\p{L}+(?: \p{L}+)?\W*$)/iu,
    'make the tab bar icons',
  ],
  // "The bar with home, shop and cart", "the menu where is the icons of Home and Cart".
  [
    /\b(?:bottom )?(?:menu|bar|row)(?: at the bottom)?,? (?:with|where (?:is|are)|that has) (?:the )?(?:(?:icons|buttons|tabs|words) (?:of |for )?)?(?:the )?(?:(?:home|shop|search|cart|basket|account|profile|wishlist)\b(?:,? and |, | )?){2,}/gi,
    'tab bar ',
  ],
  [/(?<=\b(?:move|put|bring|push)\b[^,.;:"“]*) (?:all the way|right|way) up\b/i, ' to the top'],
  [/(?<=\b(?:move|put|bring|push)\b[^,.;:"“]*) (?:all the way|right|way) down\b/i, ' to the end'],
  // "Add a big red button that says shop now": how it looks comes after what it opens.
  [
    /\b(add|make|put|create) an? (?:(?!buy|contact|whatsapp)\p{L}+ )?(?:\p{L}+ )?button (?:that says|saying|which says|with the words?) ["“]?([^"“”,.;:]{2,30}?)["”]?(?=[\s.!]*$)/iu,
    '$1 a button “$2”',
  ],
  // What was hidden comes back where it was, and this has a place to go.
  [
    /\b(?:put|move|bring) ((?:the|my|our) [^,.;:"“]+?) back (?:(?:on|at|to|up) )+(?:the )?(top|bottom|end)\b/i,
    'move $1 to the $2',
  ],
  // As it is said by those who think in another language.
  [/^\W*kindly /i, 'please '],
  [/\bhow (i|we) can\b/i, 'how can $1'],
  [/\bi want that (it|they) says? /i, '$1 should say '],
  // "Did you delete my logo?" asks for no such thing.
  [/\b(did|have) you (?:change|delete|remove|hide|move|rename)d? (?=(?:the|my|our) )/i, '$1 you touch '],
  // "The pink is weak make it brighter" is said without a breath.
  [/(?<=^\W*(?:the|my|it)\b[^,.;:!?"“]* (?:is|are|looks?) (?:too )?\p{L}+) (?=make (?:it|them) )/iu, ', '],
  // "Put the instagram links away", "take down the reviews, nobody reads them".
  [
    new RegExp(
      `^\\W*${ASKS}(?:take(?=[^,.;:]* (?:away|down)\\b)|(?:put|throw)(?=[^,.;:]* away\\b)) (?:away |down )?((?:the|my|our|that|this|those) (?:(?! (?:away|down)\\b)[^,.;:!?])+)(?: away| down)?(?=[\\s.!?]*$|[,.;!] )`,
      'i',
    ),
    'hide $1',
  ],
  // "Remove “Handmade with love”": whatever part of the page says so.
  [
    order(`${TAKE_AWAY} (?:the )?(?:words?|text|line|title|sentence|part|section)? ?(["“][^"”]+["”])`),
    'hide the line about $1',
  ],
  // "Delete everything except the banner and the products".
  [
    order(
      `${TAKE_AWAY} (?:everything|all)(?: the)?(?: other)?(?: sections| parts| else)* (?:except|but|apart from|other than)(?: for)? (?=.*\\b${KIND}\\b)([^,.;]+(?:, [^,.;]+)*)`,
    ),
    'hide all sections except $2',
  ],
  // "The old price next to it, can that go".
  [
    order(
      '((?:the|my|that|those) [^,.;]{3,40}?)(?: next to (?:it|them))?,? (?:can|could|should) (?:it|that|they|those) (?:go|disappear|be (?:hidden|removed))(?: away)?',
    ),
    'hide $1',
  ],
  // "New arrivals show 8 products".
  [
    order(
      '(?:the |my )?((?:new|just|best|most|fresh|top)[\\p{L} -]{3,24}?) (?:(?:section|row) )?(?:(?:should|must|can|to) )?(?:show|have|with)s? (?:only )?(\\d{1,2}|two|three|four|five|six|seven|eight|nine|ten) (?:products?|items|things)',
    ),
    'show $2 products in the $1',
  ],
  // "Put more things in it, like 8".
  [
    order(
      '(?:put|show|add|have) (?:more )?(?:things|products|items|stuff)(?: (?:in|on|to) (?:it|there))?,? (?:like|maybe|say|about|up to) (\\d{1,2})',
    ),
    'show $1 of them',
  ],
  // "Also add one: are the mugs handmade? Yes, every single one".
  [
    /^\W*(?:(?:and|also|now|please|can you)\W+)*(?:add (?:another |a new )?(?:one|question)[:,]?|(?:another|one more)(?: one| question)?[:,]) ([^?]{5,}\?\W+\S.*)$/is,
    'Question: $1',
  ],
  // "Remove the kind words title but keep the reviews".
  [
    /^(\W*(?:please |can you )*(?:hide|remove|delete)) (?:the )?([^,.;]{3,40}?) (?:title|heading|headline)(?:,? (?:but|and) (?:keep|leave|not) [^,.;]+)?[\s.!?]*$/i,
    '$1 the heading of the $2 section',
  ],
  // "A text between just arrived and most loved: All made by women".
  [
    /^\W*(?:(?:please|can you|i (?:want|need)|i'd like|add|put)\W+)+(an? (?:\p{L}+ )?(?:text|line|sentence)) between (?:the |my )?([\p{L}“” ]+?) and [\p{L}“” ]+?(?=:)/iu,
    'add $1 below the $2',
  ],
  // "The text says small workshops, that's not true".
  [
    /^[^,.;"“]* says? (?:that )?["“]?([^,.;"“”]{4,60}?)["”]?[,.;]? (?:but |and )?(?:that|it|this|which|thats|its)(?:'?s| is)? (?:not|no longer|wrong|old|false|outdated)\b[^,.;]*$/i,
    'why does the app say $1',
  ],
  // "Home page: categories, new products, reviews. Nothing else".
  [
    /^\W*(?:(?:make |put |i want )?(?:the |my )?(?:home ?page|first page|start page)(?: should be| order)?|new order(?: please)?): ([\p{L} ]+(?:, (?:and |then )?[\p{L} ]+){1,9})(?:[.;] .*)?[\s.!]*$/iu,
    'put my home page in this order: $1',
  ],
  // "Add “gift wrapping available” somewhere people see it when they pay".
  [
    /^\W*(?:(?:please|can you|could you|also)\W+)*(?:add|put|write|say|show|mention) (["“][^"”]{3,80}["”]) (?!.*\b(?:top|end|bottom|above|below|button)\b).*\b(?:(?:when|before|where|while) (?:they|people|customers|shoppers|someone) (?:pay|check ?out|order|buy)|(?:at|in|on) (?:the )?(?:checkout|cart|basket))\b.*$/i,
    'Put $1 at the top of the cart',
  ],
  // "Why is there a countdown on my page?"
  [
    /^\W*why (?:is|are) there (?:an? |some )?(\p{L}+) (?:on|in) (?:my|the) (?:home ?page|page|app)\W*$/iu,
    'why have the $1?',
  ],
  // "The name under the icon should be Otti". Those under the icons are others.
  [/\b(?:the|my) name (?:under|below|beneath) (?:the|my) (?:app )?icon\b/i, 'the name of my app'],
  // "A new tag for the Kenya coffee".
  [
    order(
      '(?:add|put|have|show|i want) (?:an? )["“]?new["”]? (?:tag|label|badge|sticker) (?:to|on|for) (?:the |my |our )?(?!all\\b|new\\b|cards\\b|products\\b)[^,.;]+',
    ),
    'can new products have a label?',
  ],
  // "Put a sale sign on the guji".
  [
    order(
      '(?:add|put|have|show|stick|i want) (?:an? |the )?(?:sale|discount|offer|reduced) (?:sign|tag|label|badge|sticker) (?:to|on|for) (?:the |my |our )?(?!(?:all|new|cards?|products?|pictures|photos|it|them|header|banner)\\b)[^,.;]+',
    ),
    'can i mark one product as on sale?',
  ],
  // "Show stuff that goes with it in the cart".
  [
    /\b(?:stuff|things|products|something|what) (?:that |which )?(?:goes?|fits?|match(?:es)?) (?:well )?with (?:it|them|that|the order)(?=.* (?:cart|basket)\b)/i,
    'the suggestions',
  ],
  [
    order('(?:move|put) the search(?: bar)? (?:to|in|into) the (?:bottom (?:menu|bar)|tab bar|menu|tabs)'),
    'show the search tab again',
  ],
  [
    /^\W*can i (?:delete|remove|cancel|change) (?:my |the |an? |some )?(?:old |past )?orders?\W*$/i,
    'can i delete an order',
  ],
  // Where shoppers see it, the name of the shop is its logo.
  [
    /\bthe (?:shop|store)(?:'?s)? name (?:at the top|on top|in the header|up there) (?=(?:\p{L}+ )?(?:bigger|larger|smaller)\b)/iu,
    'the logo ',
  ],
  // Their length is that of the lines, as the names come from the shop.
  [order('(?:make|keep) (?:the |my )?product (?:names|titles) short(?:er)?'), 'keep the product names to one line'],
  [
    order(
      '(?:send|publish) (?:this|it|that|everything|the changes) to (?:my|our|the|all) (?:my |our |the )?(?:customers|users|shoppers|people)(?: now)?',
    ),
    'send the update',
  ],
  [
    order(`${TAKE_AWAY} (?:everything|all) (?:below|under|after) ((?:the |my )?[^,.;]+?)`),
    'hide all sections below $1',
  ],
  // "My banner says spring but it's summer".
  [
    /^\W*(?:the|my|our) banner says (?:that )?["“]?([^"“”]{3,30}?)["”]?,? (?:but|and|though) (?:it'?s|it is|we have)(?: already| now)? (\p{L}+)(?: already| now)?\W*$/iu,
    'change $1 to $2',
  ],
  [
    order(
      `${TAKE_AWAY} one of (?:the |my )?(?:(?:\\d|two|three|four|five) )?(?:banners|(?:banner )?pictures(?: in the banner)?|slides)`,
    ),
    'take the last picture out of the banner',
  ],
  [order('make (?:the |my )?(?:pages?|home ?page|app|it) (?:a (?:bit|little) )?less white'), 'change the background'],
  // Bright colours can be calm ones, and need no dark app.
  [
    /^\W*(?:the|my|these|all) colou?rs (?:are|look|feel|seem) (?:\p{L}+ ){0,2}(?:too|so|very) (?:bright|loud|strong|harsh|garish|intense)(?: for (?:me|us|my \p{L}+))?\W*$/iu,
    'find colours that feel calm and natural',
  ],
  [/\bthe search icon(?: (?:at the top|on top|in the header))?(?= *(?:please)?[\s.!?]*$)/i, 'the search bar'],
  [/^\W*(?:give me|i need) (?:some|a few|more|any|two|three|four|five|ten) ideas?\b/i, 'give me ideas'],
  // "Add “Tuesday is tea day” as a heading above the products".
  [/(["“][^"”]{3,80}["”]) as an? (?:heading|title|headline|text|line) (?=(?:above|over|below|under) the )/i, '$1 '],
  [order("(?:(?:don'?t|do not) show|stop showing) (?:the |my |any )?([^,.;]{3,30}?)(?: any ?more)?"), 'hide the $1'],
  [
    order(
      '(?:show|have|i want) (?:only )?([2-6]|two|three|four|five|six) categories(?: instead of (?:\\d+|\\p{L}+)| only)?',
    ),
    'show only $1 categories',
  ],
  [/^\W*how much traffic (?:do (?:i|we)|does my app) (?:have|get)\W*$/i, 'how many people use my app?'],
  // "The prices end on Sunday, not Friday".
  [
    order(
      `(?:the|these|our|my) (?:prices|sale|offers?|deals?|countdown) ends? (?:on )?(${DAY}),? (?:and )?not (?:on )?${DAY}`,
    ),
    'let the countdown end on $1',
  ],
  // "Add my Instagram harbourroast".
  [
    /^\W*(?:(?:please|can you|and)\W+)*add (?:my|our) (instagram|facebook|tiktok|pinterest):? (?!(?:link|feed|page|account|icon|button|photos?|posts?|please|too|here|there|as|to|on)\b)([\w.]{4,})\W*$/i,
    'we are $2 on $1',
  ],
  [
    /^\W*how (?:do|can) (?:my |our |the )?(?:customers|people|shoppers|they) (?:contact|reach|write to|message) (?:me|us)\W*$/i,
    'can people write to us from the app?',
  ],
  // "The text “Organic cotton” should be green" speaks of no other text.
  [
    new RegExp(
      `^\\W*${ASKS}(?:make |let )?the (?:text|words?|line|sentence) (["“][^"”]{2,60}["”]) (?:(?:should|must|could) (?:be )?|be |in |to )?(?:in )?(${ANY_COLOUR})[\\s.!?]*$`,
      'i',
    ),
    'make the text of the $1 section $2',
  ],
  [
    /\b(?:an? )?dark (?:version|mode|theme|look) (?:for|at|in|during) (?:the )?(?:night|evening)s?\b/i,
    'the app dark in the evening',
  ],
  // "My app was rejected, what now?" asks about that.
  [
    /(?<=\b(?:rejected|refused|declined|failed)[^,.;]*)[,.;] *(?:and |so )?what (?:now|next|(?:do|should|can) i do(?: now| next)?)\W*$/i,
    '',
  ],
  // The categories never come without them.
  [/(?<=\bcategories\b[^"“,.;]*) with (?:their )?(?:pictures|photos)(?=[\s.!?]*$)/i, ''],
  // "The announcement should say it too" gives no words.
  [
    /(?<=\b(?:should|must|can|could) )(?:also )?say (?:it|that|this|so|the same)(?: too| also| as well| there)?(?=[\s.!?]*$)/i,
    'say something else',
  ],
  [order('(?:put|move) ([^,.;]+?) (?:above|before) (?:everything|all)(?: else| the others?)?'), 'put $1 at the top'],
  [/^\W*make sure (?:that )?(?:nobody|no one) (?:sees|can see) the old (logo|banner)\W*$/i, 'change the $1'],
  // "Make the bestsellers heading bigger".
  [
    /(?<=^\W*(?:\p{L}+ ){0,3}make )the (reviews|categories|questions|bestsellers) (?:heading|title|headline)(?= )/iu,
    'the heading of the $1',
  ],
  // "A section with three blog posts".
  [order("(?:i want|i'd like|add|show|have|can i have) [^,.;]*\\bblog posts?"), 'can i have a blog in the app'],
  // "Can the home page start with the categories?" Those who want products first have seen enough of the banner.
  [
    order(
      '(?:can|could|let|should|i want|have) (?:the |my )?(?:home ?page|app) (?:to )?(?:start|begin|open)s? with (?:the |my |our )?(?!products?\\b|an?\\b|.*\\b(?:photos?|pictures?|images?)\\b)([\\p{L} &]{3,25}?)',
    ),
    'put the $1 first',
  ],
  // "Make the top bar text say Free delivery": the words up there are news.
  [
    new RegExp(
      `^(\\W*${ASKS})(?:(?:make|let|have) (?:the |my )?${TOP_BAR}(?: texts?| words?)? (?:to )?(?:say|read)|(?:change|set) (?:the |my )?(?:${TOP_BAR} (?:texts?|words?|wording)|(?:texts?|words?|wording) (?:in|on|of) (?:the |my )?${TOP_BAR}) (?:to|into)(?! (?:say|something|${NO_WORDS})\\b)):? `,
      'iu',
    ),
    '$1let the announcement say ',
  ],
  // "Change the announcement to Free delivery today and make it red": what comes after the words is for me.
  [
    new RegExp(
      `^([^"“:]*\\b(?:announcement|banner|bar|titles?|headings?|headlines?|text|words?|line|section|message|pop-?up|countdown|tab|button)\\b[^"“:]* (?:to|says?|reads?):?|[^"“:]*\\b(?:call|name|rename) [^"“:]*?(?:it|that|to)) (?!(?:the|an?|my|our|be|something|another|${NO_WORDS})\\b)([^"“”]{3,60}?),? and (?:then )?(?=(?:make|put|move|turn|colou?r|paint|cent(?:re|er)|hide) (?:it|that|the|my) )`,
      'iu',
    ),
    '$1 “$2” and ',
  ],
  // "Make the app a bit greener".
  [
    /(?<=^[^"“:,.;]*\b(?:make|turn|want|like|be|look|bit|little|even|much)\b[^"“:,.;]*)\b(?:(green|pink|brown|grey|gray|white)er|(blue|purple|orange)r|(red)der)\b/i,
    'more $1$2$3',
  ],
  // "Put the countdown higher" wants no taller one.
  [/\b(?:put|move) ([^,.;?]+?) (?:a (?:bit|little) )?higher(?=[\s.!?]*$|[,.;!] | and )/i, 'move $1 up'],
  // "Make it bold and in the middle" moves nothing to another place of the page.
  [/(?<=\bbold) and in the (?:middle|cent(?:re|er))(?=[\s.!]*$)/i, ' and centre it'],
  // "Turn the beans into a slider", where no pictures are meant.
  [
    order(
      '(?:change|turn|make) (?![^,.;]*\\b(?:banners?|photos?|pictures?|images?)\\b)([^,.;:]{2,40}?) into an? (?:slider|carousel)',
    ),
    'show $1 as a row to swipe',
  ],
  // "Don't hide anything, just put the reviews first".
  [
    /^\W*(?:no\W+)?(?:don'?t|do not) (?:hide|remove|delete|change|move|touch) (?:anything|any of (?:it|them|that))(?: else)?[,.;]+ (?:(?:just|but|only|please)\W+)*(?=\S+ \S)/i,
    '',
  ],
  // "Yes but on top, above everything else".
  [
    order(
      '(?:(?:yes|no|but)\\W+)*(?:at|on) (?:the )?(?:very )?top,? (?:above|before) (?:everything|all)(?: else| the (?:rest|others))?',
    ),
    'move it to the top',
  ],
  // "I'd like the announcement to be gone".
  [
    order(
      '(?:i want|i(?:\'d| would| should) (?:like|love)) ((?:the|my|that|this) [^:"“,.;]{3,40}?) (?:to (?:be (?:gone|removed|hidden|deleted)|disappear|go away)|gone|removed)',
    ),
    'hide $1',
  ],
  // "I need the reviews right at the top, nobody scrolls".
  [
    /(?<=^[^:"“]*\b(?:top|first|higher|up)),? (?:because |as |cause )?(?:nobody|no one|people (?:don'?t|never)|they (?:don'?t|never)) (?:ever |really )?(?:scrolls?|looks?|goes?|sees?|finds?)\b[^,.;:"“]*[.!]*$/i,
    '',
  ],
  // "The third picture in the slider, can it be first".
  [
    order(
      'the (first|second|third|last) (?:picture|photo|slide)(?: (?:of|in) the (?:banner|slider))?,? (?:can|should) (?:it )?(?:be |come )?first',
    ),
    'show the $1 picture of the banner first',
  ],
  // "We don't ship free any more, take that off".
  [
    order(
      `(?:we|i) (?:don'?t|do not|no longer) \\p{L}+ ([^,.;]{4,40}?) any ?more[,.;]? (?:(?:so|and|please) )*(?:take(?: out| away| off)?|${TAKE_AWAY}) (?:it|that|this|the (?:bit|line|part|text|thing) (?:about|on|with) (?:it|that|this))(?: off| out| down| away)?`,
    ),
    'hide the line about $1',
  ],
  // "Make the letters on the home page larger": they are as large on all pages.
  [
    /(?<=\b(?:the|my) (?:letters|texts?|words|writing|prices|product names|logo|buttons|headings)) on the home ?page(?= (?:\p{L}+ ){0,4}(?:bigg|larg|small|bold|thinn|dark|light)er\b)/iu,
    '',
  ],
  // "Get rid of the gift wrapping thing, we don't do that any more".
  [
    /(?<=\b(?:hide|remove|delete|get rid of|take (?:out|off|away)) [^,.;"“]{3,60})[,.;]+ (?:because |cause |as )?(?:we|i) (?:don'?t|do not|no longer|stopped) [^,.;]{2,30}?(?: any ?more| now)?[\s.!?]*$/i,
    '',
  ],
  // "A countdown under the reviews" speaks of a new one.
  [
    order(
      `(?:add (?:an? )?|(?:put|place|show|make|have|i (?:want|need|'d like)|can i have) an? |an? )(?:countdown|timer|clock) (?:right )?((?:at|to) the (?:very )?(?:top|bottom|end)\\b[^,.;]*|(?:under|below|above|over|before|after) the [^,.;]+?)`,
    ),
    'Add a countdown and move the countdown $1',
  ],
  // "I do it later. How much does it cost?" puts off what was spoken of, and asks something else.
  [/^[^.,;:!?"“]{0,20}\blater[.,;!]+ *(?=\S+ \S)/i, ''],
  // What people say while they think, or speak into their phone.
  [
    /(?<=^[^:"“]*)(?:^|[\s,]+)(?:basically|honestly|literally|to be honest|you know|kind ?of|kinda|sort ?of|sorta|like i said|so yeah|how do you (?:say|call it)|what'?s the word|u+m+|u+h+|erm+|if that makes sense)(?![\w-])[,.]*(?! (?:what|how|where|why|the|my|if)\b)/gi,
    ' ',
  ],
  [/(?<=^[^"“]*\S (?!what\b|as\b)\S+),? (?:like )?i (?:said|told you)(?: already| before)?[\s.!]*$/i, ''],
  // "I have seen that my colleague's app has a countdown".
  [
    /^\W*(?:i|we) (?:have |'ve )?(?:seen|saw|noticed)\b[^,.;]{0,40}? (?:that )?(?:his|her|their|this|that|the other|another|some|[\p{L}]+'s) (?:app|shop|store)s? (?:has|have|had)(?= (?:an?|this|these|such|the|some) )/iu,
    'i want',
  ],
  // "My wife wants green, like our tractor" names a colour for what was spoken of.
  [new RegExp(`^\\W*(?:he|she|they|my \\p{L}+) wants? (?=${ANY_COLOUR}\\b(?! \\p{L}))`, 'iu'), ''],
  [new RegExp(`(?<=^[^:"“]*\\b${ANY_COLOUR})[\\s,.;]+like (?:my|our) \\p{L}+[\\s.!]*$`, 'iu'), ''],
  // "It's too small, nobody will see that. Put it at the top".
  [
    /(?<=^[^:"“]*\btoo \p{L}+),? (?:so |because |and )?(?:nobody|no one|people) (?:will|can|can'?t|won'?t|would) (?:ever |even )?(?:see|notice|find|read) (?:it|that|this|them)(?=[,.;!])/iu,
    '',
  ],
  // "The buttons and such", "browns n stuff".
  [
    /(?<=^[^:"“]*\S) (?:and|n|or) (?:stuff|such|the like|so on|all that)(?: like (?:that|this))?(?=[\s.,;!?]*(?:$|[.!?] ))/gi,
    '',
  ],
  // "I hate the font. More like in a magazine".
  [/^[^"“:]*\bfont\b[^"“:]* like (?:in |from )?an? (?:\p{L}+ )?magazine[\s.!]*$/iu, 'elegant headings'],
  // "The font is awful, something more elegant".
  [
    /^(?=[^"“:]*\b(?:awful|ugly|horrible|terrible|boring|bad|hate|don'?t like|outdated|dated|old-fashioned)\b)[^"“:]*\bfont\b[^"“:]*?[,.;!] *(?:(?:i want|i need|can we have|give me|please|maybe|use|try|rather|something|one|another one|more|much|a bit) )+(elegant|classic|modern|simple|clean|playful)(?: (?:please|pls|instead))*[\s.!]*$/iu,
    'a $1 font',
  ],
  // "She means the buttons. The background should stay white".
  [
    /^\W*(?:he|she|they) (?:only |just )?means? (?:the|my|our) [\p{L} ]{3,25}[.;!,] *(?:but |and )?(?=(?:the|my|our) )/iu,
    '',
  ],
  // "Make the buttons more colourful".
  [
    /\b(?:make )?(?:the|my|our) buttons (?:(?:(?:should|could|can|must|may|to|be|look) )*)(?:(?:a (?:bit|little)|much|more|really|very) )*colou?rful\b/i,
    'playful colours',
  ],
  // "The background should stay white".
  [
    new RegExp(
      `\\b(the|my|our) (\\p{L}+(?: \\p{L}+)?) (?:(?:should|must|can|has to|have to|shall) )?(?:stays?|remains?) (${ANY_COLOUR})(?=[\\s.!]*$|[.;!,] )`,
      'giu',
    ),
    'make $1 $2 $3',
  ],
  // "The headings, however, are too big".
  [/(?<=^[^:"“]*\S)(?:, however,| however)(?= \S)/i, ''],
  // "That curly one is hard to read", "not the curly letters please, but still round".
  [
    /^(?=[^"“:]*\b(?:not?|without|don'?t|hate|other|another|else|hard to read|can'?t read|instead)\b)[^"“:]*\b(?:the|that|this|those|these) (?:curly|curvy|swirly|squiggly|loopy|wavy|fancy) (?:ones?|letters|font|writing|script|lettering|headings?)\b[^"“:]*$/i,
    'use the font Poppins for the headings',
  ],
  // "A little snow is fine, just not so much".
  [
    /^\W*(?:no\W+)*(?:a (?:little|bit of)|some|a few) ([^,.;:"“]{3,20}?) (?:is|are|would be) (?:fine|ok|okay|good|enough|nice|all ?right)[,.;!]+ (?:(?:just|but|only)\W+)*not (?:so|that|too|quite so) (?:much|many)(?: of (?:it|them))?\W*$/i,
    'less $1',
  ],
  // "Smaller n in the middle". What stands in quotes or after a colon stays as it is.
  [/(?<=^[^:"“]*\S )n(?= \S[^"“]*$)/i, 'and'],
  // "I want a photo of kids playing on the beach, I don't have one".
  [
    /^\W*(?:(?:no|but|and|ok|so|please)\W+)*(?:i want|i need|i'd like|can (?:i|we) have) (?:an? )?(?:\p{L}+ )?(?:photo|picture|image) of (?:an? |the |some )?([\p{L}-]+(?: (?!(?:on|at|in|to|with|for)\b)[\p{L}-]+){0,2})[^,.;]*[,.;]+ (?:but )?i (?:don'?t|do not|haven'?t|have not) (?:have|got) (?:one|any|a photo)\W*$/iu,
    'find a free photo of $1',
  ],
  // "I asked for a countdown, not a banner".
  [
    /^\W*(?:(?:no|but|sorry|hey)\W+)*i (?:asked (?:you )?(?:for|to)|said|meant|mean|wanted(?! to\b)|told you to) (?!that\b|i\b|it\b)([^,.]+?)(?:,? (?:and )?not [^.;!?]+)?[.!]*$/i,
    '$1',
  ],
]
