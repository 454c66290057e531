import { createContext, type ReactNode, useContext, useId } from 'react'
import styles from './row.module.css'

/** Ids that link a control to the label and the hint of its row. */
const RowIds = createContext<{ id: string; 'aria-describedby'?: string } | null>(null)

interface RowProps {
  /** `label` and `hint` are already translated. */
  label: string
  hint?: ReactNode
  /** Whether the control is on the same line as the label, which suits switches and colours. */
  inline?: boolean
  /** A button beside the control. */
  action?: ReactNode
  /** A single control, which is labelled automatically. */
  children: ReactNode
}

/** A form row: a label, its control and a hint. */
export function Row({ label, hint, inline = false, action, children }: RowProps) {
  const id = useId()
  const hintId = hint ? `${id}-hint` : undefined
  return (
    <RowIds value={{ id, 'aria-describedby': hintId }}>
      <div className={styles.row} data-inline={inline || undefined} data-action={action ? '' : undefined}>
        <label id={`${id}-label`} htmlFor={id}>
          {label}
        </label>
        {children}
        {action}
        {hint && (
          <p id={hintId} className={styles.hint}>
            {hint}
          </p>
        )}
      </div>
    </RowIds>
  )
}

/** Returns the attributes that label a control: with the label of its row, or with `label` if given. */
export function useLabelProps(label?: string): { id?: string; 'aria-label'?: string; 'aria-describedby'?: string } {
  const row = useContext(RowIds)
  return label === undefined ? { ...row } : { 'aria-label': label }
}

/** Like `useLabelProps`, for a button that shows the current choice: screen readers read the label, then the choice. */
export function useButtonLabelProps(chosen: string, label?: string) {
  const row = useContext(RowIds)
  if (label !== undefined) return { 'aria-label': `${label}: ${chosen}` }
  return row && { ...row, 'aria-labelledby': `${row.id}-label ${row.id}` }
}

/** Like `useLabelProps`, for a group of controls, which a `<label>` element can't label. */
export function useGroupLabelProps(label?: string): { 'aria-labelledby'?: string; 'aria-label'?: string } {
  const row = useContext(RowIds)
  return label === undefined ? { 'aria-labelledby': row ? `${row.id}-label` : undefined } : { 'aria-label': label }
}

export function FormHeading({ children }: { children: string }) {
  return <h3 className={styles.heading}>{children}</h3>
}
