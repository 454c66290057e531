import { own } from '#shared/records'
import { tellingWords } from '../hearing'
import { partIn, readSentence } from '../learning/traits'
import { REMEDIES } from '../reading/certainty'
import { LIGHT_WISHES } from '../wishes'
import { ANY_COLOUR, PAPERS } from '../wishes/colour-names'
import { inShort } from '../wishes/section-names'
import { MOMENT, TIME } from '../wishes/until'
import type { Reply } from '../wishes/wish'
import { isHeard, otherSite, otherWords } from './other-words'

/** The last wish that changed the design, or the part of the app that was spoken of since. */
export interface Earlier {
  words: string
  /** It shows on all pages. */
  isEverywhere: boolean
  /** The heading of the section that it added. */
  section: string
  /** That of the one added before it. */
  other: string
  /** What it has written where shoppers read it. */
  wrote: string
}

const START =
  "^[^\\w\"“]*(?:(?:not (?:there|like that|this one)(?=[,.])|and|or|n|also|now|but|then|no|nah|stop(?=[,.!])|yes|yeah|ok|okay|oh|hm+|well|wait|actually|rather|please|can you|could you|even|still|just|maybe|a|an|little|tiny|bit|touch|tad|slightly|some|that is|that was|it was|thats|that's|it's|its|is|now)[\\s,.!]+)*"
const MORE = new RegExp(
  `${START}(?:(?:(?:i|he|she|they|we|people) )?still (?:not enough|not (?:big|large|small|dark|light) enough|can(?:'?t| ?not) (?:read|see) (?:it|them|that)|(?:too )?hard to read)|more|again|further|once more|one more(?: (?:up|down|time|step|notch))?|same again|go on|keep going|continue)(?: of (?:it|that))?(?: please)?[\\s.!]*$`,
  'i',
)
const LESS = new RegExp(
  `${START}(?:less|(?:way |far )?too (?:much|many|far|strong)|not (?:so|that|as) (?:much|many)|half of that|(?:somewhere |something )?in between)(?: now| please)?[\\s.!]*$`,
  'i',
)
const TOO_MUCH_OF_IT = /\btoo (?:much|many)\b/i
/** What goes step by step, so that one step back is where it was. */
const STEPS = [
  ['bigger', 'smaller'],
  ['larger', 'smaller'],
  ['taller', 'smaller'],
  ['darker', 'lighter'],
  ['buttons rounder', 'buttons less round'],
  ['up', 'down'],
  ['more', 'less'],
] as const
const OPPOSITES = [...STEPS, ['rounder', 'square']] as const
const SIDES = [
  ['above', 'below'],
  ['under', 'above'],
  ['over', 'below'],
  ['before', 'after'],
  ['first', 'last'],
  ['top', 'end'],
  ['left', 'right'],
] as const
/** What "the other way round" turns beside those. */
const REVERSED = [...SIDES, ['round', 'square'], ['hide', 'show'], ...OPPOSITES] as const
const OTHER_WAY = new RegExp(
  `${START}(?:(?:i mean(?:t)? )?(?:(?:do|make|put|turn) (?:it|that|them) )?(?:(?:the )?other way(?: a?round)?|(?:exactly )?the (?:opposite|reverse)|vice versa|reversed?)|(?:above|below|under|before|after)(?: (?:it|that|them))?)(?: please)?[\\s.!]*$`,
  'i',
)
const isStep = (trait: string) => OPPOSITES.some((pair) => pair.some((one) => one === trait.toLowerCase()))
const STEP = /\b\p{L}+er\b|\b(?:up|down|more|less)\b/iu

/** What may stand around the one thing that is new: "now the same for the tab bar", "no, the header". */
const BESIDE = new Set(
  `and or also now be more rather like something maybe bit the same for on in with too as well please then but no not nah one ones thing instead it that ok okay oh my our to do of a i mean meant actually sorry is at yes again can you could was were best better nicer after all forgot missed you look`.split(
    ' ',
  ),
)
const SAME = /\bsame\b/i
/** On a card they are those of products. */
const NAMES = /\bthe names\b/i
const SAME_COLOUR = /\b(?:in )?(?:the )?(?:same|that|this) colou?r\b|\b(?:to )?match(?:ing)?\b/i
/** "And the same at the bottom" after the header has its colour. */
const AT_THE_END = /\b(?:(?:at|on|for) )?the (top|bottom)\b(?! bar)/i
const BARS = { 'header bottom': 'the tab bar', 'tab bar top': 'the header' }
/** "Bigger logo, same banner". */
const STAYS = /^\W*(?:and |but |the )*same (?!for|with|on|in|at|to|again|thing)/i

const THINKS_AGAIN =
  /^\W*(?:(?:no|oh|ok|hm+|well|sorry)\W+)*(?:wait|actually|rather|i mean|i meant)\b|^\W*(?:no|nah|nope)(?:[,.!]+ | (?=(?:just|only|simply|please|make|i) ))/i

const ALSO_A =
  /^\W*(?:and|also|plus|then)\W+(?:also )?(?:an?|some) [\p{L}-]+(?: [\p{L}-]+)?(?: too| please| pls)*[\s.!]*$/iu

/** After the last change was taken back. */
const DO_AGAIN =
  /^\W*(?:(?:ok|no|oh|sorry|actually|please|wait|and|hm+)\W+)*(?:do (?:it|that) again|redo(?: it| that)?)(?: please)?\W*$/i
/** "And one with ceramics" after a row with cushions. */
const ONE_MORE =
  /^\W*(?:(?:and|also|plus|now|then)\W+)+(?:another )?one (?:with|for|of|about) (?:the |my |our )?\p{L}/iu
