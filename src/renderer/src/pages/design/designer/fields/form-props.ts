import type { FieldContext } from './control-props'

/** Props of all forms that are rendered from field descriptions. */
export interface FormProps {
  /** The record that the fields' keys refer to: a section's data, or one item of a list. */
  data: unknown
  /**
   * Gets a dotted key and a function that makes the new value from the current one, as an upload may end long after the
   * form was rendered.
   */
  onChange: (key: string, change: (value: unknown) => unknown) => void
  context: FieldContext
}
