import type { ReactElement, ReactNode } from 'react'
import { BidiText } from './bidi-text'
import { Icon, type IconName } from './icon'
import styles from './notice.module.css'

const TONE_ICONS = { info: 'info', ok: 'check', warn: 'warning', error: 'warning' } satisfies Record<string, IconName>

/** A message about a result or a problem, with an optional button to act on it. */
export function Notice({ tone = 'info', children, action }: NoticeProps) {
  return (
    <div className={styles.notice} data-tone={tone} role={tone === 'error' ? 'alert' : 'status'}>
      <Icon name={TONE_ICONS[tone]} />
      <div className={styles.text} data-selectable="">
        {typeof children === 'string' ? <BidiText>{children}</BidiText> : children}
      </div>
      {action}
    </div>
  )
}

interface NoticeProps {
  tone?: keyof typeof TONE_ICONS
  children: ReactNode
  action?: ReactNode
}

/** A placeholder for a page or a card without content. */
export function EmptyState({ icon, title, text, children }: EmptyStateProps) {
  return (
    <div className={styles.empty}>
      {icon && <span className={styles.emptyIcon}>{typeof icon === 'string' ? <Icon name={icon} /> : icon}</span>}
      <h2>{title}</h2>
      {text && <p>{text}</p>}
      {children && <div className={styles.emptyActions}>{children}</div>}
    </div>
  )
}

interface EmptyStateProps {
  icon?: IconName | ReactElement
  title: string
  text?: string
  /** Buttons below the text. */
  children?: ReactNode
}
