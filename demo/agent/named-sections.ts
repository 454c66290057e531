import { stemsIn } from './hearing'
import { partIn } from './learning/traits'
import { inShort } from './wishes/section-names'

/** Who names a section has one of these before it. "The vase just arrived" speaks of none. */
const BEFORE_NAME =
  /(?:^\W*|[,.:;(?!]\s*|\b(?:the|my|our|and|with|to|of|from|than|over|above|below|under|before|after|behind|beside|between|hide|remove|delete|drop|move|put|show|swap|switch|exchange|call|rename|change|replace|like|want|need|first|then|out|off|up|down|where(?:'s| is)|is|can|does|section|title|heading|says?)\s+)$/i
const AFTER_NAME =
  /^ (?:(?:section|row|part|thing|bit|block|list|strip|line|picture|banner|text|heading|headline|title)s?|stuff|shel(?:f|ves))\b/i
/** Some speak of the words, and not of the section that has them. */
const OF_WORDS =
  /\b(?:call(?:ed)?|renamed?|named?|says?|said|reads?|words?|text|titles?|headings?|headlines?|typo|spell\w*|change|replace|instead|reword|written|wrong)\b/i

const QUOTED = /"[^"]*"|“[^”]*”/g
export const isOfWords = (message: string) => OF_WORDS.test(message.replace(QUOTED, ' '))

/**
 * The message with the lines of the home page marked as wishes know them: "put the “Kind words” section higher up", "change
 * “Kind words” to …". Merchants seldom write quotes.
 */
export function withLinesQuoted(message: string, lines: readonly string[]): string {
  return [...new Set(lines)]
    .toSorted((one, other) => other.length - one.length)
    .reduce((marked, line) => {
      const found = spoken(line)?.exec(marked)
      if (!found) return marked
      const [said] = found
      const before = marked.slice(0, found.index)
      const after = marked.slice(found.index + said.length)
      const isInQuotes = (before.match(/["“”]/g)?.length ?? 0) % 2 === 1
      const isNamed = /^["“']/.test(said) || BEFORE_NAME.test(before) || AFTER_NAME.test(after)
      if (!isNamed || isInQuotes) return marked
      const name = isOfWords(`${before} ${after}`) ? `“${line}”` : sectionWith(line)
      return `${before.replace(/\b(?:the|my|our) $/i, '')}${name}${after.replace(AFTER_NAME, '')}`
    }, message)
}

/** "The section with the prices", "the text about our workshops", "the spring thing": the one line that has such a word. */
export function withTopic(message: string, lines: readonly string[]): string {
  const [said, topic, thing] = TOPIC.exec(message) ?? []
  // "The search thing" is the search.
  if (!said || (thing && partIn(thing))) return message
  const stems = stemsIn(topic ?? thing ?? '')
  const found = lines.filter((line) => stemsIn(line).some((stem) => stems.includes(stem)))
  // "Shop by price" is the section with the prices, and not "Spring prices end in".
  const line = found.find((one) => /\bby \p{L}+$/iu.test(one)) ?? (found.length === 1 ? found[0] : undefined)
  return line ? message.replace(said, () => sectionWith(line)) : message
}

const sectionWith = (line: string) => `the “${inShort(line)}” section`

const TOPIC =
  /\bthe (?:section|part|row|text|thing|bit|line|strip) (?:with|about|on|of) (?:the |my |our )?(\p{L}{4,}(?: \p{L}{4,})?)|\bthe ((?:\p{L}+ ){1,2}?)(?:section|row|thing|bit|strip|stuff)\b/iu

const MOST_WORDS = 10

/** Finds a line as people write it: without its article and its commas. One word alone needs quotes. */
function spoken(line: string): RegExp | undefined {
  const words = line.replace(/^(?:an?|the) (?=\S+ \S)/i, '').match(/[\p{L}\p{N}]+/gu) ?? []
  if (words.length === 0 || words.length > MOST_WORDS) return undefined
  const said = `(?:(?:an?|the) )?${words.join('[^\\p{L}\\p{N}]{1,3}(?:and )?')}`
  const inQuotes = `["“']${said}[?.!]?["”']`
  return new RegExp(
    words.length === 1 ? inQuotes : `${inQuotes}|(?<![\\p{L}\\p{N}])${said}(?![\\p{L}\\p{N}])[?]?`,
    'iu',
  )
}
