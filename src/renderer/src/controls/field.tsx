import { type ChangeEvent, type Dispatch, type ReactNode, type SetStateAction, useState } from 'react'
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
  const Whole = isGroup ? 'div' : 'label'
  return (
    <div className={styles.field} data-wide={isWide || undefined}>
      <Whole>
        <span>{label}</span>
        {children}
      </Whole>
      {problem && <p role="status">{problem}</p>}
    </div>
  )
}

interface FormOptions<Name extends string> {
  /** Required fields, for `markMissing`. */
  needed?: Name[]
  /** Validates single fields. `markWrong` marks the fields that fail. */
  isRight?: { [Field in Name]?: (text: string) => boolean }
  /** Whether the form's error is still shown. If not, no field is marked as invalid. */
  isRefused?: boolean
  /** Keeps the values while another page is open. Created by `createDrafts`. */
  draft?: readonly [FieldValues<Name>, Dispatch<SetStateAction<FieldValues<Name>>>]
}

type FieldValues<Name extends string> = Partial<Record<Name, string>>

/** The state of a form's text fields. With a `draft`, it outlives the form component. */
export function useFormFields<Name extends string>(
  first: Record<Name, string>,
  { needed = [], isRight = {}, isRefused = true, draft }: FormOptions<NoInfer<Name>> = {},
) {
  const localState = useState<FieldValues<Name>>({})
  const [changed, setChanged] = draft ?? localState
  const typed = { ...first, ...changed }
  /** The fields marked as invalid, each with the value that was rejected. Changing the value removes the mark. */
  const [marked, setMarked] = useState(new Map<Name, string>())
  const textIn = (name: Name) => typed[name].trim()
  const setValue = (name: Name, text: string) => setChanged((now) => ({ ...now, [name]: text }))
  const mark = (names: Name[]) => setMarked(new Map(names.map((name) => [name, textIn(name)])))
  const fieldOf = (name: Name) => ({
    value: typed[name],
    onChange: (event: ChangeEvent<HTMLInputElement>) => setValue(name, event.target.value),
    autoComplete: 'off',
    spellCheck: false,
    'aria-invalid': isRefused && marked.get(name) === textIn(name),
  })
  /** For passwords and keys. `new-password` prevents the browser from filling in a saved password. */
  const secretOf = (name: Name) => ({ ...fieldOf(name), type: 'password', autoComplete: 'new-password' })
  return {
    typed,
    put: setValue,
    /** Clears a field after submitting, unless its value has changed meanwhile. */
    empty: (name: Name) => setChanged((now) => (now[name] === changed[name] ? { ...now, [name]: '' } : now)),
    fieldOf,
    secretOf,
    /** Marks the required fields that are empty as invalid. */
    markMissing: () => mark(needed.filter((name) => textIn(name) === '')),
    /** Marks the fields that fail their validation, after the service has rejected the form. */
    markWrong: () => mark((Object.keys(typed) as Name[]).filter((name) => isRight[name]?.(textIn(name)) === false)),
  }
}
