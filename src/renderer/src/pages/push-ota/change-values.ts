import { joinNames, t } from '#i18n/translate'
import { FONT_WEIGHT_OPTIONS } from '#shared/designer/choices'
import { isRecord } from '#shared/records'
import { getSettingLabel } from '#shared/setting-labels'
import { prettyProperty } from '#window/status'
import { type ChoiceLabels, getEnglishChoiceLabel } from '../../design-options'
import { formatDateTime } from '../../times'

/** A line of a formatted value, such as "Header › Show logo: On". */
interface ValueLine {
  /** The path inside the value, such as "Header › Show logo"; empty for a simple value. */
  label: string
  text: string
  /** A CSS colour to show next to the text. */
  swatch?: string
  /** The type of media, if the text is a media URL. */
  media?: 'picture' | 'video'
}

const MEDIA_URL = /^https?:\/\/\S+\.(?:(gif|jpe?g|png|webp)|mp4|m4v|mov|webm)(?:[?#]\S*)?$/i

const MAX_COLLECTED_LINES = 400

interface LineOptions {
  /** The maximum number of lines. `more` counts the omitted lines. */
  max?: number
  /** The path of the value in the design, such as "colors.accent". */
  path?: string | undefined
  /** The Designer's labels for the options of its settings. */
  choices?: ChoiceLabels
}

/** Formats any value of the design as readable lines. */
export function valueLines(value: unknown, { max = 8, path = '', choices = {} }: LineOptions = {}) {
  const lines: ValueLine[] = []

  /** `label` is the path of this part inside the whole value; `setting` is the key in the design that it belongs to. */
  function collectLines(part: unknown, label: string, setting: string): void {
    if (lines.length >= MAX_COLLECTED_LINES) return
    if (Array.isArray(part)) {
      collectItems(part, label, setting)
    } else if (isRecord(part)) {
      collectMembers(Object.entries(part), label)
    } else {
      const swatch = swatchColor(part)
      const media = getMediaType(part)
      const text = scalarText(part, setting, choices)
      lines.push({ label, text, ...(swatch !== null && { swatch }), ...(media && { media }) })
    }
  }

  function collectItems(items: unknown[], label: string, setting: string): void {
    if (items.length === 0) {
      lines.push({ label, text: t('(none)') })
    } else if (items.every((item) => isScalar(item) && !getMediaType(item))) {
      lines.push({ label, text: joinNames(items.map((item) => scalarText(item, setting, choices))) })
    } else {
      for (const [index, item] of items.entries()) collectLines(item, `${label} ${index + 1}`.trim(), setting)
    }
  }

  function collectMembers(members: [string, unknown][], label: string): void {
    if (members.length === 0) lines.push({ label, text: t('(empty)') })
    for (const [key, member] of members) {
      const name = prettyProperty(key)
      collectLines(member, label ? `${label} › ${name}` : name, key)
    }
  }

  collectLines(value, '', path.split('.').at(-1) ?? '')
  return { lines: lines.slice(0, max), more: Math.max(0, lines.length - max) }
}

function scalarText(value: unknown, setting: string, choices: ChoiceLabels): string {
  if (value === true) return t('On')
  if (value === false) return t('Off')
  return value === null || value === undefined || value === ''
    ? t('(empty)')
    : displayValue(String(value), setting, choices)
}

/** Matches an ISO timestamp, such as the end of a countdown. */
const ISO_TIMESTAMP = /^\d{4}-\d\d-\d\dT\d\d:\d\d[\d:.]*(?:Z|[+-]\d\d:?\d\d)$/

/** Matches settings whose values are internal names, such as "car-outline", never the merchant's own text. */
const INTERNAL_NAME_SETTING = /icon$|^(?:preset|tone|hide.*)$/i

/** Matches the service's text for a deleted product or category that the design still uses. */
const DELETED_ITEM_TEXT = /^A deleted (?:product|category)$/

function displayValue(text: string, setting: string, choices: ChoiceLabels): string {
  if (ISO_TIMESTAMP.test(text)) return formatDateTime(text, document.documentElement.lang || undefined)
  const weightLabel = /weight$/i.test(setting) && FONT_WEIGHT_OPTIONS.find(([value]) => value === text)?.[1]
  if (weightLabel) return t(weightLabel)
  // Show a scale factor as a percentage: 1.12 becomes "112%".
  if (/scale$/i.test(setting) && Number(text) > 0) return `${Math.round(Number(text) * 100)}%`
  const choiceLabel = getEnglishChoiceLabel(choices, setting, text)
  if (choiceLabel !== undefined) return t(choiceLabel)
  if (DELETED_ITEM_TEXT.test(text)) return t(text)
  const isInternalName = INTERNAL_NAME_SETTING.test(setting) && /^[\w -]+$/.test(text)
  // The label of the icon "car-outline" is "Car".
  return isInternalName ? t(getSettingLabel(text.replace(/-outline$/, ''))) : text
}

/** Returns the trimmed text if it is a hex or RGB colour, otherwise null. */
export function swatchColor(value: unknown): string | null {
  if (typeof value !== 'string') return null
  const colour = value.trim()
  return /^(#[\da-f]{3,8}|rgba?\([\d., %]+\))$/i.test(colour) ? colour : null
}

function getMediaType(value: unknown): ValueLine['media'] {
  const match = MEDIA_URL.exec(String(value))
  if (!match) return undefined
  return match[1] ? 'picture' : 'video'
}

function isScalar(value: unknown): boolean {
  return typeof value !== 'object' || value === null
}
