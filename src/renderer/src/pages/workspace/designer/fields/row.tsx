import { createContext, type ReactNode, useContext, useId } from 'react'
import styles from './fields.module.css'

const RowId = createContext<string | null>(null)

interface RowProps {
  /** Both are translated already. */
  label: string
  hint?: string
  /** Puts the control on the label's line: for switches and colours. */
  inline?: boolean
  /** One field control: it is named by the label without further ado. */
  children: ReactNode
}

/** A label, its control and a word of help. */
export function Row({ label, hint, inline = false, children }: RowProps) {
  const id = useId()
  return (
    <RowId value={id}>
      <div className={styles.row} data-inline={inline || undefined}>
        <label id={`${id}-label`} htmlFor={id}>
          {label}
        </label>
        {children}
        {hint && (
          <p id={`${id}-hint`} className={styles.hint}>
            {hint}
          </p>
        )}
      </div>
    </RowId>
  )
}

/** What a control is called: by the row that it stands in, or by a `label` of its own. */
export function useName(label?: string): { id?: string; 'aria-label'?: string } {
  const id = useContext(RowId)
  if (label !== undefined) return { 'aria-label': label }
  return id === null ? {} : { id }
}

/** The same for a button that shows what is chosen: it is read out behind the name. */
export function useButtonName(chosen: string, label?: string) {
  const id = useContext(RowId)
  if (label !== undefined) return { 'aria-label': `${label}: ${chosen}` }
  return id === null ? {} : { id, 'aria-labelledby': `${id}-label ${id}` }
}

/** The same for a control of several parts, which no label element can name. */
export function useGroupName(label?: string): { 'aria-labelledby'?: string; 'aria-label'?: string } {
  const id = useContext(RowId)
  if (label !== undefined) return { 'aria-label': label }
  return id === null ? {} : { 'aria-labelledby': `${id}-label` }
}

/** A heading over the rows that follow it. */
export function Heading({ children }: { children: string }) {
  return <h3 className={styles.heading}>{children}</h3>
}
