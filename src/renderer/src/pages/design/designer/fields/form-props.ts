import type { FieldContext } from './control-props'

/** Props of all forms that are rendered from field descriptions. */
export interface FieldFormProps {
  /** The record that contains the fields' values: a section's data, or one item of a list. */
  data: unknown
  /** Called with a dotted key and an updater function, because the value may change before an upload has finished. */
  onChange: (key: string, change: (value: unknown) => unknown) => void
  context: FieldContext
}
