import { type ChangeEvent, type Dispatch, type ReactNode, type SetStateAction, useState } from 'react'
import styles from './field.module.css'

interface FieldProps {
  label: string
  /** The field has several controls with names of their own. */
  isGroup?: boolean
  /** The field has a line of the form to itself. */
  isWide?: boolean
  /** Why the value is invalid. */
  problem?: string | false
  children: ReactNode
}

/** A control with its label above it. */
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

interface FieldRules<Name extends string> {
  /** The form can't be sent while these are empty. */
  needed?: Name[]
  /** Whether a text can be valid. When the form was rejected, the fields that fail this are marked. */
  isRight?: { [Field in Name]?: (text: string) => boolean }
  /** Whether the reason why the form was rejected is still shown. Without it, no field stays marked. */
  isRefused?: boolean
  /** Keeps the texts while another page is open; made by `createDrafts`. */
  draft?: readonly [Typed<Name>, Dispatch<SetStateAction<Typed<Name>>>]
}

type Typed<Name extends string> = Partial<Record<Name, string>>

/** The texts in the fields of a form. With a `draft`, they are kept when the form is unmounted. */
export function useFields<Name extends string>(
  first: Record<Name, string>,
  { needed = [], isRight = {}, isRefused = true, draft }: FieldRules<NoInfer<Name>> = {},
) {
  const own = useState<Typed<Name>>({})
  const [changed, setChanged] = draft ?? own
  const typed = { ...first, ...changed }
  /** The fields marked as invalid, with their text at that time. The mark disappears when the text changes. */
  const [marked, setMarked] = useState(new Map<Name, string>())
  const textIn = (name: Name) => typed[name].trim()
  const put = (name: Name, text: string) => setChanged((now) => ({ ...now, [name]: text }))
  const mark = (names: Name[]) => setMarked(new Map(names.map((name) => [name, textIn(name)])))
  const fieldOf = (name: Name) => ({
    value: typed[name],
    onChange: (event: ChangeEvent<HTMLInputElement>) => put(name, event.target.value),
    autoComplete: 'off',
    spellCheck: false,
    'aria-invalid': isRefused && marked.get(name) === textIn(name),
  })
  /** For passwords: the browser must not fill in one that it has saved for something else. */
  const secretOf = (name: Name) => ({ ...fieldOf(name), type: 'password', autoComplete: 'new-password' })
  return {
    typed,
    put,
    /** Clears a field that was sent, unless its text has changed meanwhile. */
    empty: (name: Name) => setChanged((now) => (now[name] === changed[name] ? { ...now, [name]: '' } : now)),
    fieldOf,
    secretOf,
    /** Marks the required fields that are empty. */
    markMissing: () => mark(needed.filter((name) => textIn(name) === '')),
    /** Marks the fields that may be the reason why the form was rejected. */
    markWrong: () => mark((Object.keys(typed) as Name[]).filter((name) => isRight[name]?.(textIn(name)) === false)),
  }
}
