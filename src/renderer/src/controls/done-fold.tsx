import { type ReactNode, useId, useState } from 'react'
import { t } from '../i18n/translate'
import styles from './done-fold.module.css'
import { Icon } from './icon'

interface DoneFoldProps {
  /** How many it holds. With none there is no fold. */
  count: number
  /** What they are, when they are no steps. */
  label?: string
  /** For a card whose own button opens it too. */
  startsOpen?: boolean
  children: ReactNode
}

/** Keeps what is finished out of the way, in one line that opens. */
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
