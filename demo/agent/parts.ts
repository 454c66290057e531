import { guessedIn, type Heard, tellingWords } from './hearing'
import { inOtherWords, withoutReasons } from './other-words'
import { isOpposite } from './refusals'
import { LIGHT_WISHES } from './wishes'
import { COLOUR_NAME } from './wishes/colour-names'

/** What can look different, by the names that merchants have for it. */
const PARTS: readonly (readonly [name: string, said: string])[] = [
  ['product page', 'product page'],
  ['checkout button', 'checkout(?: button)?'],
  ['search bar', 'search(?: bar| field| box)?|magnifying glass'],
  ['tab bar', 'tab bar|bottom bar|tabs|menu'],
  [
    'icons in the header',
    '(?:cart|basket|search|bell|header|top)? ?(?:(?<!app )icons?|symbols?|thing)|(?:the|my) (?:cart|basket)(?=.*(?:find|see|visible|big))',
  ],
  ['header', 'header|top bar'],
  ['logo', 'logo|emblem'],
  ['hearts on the cards', '(?:wishlist |little )?hearts?'],
  ['product names', '(?:product|item) (?:names?|titles?)|names? of (?:the |my )?(?:products?|items?)'],
  ['brand on the cards', '(?:vendor|brand|supplier|manufacturer)(?: names?)?'],
  ['prices', 'prices?'],
  ['ratings on the cards', 'ratings?|stars'],
  ['product pictures', 'pictures?|photos?|images?'],
  ['buttons', '(?:\\p{L}+[- ])?buttons?'],
  ['headings', 'headings?|headlines?|titles?'],
  ['text', 'texts?|letters|font size|writing|words'],
  ['banner', 'banners?|hero|slider'],
  ['countdown', 'countdown|timer'],
  ['announcement', 'announcement(?: bar)?|notice'],
  ['bestsellers', 'best[- ]?sellers?'],
  ['categories', 'categor(?:y|ies)|collections?'],
  ['reviews', 'reviews?|testimonials?'],
  ['questions', 'questions|faqs?'],
  ['promises', 'promises|badges'],
  ['snow', 'snow(?:flakes)?'],
  ['confetti', 'confetti'],
  ['animations', 'animations?|movements?'],
  ['shadow from the product cards', 'shadows?'],
  ['product cards', 'cards?|tiles'],
  ['products', 'products?|items'],
  ['background', 'background'],
  ['font', 'fonts?|typeface'],
  ['colours', 'colou?rs'],
]

const HIDE = 'Hide the *'
const SHOW = 'Show the * again'

/** What is to happen to it, and how one asks for that. Complaints ask for the opposite of what they name. */
const CHANGES: readonly (readonly [asked: string, said: string])[] = [
  [
    'Make the * smaller',
    '(?:way |far |much )?too (?:big|large|huge|wide)|less (?:big|large|tall|high|prominent|visible|obvious|loud)|too (?:tall|high)|smaller|flatter|shorter|slimmer|thinner|narrower|shrink|takes? (?:up )?(?:too much|so much|half|most)',
  ],
  [
    'Make the * bigger',
    "(?:way |far |much )?too (?:small|tiny|little)|bigger|larger?|taller|(?<!up )higher(?! up)|wider|enlarge|tiny|stands? out|easier to \\p{L}+|(?:can't|cannot|can not|hard to|difficult to|nobody|never|don't) (?:see|find|read|notice|spot)s?|overlook\\p{L}*|(?<!less )(?:more )?(?:visible|prominent|obvious|noticeable)|pops?(?!-)|gets? lost",
  ],
  ['Make the * less round', '(?:too|less|not so) round(?:ed)?|straighter|more square'],
  ['Make the * rounder', 'rounder|rounded|softer|round'],
  ['Make the * bold', 'bolder|bold|thicker|stronger'],
  ['Make the * square', 'square'],
  [
    'Change the *',
    "(?:is|are|looks?|feels?|seems?) (?:a bit |way |far |so |really )?(?:too )?(?:playful|boring|serious|ugly|odd|wrong|old|dull|plain|heavy|childish|dated|strange)|(?:don't|do not) like|another|different|other|replace|change",
  ],
  [
    HIDE,
    "hide|remove|delete|get rid of|without|no(?: more)?|(?:don't|do not|never) (?:want|need|like|use)|hate|annoying|can (?:it|that|they) go(?! (?:on|to|in|up|down)(?!\\p{L}))|(?:take|get|turn|switch|throw|kick)s?(?! cut )(?= .*(?:off|of|away|out)(?!\\p{L}))|not show",
  ],
  [SHOW, 'show(?=.* (?:again|back))|bring|where (?:is|are|did)|missing|gone|disappeared|vanished'],
  ['Move the * to the top', '(?:to|at|on) the (?:very )?top|first|further up|higher up|up higher|above everything'],
  ['Move the * to the end', '(?:to|at|on) the (?:very )?(?:bottom|end)|last|further down|lower down'],
  ['Put the * in the middle', 'cent(?:re|er)(?:ed)?|in the middle'],
  ['Put the * on the left', '(?:on|to) the left'],
  ['More room between the *', 'more (?:room|space|air|distance)|squashed|squeezed|cramped|too (?:close|near|tight)'],
  ['Less space between the *', 'less (?:room|space)|closer together|too much (?:room|space)'],
  ['Make the * #', `${COLOUR_NAME}`],
  ['Make the * darker', 'darker|dark|too (?:light|bright|pale)'],
  ['Make the * lighter', 'lighter|brighter|too dark'],
]

