import { createContext, type ReactNode, useContext, useId, useState } from 'react'
import shared from './fields.module.css'
import styles from './row.module.css'

/** The ids that link a control to the label and the hint of its row. */
const RowIds = createContext<{ id: string; 'aria-describedby'?: string } | null>(null)

const ShowRowError = createContext<(problem: string | null) => void>(() => {})

/** Returns a function that shows an error below the control's row; null removes it. */
export const useShowRowError = () => useContext(ShowRowError)

interface RowProps {
  /** `label` and `hint` are translated already. */
  label: string
  hint?: ReactNode
  /** Puts the control on the label's line: for switches and colours. */
  inline?: boolean
  /** The heading above says the same, so the label is only for screen readers. */
  isTitled?: boolean
  /** A button on the label's line. */
  action?: ReactNode
  /** A single control, which is named by the label automatically. */
  children: ReactNode
}

/** A row of a form: a label, its control and a hint. */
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
        <ShowRowError value={setProblem}>{children}</ShowRowError>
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

/** Returns the attributes that name a control: by the label of its row, or by a `label` of its own. */
export function useLabelProps(label?: string): { id?: string; 'aria-label'?: string; 'aria-describedby'?: string } {
  const row = useContext(RowIds)
  return label === undefined ? { ...row } : { 'aria-label': label }
}

/** `useLabelProps` for a button that shows the current choice: screen readers read the choice after the name. */
export function useButtonLabelProps(chosen: string, label?: string) {
  const row = useContext(RowIds)
  if (label !== undefined) return { 'aria-label': `${label}: ${chosen}` }
  return row && { ...row, 'aria-labelledby': `${row.id}-label ${row.id}` }
}

/** `useLabelProps` for a control with several parts, which a `<label>` can't name. */
export function useGroupLabelProps(label?: string): { 'aria-labelledby'?: string; 'aria-label'?: string } {
  const row = useContext(RowIds)
  return label === undefined ? { 'aria-labelledby': row ? `${row.id}-label` : undefined } : { 'aria-label': label }
}

/** A heading over the rows that follow it. */
export function Heading({ children }: { children: string }) {
  return <h3 className={styles.heading}>{children}</h3>
}
