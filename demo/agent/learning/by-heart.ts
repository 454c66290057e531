import { readSentence } from './traits'

/** The ways to say something that are known word for word, and which of the meanings each has. */
export type ByHeart = Readonly<Record<string, number>>

/** They change nothing of what is said. */
const BESIDE = new Set(
  'a an the my our this that please pls just really so very ok okay oh and but then now well also can could you'.split(
    ' ',
  ),
)

/** A sentence by its telling words. "I don't like the first picture" is said of the banner, and not all that is said of it. */
function keyOf(sentence: string): string {
  const { symbols, places } = readSentence(sentence)
  const values = places.values()
  const words = symbols.map((symbol) => (symbol.startsWith('{') && values.next().value?.said) || symbol)
  const telling = words.filter((word) => !BESIDE.has(word))
  return (telling.length > 0 ? telling : words).join(' ')
}

/** What two meanings are said with tells nothing. */
export function learnByHeart(ways: readonly { way: string; means: number }[]): ByHeart {
  const known = new Map<string, number>()
  for (const { way, means } of ways) {
    const key = keyOf(way)
    known.set(key, (known.get(key) ?? means) === means ? means : NOTHING)
  }
  // A smile has no words at all, as nothing has.
  return Object.fromEntries([...known].filter(([key, means]) => key !== '' && means !== NOTHING))
}
const NOTHING = -1

export function meaningByHeart(known: ByHeart, sentence: string): number | undefined {
  const key = keyOf(sentence)
  return Object.hasOwn(known, key) ? known[key] : undefined
}
