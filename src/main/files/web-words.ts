import { cutText } from '#shared/cut-text'
import { asText } from '#shared/records'
import { withoutTags } from './markup'

/** Any text from the web for the assistant: without tags and control characters, and cut to a length. */
export function webWords(value: unknown, max: number): string {
  const words = withoutTags(asText(value))
    // biome-ignore lint/suspicious/noControlCharactersInRegex: these are what must go.
    .replace(/[\u0000-\u001f`]/g, ' ')
    .replace(/\s+/g, ' ')
    .trim()
  return cutText(words, max)
}
