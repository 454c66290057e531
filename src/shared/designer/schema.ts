import { getOwn } from '../records'
import { BLOCK_FIELDS } from './block-fields'
import type { FieldSpec, OptionValue, SelectField } from './fields'

export type * from './fields'

/**
 * The fields of each block type, for the Designer panel and to validate the assistant's changes. `BannerBlock` is an
 * alias of `ImageBanner` in saved designs. Custom sections (`LayoutBlock`) have no fields.
 */
const SCHEMAS: Readonly<Record<string, readonly FieldSpec[]>> = {
  ...BLOCK_FIELDS,
  BannerBlock: BLOCK_FIELDS.ImageBanner,
}

export function getBlockFields(blockType: string): readonly FieldSpec[] | undefined {
  return getOwn(SCHEMAS, blockType)
}

/**
 * Returns the value at a dotted path such as `items.0.title`, or undefined. An empty path returns the object itself.
 */
export function getPath(data: unknown, path: string): unknown {
  if (path === '') return data
  let value = data
  for (const part of path.split('.')) {
    if (typeof value !== 'object' || value === null || !Object.hasOwn(value, part)) return undefined
    value = (value as Record<string, unknown>)[part]
  }
  return value
}

/** Whether a field is shown. `data` is the data that contains the field: a block's or a list item's. */
export function isShown({ showIf }: FieldSpec, data: unknown): boolean {
  if (!showIf) return true
  const value = getPath(data, showIf.key)
  const matches = showIf.value === undefined ? Boolean(value) : value === showIf.value
  return matches !== Boolean(showIf.not)
}

export function decodeOptionValue(field: SelectField, stored: unknown): unknown {
  return field.decode ? field.decode(stored) : stored
}

export function encodeOptionValue(field: SelectField, chosen: OptionValue): unknown {
  return field.encode ? field.encode(chosen) : chosen
}
