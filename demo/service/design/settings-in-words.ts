import type { OptionNode } from '#shared/design-options'
import { RATIOS } from '#shared/designer/choices'
import { humanize } from '#shared/designer/labels'
import { decodeOptionValue, type FieldSpec, getBlockFields } from '#shared/designer/schema'
import { isOneOf } from '#shared/designer/values'
import { MEDIA_TYPES } from '#shared/looks/background'
import {
  filterRecords,
  getOwn,
  isNonEmptyString,
  isRecord,
  type JsonRecord,
  listOrEmpty,
  nonEmptyStringOrNull,
  recordOrEmpty,
} from '#shared/records'
import { CUSTOM_SECTION, catalogEntries } from '#theme/operations/block-types'
import { featureCatalog } from '../../../src/main/assistant/designer/features'
import { getShop } from '../shops/catalogue'
import type { Store } from '../stores'

type ValueField = Extract<FieldSpec, { key: string }>

const DELETED_NAMES = { products: 'Deleted product', categories: 'Deleted category' }

/** The Designer's names for settings, if they differ from the keys in the design. */
const SETTING_NAMES: Readonly<Record<string, string>> = {
  aspectRatio: 'Picture shape',
  borderRadius: 'Corner radius',
  dropBanner: 'Offer banner',
  family: 'Font',
  fontFamily: 'Font',
  lines: 'Number of lines',
  placeholder: 'Placeholder text',
  radius: 'Corner radius',
  sectionStyle: 'Style',
  showFields: 'Details to show',
  uri: 'Image',
}

/** All values of settings with a fixed set of choices, as `key: value`. */
const LOOK_CHOICES = new Set(featureCatalog().flatMap(({ schema }) => (schema ? choicesIn(schema) : [])))

function choicesIn(node: OptionNode, key = ''): string[] {
  if (node.t === 'group') return Object.entries(node.fields).flatMap(([name, field]) => choicesIn(field, name))
  return node.t === 'enum' ? node.values.map((value) => `${key}: ${value}`) : []
}

const LINKED_KINDS: Readonly<Record<string, keyof typeof DELETED_NAMES>> = {
  product: 'products',
  category: 'categories',
}

/**
 * Converts part of a design to readable names and values, with product and category names instead of IDs. If `type` is
 * a section type, its settings get their names from the Designer.
 */
export function formatSettings(store: Store, value: unknown, type = ''): unknown {
  const shop = getShop(store)
  const nameOf = (kind: keyof typeof DELETED_NAMES, id: unknown) =>
    shop[kind].find((item) => item.id === String(id))?.name ?? DELETED_NAMES[kind]

  function formatFieldValue(field: ValueField, value: unknown): unknown {
    switch (field.kind) {
      case 'products':
      case 'categories':
        if (Array.isArray(value)) return value.map((id) => nameOf(field.kind, id))
        return isNonEmptyString(value) ? nameOf(field.kind, value) : value
      case 'select':
        return field.options.find((option) => option.value === decodeOptionValue(field, value))?.label ?? value
      case 'icon':
        return formatIconName(value)
      case 'list':
        return listOrEmpty(value).map((item) => omitEmptySettings(formatValue(item, field.fields)))
      default:
        return value
    }
  }

  /** Describes the target of a tap; an empty list if the tap does nothing. */
  function formatTap(targetType: unknown, target: unknown): unknown[] {
    if (targetType === 'none') return []
    const kind = LINKED_KINDS[String(targetType)]
    if (kind) return [nameOf(kind, target)]
    return [typeof target === 'string' ? formatUrl(target) : target]
  }

  function formatValue(value: unknown, fields: readonly FieldSpec[], path = ''): unknown {
    if (Array.isArray(value)) return value.map((item) => formatValue(item, fields, path))
    if (!isRecord(value)) return value
    if (isBackground(value)) return formatBackground(value)
    if (isRecord(value.data)) return { Section: getSectionLabel(value.type), ...recordOrEmpty(formatSection(value)) }
    return Object.fromEntries(Object.keys(value).flatMap((key) => formatSetting(value, key, fields, path)))
  }

  /**
   * Returns a setting with its name in the Designer. IDs are omitted, and some settings are split into several. `path`
   * is the path of the group in its section; empty, or ending with a dot.
   */
  function formatSetting(
    group: JsonRecord,
    key: string,
    fields: readonly FieldSpec[],
    path: string,
  ): [name: string, value: unknown][] {
    const value = group[key]
    const valueFields = fields.filter((one): one is ValueField => 'key' in one && one.kind !== 'link')
    const field = valueFields.find((one) => one.key === path + key)
    // Removes an explanation in brackets, because the value makes it clear.
    if (field) return [[field.label.replace(/ \(.*\)$/, ''), formatFieldValue(field, value)]]
    if (key === 'linkType' || key === 'id') return []
    if (key === 'linkValue' || key === 'target') {
      return formatTap(group.linkType ?? group.type, value).map((tap) => ['Tap action', tap])
    }
    if (key === 'action' && isRecord(value)) {
      const { type, target, id, screen, url } = value
      return formatTap(type, target ?? id ?? screen ?? url).map((tap) => ['Tap action', tap])
    }
    // Text roles are listed one by one, because each has its own font, weight and so on.
    if (key === 'roles') return Object.entries(recordOrEmpty(formatValue(value, [])))
    const name = getOwn(SETTING_NAMES, key) ?? humanize(key)
    return [[name, formatChoice(key, formatValue(value, fields, `${path + key}.`))]]
  }

  /** Describes a custom section by what merchants see in it, not by its structure. */
  function formatCustomSection({ root, showcase, sectionStyle, ...settings }: JsonRecord): JsonRecord {
    const parts = listElements(root)
    const taps = parts.flatMap(({ action }) =>
      isRecord(action) ? formatTap(action.type, action.target ?? action.id) : [],
    )
    return {
      Text: getSectionTexts(root),
      Pictures: parts.flatMap(
        (part) => nonEmptyStringOrNull(part.uri ?? recordOrEmpty(part.backgroundImage).uri) ?? [],
      ),
      'Tap action': [...new Set(taps)],
      ...recordOrEmpty(formatValue({ ...settings, ...recordOrEmpty(sectionStyle) }, [])),
    }
  }

  const formatSection = ({ type, data }: JsonRecord) =>
    type === 'LayoutBlock'
      ? formatCustomSection(recordOrEmpty(data))
      : formatValue(recordOrEmpty(data), getBlockFields(String(type)) ?? [])

  return type === '' ? formatValue(value, []) : formatSection({ type, data: value })
}

