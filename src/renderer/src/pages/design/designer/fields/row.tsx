import { createContext, type ReactNode, useContext, useId, useState } from 'react'
import shared from './fields.module.css'
import styles from './row.module.css'

/** The ids by which a control belongs to its row. */
const RowIds = createContext<{ id: string; 'aria-describedby'?: string } | null>(null)

const TellProblem = createContext<(problem: string | null) => void>(() => {})

/** Lets a control say below its row what is wrong with what was typed; null takes it back. */
export const useTellProblem = () => useContext(TellProblem)

interface RowProps {
  /** Both are translated already. */
  label: string
  hint?: ReactNode
  /** Puts the control on the label's line: for switches and colours. */
  inline?: boolean
  /** The heading above says the same: the label is left to those who listen. */
  isTitled?: boolean
  /** A button on the label's line. */
  action?: ReactNode
  /** One field control: it is named by the label without further ado. */
  children: ReactNode
}

/** A label, its control and a word of help. */
export function Row({ label, hint, inline = false, isTitled = false, action, children }: RowProps) {
  const id = useId()
  const hintId = hint ? `${id}-hint` : undefined
  const [problem, setProblem] = useState<string | null>(null)
  return (
    <RowIds value={{ id, 'aria-describedby': hintId }}>
      <div
        className={styles.row}
        data-inline={inline || undefined}
        data-titled={isTitled || undefined}
        data-action={action ? '' : undefined}
      >
        <label id={`${id}-label`} htmlFor={id}>
          {label}
        </label>
        {action}
        <TellProblem value={setProblem}>{children}</TellProblem>
        {problem && (
          <p role="alert" className={shared.error}>
            {problem}
          </p>
        )}
        {hint && (
          <p id={hintId} className={styles.hint}>
            {hint}
          </p>
        )}
      </div>
    </RowIds>
  )
}

/** What a control is called: by the row that it stands in, or by a `label` of its own. */
export function useName(label?: string): { id?: string; 'aria-label'?: string; 'aria-describedby'?: string } {
  const row = useContext(RowIds)
  return label === undefined ? { ...row } : { 'aria-label': label }
}

/** The same for a button that shows what is chosen: it is read out behind the name. */
export function useButtonName(chosen: string, label?: string) {
  const row = useContext(RowIds)
  if (label !== undefined) return { 'aria-label': `${label}: ${chosen}` }
  return row && { ...row, 'aria-labelledby': `${row.id}-label ${row.id}` }
}

/** The same for a control of several parts, which no label element can name. */
export function useGroupName(label?: string): { 'aria-labelledby'?: string; 'aria-label'?: string } {
  const row = useContext(RowIds)
  return label === undefined ? { 'aria-labelledby': row ? `${row.id}-label` : undefined } : { 'aria-label': label }
}

/** A heading over the rows that follow it. */
export function Heading({ children }: { children: string }) {
  return <h3 className={styles.heading}>{children}</h3>
}
