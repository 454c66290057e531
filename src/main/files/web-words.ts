import { cutText } from '#shared/cut-text'
import { asText } from '#shared/records'
import { withoutTags } from './markup'

/** Any text from the web as plain words for the assistant, cut to a length. */
export function webWords(value: unknown, max: number): string {
  const words = withoutTags(asText(value))
    // biome-ignore lint/suspicious/noControlCharactersInRegex: these are what must go.
    .replace(/[\u0000-\u001f`]/g, ' ')
    // Half of an emoji makes the agent's service refuse the whole conversation.
    .replace(/\p{Surrogate}/gu, '')
    .replace(/\s+/g, ' ')
    .trim()
  return cutText(words, max)
}
