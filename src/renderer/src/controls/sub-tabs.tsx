import type { ReactNode } from 'react'
import { getStoredValue } from '../storage'
import styles from './sub-tabs.module.css'

interface SubTab<Id extends string = string> {
  id: Id
  label: string
  count?: number
  /** Whether something is running on this tab. */
  live?: boolean
}

interface SubTabsProps<Id extends string> {
  tabs: readonly SubTab<Id>[]
  value: Id
  onChange: (id: Id) => void
  /** The accessible name of the tab list. */
  label: string
  /** Shown at the end of the row. */
  children?: ReactNode
}

export function SubTabs<Id extends string>({ tabs, value, onChange, label, children }: SubTabsProps<Id>) {
  return (
    <div className={styles.row}>
      <div role="tablist" aria-label={label} className={styles.tabs}>
        {tabs.map((tab) => (
          <button
            key={tab.id}
            type="button"
            role="tab"
            className={styles.tab}
            aria-selected={tab.id === value}
            onClick={() => onChange(tab.id)}
          >
            {tab.label}
            {tab.count ? <span className={styles.count}>{tab.count}</span> : null}
            {tab.live && <span className={styles.live} aria-hidden="true" />}
          </button>
        ))}
      </div>
      {children}
    </div>
  )
}

/** Returns the sub-tab that was last open, or `fallback`. The page stores the sub-tab's id under `key`. */
export function loadTab<Id extends string>(key: string, allowed: readonly Id[], fallback: Id): Id {
  const stored = getStoredValue(key)
  return allowed.find((id) => id === stored) ?? fallback
}
