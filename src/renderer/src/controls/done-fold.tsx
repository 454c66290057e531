import { type ReactNode, useId, useState } from 'react'
import { t } from '#i18n/translate'
import styles from './done-fold.module.css'
import { Icon } from './icon'

interface DoneFoldProps {
  /** The number of finished items. Renders nothing if 0. */
  count: number
  /** Defaults to the number of finished steps, such as "3 steps done". */
  label?: string
  children: ReactNode
}

/** A collapsible section for finished items. */
export function DoneFold({ count, label, children }: DoneFoldProps) {
  const contentId = useId()
  const [isOpen, setOpen] = useState(false)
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
