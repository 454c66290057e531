import { TAB_TITLES, type TabId } from '#shared/tabs'

const LINE_STARTS = ['updated:', 'attach:', 'options:'].flatMap((word) => [word, `**${word}**`])

/**
 * The part of an unfinished reply that won't change any more: a last line that may become a reply line is held back,
 * and bold text that is not closed yet is already bold.
 */
export function stableText(text: string): string {
  const lineStart = text.lastIndexOf('\n') + 1
  const line = text.slice(lineStart)
  const start = line.trim().toLowerCase()
  if (start !== '' && LINE_STARTS.some((word) => word.startsWith(start))) return text.slice(0, lineStart)
  const isBoldOpen = line.split('**').length % 2 === 0
  if (!isBoldOpen) return text
  return line.trimEnd().endsWith('**') ? text.trimEnd().slice(0, -2) : `${text}**`
}

/** The name and colour of an option such as "Mint (#d1fae5)". */
export function swatchOf(option: string): { name: string; color: string } | null {
  const [, name, color] = /^(.*?)\s*\((#[0-9a-f]{3,8})\)\s*$/i.exec(option) ?? []
  return name && color ? { name, color } : null
}

/**
 * The tab that an option such as "Open the Build tab" leads to. `translate` gives a tab's title in the language of the
 * window, which the assistant may use as well.
 */
export function openTabFromOption(option: string, translate = (title: string) => title): TabId | null {
  const [, name] = /^\s*open\s+(?:the\s+)?(.+?)(?:\s+tab)?\s*[↗→]?\s*$/i.exec(option) ?? []
  if (!name) return null
  const wanted = name.trim().toLowerCase()
  const tabs = Object.entries(TAB_TITLES) as [TabId, string][]
  const found = tabs.find(([, title]) => [title, translate(title)].some((text) => text.toLowerCase() === wanted))
  return found?.[0] ?? null
}

/** The first sentence of a failed step: what follows is often meant for the assistant alone. */
export function shortStep(text: string): string {
  const [sentence = ''] = text.trim().split(/(?<=[.!?])\s/)
  return sentence.length > 110 ? `${sentence.slice(0, 107).trimEnd()}…` : sentence
}
