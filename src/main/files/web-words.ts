import { cutText } from '#shared/cut-text'
import { asText } from '#shared/records'
import { withoutTags } from './markup'

/** Cleans text from the web for the assistant: removes tags and control characters, and limits the length. */
export function webWords(value: unknown, max: number): string {
  const words = withoutTags(asText(value))
    // biome-ignore lint/suspicious/noControlCharactersInRegex: these are what must go.
    .replace(/[\u0000-\u001f`]/g, ' ')
    .replace(/\s+/g, ' ')
    .trim()
  return cutText(words, max)
}
