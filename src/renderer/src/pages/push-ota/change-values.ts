import { joinNames, t } from '#i18n/translate'
import { separateWords, toSentenceCase } from '#shared/designer/labels'
import { isRecord } from '#shared/records'

/** A line of a formatted value, such as "Header › Show logo: On". */
interface ValueLine {
  /** The path inside the value, such as "Header › Show logo"; empty for a simple value. */
  label: string
  text: string
  /** A CSS colour to show next to the text. */
  swatch?: string
}

const MAX_COLLECTED_LINES = 400

/** Formats any value of the design as readable lines, `max` at most. `more` counts the omitted lines. */
export function valueLines(value: unknown, max = 8): { lines: ValueLine[]; more: number } {
  const lines: ValueLine[] = []

  /** `label` is the path of this part inside the whole value. */
  function collectLines(part: unknown, label: string): void {
    if (lines.length >= MAX_COLLECTED_LINES) return
    if (Array.isArray(part)) {
      collectItems(part, label)
    } else if (isRecord(part)) {
      collectMembers(Object.entries(part), label)
    } else {
      const swatch = swatchColor(part)
      lines.push({ label, text: scalarText(part), ...(swatch !== null && { swatch }) })
    }
  }

  function collectItems(items: unknown[], label: string): void {
    if (items.length === 0) {
      lines.push({ label, text: t('(none)') })
    } else if (items.every(isScalar)) {
      lines.push({ label, text: joinNames(items.map(scalarText)) })
    } else {
      for (const [index, item] of items.entries()) collectLines(item, `${label} ${index + 1}`.trim())
    }
  }

  function collectMembers(members: [string, unknown][], label: string): void {
    if (members.length === 0) lines.push({ label, text: t('(empty)') })
    for (const [key, member] of members) {
      const name = prettyProperty(key)
      collectLines(member, label ? `${label} › ${name}` : name)
    }
  }

  collectLines(value, '')
  return { lines: lines.slice(0, max), more: Math.max(0, lines.length - max) }
}

/** Formats a property path for display: "header.showLogo" becomes "Header › Show logo". */
export function prettyProperty(path: string): string {
  const names = path.split('.').filter((part) => part !== '')
  return names.map((name) => toSentenceCase(separateWords(name, /[-_]+/g))).join(' › ')
}

function scalarText(value: unknown): string {
  if (value === true) return t('On')
  if (value === false) return t('Off')
  return value === null || value === undefined || value === '' ? t('(empty)') : String(value)
}

/** Returns the trimmed text if it is a hex or RGB colour, otherwise null. */
export function swatchColor(value: unknown): string | null {
  if (typeof value !== 'string') return null
  const colour = value.trim()
  return /^(#[\da-f]{3,8}|rgba?\([\d., %]+\))$/i.test(colour) ? colour : null
}

function isScalar(value: unknown): boolean {
  return typeof value !== 'object' || value === null
}
