import { type ReactNode, useId, useState } from 'react'
import { t } from '#i18n/translate'
import styles from './done-fold.module.css'
import { Icon } from './icon'

interface DoneFoldProps {
  /** The number of finished items. Nothing is shown for none. */
  count: number
  /** Replaces the default label, which counts steps. */
  label?: string
  /** For a card that has its own button to open it. */
  startsOpen?: boolean
  children: ReactNode
}

/** Collapses finished items into one line, which opens on a press. */
export function DoneFold({ count, label, startsOpen = false, children }: DoneFoldProps) {
  const contentId = useId()
  const [isOpen, setOpen] = useState(startsOpen)
  if (count === 0) return null
  return (
    <div className={styles.fold}>
      <button
        type="button"
        aria-expanded={isOpen}
        aria-controls={isOpen ? contentId : undefined}
        onClick={() => setOpen(!isOpen)}
      >
        <Icon name="check" size={14} className={styles.mark} />
        <span>{label ?? (count === 1 ? t('1 step done') : t('{n} steps done', { n: count }))}</span>
        <Icon name="chevron-down" size={14} className={styles.chevron} />
      </button>
      {isOpen && (
        <div id={contentId} className={styles.content}>
          {children}
        </div>
      )}
    </div>
  )
}
