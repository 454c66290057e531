import type { ReactNode } from 'react'
import styles from './page.module.css'

interface PageProps {
  bar: ReactNode
  /** The chat panel, at the start edge beside the page's content. */
  chat?: ReactNode
  children: ReactNode
}

/** A page of the window: its bar, its content that scrolls, and the chat beside it. */
export function Page({ bar, chat, children }: PageProps) {
  return (
    <div className={styles.page}>
      {bar}
      <div className={styles.body}>
        {chat && <div className={styles.chat}>{chat}</div>}
        <div className={styles.content}>{children}</div>
      </div>
    </div>
  )
}
