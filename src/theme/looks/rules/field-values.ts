import type { FieldSpec, ListField } from '#shared/designer/fields'
import { getPath } from '#shared/designer/schema'
import { isColor, isFiniteNumber, isInRange, UNSAFE_SCHEMES } from '#shared/designer/values'
import { isRecord, type JsonRecord } from '#shared/records'
import type { ValidationMessage } from './check'

/**
 * Returns an error message for each invalid value in `data`. Missing settings and those in `skippedKeys` are not
 * checked. `prefix` is the path of `data`, for the messages.
 */
export function checkFields(
  fields: readonly FieldSpec[],
  data: unknown,
  prefix = '',
  skippedKeys: readonly string[] = [],
): string[] {
  return fields.flatMap((field) => {
    if (field.kind === 'link')
      return linkProblem(getPath(data, `${linkPath(field)}linkValue`), prefix + linkPath(field)) ?? []
    if (field.kind === 'section' || skippedKeys.includes(field.key)) return []
    const value = getPath(data, field.key)
    if (value === undefined) return []
    const path = prefix + field.key
    return field.kind === 'list' ? listProblems(field, value, path) : (badValue(field, value, path) ?? [])
  })
}

/** Returns an error message for an invalid value; null when the value is valid. `path` names it in the message. */
function badValue(field: FieldSpec, value: unknown, path: string): ValidationMessage {
  switch (field.kind) {
    case 'number': {
      const { min, max } = field
      if (value === null && field.nullable) return null
      if (!isFiniteNumber(value)) return `${path} must be a number from ${min} to ${max}`
      const unit = field.unit ? ` ${field.unit}` : ''
      return isInRange(value, min, max) ? null : `${path} must be from ${min} to ${max}${unit} (got ${value})`
    }
    case 'toggle':
      return typeof value === 'boolean' ? null : `${path} must be true or false`
    case 'select': {
      const variants = field.decode ? [value, field.decode(value)] : [value]
      if (field.options.some((option) => variants.some((variant) => sameValue(variant, option.value)))) return null
      const values = field.options.map((option) => JSON.stringify(option.value)).join(', ')
      return `${path} must be one of ${values}`
    }
    case 'color':
      if (value === '' || value === null || isColor(value)) return null
      return `${path} must be a colour: #rrggbb, rgba(r,g,b,a), transparent, or "" for the theme colour`
    case 'text':
    case 'image':
    case 'icon':
      return value === null || typeof value === 'string' ? null : `${path} must be text`
    case 'datetime':
      if (typeof value === 'string' && (value === '' || !Number.isNaN(Date.parse(value)))) return null
      return `${path} must be a date and time like 2026-11-12T23:59:00+05:30`
    case 'products':
      return idsProblem(value, field.max, 'product', path)
    case 'categories':
      if (!field.emptyNull) return idsProblem(value, field.max, 'category', path)
      if (value === null) return null
      if (Array.isArray(value) && value.length === 0) {
        return `${path} cannot be an empty list here (the block would show nothing): use null to show them all`
      }
      return idsProblem(value, field.max, 'category', path)
    default:
      return null
  }
}

/** Returns the dotted paths of all settings that the fields can change. */
export function keysOf(fields: readonly FieldSpec[]): string[] {
  return fields.flatMap((field) => {
    if (field.kind === 'section') return []
    if (field.kind !== 'link') return field.key === '' ? [] : [field.key]
    return LINK_KEYS.map((key) => linkPath(field) + key)
  })
}

/** Returns the dotted paths of all values in nested objects, such as `header.title`. A list counts as one value. */
export function leaves(data: JsonRecord, prefix = ''): string[] {
  return Object.entries(data).flatMap(([key, value]) =>
    isRecord(value) ? leaves(value, `${prefix}${key}.`) : [prefix + key],
  )
}

export function isSameOrNestedPath(path: string, key: string): boolean {
  return path === key || path.startsWith(`${key}.`)
}

/**
 * Returns the first name that contains a dot, such as `dots.style`, in nested objects; undefined when there is none.
 * The assistant may copy such a path from an error message, but the app only reads nested objects.
 */
export function findDottedName(data: JsonRecord): string | undefined {
  for (const [name, value] of Object.entries(data)) {
    if (name.includes('.')) return name
    const nestedName = isRecord(value) ? findDottedName(value) : undefined
    if (nestedName !== undefined) return nestedName
  }
  return undefined
}

/** Joins names for an error message, each in quotes. */
export function quoteNames(names: readonly string[]): string {
  return names.map((name) => `"${name}"`).join(', ')
}

/** Whether a value can be the id of a product or category. */
export function isId(value: unknown): boolean {
  return isFiniteNumber(value) || (typeof value === 'string' && value.trim() !== '')
}

const LINK_KEYS = ['linkType', 'linkValue']

const linkPath = ({ key }: { key: string }) => (key === '' ? '' : `${key}.`)

/** Returns an error message for a link that runs code or opens a file on the phone; null for any other link. */
function linkProblem(linkValue: unknown, prefix: string): ValidationMessage {
  return UNSAFE_SCHEMES.test(String(linkValue)) ? `${prefix}linkValue must be a complete URL: https://…` : null
}

function listProblems(field: ListField, value: unknown, path: string): string[] {
  if (!Array.isArray(value)) return [`${path} must be a list`]
  const { max } = field
  const problems = max && value.length > max ? [`${path} can hold at most ${max} items`] : []
  const keys = keysOf(field.fields)
  // Also accept `linkType`: the product field of a video only declares `linkValue`, but saved items have both.
  if (keys.includes('linkValue') && !keys.includes('linkType')) keys.push('linkType')
  return [...problems, ...value.flatMap((item, index) => itemProblems(field, keys, item, `${path}[${index}]`))]
}

function itemProblems(field: ListField, keys: string[], item: unknown, itemPath: string): string[] {
  if (field.strings) return typeof item === 'string' ? [] : [`${itemPath} must be text`]
  if (!isRecord(item)) return [`${itemPath} must be an object with ${keys.join(', ')}`]
  const unknownPaths = leaves(item).filter(
    (path) => path !== 'id' && !keys.some((key) => isSameOrNestedPath(path, key)),
  )
  const problems = checkFields(field.fields, item, `${itemPath}.`)
  if (unknownPaths.length === 0) return problems
  return [`${itemPath} has no setting ${quoteNames(unknownPaths)} (each item has ${keys.join(', ')})`, ...problems]
}

function idsProblem(
  value: unknown,
  max: number | undefined,
  kind: 'product' | 'category',
  path: string,
): ValidationMessage {
  if (max === 1 && isId(value)) return null
  if (!Array.isArray(value) || !value.every(isId)) return `${path} must be a list of ${kind} ids from get_catalog`
  return max !== undefined && value.length > max ? `${path} can hold at most ${max} ids` : null
}

/** Whether two values are equal as strings, since saved designs may contain numbers and booleans as strings. */
function sameValue(first: unknown, second: unknown): boolean {
  return (
    first === second ||
    (first !== null && typeof first !== 'object' && first !== undefined && String(first) === String(second))
  )
}
