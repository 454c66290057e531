import { chosenValue, type FieldSpec, fieldsOf } from '#shared/designer/schema'
import { isFilledText, isRecord, type JsonRecord, listOr } from '#shared/records'
import { shopOf } from '../shops/catalogue'
import type { Store } from '../stores'

type ValueField = Extract<FieldSpec, { key: string }>

const FORMER = { products: 'A former product', categories: 'A former category' }
const KINDS: Readonly<Record<string, keyof typeof FORMER>> = { product: 'products', category: 'categories' }

/**
 * The settings of a section as its merchant knows them: under their names in the Designer, and with the names of products
 * and categories, of which a design holds the ids.
 */
export function settingsInWords(store: Store, type: string, data: JsonRecord): JsonRecord {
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

  function inWords(value: unknown, fields: readonly FieldSpec[], path = ''): unknown {
    if (Array.isArray(value)) return value.map((item) => inWords(item, fields, path))
    if (!isRecord(value)) return value
    const members = Object.entries(value).flatMap(([key, member]): [string, unknown][] => {
      const field = fields.find((one) => 'key' in one && one.kind !== 'link' && one.key === path + key) as ValueField
      // What is explained in brackets is clear from the value.
      if (field) return [[field.label.replace(/ \(.*\)$/, ''), valueInWords(field, member)]]
      if (key === 'linkType') return []
      if (key === 'linkValue' || key === 'target') {
        const leadsTo = value.linkType ?? value.type
        const kind = KINDS[String(leadsTo)]
        return leadsTo === 'none' ? [] : [['Tap action', kind ? nameOf(kind, member) : member]]
      }
      return [[key, inWords(member, fields, `${path + key}.`)]]
    })
    return Object.fromEntries(members)
  }
  return inWords(data, fieldsOf(type) ?? []) as JsonRecord
}

const momentInWords = (time: string) =>
  new Date(time).toLocaleString('en-GB', { dateStyle: 'medium', timeStyle: 'short' })
