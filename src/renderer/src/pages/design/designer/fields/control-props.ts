/** Props of all field controls. No control saves anything: each passes its new value to `onChange`. */
export interface ControlProps<Value, NewValue = Value> {
  value: Value
  onChange: (value: NewValue) => void
  disabled?: boolean
  /** The accessible name, for a control outside a `Row` or one of several in it. */
  label?: string
}

/** What the Designer panel passes to every form. */
export interface FieldContext {
  storeId: string
  /** The colours that apply where a setting has none of its own. */
  themeColors: Readonly<Record<string, string>>
  /** True for a merchant with view-only access to the store. */
  disabled: boolean
}
