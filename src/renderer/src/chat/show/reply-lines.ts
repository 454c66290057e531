import { TAB_TITLES, type TabId } from '#shared/tabs'

/** Parses an option such as "Mint (#d1fae5)"; null if it has no colour. */
export function swatchOf(option: string): { name: string; color: string } | null {
  const [, name, color] = /^(.*?)\s*\((#[0-9a-f]{3,8})\)\s*$/i.exec(option) ?? []
  return name && color ? { name, color } : null
}

/**
 * Returns the tab that an option such as "Open the Build tab" refers to, or null. `translate` translates tab titles,
 * which the assistant may write in the window's language.
 */
export function openTabFromOption(option: string, translate = (title: string) => title): TabId | null {
  const [, name] = /^\s*open\s+(?:the\s+)?(.+?)(?:\s+tab)?\s*[↗→]?\s*$/i.exec(option) ?? []
  if (!name) return null
  const tabName = name.trim().toLowerCase()
  for (const [tab, title] of Object.entries(TAB_TITLES) as [TabId, string][]) {
    if (title.toLowerCase() === tabName || translate(title).toLowerCase() === tabName) return tab
  }
  return null
}

/** Returns the first sentence of a failed step's summary, shortened. The rest is often meant for the assistant. */
export function shortStep(text: string): string {
  const [sentence = ''] = text.trim().split(/(?<=[.!?])\s/)
  return sentence.length > 110 ? `${sentence.slice(0, 107).trimEnd()}…` : sentence
}
