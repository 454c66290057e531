import { own } from '../records'
import { BLOCK_FIELDS } from './block-fields'
import type { FieldSpec, OptionValue, SelectField } from './fields'

export type * from './fields'

/**
 * The settings of each block type, for the Designer panel and for the checks of the assistant's changes. A custom
 * section (`LayoutBlock`) has none. Blocks saved under an alias name find their list here too.
 */
const SCHEMAS: Readonly<Record<string, readonly FieldSpec[]>> = {
  ...BLOCK_FIELDS,
  BannerBlock: BLOCK_FIELDS.ImageBanner,
}

export function fieldsOf(blockType: string): readonly FieldSpec[] | undefined {
  return own(SCHEMAS, blockType)
}

/** The value at a dotted path, the object itself for an empty one. A part may be a position in a list. */
export function getPath(data: unknown, path: string): unknown {
  if (path === '') return data
  let value = data
  for (const part of path.split('.')) {
    if (typeof value !== 'object' || value === null || !Object.hasOwn(value, part)) return undefined
    value = (value as Record<string, unknown>)[part]
  }
  return value
}

/** Whether a field's control is shown; `data` is what the field belongs to: the block's data, or the list item. */
export function isShown({ showIf }: FieldSpec, data: unknown): boolean {
  if (!showIf) return true
  const value = getPath(data, showIf.key)
  const holds = showIf.value === undefined ? Boolean(value) : value === showIf.value
  return holds !== Boolean(showIf.not)
}

/** The value of the choice that a stored value stands for. */
export function chosenValue(field: SelectField, stored: unknown): unknown {
  return field.decode ? field.decode(stored) : stored
}

/** What to store for a choice. */
export function storedChoice(field: SelectField, chosen: OptionValue): unknown {
  return field.encode ? field.encode(chosen) : chosen
}