const IS_DONE =
  /^\W*(?:and |so )?(?:did (?:you do (?:it|that)|it work|that work)|is (?:it|that) done)(?: now| already| yet)?\W*$/i
/** The app may have been live for long, and the last change is not. */
const IS_LIVE =
  /^\W*(?:and |so |ok )*(?:is|are) (?:this|it|that|they|these) (?:already |now )?(?:live|online|visible)(?: now| already| yet)*\W*$/i
const STEP_BACK = /^\W*(?:(?:no|ok|now|make it|a|bit|little|please)\W+)*(\p{L}+er) again\W*$/iu
/** "Is that the largest?" after bigger text. */
const IS_MOST =
  /^\W*(?:so |and )?(?:is (?:that|this|it) (?:the (?:\p{L}+est|max(?:imum)?|limit|most)|as \p{L}+ as)|(?:does|will) (?:it|they|that) (?:go|get) (?:any |even |still )*(?:further|\p{L}+er))\b[^,.;]{0,25}$/iu
const NEIGHBOUR =
  /^\W*(?:and |also |then )*the (?:one|section|part) (?:before|above|after|below|next)(?: (?:it|that))?(?: (?:too|also|as well|please))*\W*$/i
const TURNS_OFF = /^\W*(?:(?:no|ok|please|can you|and)\W+)*(?:turn|switch) (?:it|that|them) off\b/i
const ON_AGAIN =
  /^\W*(?:(?:and|now|ok|no|please|then)\W+)*(?:(?:turn|switch) (?:it|them|that) )?(?:back )?on(?: again| please)*\W*$/i
const BACK_TO = /^\W*(?:no\W+)?(?:go )?back to (?:the |being )?(?!home|start|shop|main|top)(?:\p{L}+ ?){1,2}[\s.!]*$/iu

