import type { ReactNode } from 'react'
import { readStored } from '../storage'
import { StateDot } from './pill'
import styles from './sub-tabs.module.css'

interface SubTab<Id extends string = string> {
  id: Id
  label: string
  count?: number
  /** Something is running there. */
  live?: boolean
  /** Something has failed there. */
  failed?: boolean
}

interface SubTabsProps<Id extends string> {
  tabs: readonly SubTab<Id>[]
  value: Id
  onChange: (id: Id) => void
  /** The accessible name of the row. */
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
            {tab.failed && !tab.live && <StateDot tone="bad" />}
          </button>
        ))}
      </div>
      {children}
    </div>
  )
}

/** The sub-tab that was open when the merchant left the page. The page stores each change under the same key. */
export function loadTab<Id extends string>(key: string, allowed: readonly Id[], fallback: Id): Id {
  const stored = readStored(key)
  return allowed.find((id) => id === stored) ?? fallback
}
