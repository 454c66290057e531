import { own } from '#shared/records'
import { tellingWords } from '../hearing'
import { partIn, readSentence } from '../learning/traits'
import { REMEDIES } from '../reading/certainty'
import { OPPOSITES, subjectOf, turned, undone, withoutStart } from './earlier'
import { isHeard } from './other-words'

const isStep = (trait: string) => OPPOSITES.some((pair) => pair.some((one) => one === trait.toLowerCase()))

/** "I like it, can the buttons match" after a new look, "the tabs should match" after a green header. */
export function matching(message: string, words: string): string | undefined {
  const part = partIn(MATCHES.exec(message)?.[1] ?? '')
  const like = subjectOf(words)
  const alike = [like, 'app'].map((other) => `Make the ${part} the same colour as the ${other}`)
  return part && part !== like ? alike.find(isHeard) : undefined
}
const MATCHES =
  /^(?:[^,.;!]{0,25}[,.;!] *)?(?:(?:and|now|but|ok|please|can|could|make|let|i want|should) )*((?:the|my) [\p{L} ]{3,25}?) (?:(?:should|must|could|can|to|also) )*match(?:ing)?(?: (?:it|that|this|them|too|as well|now|please|with (?:it|that)))*[\s.!?]*$/iu

/** "Too yellow", "not that pink": which colour instead, they have to say. Who wants "a softer green" has said it. */
export function lessOfColour(message: string, words: string): string | undefined {
  const [, how = '', named = ''] = IN_A_SHADE.exec(withoutStart(message)) ?? []
  const step = own(SHADES, how.toLowerCase()) ?? 'lighter'
  const shade = how === 'brighter' ? `Make the ${named} stronger` : `Make the ${subjectOf(words)} ${step} ${named}`
  if (how && isHeard(shade)) return shade
  const { symbols, places } = readSentence(message)
  if (!TOO_COLOURFUL.test(symbols.join(' '))) return undefined
  const part = subjectOf(words)
  if (part === 'background') return 'Change the background'
  const isOfPart = part && !IN_MAIN_COLOUR.test(part) && isHeard(`Make the ${part} green`)
  return isOfPart ? `The ${part} in another colour than ${places[0]?.value}` : 'Change the colours'
}

const IN_A_SHADE =
  /^(?:(?:make|want|i|it|them|in|into|to|more|of|like|an?) )*(stronger|deeper|richer|paler|fainter|softer|gentler|brighter) (\p{L}+)(?: please| then| maybe)?[\s.!?]*$/iu
const IN_MAIN_COLOUR = /^(?:buttons|colours|icons)$/
const TOO_COLOURFUL =
  /^(?:(?:hm|no|oh|but|that|it|is|now|a|bit|way|far|much|still|looks?) )*(?:too|not(?: so| that| as)?|less) \{colour\}(?: now)?$/

/** "Ugh, that's even darker" after a wish for lighter buttons. */
export function worse(message: string, words: string): string | undefined {
  const [, how = ''] = GOT_WORSE.exec(message) ?? []
  const opposite = how && turned(how)
  const wish = `Make the ${partIn(words)} ${opposite}`
  return opposite && isHeard(wish) ? wish : undefined
}

const GOT_WORSE =
  /^\W*(?:(?:ugh|no|oh|but|hm+|omg|wait|now|what)\W+)*(?:that|it|they|this|those)(?:'?s| is| are|'re| looks?| got| became)(?: now| just)? (?:even|only) (\p{L}+er)(?: now| than before)?\W*$/iu

/** "A bit darker" after "make the buttons orange", "something more elegant" after "I don't like the font". "Dark" is the app. */
export function ofThatPart(message: string, words: string): string | undefined {
  const said = withoutStart(message)
  const spokenOf = subjectOf(words)
  if (spokenOf && IS_BORING.test(message)) return `Change the ${spokenOf}`
  if (spokenOf && OTHER_ONE.test(said) && !IS_PRAISE.test(message) && !/^add /i.test(words))
    return `Change the ${spokenOf}`
  const [, excess = ''] = STILL_SO.exec(message) ?? TOO_MUCH.exec(said) ?? []
  const alone = TRAIT_ALONE.exec(said)?.[1]
  const trait = own(REMEDIES, excess.toLowerCase()) ?? own(SHADES, alone?.toLowerCase() ?? '') ?? alone
  const part = WEIGHT.test(trait ?? '') && partIn(words) === 'font' ? 'text' : subjectOf(words)
  // Stronger colours are no dark app.
  const isShade = excess.toLowerCase() === 'pale' || own(SHADES, alone?.toLowerCase() ?? '') !== undefined
  if (isShade && (!part || part === 'colours')) return 'Change the colours'
  if (excess.toLowerCase() === 'bright' && part === 'colours') return 'Find colours that feel calm and natural'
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
export function strongerShade(part: string | undefined, words: string): string | undefined {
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
/** "Ok but its boring" after a question about the promises. */
const IS_BORING =
  /^\W*(?:(?:and|but|ok|hm+|now|yes)\W+)*(?:it|they|that|those)(?: is| are|'?s|'?re| looks?) (?:(?:a bit|so|too|very|really|still|just) )*(?:ugly|boring|dull|cheap|old-fashioned)(?: now)?\W*$/i
/** "Can I have other ones?" after "the icons at the bottom are ugly". */
const OTHER_ONE =
  /^(?:(?:can|could|may) (?:i|we|you) |(?:i|we)(?:'d| would)? |have |get |want |like |need |try |see |give me |use |make (?:it|them) )*(?:an? )?(?:other|another|different|nicer|better|prettier|new)(?: ones?)?(?: please)?[\s.!?]*$/i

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
