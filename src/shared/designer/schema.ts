import { own } from '../records'
import { BLOCK_FIELDS } from './block-fields'
import type { FieldSpec, OptionValue, SelectField } from './fields'

export type * from './fields'

/**
 * The settings of each block type, for the Designer panel and to validate the assistant's changes. A custom section
 * (`LayoutBlock`) has none. Blocks may also be saved under an alias, which is in here too.
 */
const SCHEMAS: Readonly<Record<string, readonly FieldSpec[]>> = {
  ...BLOCK_FIELDS,
  BannerBlock: BLOCK_FIELDS.ImageBanner,
}

export function fieldsOf(blockType: string): readonly FieldSpec[] | undefined {
  return own(SCHEMAS, blockType)
}

/** The value at a dotted path; the object itself for an empty path. A part may be an array index. */
export function getPath(data: unknown, path: string): unknown {
  if (path === '') return data
  let value = data
  for (const part of path.split('.')) {
    if (typeof value !== 'object' || value === null || !Object.hasOwn(value, part)) return undefined
    value = (value as Record<string, unknown>)[part]
  }
  return value
}

/** Whether a field is shown. `data` is what the field belongs to: the block's data, or the list item. */
export function isShown({ showIf }: FieldSpec, data: unknown): boolean {
  if (!showIf) return true
  const value = getPath(data, showIf.key)
  const holds = showIf.value === undefined ? Boolean(value) : value === showIf.value
  return holds !== Boolean(showIf.not)
}

/** The option's value for a stored value. */
export function optionValueOf(field: SelectField, stored: unknown): unknown {
  return field.decode ? field.decode(stored) : stored
}

/** The value to store for a selected option. */
export function storedValueOf(field: SelectField, chosen: OptionValue): unknown {
  return field.encode ? field.encode(chosen) : chosen
}