const finder = (rows: readonly (readonly [string, string])[]) => {
  const all = rows.map(([name, said]) => [name, new RegExp(`(?<!\\p{L})(?:${said})(?!\\p{L})`, 'giu')] as const)
  /** From the longest to the shortest; a word counts once. */
  return (message: string) => {
    const found = all.flatMap(([name, pattern]) =>
      [...message.matchAll(pattern)].map(({ 0: said, index }) => ({ name, said: said.trim(), from: index })),
    )
    const taken: { from: number; to: number }[] = []
    return found
      .toSorted((a, b) => b.said.length - a.said.length)
      .filter(({ from, said }) => {
        const to = from + said.length
        const isFree = taken.every((other) => to <= other.from || from >= other.to)
        if (isFree) taken.push({ from, to })
        return isFree && said !== ''
      })
      .toSorted((a, b) => a.from - b.from)
  }
}
let finders: { parts: ReturnType<typeof finder>; changes: ReturnType<typeof finder> } | undefined

interface Plain {
  /** What the message may ask for, the likeliest first, in sentences that a wish fulfils. */
  sentences: string[]
  /** One part, one change and nothing else is said. */
  isClear: boolean
}

const BESIDE = /\b(?:below|under|underneath|beneath|above|behind|beside|next to) (?:the |my |our )?$/i

/** The first part that a message names. */
export function partIn(message: string): { name: string; said: string } | undefined {
  finders ??= { parts: finder(PARTS), changes: finder(CHANGES) }
  return finders.parts(message)[0]
}

/** What is to happen, in the words of the message. */
export function changeIn(message: string): { name: string; said: string } | undefined {
  finders ??= { parts: finder(PARTS), changes: finder(CHANGES) }
  return finders.changes(message)[0]
}

/** "Cart icon bigger": a part, what is to happen to it, and nothing else. */
export function clearlySaid(message: string): Heard[] | null {
  const clear = [message, withoutReasons(inOtherWords(message))].map(saidIn).find(({ isClear }) => isClear)
  return clear ? guessedIn(LIGHT_WISHES, clear.sentences[0] ?? '') : null
}

/** The parts and the changes that a message names, in whatever words. */
export function plainlySaid(message: string): Plain {
  const said = saidIn(message)
  return said.sentences.length > 0 ? said : saidIn(inOtherWords(message))
}

function saidIn(message: string): Plain {
  // Who asks why something is so does not want it so.
  if (/^\W*(?:why|if|who|when|where(?! (?:is|are|did) (?:the|my|our))|how many|do|does|did)\b/i.test(message))
    return { sentences: [], isClear: false }
  finders ??= { parts: finder(PARTS), changes: finder(CHANGES) }
  // "Everything below the products" is something else than the products.
  const parts = finders.parts(message).filter(({ from }) => !BESIDE.test(message.slice(0, from)))
  const changes = finders.changes(message)
  // "They show a name, I don't want that."
  const isUnwanted = changes.some(({ name }) => name === HIDE)
  const pairs = parts.flatMap((part) =>
    changes
      .filter(({ name }) => !(isUnwanted && name === SHOW))
      // Who does not like a thing may want another, or none.
      .flatMap((change) => [change, /\blike$/i.test(change.said) ? { ...change, name: HIDE } : []].flat())
      .map((change) => ({
        sentence: change.name.replace('*', part.name).replace('#', change.said.toLowerCase()),
        apart: Math.abs(change.from - part.from),
      })),
  )
  const sentences = [...new Set(pairs.toSorted((a, b) => a.apart - b.apart).map(({ sentence }) => sentence))].filter(
    (sentence) => !isOpposite(sentence, message) && guessedIn(LIGHT_WISHES, sentence)?.length === 1,
  )
  const rest = [...parts, ...changes].reduce((text, { said }) => text.replace(said, ' '), message)
  const isClear =
    parts.length === 1 && changes.length === 1 && !message.includes('?') && tellingWords(rest).length === 0
  return { sentences, isClear: isClear && sentences.length === 1 }
}