/** The whole wish of a short message that goes on with the one before it. */
export function goingOn(message: string, words: string): string | undefined {
  const inFull = namedInFull(message)
  if (inFull) return inFull
  if (/^(?:question: |(?:add )?the questions$)/i.test(words)) {
    if (ANOTHER.test(message)) return 'Answer a question that customers ask'
    // "And do you ship abroad? No".
    const [, question] = /^\W*and (\S[^?]+\? \S.*)$/is.exec(message) ?? []
    if (question) return `Question: ${question}`
  }
  // "It's too much" speaks of the whole page then.
  if (!words)
    return MORE.test(message) ? 'bigger' : LESS.test(message) && !TOO_MUCH_OF_IT.test(message) ? 'smaller' : undefined
  // "And one more" after the last section was hidden.
  if (MORE.test(message))
    return STEP.test(words) || /\blast section\b/i.test(words) ? words : strongerShade(subjectOf(words), words)
  if (DO_AGAIN.test(message) && isHeard(words)) return words
  if (ONE_MORE.test(message) && /^Add the [“"]/.test(words)) return 'Add a row of products from one category'
  if (IS_DONE.test(message)) return 'What did you change?'
  if (IS_LIVE.test(message)) return 'Do my customers see my changes at once?'
  if (IS_MOST.test(message) && STEP.test(words)) return 'Does it go any further?'
  // "And the one before" after the last section was hidden.
  if (NEIGHBOUR.test(message) && TAKES_AWAY.test(words) && /\b(?:first|last) section\b/i.test(words)) return words
  // "Turn it off again" after "let it snow", "back to cart" after "rename cart to basket".
  const isBack = BACK_TO.test(message) && !readSentence(message).places.some(({ kind }) => kind === 'colour')
  if ((TURNS_OFF.test(message) || isBack) && isHeard(words)) return 'Undo it'
  if (ON_AGAIN.test(message) && /^(?:hide|remove) | off\W*$/i.test(words) && partIn(words))
    return `Show the ${partIn(words)} again`
  // "Less" after less room between the sections wants still less of it.
  if (/^\W*(?:even |still |an? (?:bit|little) )?less\W*$/i.test(message) && /\b(?:less|smaller)\b/i.test(words))
    return words
  if (LESS.test(message)) return turned(words, STEPS) ?? undone(words)
  // "A bit thicker again" after the header was made slim: the way back leads to where it was.
  const [, how = ''] = STEP_BACK.exec(message) ?? []
  if (how && STEP.test(words) && !turned(words, STEPS) && !words.toLowerCase().includes(how)) return undone(words)
  if (CHANGED_MIND.test(message) && (!partIn(message) || partIn(message) === partIn(words))) return undone(words)
  // "Hmm, keep the questions" after several things were hidden.
  const kept = TAKES_AWAY.test(words) && KEEPS_ONE.test(message) ? `Show the ${partIn(message)} again` : ''
  if (isHeard(kept)) return partIn(message) === partIn(words) ? undone(words) : kept
  // "Not the text!" after the text was made smaller.
  if (NOT_THAT.test(message) && partIn(message) === partIn(words)) return undone(words)
  const colours = ONLY_BUTTONS.test(message) ? readSentence(words).places.filter(({ kind }) => kind === 'colour') : []
  const colour = colours.at(-1)
  if (colour && (partIn(words) === 'buttons' || /^Change the \S+ to /.test(words)))
    return `Make only the buttons ${colour.value}`
  if (OTHER_WAY.test(message)) {
    const reversed = turned(words, REVERSED)
    return reversed && isHeard(reversed) ? reversed : undone(words)
  }
  return (
    lessOfColour(message, words) ??
    worse(message, words) ??
    otherCount(message, words) ??
    moreOfThem(message, words) ??
    otherwise(message, words) ??
    onThatPage(message, words) ??
    inTabBar(message, words) ??
    lettersOn(message, words) ??
    ofThatPart(message, words) ??
    matching(message, words) ??
    pointingBack(message, words) ??
    withOthers(message, words) ??
    moreGoods(message, words)
  )
}

/** "And the throws as well" after a row of cushions, or after the pictures of cushions became larger. */
function moreGoods(message: string, words: string): string | undefined {
  const goods = goodsBeside(message)
  if (goods && ON_CARDS.test(words)) return 'Do the others have it too?'
  return goods && /^Add the [“"].+ section$/.test(words) ? `Add a row of products from ${goods}` : undefined
}

/** What a message adds to what was spoken of, when it is no part of the app but may be something to buy. */
function goodsBeside(message: string): string | undefined {
  const [, goods = ''] = GOODS_BESIDE.exec(message) ?? []
  return goods && readSentence(goods).places.length === 0 ? goods : undefined
}
const GOODS_BESIDE =
  /^\W*(?:(?:and|also|now|plus|then|ok)\W+)+(?:for |on |of )?(?:the|our|my|some) ([\p{L}'-]+(?: [\p{L}'-]+){0,2}?)(?: ones?)?(?: (?:too|also|as well|please))*\W*$/iu

/** "And another one" after a question and its answer. */
const ANOTHER =
  /^\W*(?:(?:and|now|ok|add|can i add)\W+)*(?:another|one more|a second)(?: one| question)?(?: please)?\W*$/i
/** "Not green actually, black", "green was wrong, blue", and "no, two. Three is too tight". */
const NOT_THE_OLD =
  /^\W*(?:no\W+)?(?:not (?:\p{L}+ ?){1,3}|(?:the )?\p{L}+ (?:is|was|are|were) (?:wrong|ugly|bad|not (?:good|nice|right)))[,.;] *|[.,;] *(?:the |a |an )?\p{L}+ (?:is|was|are|were|looks?) (?:too|so|not|a bit)\b.*$/giu
const CHANGED_MIND = /\bchanged (?:my|our) minds?\b(?!.*,)/i
const KEEPS_ONE =
  /^\W*(?:(?:hm+|no|oh|ok|but|great|wait|please|actually)\W+)*(?:(?:keep|leave|except|not|but not|i want|i need) the|(?:the|my) (?=.*\b(?:stays?|can stay)\b)) ?(?:\p{L}+ ?){1,3}(?:back|though|please)?\W*$/iu
const NOT_THAT = /^\W*(?:(?:no|sorry|oh|oops|wait|hm+)\W+)*not the (?:\p{L}+ ?){1,2}\W*$/iu
/** "Now everything is orange, I only wanted the buttons". */
const ONLY_BUTTONS =
  /\b(?:only|just)(?: (?:i|wanted|want|meant|mean|for|on|in|the|my))* buttons\b|\bbuttons (?:only|alone)\b/i

const undone = (words: string) => (isHeard(words) ? 'Undo it' : undefined)

/** "No, just green" is said of what was spoken of. */
const COLOUR_ALONE = new RegExp(`^${ANY_COLOUR}\\W*$`, 'i')

/** "No wait, light" and "and a countdown" need nothing of what was said before. */
function namedInFull(message: string): string | undefined {
  const isOther = THINKS_AGAIN.test(message) && !POINTS_BACK.test(message) && !COLOUR_ALONE.test(withoutStart(message))
  if (isOther && isHeard(withoutStart(message))) return withoutStart(message)
  const [added] = ALSO_A.test(message) ? readSentence(message).places : []
  return added && isHeard(`Add a ${added.value}`) ? `Add a ${added.value}` : undefined
}

/** What was spoken of: "the buttons", and the section whose heading has other words now. */
export function subjectOf(words: string): string | undefined {
  const [, heading] = /^Change the text .+ (?:to|into) ["“]([^"“”]+)["”]\W*$/i.exec(words) ?? []
  if (heading) return `“${heading}” section`
  if (OF_BORDERS.test(words)) return 'borders of the product cards'
  return partIn(ofWhole(words)) ?? (/^Announce /.test(words) ? 'announcement' : undefined)
}

/** "Put a frame around the products". */
const OF_BORDERS = /\b(?:borders?|frames?)\b.*\b(?:cards|products)\b|\b(?:cards|products)\b.*\b(?:borders?|frames?)\b/i
/** "Make the text on the header white" speaks of the header, and "the corners of the buttons" of these. */
export const ofWhole = (words: string) =>
  words.replace(/\b(?:texts?|letters|words|writing|corners) (?:on|in|of) (?=the )/i, '')

/** "I like it, can the buttons match" after a new look, "the tabs should match" after a green header. */
function matching(message: string, words: string): string | undefined {
  const part = partIn(MATCHES.exec(message)?.[1] ?? '')
  const like = subjectOf(words)
  const alike = [like, 'app'].map((other) => `Make the ${part} the same colour as the ${other}`)
  return part && part !== like ? alike.find(isHeard) : undefined
}
const MATCHES =
  /^(?:[^,.;!]{0,25}[,.;!] *)?(?:(?:and|now|but|ok|please|can|could|make|let|i want|should) )*((?:the|my) [\p{L} ]{3,25}?) (?:(?:should|must|could|can|to|also) )*match(?:ing)?(?: (?:it|that|this|them|too|as well|now|please|with (?:it|that)))*[\s.!?]*$/iu

/** "Make it round" after a wish for the buttons. */
function pointingBack(message: string, words: string): string | undefined {
  const said = withoutStart(message)
  // "Same green as the buttons" after a wish for the header.
  const [, like] =
    /^(?:(?:in|use|make it|with) )?(?:the )?same \p{L}+ (?:as|like) the ([\p{L} ]+?)\W*$/iu.exec(said) ?? []
  const alike = `Make the ${partIn(words)} the same colour as the ${like}`
  if (like && partIn(words) !== partIn(like) && isHeard(alike)) return alike
  const part = subjectOf(words)
  // "No text there" would lose its first word with the start.
  const pointed = THERE.test(message) ? message.replace(THERE, ' in it') : said.replace(WITH_TEXT, '$1 on it')
  // "And the text white" after a red announcement.
  const [, letters, colour] = TEXT_TOO.exec(said) ?? []
  const inColour = `Make the ${letters} on the ${part} ${colour}`
  if (letters && part === 'announcement' && isHeard(inColour)) return inColour
  const named = pointed.replace(POINTS_BACK, `$1the ${part}`)
  if (!part || named === said || SAYS_ALL.test(message)) return undefined
  // "Make it white" is said of the search bar, whether it can be or not.
  if (WITH_TEXT.test(said) || MAKES_BOLD.test(said) || MAKES_COLOURED.test(readSentence(said).symbols.join(' ')))
    return named
  return isHeard(named) && !isOffered(message) ? named : undefined
}

/** "No words there" after the tab bar. */
const THERE = / (?:up |down |on |in )?there(?: please)?[\s.!]*$/i
/** "With white letters" after "a red announcement". */
const WITH_TEXT = /^with (\p{L}+ (?:texts?|letters|words|writing|numbers))$/iu
const TEXT_TOO = new RegExp(`^(?:make )?the (text|letters|words|writing) (?:in )?(${ANY_COLOUR})\\W*$`, 'i')
const MAKES_BOLD = /^(?:make|can|could) (?:it|them|that|those) (?:be )?(?:bold|italics?|underlined)\W*$/i
const MAKES_COLOURED =
  /^(?:make|turn|paint|colour|can|could|want) (?:it|them|that|those) (?:be |in )?\{colour\}(?: please| then| instead)*$/

/** "Now the same for the tab bar", "no, blue": the wish before with another part, colour or page. */
function withOthers(message: string, words: string): string | undefined {
  // The reviews don't get the name that the products have now.
  if (GIVES_NAME.test(words)) return undefined
  // "The reviews" aren't to be hidden by "and in the reviews too".
  if (TAKES_AWAY.test(words) && /\b(?:in|on|from|at) (?:the|my) /i.test(message)) return undefined
  const { symbols, places } = readSentence(
    message
      .replace(NOT_THE_OLD, '')
      .replace(SAME_COLOUR, 'same')
      .replace(NAMES, 'the product names')
      .replace(AT_THE_END, (at, end) => own(BARS, `${partIn(words)} ${end.toLowerCase()}`) ?? at),
  )
  const isOther = symbols.every((symbol) => symbol.startsWith('{') || BESIDE.has(symbol))
  // "Icons yellow" says all of it.
  if (places.length > 1 && isHeard(message)) return undefined
  // "For the bottom bar too" after two colours: a bar has one.
  const colours = readSentence(words).places.filter(({ kind }) => kind === 'colour')
  const second = colours.length === 2 && places[0]?.kind === 'part' ? ` and ${colours[1]?.said}` : ''
  const kinds = new Set(places.map(({ kind }) => kind))
  if (!isOther || kinds.size !== places.length || STAYS.test(message)) return undefined
  // "No hearts" is a wish of its own, and "no, the hearts" goes on.
  if (places[0]?.kind === 'part' && /^\W*(?:(?:and|but|also|ok|then)\W+)*no (?!the |my )\p{L}/iu.test(message))
    return undefined
  const before = readSentence(words).places
  // "The headings" were spoken of already.
  if (places.every(({ kind, value }) => before.some((place) => place.kind === kind && place.value === value)))
    return undefined
  let wish = words.replace(second, '')
  for (const { kind, value } of places) {
    const old = before.find((place) => place.kind === kind)
    if (!old) return undefined
    wish = wish.replace(new RegExp(old.said, 'gi'), value)
  }
  if (wish === words) return undefined
  // "And the prices too" after lighter buttons wants their colour.
  const alike = `Make the ${partIn(wish)} the same colour as the ${partIn(words)}`
  return /\b(?:dark|light)er\b/i.test(words) && !isHeard(wish) && isHeard(alike) ? alike : wish
}

const GIVES_NAME = /^(?:change (?:the text|["“])|call|rename|let .+ say) /i

/** The same wish in another way. */
function otherwise(message: string, words: string): string | undefined {
  const said = withoutStart(message).replace(/[\s.!]+$/, '')
  return (
    otherSize(said, words) ??
    otherEnd(said, words) ??
    otherSide(said, words) ??
    nextInOrder(message, words) ??
    otherPlace(said, words) ??
    otherWords(said, words) ??
    otherSite(said, words)
  )
}

/** "No, smaller", "stop, that's too dark". */
function otherSize(said: string, words: string): string | undefined {
  const [, size] = /^(?:not (?:that|so|as)|(?:way |far )?too) (\p{L}+)$/iu.exec(said) ?? []
  // "Too dark" after dark blue buttons wants another shade of them.
  const isShade = readSentence(words).places.some(({ kind }) => kind === 'colour')
  if (size && !isShade && new RegExp(`\\b${size}(?:\\w?er)?\\b`, 'i').test(words))
    return turned(words, STEPS) ?? undone(words)
  if (!/^\p{L}+er$/iu.test(said)) return undefined
  if (new RegExp(`\\b${said}\\b`, 'i').test(words)) return words
  return turned(words)?.includes(said.toLowerCase()) ? turned(words) : undefined
}

/** "Not midnight, 6 pm" after a countdown. */
function otherEnd(said: string, words: string): string | undefined {
  const [, time, day] = partIn(words) === 'countdown' ? (OTHER_END.exec(said) ?? []) : []
  return time ? `Let the countdown end at ${time}` : day && `Let the countdown end on ${day}`
}
const OTHER_END = new RegExp(
  `^(?:not [\\w ]+[,.;] )?(?:(?:it|that|should|must|ends?|make it|rather|but|only|at|on|until|till?|to) )*(?:(${TIME})|${MOMENT})$`,
  'i',
)

/** "No, below" after "above the questions". */
function otherSide(said: string, words: string): string | undefined {
  const [, side = ''] = /^(?:to the |on the )?(\p{L}+)(?: (?:it|them|that))?$/iu.exec(said) ?? []
  const pair = SIDES.find((sides) => sides.some((one) => one === side.toLowerCase()))
  const turnedTo = pair && turned(words, [pair])
  return turnedTo && new RegExp(`\\b${side}\\b`, 'i').test(turnedTo) && isHeard(turnedTo) ? turnedTo : undefined
}

/** "Then the products" after "reviews first". */
function nextInOrder(message: string, words: string): string | undefined {
  const next = NEXT.exec(message)?.slice(1).find(Boolean) ?? ''
  const below = `Put the ${partIn(next)} below the ${partIn(words)}`
  return next && /^(?:move|put) /i.test(words) && partIn(next) && isHeard(below) ? below : undefined
}
const NEXT =
  /^\W*(?:and )?(?:then|next|after that|below that|followed by) (.+)$|^\W*(?:and |then )*(.+?) (?:after|below|under) (?:it|that|them|those)(?: please)?\W*$/i

/** "Actually to the bottom", "a bit higher". */
function otherPlace(said: string, words: string): string | undefined {
  const [, place = ''] = AT_PLACE.exec(said.replace(/\bon top\b/i, 'at the top')) ?? []
  const there = `Move the ${partIn(words)} to the ${place.toLowerCase() === 'bottom' ? 'end' : place.toLowerCase()}`
  if (place && partIn(words) && isHeard(there)) return there
  const [, where, beside = ''] =
    /^((?:right |just )?(?:under|below|above|over|before|after)) (.+?)(?: please)?$/i.exec(said) ?? []
  const besideIt = `Put the ${partIn(words)} ${where} the ${partIn(beside)}`
  if (where && partIn(words) && partIn(beside) && isHeard(besideIt)) return besideIt
  const [, step] = A_STEP.exec(said) ?? []
  const moved = `Move the ${partIn(words)} ${/^(?:lower|down)$/i.test(step ?? '') ? 'down' : 'up'}`
  return partIn(words) && step && !/er\b/i.test(words) && isHeard(moved) ? moved : undefined
}

const AT_PLACE =
  /^(?:i said |back |right |all the way |with it |put it |move it )*(?:to|at|in) the (?:very )?(top|bottom|end|middle)(?: of (?:the|my) (?:home ?)?(?:page|screen|app))?(?: with (?:it|that|them)| please| again)*$/i
const A_STEP =
  /^(?:(?:not (?:there|so high|so low))\W+)?(?:a bit |a little |one |further )*(lower|down|higher|up)(?: up| down)?(?: please)?$/i

/** "Also on the product page" after the ratings on the cards were hidden. */
function onThatPage(message: string, words: string): string | undefined {
  const [page] = readSentence(message).places
  if (page?.kind !== 'page' || !ALSO_THERE.test(message) || ONLY.test(message)) return undefined
  const there = `${words.replace(/ (?:on|in|from) the (?:product )?cards$/i, '')} on the ${page.value} page`
  return isHeard(there) ? there : undefined
}

/** "Make the text white" after black buttons: on light pages nobody could read that elsewhere. */
function lettersOn(message: string, words: string): string | undefined {
  const ink = PALE_TEXT.exec(withoutStart(message))?.slice(1).find(Boolean) ?? ''
  const there = `Make the text on the ${partIn(words)} ${ink}`
  const isColoured = readSentence(words).places.some(({ kind }) => kind === 'colour')
  return ink && isColoured && isHeard(there) ? there : undefined
}
const PAPER = Object.keys(PAPERS).join('|')
const PALE_TEXT = new RegExp(
  `^(?:(?:make|the|with|and|in) )*(?:(?:text|letters|words|writing) (?:in )?(${PAPER})|(${PAPER}) (?:text|letters|words|writing))(?: please)?\\W*$`,
  'i',
)

/** "Icons white" after the tab bar: those at the top have to be named. */
function inTabBar(message: string, words: string): string | undefined {
  const there = partIn(words) === 'tab bar' ? message.replace(ONLY_ICONS, '$1the tab bar icons') : message
  if (there === message) return undefined
  const alike = words.replace(/\btab bar\b/i, 'tab bar icons')
  return [there, ...(ICONS_TOO.test(message) ? [alike] : [])].find(isHeard)
}
const ICONS_TOO = /^\W*(?:(?:and|also|now)\W+)*(?:the )?icons(?: (?:too|also|as well|please))*\W*$/i
const ONLY_ICONS = /^((?:(?!\b(?:cart|app|search|top)\b).)*?)\b(?:the )?icons\b(?! (?:at|in|on) )/i

const ALSO_THERE =
  /^\W*(?:(?:and|but|no|now|please|can you|do|it|that|this|them|the same) )*(?:also |too |as well |only |just )?(?:on|in|for|at) (?:the |my )?(?:\p{L}+ ?){1,3}(?: (?:too|as well|also|please))*[\s.!]*$/iu

/** "Too yellow", "not that pink": which colour instead, they have to say. */
function lessOfColour(message: string, words: string): string | undefined {
  const { symbols, places } = readSentence(message)
  if (!TOO_COLOURFUL.test(symbols.join(' '))) return undefined
  const part = subjectOf(words)
  if (part === 'background') return 'Change the background'
  const isOfPart = part && !IN_MAIN_COLOUR.test(part) && isHeard(`Make the ${part} green`)
  return isOfPart ? `The ${part} in another colour than ${places[0]?.value}` : 'Change the colours'
}

const IN_MAIN_COLOUR = /^(?:buttons|colours|icons)$/
const TOO_COLOURFUL =
  /^(?:(?:hm|no|oh|but|that|it|is|now|a|bit|way|far|much|still|looks?) )*(?:too|not(?: so| that| as)?|less) \{colour\}(?: now)?$/

/** "Only four of them" after a section with products. */
function otherCount(message: string, words: string): string | undefined {
  const [, count = ''] = COUNT_ALONE.exec(message) ?? []
  const part = partIn(words) ?? ''
  const counted =
    part === 'categories'
      ? `Show only ${count.toLowerCase()} categories`
      : `Show ${count.toLowerCase()} products in the ${part}${/ section$/.test(part) ? '' : ' section'}`
  return count && isHeard(counted) ? counted : undefined
}

/** "And show more of them" after the categories. */
function moreOfThem(message: string, words: string): string | undefined {
  if (!MORE_OF_THEM.test(message)) return undefined
  // "Show three products in the bestsellers section" names the section last.
  const part = readSentence(words).places.findLast(({ kind }) => kind === 'part')?.value ?? ''
  const wish =
    part === 'categories'
      ? 'Show more categories'
      : `Show more products in the ${part}${/ section$/.test(part) ? '' : ' section'}`
  return isHeard(wish) ? wish : undefined
}
const MORE_OF_THEM =
  /^\W*(?:(?:and|but|also|now|please|can you|can it|i want|i need)\W+)*(?:(?:show|add|have|put|see|display) )?more (?:of (?:them|those|these)|products|items|things)(?: there| in it| please)*\W*$/i

const COUNT_ALONE =
  /^\W*(?:(?:and|but|only|just|max(?:imum)?|no more than|rather|please|show|with|make it|make that) )*(\d{1,2}|one|two|three|four|five|six|seven|eight|nine|ten)(?: (?:of (?:them|those|these)|products|pieces|things|items)\b)?(?:,? (?:please|pls|is enough|are enough|only|max|will do))*\W*$/i

/** "Ugh, that's even darker" after a wish for lighter buttons. */
function worse(message: string, words: string): string | undefined {
  const [, how = ''] = GOT_WORSE.exec(message) ?? []
  const opposite = how && turned(how)
  const wish = `Make the ${partIn(words)} ${opposite}`
  return opposite && isHeard(wish) ? wish : undefined
}

const GOT_WORSE =
  /^\W*(?:(?:ugh|no|oh|but|hm+|omg|wait|now|what)\W+)*(?:that|it|they|this|those)(?:'?s| is| are|'re| looks?| got| became)(?: now| just)? (?:even|only) (\p{L}+er)(?: now| than before)?\W*$/iu

/** "A bit darker" after "make the buttons orange", "something more elegant" after "I don't like the font". "Dark" is the app. */
function ofThatPart(message: string, words: string): string | undefined {
  const said = withoutStart(message)
  const spokenOf = subjectOf(words)
  if (spokenOf && OTHER_ONE.test(said) && !IS_PRAISE.test(message) && !/^add /i.test(words))
    return `Change the ${spokenOf}`
  const [, excess = ''] = STILL_SO.exec(message) ?? TOO_MUCH.exec(said) ?? []
  const alone = TRAIT_ALONE.exec(said)?.[1]
  const trait = own(REMEDIES, excess.toLowerCase()) ?? own(SHADES, alone?.toLowerCase() ?? '') ?? alone
  const part = WEIGHT.test(trait ?? '') && partIn(words) === 'font' ? 'text' : subjectOf(words)
  // Stronger colours are no dark app.
  const isShade = excess.toLowerCase() === 'pale' || own(SHADES, alone?.toLowerCase() ?? '') !== undefined
  if (isShade && (!part || part === 'colours')) return 'Change the colours'
  const [, colour = ''] = BACKGROUND.exec(said) ?? []
  const paper = `Make the ${part} ${colour}`
  if (colour && part && isHeard(paper)) return paper
  const wish =
    trait && part && tellingWords(trait).length > 0
      ? [`Make the ${part} ${trait}`, `A ${trait} ${part}`].find(isHeard)
      : undefined
  const shade = wish ? undefined : otherShade(trait, words)
  if (shade) return shade
  // "Bigger" is said of the hearts, whether they can be or not.
  if (!wish && part && /^\p{L}+er$/iu.test(trait ?? '') && isStep(trait ?? '')) return `Make the ${part} ${trait}`
  // "Too fancy" after a new look.
  return wish ?? (excess && !own(REMEDIES, excess.toLowerCase()) && !part ? undone(words) : undefined)
}

/** "More" after a light green background. */
function strongerShade(part: string | undefined, words: string): string | undefined {
  const shade = `Make the ${part} a little darker`
  return part && readSentence(words).places.some(({ kind }) => kind === 'colour') && isHeard(shade) ? shade : undefined
}

/** "Lighter" after "make the tab bar dark green", which knows shades only by their names. */
function otherShade(trait: string | undefined, words: string): string | undefined {
  const step = own({ darker: -1, lighter: 1 }, trait?.toLowerCase() ?? '')
  const [said = '', shade = '', colour = ''] = /\b(dark |light )?(\p{L}+)$/iu.exec(words) ?? []
  const next = step && NAMED_SHADES[NAMED_SHADES.indexOf(shade.toLowerCase()) + step]
  if (next === undefined || readSentence(said).places[0]?.kind !== 'colour') return undefined
  const wish = words.replace(said, next + colour)
  return isHeard(wish) ? wish : undefined
}
const NAMED_SHADES = ['dark ', '', 'light ']
/** "Can I have other ones?" after "the icons at the bottom are ugly". */
const OTHER_ONE =
  /^(?:(?:can|could|may) (?:i|we|you) |(?:i|we)(?:'d| would)? |have |get |want |like |need |give me |use |make (?:it|them) )*(?:an? )?(?:other|another|different|nicer|better|prettier|new)(?: ones?)?(?: please)?[\s.!?]*$/i

/** "Bolder" after a new font wants no other font. */
const WEIGHT = /^(?:bold|thick|thinn)er$/i

/** "That's nicer" asks for nothing. */
const IS_PRAISE = /\b(?:that|it|this|much|looks?)(?:'?s| is)? (?:\p{L}+ )?(?:nicer|better|prettier)\b/iu

/** "Not so bright" after "make the buttons red". */
const TOO_MUCH =
  /^(?:(?:make|turn) (?:it|them|that) )?(?:a (?:bit|little) |slightly |much )*(?:not (?:so|that|as|quite so|too)|(?:way |far |much )*too|less) (\p{L}+)(?: now| please)?[\s.!]*$/iu

/** "With a beige background" after the reviews were moved. */
const BACKGROUND = /^(?:with |on |give (?:it|them) )?an? ((?:\p{L}+ )?\p{L}+) background(?: please)?\W*$/iu
/** What is said of colours beside "darker" and "lighter". */
const SHADES: Readonly<Record<string, string>> = {
  stronger: 'darker',
  deeper: 'darker',
  richer: 'darker',
  paler: 'lighter',
  fainter: 'lighter',
}

/** "It's still small" after it was made bigger. */
const STILL_SO = /\bstill (?:so |too |very |quite |a bit )*(small|tiny|big|large|dark|light|bright)\W*$/i
const TRAIT_ALONE =
  /^(?:(?:make|want|i'?d like|i want|with|in|give me|something|anything|one|it|them|more|an?|that is|that's|(?:they|it|those) (?:is|are) not(?: really)?|(?:they|it) (?:isn't|aren't)) )*(?!(?:dark|light|there|here|done|another|other)\b)(\p{L}{3,})(?: (?:ones?|please|then|now|maybe|perhaps|again|instead|too|also|as well|than (?:that|this)|(?:would|could) be (?:good|nice|great|lovely|cool|better)))*[\s.!?]*$/iu

export const withoutStart = (message: string) =>
  message.replace(new RegExp(START, 'i'), '').replace(/,? (?:sorry|thanks|thank you)[\s.!]*$/i, '')

/** "Make it round". What stands in quotes or after a colon is for customers, and "this week" names a time. */
export const POINTS_BACK =
  /^((?:"[^"]*"|“[^”]*”|:(?=\S)|[^"“:])*?)\b(?:(?:their|its) (?:names?|titles?|words?|texts?|letters)|it|they|them|that|those|these|this(?! (?:week|month|year|weekend|season|spring|summer|autumn|winter|christmas|morning|evening|time)\b))\b(?!')(?: (?:new |little )?(?:line|bar|row|part|section|strip|note|sign|thing|one)\b)?/i

/** "Move it up" and "call it Green friends" after a section was added. */
export function aboutSection(message: string, { words, section, other, wrote }: Earlier): string | undefined {
  if (section && other && SWAPS.test(message))
    return `Swap the “${inShort(section)}” section and the “${inShort(other)}” section`
  const name = inShort(wrote || section)
  const called = `the “${name}” ${wrote && GOES.test(message) ? 'line' : 'section'}`
  const [, place] = wrote ? (PLACE_ALONE.exec(message) ?? []) : []
  if (place) return `Move ${called} ${/^\w+er$/.test(place) ? place : `to the ${place}`}`
  const pointed = message.replace(POINTS_BACK, (_, before) => `${before}${called}`)
  const isOfColour = NAMES_INK.test(message) && readSentence(message).places.some(({ kind }) => kind === 'colour')
  const itsText = isOfColour ? `the text of ${called}` : called
  const [, ink = ''] = wrote ? (INK.exec(withoutStart(message)) ?? []) : []
  if (ink) return `Make the text of ${called} ${ink}`
  const named = wrote && pointed === message ? message.replace(THE_TEXT, itsText) : pointed
  // "And after that the categories" puts those below it, or below what was put there since.
  const next = partIn(NEXT.exec(message)?.slice(1).find(Boolean) ?? '')
  const below = `Put the ${next} below ${called}`
  if (name && next && isHeard(below)) return /^(?:Move|Put) /.test(words) ? undefined : below
  if (!name || named === message) return undefined
  if (isHeard(named)) return named
  // "Move it below the coffee beans": they can only be another section.
  const beside = named.replace(BESIDE_ONE, '$1 the “$2” section')
  return beside !== named &&
    !partIn(named.replace(BESIDE_ONE, '')?.replace(/[“"].*?[”"] section/, '')) &&
    isHeard(beside)
    ? beside
    : undefined
}

/** After two were added. */
const SWAPS =
  /^\W*(?:(?:no|now|ok|and|please|actually|can you)\W+)*(?:swap|switch) (?:them|those|these|the two|both)(?: round| around| please)*\W*$/i
/** Of several lines in a section only the one that is spoken of goes. */
const GOES = /\b(?:hide|remove|delete|take)\b/i
const NAMES_INK = /\b(?:texts?|letters|words|writing)\b/i
/** "With white letters" after an announcement. */
const INK = new RegExp(`^(?:with |in )?(${ANY_COLOUR}) (?:letters|text|words|writing)(?: please)?\\W*$`, 'i')
/** "On top please" after a text was written. */
const PLACE_ALONE =
  /^\W*(?:(?:no|and|actually|maybe|please|rather|a bit|a little|further|right)\W+)*(?:(?:to|at|on)(?: the)?(?: very)? )?(top|bottom|end|higher|lower)(?: of (?:the|my) (?:home ?)?page| please| instead)*\W*$/i
/** "Center the text" after one was written. */
const THE_TEXT = /(?<!["“][^"”]*)\bthe (?:new )?(?:text|line|words|sentence|writing)\b/i
const BESIDE_ONE =
  /^(\W*(?:move|put) .+? (?:above|below|under|over|before|after)) (?:the |my |our )?(?!.*\bsection\b)([\p{L} ]{3,40}?)(?: please)?\W*$/iu

/** "Yes, like that" wants nothing new, and "call it Bag instead of Cart" says what is meant. */
const SAYS_ALL = /\blike (?:it|that|this|them)\b|\binstead of\b/i

/** "Make it dark" is offered for the whole app. */
const isOffered = (message: string) => LIGHT_WISHES.some(({ like }) => like.includes(message))

/** "Make the prices smaller" for who wants bigger texts, but no bigger prices. */
export function oppositeFor(words: string, part: string): string | undefined {
  const opposite = TAKES_AWAY.test(words)
    ? `Show the ${part} again`
    : turned(words)?.replace(partIn(words) ?? words, part)
  return opposite && partIn(opposite) === part && isHeard(opposite) ? opposite : undefined
}

function turned(words: string, pairs: readonly (readonly [string, string])[] = OPPOSITES): string | undefined {
  for (const [one, other] of pairs) {
    for (const [from, to] of [
      [one, other],
      [other, one],
    ] as const) {
      const said = new RegExp(`\\b${from}\\b`, 'i')
      if (said.test(words)) return words.replace(said, to)
    }
  }
  return undefined
}

/** What was changed on all pages is on that one too. */
export function isThereToo(message: string, { words, isEverywhere }: Earlier): Reply | undefined {
  const page = readSentence(message).places.find(({ kind }) => kind === 'page')
  if (!page || !isEverywhere || !(SAME.test(message) || ALSO_THERE.test(message))) return undefined
  const { places } = readSentence(words)
  if (places.some(({ kind }) => kind === 'page')) return undefined
  if (ONLY.test(message))
    return { text: `I can’t do that on the ${page.value} page alone: it holds for all pages.`, options: ['Undo it'] }
  return places.some(({ value }) => ON_CARDS.test(value))
    ? {
        text: `That belongs to the product cards, wherever they stand. What else the ${page.value} page shows, I leave as it is.`,
        options: page.value === 'product' ? ['How can the product page look better?'] : [],
      }
    : { text: `The last change holds for all pages, so the ${page.value} page has it already.` }
}

const ONLY = /\b(?:only|just)\b/i
const ON_CARDS = /card|price|product (?:names|pictures)|badge/

export const TAKES_AWAY = /^(?:hide|remove) /i

const FIRST = ['first|1st|former|top|left', 'second|2nd|middle', 'third|3rd']

/** "Ok then smaller" chooses the one offer that is about smaller things. */
export function sayingThat(options: readonly string[], message: string): string | undefined {
  const choice = message.replace(/\b(?:ones?|then|yes|yeah|ok|okay)\b/gi, '').trim()
  const said = tellingWords(choice)
  if (said.length === 0 || said.length > 2 || REFUSES_ONE.test(choice) || /\?|(?:\S+\s+){4}\S/.test(choice))
    return undefined
  const found = options.filter((option) => said.every((word) => tellingWords(option).includes(word)))
  return found.length === 1 && options.length > 1 ? found[0] : undefined
}

/** "Not that pink" chooses nothing pink, and "the sale is over" no “Sale ends in”. */
const REFUSES_ONE = /\b(?:not|too|less|over)\b/i

/** "The second one", "the header" or "number 2" after several offers. */
export function chosenOf(options: readonly string[], message: string): string | undefined {
  const said = message
    .toLowerCase()
    .replace(/[^\p{L}\p{N}\s]/gu, ' ')
    .trim()
  if (!said || said.split(/\s+/).length > 5) return undefined
  const ordinal = FIRST.findIndex((word) =>
    new RegExp(
      `^(?:the |number |option |take |use |pick |choose |i like |change |yes |ok |please |do |try |and |now |then )*(?:${word})(?: one| option| step)?(?: please)?$`,
    ).test(said),
  )
  const number = /^(?:number |option |nr |no )?([1-4])$/.exec(said)?.[1]
  const last = /^(?:the |take )*(?:last|latter)(?: one)?(?: please)?$/.test(said) ? options.length : 0
  const at = ordinal + 1 || Number(number ?? last)
  if (at > 0) return options[at - 1]
  const meant = message.replace(NOT_THE_OLD, '')
  const { symbols, places } = readSentence(meant)
  if (REFUSES_ONE.test(meant)) return undefined
  if (places.length === 0 || !symbols.every((symbol) => symbol.startsWith('{') || BESIDE.has(symbol))) return undefined
  const found = options.filter((option) => {
    const there = readSentence(option).places
    return places.every(({ kind, value }) => there.some((other) => other.kind === kind && other.value === value))
  })
  // "With the banner" chooses none of "Make it dark" and "Hide the banner".
  const isRisky = TAKES_AWAY.test(found[0] ?? '') && !options.every((option) => TAKES_AWAY.test(option))
  return found.length === 1 && !isRisky ? found[0] : undefined
}
