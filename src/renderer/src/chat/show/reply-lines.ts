import { TAB_TITLES, type TabId } from '#shared/tabs'

/** A file that the assistant asks for. */
export interface AttachRequest {
  what: string
  hint: string
}

interface SplitReply {
  /** The text without its reply lines. */
  body: string
  /** What the reply changed. */
  updated: string | null
  /** What the merchant may answer. */
  options: readonly string[]
  attach: AttachRequest | null
}

const MAX_OPTIONS = 4
const REPLY_LINE = /^(updated|attach|options):(.*)$/i
const BOLD_WORD = /^\*\*(updated|attach|options):\*\*/i
const LINE_STARTS = ['updated:', 'attach:', 'options:'].flatMap((word) => [word, `**${word}**`])

/**
 * Takes out of a reply the lines that the window draws as something else: "Updated: …", "Attach: … | …" and
 * "Options: … | …". They may stand anywhere, in any letter case, with their word in bold. The last of a kind counts.
 */
export function splitReply(text: string): SplitReply {
  const body: string[] = []
  const reply: Omit<SplitReply, 'body'> = { updated: null, options: [], attach: null }
  for (const line of text.split('\n')) {
    const [, word = '', content = ''] = REPLY_LINE.exec(line.trim().replace(BOLD_WORD, '$1:')) ?? []
    const kind = word.toLowerCase()
    const rest = content.trim()
    if (kind === 'options') reply.options = partsOf(rest).filter(Boolean).slice(0, MAX_OPTIONS)
    else if (kind === 'updated' && rest) reply.updated = isNoUpdate(rest) ? null : rest
    else if (kind === 'attach' && rest) reply.attach = attachRequest(rest)
    else body.push(line)
  }
  return { body: body.join('\n').trim(), ...reply }
}

/**
 * A reply that is still being written, as far as it can be shown without taking it back: a last line that may yet become
 * a reply line waits, and bold text that is not closed yet is bold already.
 */
export function settledText(text: string): string {
  const lineStart = text.lastIndexOf('\n') + 1
  const line = text.slice(lineStart)
  const start = line.trim().toLowerCase()
  if (start !== '' && LINE_STARTS.some((word) => word.startsWith(start))) return text.slice(0, lineStart)
  const isBoldOpen = line.split('**').length % 2 === 0
  if (!isBoldOpen) return text
  return line.trimEnd().endsWith('**') ? text.trimEnd().slice(0, -2) : `${text}**`
}

/** "Nothing changed yet" and the like are no news. */
function isNoUpdate(updated: string): boolean {
  return /^(nothing|(no|none|not)\b)/i.test(updated.trim())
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

function attachRequest(line: string): AttachRequest {
  const [what, ...hints] = partsOf(line)
  return { what: what || 'File', hint: hints.join(' · ') }
}

function partsOf(line: string): string[] {
  return line.split('|').map((part) => part.trim())
}
