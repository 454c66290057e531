import { toComparableText } from '#shared/records'
import { truncateText } from '#shared/truncate-text'
import { stripTags } from './markup'

/** Cleans text from the web for the assistant: removes tags and control characters, and limits the length. */
export function clean(value: unknown, max: number): string {
  const cleaned = stripTags(toComparableText(value))
    // biome-ignore lint/suspicious/noControlCharactersInRegex: matches the control characters to remove.
    .replace(/[\u0000-\u001f`]/g, ' ')
    .replace(/\s+/g, ' ')
    .trim()
  return truncateText(cleaned, max)
}
