import type { ReactNode } from 'react'
import { NotificationBell } from '#window/notifications'
import { LanguagePicker } from '../i18n/language-picker'
import { fitButtonLabels } from './fit-button-labels'
import styles from './page-bar.module.css'

interface PageBarProps {
  title?: string
  /** Shown in the middle of the bar. */
  children?: ReactNode
}

/** The bar at the top of a page, with the notification bell and the language picker at its end. */
export function PageBar({ title, children }: PageBarProps) {
  return <PageBarLayout start={title && <h1>{title}</h1>} middle={children} />
}

interface PageBarLayoutProps {
  start?: ReactNode
  middle?: ReactNode
  /** Shown before the notification bell. */
  end?: ReactNode
}

/** The layout of a page's top bar. `start` and `end` share the free width equally, so that `middle` stays centred. */
export function PageBarLayout({ start, middle, end }: PageBarLayoutProps) {
  return (
    <header ref={fitButtonLabels} className={styles.bar}>
      <div className={styles.start}>{start}</div>
      {middle && <div className={styles.middle}>{middle}</div>}
      <div className={styles.end}>
        {end}
        <NotificationBell />
        <LanguagePicker align="right" />
      </div>
    </header>
  )
}