const SECTIONS = [...catalogEntries(), CUSTOM_SECTION]

/** The name of a section type in the Designer. */
export const getSectionLabel = (type: unknown) =>
  SECTIONS.find((entry) => entry.type === type)?.label ?? humanize(String(type))

/** The texts of a custom section, from top to bottom. */
export const getSectionTexts = (root: unknown) =>
  listElements(root).flatMap(({ text, label }) => nonEmptyStringOrNull(text ?? label) ?? [])

const listElements = (root: unknown): JsonRecord[] =>
  isRecord(root) ? [root, ...filterRecords(root.children).flatMap(listElements)] : []

const isBackground = ({ type, ...look }: JsonRecord) =>
  isOneOf(type, ['color', 'gradient']) ? type in look : isOneOf(type, MEDIA_TYPES) && 'uri' in look

/**
 * Describes a background. If it has a single setting, only the value is returned: it shows whether the background is a
 * colour, a picture or a video.
 */
function formatBackground({ type, uri, gradient, ...look }: JsonRecord): unknown {
  const { stops, ...others } = { ...look, ...recordOrEmpty(gradient) }
  const settings: JsonRecord = {
    ...(uri !== undefined && { [String(type)]: uri }),
    ...(Array.isArray(stops) && { 'Gradient colours': filterRecords(stops).map(({ color }) => color) }),
    ...Object.fromEntries(Object.entries(others).map(([key, value]) => [humanize(key), value])),
  }
  const values = Object.values(settings)
  return values.length > 1 ? settings : values[0]
}

/** Removes the empty settings of a new list item, because they say nothing about it. */
const omitEmptySettings = (item: unknown) =>
  isRecord(item) ? Object.fromEntries(Object.entries(item).filter(([, value]) => !isEmptySetting(value))) : item

export const isEmptySetting = (setting: unknown) =>
  setting === null || setting === '' || (Array.isArray(setting) && setting.length === 0)

/** Shortens a URL for display: removes the protocol, “www.” and a trailing slash. */
export const formatUrl = (url: string) => url.replace(/^https?:\/\/(?:www\.)?|\/$/gi, '')

const formatIconName = (name: unknown) => (typeof name === 'string' ? humanize(name.replace(/-outline$/, '')) : name)

/** Converts a choice such as `onScrollDown` to readable text. Texts written by merchants stay unchanged. */
function formatChoice(key: string, value: unknown): unknown {
  if (key === 'icon') return formatIconName(value)
  if (/^(?:fontF|f)amily$/.test(key)) return value
  if (key === 'aspectRatio') return formatAspectRatio(value)
  const isChoice = LOOK_CHOICES.has(`${key}: ${value}`) || /^[a-z]+([A-Z][a-z]+)+$/.test(String(value))
  return typeof value === 'string' && isChoice ? humanize(value) : value
}

/** Returns the name of the standard shape that is closest to an aspect ratio. */
function formatAspectRatio(ratio: unknown): unknown {
  if (typeof ratio !== 'number' || ratio <= 0) return ratio
  const distanceTo = ([shape]: (typeof RATIOS)[number]) => {
    const [width, height] = shape.split(':').map(Number) as [number, number]
    return Math.abs(Math.log((ratio * height) / width))
  }
  return RATIOS.toSorted((one, other) => distanceTo(one) - distanceTo(other))[0]?.[1]
}
