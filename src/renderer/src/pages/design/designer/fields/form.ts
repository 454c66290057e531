import type { FieldContext } from './control-props'

/** What forms that are drawn from a description share. */
export interface FormProps {
  /** What the keys of the fields lead into: a section's data, or one item of a list. */
  data: unknown
  /**
   * Tells the dotted key of a value and how it changes. The change is made from the value of that moment: an upload may
   * end long after the form was drawn.
   */
  onChange: (key: string, change: (value: unknown) => unknown) => void
  context: FieldContext
}
