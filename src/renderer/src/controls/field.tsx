import { type ChangeEvent, type ReactNode, useState } from 'react'
import styles from './field.module.css'

interface FieldProps {
  label: string
  /** Whether the field contains several controls with their own labels. */
  isGroup?: boolean
  /** Whether the field takes a whole row of the form. */
  isWide?: boolean
  /** The validation error. */
  problem?: string | false
  children: ReactNode
}

/** A form field: a label, a control and a validation error. */
export function Field({ label, isGroup = false, isWide = false, problem, children }: FieldProps) {
  const Wrapper = isGroup ? 'div' : 'label'
  return (
    <div className={styles.field} data-wide={isWide || undefined}>
      <Wrapper>
        <span>{label}</span>
        {children}
      </Wrapper>
      {problem && <p role="status">{problem}</p>}
    </div>
  )
}

interface FormOptions<Name extends string> {
  /** Required fields, for `markMissing`. */
  required?: Name[]
  /** Validates single fields. `markInvalid` marks the fields that fail. */
  validators?: { [Field in Name]?: (text: string) => boolean }
  /** Whether the form's error is still shown. If not, no field is marked as invalid. */
  hasError: boolean
}

type FieldValues<Name extends string> = Partial<Record<Name, string>>

/** The state of a form's text fields. */
export function useFormFields<Name extends string>(
  initialValues: Record<Name, string>,
  { required = [], validators = {}, hasError }: FormOptions<NoInfer<Name>>,
) {
  const [changedValues, setChangedValues] = useState<FieldValues<Name>>({})
  const values = { ...initialValues, ...changedValues }
  /** The fields marked as invalid, each with the value that was rejected. Changing the value removes the mark. */
  const [rejectedValues, setRejectedValues] = useState(new Map<Name, string>())
  const getTrimmedValue = (name: Name) => values[name].trim()
  const setValue = (name: Name, text: string) => setChangedValues((current) => ({ ...current, [name]: text }))
  const mark = (names: Name[]) => setRejectedValues(new Map(names.map((name) => [name, getTrimmedValue(name)])))
  const isMarked = (name: Name) => rejectedValues.get(name) === getTrimmedValue(name)
  const getFieldProps = (name: Name) => ({
    value: values[name],
    onChange: (event: ChangeEvent<HTMLInputElement>) => setValue(name, event.target.value),
    autoComplete: 'off',
    spellCheck: false,
    'aria-invalid': hasError && isMarked(name),
  })
  /** For passwords and keys. `new-password` prevents the browser from filling in a saved password. */
  const getSecretProps = (name: Name) => ({ ...getFieldProps(name), type: 'password', autoComplete: 'new-password' })
  return {
    values,
    setValue,
    /** Clears a field after submitting, unless its value has changed meanwhile. */
    clear(name: Name) {
      const submittedValue = changedValues[name]
      setChangedValues((current) => (current[name] === submittedValue ? { ...current, [name]: '' } : current))
    },
    getFieldProps,
    getSecretProps,
    /** Marks the required fields that are empty as invalid. */
    markMissing: () => mark(required.filter((name) => getTrimmedValue(name) === '')),
    /** Marks the fields that fail their validation, after the service has rejected the form. */
    markInvalid() {
      const names = Object.keys(values) as Name[]
      mark(names.filter((name) => validators[name]?.(getTrimmedValue(name)) === false))
    },
  }
}
