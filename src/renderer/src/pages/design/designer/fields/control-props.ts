/** What all field controls have in common. None of them saves anything: each tells the new value. */
export interface ControlProps<Value, Told = Value> {
  value: Value
  onChange: (value: Told) => void
  disabled?: boolean
  /** Its name where it stands in no row, or not alone. */
  label?: string
}

/** What the panel hands to every form. */
export interface FieldContext {
  storeId: string
  /** The colours that apply where a setting has none of its own. */
  themeColors: Readonly<Record<string, string>>
  /** True for a merchant who may only look at the store. */
  disabled: boolean
}
