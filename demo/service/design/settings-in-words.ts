import { chosenValue, type FieldSpec, fieldsOf } from '#shared/designer/schema'
import { isOneOf } from '#shared/designer/values'
import { MEDIA_BACKGROUNDS } from '#shared/looks/background'
import { filledText, isFilledText, isRecord, type JsonRecord, listOr, recordOr, recordsIn } from '#shared/records'
import { shopOf } from '../shops/catalogue'
import type { Store } from '../stores'

type ValueField = Extract<FieldSpec, { key: string }>

const FORMER = { products: 'A former product', categories: 'A former category' }
const KINDS: Readonly<Record<string, keyof typeof FORMER>> = { product: 'products', category: 'categories' }

/**
 * A part of a design as its merchant knows it: with the names of products and categories, of which it holds the ids. The
 * settings of a section, whose type is given, stand under their names in the Designer.
 */
export function settingsInWords(store: Store, value: unknown, type = ''): unknown {
  const shop = shopOf(store)
  const nameOf = (kind: keyof typeof FORMER, id: unknown) =>
    shop[kind].find((item) => item.id === String(id))?.name ?? FORMER[kind]

  function valueInWords(field: ValueField, value: unknown): unknown {
    switch (field.kind) {
      case 'products':
      case 'categories':
        if (Array.isArray(value)) return value.map((id) => nameOf(field.kind, id))
        return isFilledText(value) ? nameOf(field.kind, value) : value
      case 'select':
        return field.options.find((option) => option.value === chosenValue(field, value))?.label ?? value
      case 'datetime':
        return typeof value === 'string' && Date.parse(value) ? momentInWords(value) : value
      case 'list':
        return listOr(value).map((item) => inWords(item, field.fields))
      default:
        return value
    }
  }

  /** Where a tap leads, in words; nothing where it leads nowhere. */
  function tapInWords(leadsTo: unknown, target: unknown): unknown[] {
    const kind = KINDS[String(leadsTo)]
    return leadsTo === 'none' ? [] : [kind ? nameOf(kind, target) : target]
  }

  function inWords(value: unknown, fields: readonly FieldSpec[], path = ''): unknown {
    if (Array.isArray(value)) return value.map((item) => inWords(item, fields, path))
    if (!isRecord(value)) return value
    if (isBackground(value)) return backgroundInWords(value)
    const members = Object.entries(value).flatMap(([key, member]): [string, unknown][] => {
      const field = fields.find((one) => 'key' in one && one.kind !== 'link' && one.key === path + key) as ValueField
      // What is explained in brackets is clear from the value.
      if (field) return [[field.label.replace(/ \(.*\)$/, ''), valueInWords(field, member)]]
      if (key === 'linkType') return []
      if (key === 'linkValue' || key === 'target') {
        return tapInWords(value.linkType ?? value.type, member).map((tap) => ['Tap action', tap])
      }
      return [[key, inWords(member, fields, `${path + key}.`)]]
    })
    return Object.fromEntries(members)
  }

  /** Of a section that is built of single parts, merchants know what they see in it, not how it is put together. */
  function customInWords({ root, showcase, sectionStyle, ...settings }: JsonRecord): JsonRecord {
    const parts = partsIn(root)
    const taps = parts.flatMap(({ action }) =>
      isRecord(action) ? tapInWords(action.type, action.target ?? action.id) : [],
    )
    return {
      Text: textsIn(root),
      Pictures: parts.flatMap((part) => filledText(part.uri ?? recordOr(part.backgroundImage).uri) ?? []),
      'Tap action': [...new Set(taps)],
      ...recordOr(inWords({ ...settings, ...recordOr(sectionStyle) }, [])),
    }
  }

  return type === 'LayoutBlock' ? customInWords(recordOr(value)) : inWords(value, fieldsOf(type) ?? [])
}

/** The words in a section that is built of single parts, from the top. */
export const textsIn = (root: unknown) => partsIn(root).flatMap(({ text, label }) => filledText(text ?? label) ?? [])

const partsIn = (root: unknown): JsonRecord[] =>
  isRecord(root) ? [root, ...recordsIn(root.children).flatMap(partsIn)] : []

const isBackground = ({ type, ...look }: JsonRecord) =>
  isOneOf(type, ['color', 'gradient']) ? type in look : isOneOf(type, MEDIA_BACKGROUNDS) && 'uri' in look

/** What lies behind a part tells by itself whether it is a colour, a picture or a film. */
function backgroundInWords({ type, uri, ...others }: JsonRecord): unknown {
  const told = { ...(uri !== undefined && { [String(type)]: uri }), ...others }
  const [only, ...more] = Object.values(told)
  return more.length === 0 ? only : told
}

const momentInWords = (time: string) =>
  new Date(time).toLocaleString('en-GB', { dateStyle: 'medium', timeStyle: 'short' })
