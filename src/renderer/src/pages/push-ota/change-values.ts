import { BLOCK_FIELDS } from '#shared/designer/block-fields'
import { ALL_WEIGHTS } from '#shared/designer/choices'
import type { FieldSpec } from '#shared/designer/fields'
import { isRecord } from '#shared/records'
import { t } from '../../i18n/translate'
import { prettyProperty, readableName } from '../../status'

/** One line of a value as the merchant reads it. */
interface ValueLine {
  /** Empty for a value that is not inside an object or a list. */
  label: string
  text: string
  /** A colour that can be drawn beside the text. */
  swatch?: string
  /** What lies at the address that the text is. */
  media?: 'picture' | 'video'
}

const MEDIA_ADDRESS = /^https?:\/\/\S+\.(?:(gif|jpe?g|png|webp)|mp4|m4v|mov|webm)(?:[?#]\S*)?$/i

const MAX_COLLECTED = 400

/**
 * Any value of the design as readable lines, the first `max` of them; `more` counts those left out. `path`: where it lies.
 */
export function valueLines(value: unknown, max = 8, path = ''): { lines: ValueLine[]; more: number } {
  const lines: ValueLine[] = []
  collectLines(value, '', lines, path.split('.').at(-1) ?? '')
  return { lines: lines.slice(0, max), more: Math.max(0, lines.length - max) }
}

/** The choices that the Designer offers, each with its setting. Whatever else a design holds are the merchant's words. */
const CHOICES = new Set(Object.values(BLOCK_FIELDS).flatMap(choicesIn))

function choicesIn(fields: readonly FieldSpec[]): string[] {
  return fields.flatMap((field) => {
    if (field.kind === 'list') return choicesIn(field.fields)
    return field.kind === 'select' ? field.options.map(({ label }) => choiceOf(field.label, label)) : []
  })
}

function choiceOf(setting: string, choice: string): string {
  return `${readableName(setting)}: ${choice}`
}

function scalarText(value: unknown, setting = ''): string {
  if (value === true) return t('On')
  if (value === false) return t('Off')
  return value === null || value === undefined || value === '' ? t('(empty)') : inWords(String(value), setting)
}

function inWords(text: string, setting: string): string {
  const weight = /weight$/i.test(setting) && ALL_WEIGHTS.find(([value]) => value === text)?.[1]
  if (weight) return t(weight)
  // 1.12 times the size.
  if (/scale$/i.test(setting) && Number(text) > 0) return `${Math.round(Number(text) * 100)}%`
  return CHOICES.has(choiceOf(setting, text)) ? t(text) : text
}

/** The trimmed text when it is a colour that can be drawn, else null. */
export function swatchColor(value: unknown): string | null {
  if (typeof value !== 'string') return null
  const colour = value.trim()
  return /^(#[\da-f]{3,8}|rgba?\([\d., %]+\))$/i.test(colour) ? colour : null
}

function collectLines(value: unknown, label: string, lines: ValueLine[], setting: string): void {
  if (lines.length >= MAX_COLLECTED) return
  if (Array.isArray(value)) {
    if (value.length === 0) lines.push({ label, text: t('(none)') })
    else if (value.every((item) => isScalar(item) && !mediaAt(item)))
      lines.push({ label, text: value.map((item) => scalarText(item)).join(', ') })
    else for (const [index, item] of value.entries()) collectLines(item, `${label} ${index + 1}`.trim(), lines, setting)
  } else if (isRecord(value)) {
    const members = Object.entries(value)
    if (members.length === 0) lines.push({ label, text: t('(empty)') })
    for (const [key, member] of members) {
      const name = prettyProperty(key)
      collectLines(member, label ? `${label} › ${name}` : name, lines, key)
    }
  } else {
    const swatch = swatchColor(value)
    const media = mediaAt(value)
    lines.push({ label, text: scalarText(value, setting), ...(swatch !== null && { swatch }), ...(media && { media }) })
  }
}

function mediaAt(value: unknown): ValueLine['media'] {
  const found = MEDIA_ADDRESS.exec(String(value))
  if (!found) return undefined
  return found[1] ? 'picture' : 'video'
}

function isScalar(value: unknown): boolean {
  return typeof value !== 'object' || value === null
}
