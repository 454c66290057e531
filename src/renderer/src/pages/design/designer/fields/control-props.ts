/** Props of all field controls. Controls don't save: they pass the new value to `onChange`. */
export interface ControlProps<Value, NewValue = Value> {
  value: Value
  onChange: (value: NewValue) => void
  disabled?: boolean
  /** Accessible name. Required outside of a `Row`, and for each of several controls in a row. */
  label?: string
}

/** Values that the Designer panel passes to every form. */
export interface FieldContext {
  storeId: string
  /** The colours that apply while a colour setting is empty, keyed by their name in the theme. */
  themeColors: Readonly<Record<string, string>>
  /** True for merchants with view-only access to the store. */
  disabled: boolean
}
