import { cutText } from '#shared/cut-text'
import { asText } from '#shared/records'
import { withoutTags } from './markup'

/** Cleans text from the web for the assistant: removes tags and control characters, and limits the length. */
export function webWords(value: unknown, max: number): string {
  const cleaned = withoutTags(asText(value))
    // biome-ignore lint/suspicious/noControlCharactersInRegex: matches the control characters to remove.
    .replace(/[\u0000-\u001f`]/g, ' ')
    .replace(/\s+/g, ' ')
    .trim()
  return cutText(cleaned, max)
}
