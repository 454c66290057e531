import { own } from '#shared/records'
import { type Place, readSentence } from '../learning/traits'
import { hexOf, PAPERS } from '../wishes/colour-names'
import { isLike } from '../wishes/painting'

/** What a message says of colours, where it asks for nothing else. */
export interface SaidColours {
  /** Those that are wanted, and not those that are only seen. */
  colours: string[]
  parts: string[]
  /** For the letters on that part: "in red, and the words white". */
  ink: string
  /** The part whose colour shall be taken over. */
  like: string
  /** The parts that shall stay as they are. */
  kept: string[]
  /** The parts that were only told of. */
  told: string[]
  /** How many sentences want a colour: "she wants it red and I want it blue". */
  wishes: number
}

/** What is told beside the colours may be anything, and what is asked for has to speak of them alone. */
export function saidColours(message: string): SaidColours | undefined {
  const said: SaidColours = { colours: [], parts: [], ink: '', like: '', kept: [], told: [], wishes: 0 }
  let shade = ''
  let pairs = 0
  const [whole = '', like = ''] = SAME_AS.exec(message) ?? []
  for (const clause of message.replace(whole, ' ').split(CLAUSES)) {
    const { symbols, places } = readSentence(clause)
    const [parts, colours] = [valuesOf(places, 'part').filter((part) => part !== 'colours'), valuesOf(places, 'colour')]
    const text = symbols.join(' ')
    const [, than] = THAN.exec(text) ?? []
    if (than) shade = `${than} `
    else if (KEEPS.test(text)) said.kept.push(...parts)
    else if (TELLS.test(text) && !WANTS.test(text)) said.told.push(...parts)
    else if (OTHERWISE.test(text) || !symbols.every(speaksOfColour)) return undefined
    else if (parts.join() === 'text' && colours.length === 1) said.ink = colours[0] ?? ''
    else {
      said.parts.push(...parts)
      said.colours.push(...colours)
      if (colours.length > 0 && parts.length > 0) pairs += 1
      if (colours.length > 0 && WANTS.test(text)) said.wishes += 1
    }
  }
  // "Background black, buttons lime" are two wishes.
  if (pairs > 1) return undefined
  const parts = [...new Set(said.parts)]
  const colours = moreExactly(said.colours).map((colour) => (PLAIN_COLOUR.test(colour) ? shade + colour : colour))
  // "Dark brown letters, like chocolate" are those of the whole app.
  const inks = said.ink && parts.length === 0 ? moreExactly([said.ink, ...colours]) : []
  if (inks.length === 1) return { ...said, colours: inks, parts: ['text'], ink: '' }
  return {
    ...said,
    colours,
    // "Its background" and "the text at the top, the background red" name the part beside it.
    parts: parts.length > 1 ? parts.filter((part) => part !== 'background') : parts,
    // With a colour of its own, "like the page" only compares.
    like: colours.length > 0 ? '' : likeWhat(like),
  }
}

export const valuesOf = (places: readonly Place[], kind: string) =>
  places.flatMap((place) => (place.kind === kind ? place.value : []))

export const clausesIn = (message: string) => message.split(CLAUSES).filter((clause) => /\p{L}/u.test(clause))
const CLAUSES = /[,.;!?]+(?:\s+|$)|\s+(?:but|and)\s+|\s+(?=not (?:the|my|our|on|in|for) )/i

/** "Green, a quiet sage" and "dark brown, like coffee" name one colour twice. */
function moreExactly(colours: readonly string[]): string[] {
  const found: string[] = []
  for (const colour of colours) {
    const at = found.findIndex((one) => one === colour || isLike(codeOf(one), codeOf(colour)))
    if (at < 0) found.push(colour)
    else if (PLAIN_COLOUR.test(found[at] ?? '') || colour.startsWith('#')) found[at] = colour
  }
  return found
}
const codeOf = (colour: string) => own(PAPERS, colour) ?? hexOf(colour)
export const PLAIN_COLOUR = /^(?:red|orange|yellow|green|blue|purple|pink|brown|grey)$/

/** "But lighter than the page". */
const THAN = /^(?:(?:but|and|a|bit|little|much) )*(dark|light)er than\b/
const KEEPS =
  /^(?:(?:no+|but|and|i|said|meant|want|please|just) )*(?:not|never|without|no|keep|leave)\b|\b(?:stays?|(?:is|was|are|were) (?:(?:so|just|really) )?(?:good|perfect|fine|nice|lovely|great|ok|okay|right|beautiful))\b/
const TELLS =
  /^(?:.* )?(?:is|are|was|were|looks?|feels?|seems?)\b|^(?:\S+ )?(?:that|it|this|they) (?:(?:a|an|bit|so|too|very|rather|really|different|other) )*(?:\{colour\}|light|dark|bright|pale)(?: again| now)?$/
const WANTS =
  /\b(?:wants?|make|can|could|would|should|must|(?<!looks? |feels? )like|need|please|turn|give|paint|change|prefer|rather)\b/
/**
 * "Our colours are teal and gold" is one wish, "the grey text" says only which, and "warmer than this white" names none
 * that is wanted.
 */
const OTHERWISE =
  /\{(?!part|colour)|\{colour\} (?:with|or|on) (?:an? |some )?\{colour\}|\b(?:the|my|our|those|these) \{colour\} \{part\}|\bthan (?:\S+ )*\{colour\}/

/** "In the same green as the rest", "it must be like the letters of my name". */
const SAME_AS =
  /\b(?:(?:in |have |with )?(?:the )?same \p{L}+ (?:as|like)|(?:get|have|take|in) the colou?r of|like|match(?:ing)?(?: with)?) (?:the |my |our )(\p{L}[^,.;!?]*)/iu
export const comparesColours = (message: string) => SAME_AS.test(message)

function likeWhat(said: string): string {
  // Where it is written, the name of a shop has its main colour.
  if (/\b(?:rest|others?|app|everything|my name)\b/i.test(said)) return 'rest'
  const part = said && readSentence(`the ${said}`).places.find(({ kind }) => kind === 'part')?.value
  return part && /^(?:buttons|header|headings|text|background)$/.test(part) ? part : ''
}

const speaksOfColour = (symbol: string) => symbol.startsWith('{') || /^no+$/.test(symbol) || SMALL.has(symbol)
const SMALL = new Set(
  `a an the this that these those my our your it its them they one ones i we you he she us me all both whole everything app shop
  want wants need needs like likes love would should shall must can could may might be is are have has get let go
  in to into of on for with at as from by make turn give paint change use put do set take try see show
  please pls then now instead again also too maybe perhaps rather more very really quite just only simply even still
  bit little touch hint kind sort and or some something nice lovely good better look looks speak talk about mean meant said
  what how than actually well ok okay yes oh hm hmm wife husband partner sister mother daughter son friend
  below above lighter darker softer warmer vibe vibes tone tones`.split(/\s+/),
)
