import { tellingWords } from '../hearing'
import { partIn, readSentence } from '../learning/traits'
import { BESIDE, NOT_THE_OLD, refusesPart, TAKES_AWAY, turned } from './earlier'
import { isHeard } from './other-words'

/** "Make the prices smaller" for who wants bigger texts, but no bigger prices. */
export function oppositeFor(words: string, part: string): string | undefined {
  const opposite = TAKES_AWAY.test(words)
    ? `Show the ${part} again`
    : turned(words)?.replace(partIn(words) ?? words, part)
  return opposite && partIn(opposite) === part && isHeard(opposite) ? opposite : undefined
}

const FIRST = ['first|1st|former|top|left', 'second|2nd|middle', 'third|3rd']

/** "Ok then smaller" and "WhatsApp is fine" choose the one offer that is about that. */
export function sayingThat(options: readonly string[], message: string): string | undefined {
  const choice = message
    .replace(
      /\b(?:ones?|then|instead|rather|please|yes|yeah|ok|okay|(?:is|sounds|would be) (?:fine|good|great|ok(?:ay)?))\b/gi,
      '',
    )
    .trim()
  const said = tellingWords(choice)
  if (said.length === 0 || said.length > 2 || refusesOne(choice) || /\?|(?:\S+\s+){4}\S/.test(choice)) return undefined
  const found = options.filter((option) => said.every((word) => tellingWords(option).includes(word)))
  return found.length === 1 ? found[0] : undefined
}

/** "Not that pink" chooses nothing pink, and "the sale is over" no “Sale ends in”. */
const refusesOne = (message: string) => /\b(?:not|too|less|over)\b/i.test(message) || refusesPart(message)

/** "The second one", "the header" or "number 2" after several offers. */
export function chosenOf(options: readonly string[], message: string): string | undefined {
  // "Use it for the menu below" after a colour.
  const chosen = message.replace(/\buse (?:it|that) (?=for\b)/i, '')
  const said = chosen
    .toLowerCase()
    .replace(/[^\p{L}\p{N}\s]/gu, ' ')
    .trim()
  if (!said || said.split(/\s+/).length > 7) return undefined
  const ordinal = FIRST.findIndex((word) =>
    new RegExp(
      `^(?:the |number |option |take |use |pick |choose |i like |change |yes |ok |please |do |try |and |now |then |hm+ |let ?s |with )*(?:${word})(?: one| option| step| point| idea| thing| suggestion)?(?: (?:is|was|looks|sounds) (?:ok|okay|fine|good|nice|great|better|perfect|best))?(?: please)?$`,
    ).test(said),
  )
  const number = /^(?:number |option |nr |no )?([1-4])$/.exec(said)?.[1]
  const last = /^(?:the |take )*(?:last|latter)(?: one)?(?: please)?$/.test(said) ? options.length : 0
  const at = ordinal + 1 || Number(number ?? last)
  if (at > 0) return options[at - 1]
  const meant = chosen.replace(NOT_THE_OLD, '')
  const { symbols, places } = readSentence(meant)
  if (refusesOne(meant)) return undefined
  if (places.length === 0 || !symbols.every((symbol) => symbol.startsWith('{') || BESIDE.has(symbol))) return undefined
  const found = options.filter((option) => {
    const there = readSentence(option).places
    return places.every(({ kind, value }) => there.some((other) => other.kind === kind && other.value === value))
  })
  // "With the banner" chooses none of "Make it dark" and "Hide the banner".
  const isRisky = TAKES_AWAY.test(found[0] ?? '') && !options.every((option) => TAKES_AWAY.test(option))
  return found.length === 1 && !isRisky ? found[0] : undefined
}
