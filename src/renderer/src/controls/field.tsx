import { type ChangeEvent, type Dispatch, type ReactNode, type SetStateAction, useState } from 'react'
import styles from './field.module.css'

interface FieldProps {
  label: string
  /** It is a choice whose parts have names of their own. */
  isGroup?: boolean
  /** It takes a line of the form for itself. */
  isWide?: boolean
  /** What is wrong with what stands in it. */
  problem?: string | false
  children: ReactNode
}

/** A control with its caption above it. */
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
  /** Nothing can be sent without them. */
  needed?: Name[]
  /** Whether a text can be meant. Once the form is refused, the fields that fail this are marked. */
  isRight?: { [Field in Name]?: (text: string) => boolean }
  /** Whether it still says why the form was refused: no field stays marked without a reason. */
  isRefused?: boolean
  /** Where what was typed waits while another page is open, made by `createDrafts`. */
  draft?: readonly [Typed<Name>, Dispatch<SetStateAction<Typed<Name>>>]
}

type Typed<Name extends string> = Partial<Record<Name, string>>

/** What is typed into the fields of a form; it outlasts the form. */
export function useFields<Name extends string>(
  first: Record<Name, string>,
  { needed = [], isRight = {}, isRefused = true, draft }: FieldRules<NoInfer<Name>> = {},
) {
  const own = useState<Typed<Name>>({})
  const [changed, setChanged] = draft ?? own
  const typed = { ...first, ...changed }
  /** The marked fields with what stood in them: each shows it until something else is typed there. */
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
  /** No password that the window has kept for another place is ever filled in here. */
  const secretOf = (name: Name) => ({ ...fieldOf(name), type: 'password', autoComplete: 'new-password' })
  return {
    typed,
    put,
    /** For what was sent; whatever was typed meanwhile stays. */
    empty: (name: Name) => setChanged((now) => (now[name] === changed[name] ? { ...now, [name]: '' } : now)),
    fieldOf,
    secretOf,
    /** For a form that was sent too early. */
    markMissing: () => mark(needed.filter((name) => textIn(name) === '')),
    /** For a form that was refused. */
    markWrong: () => mark((Object.keys(typed) as Name[]).filter((name) => isRight[name]?.(textIn(name)) === false)),
  }
}
