import type { CSSProperties, ReactNode, Ref } from 'react'
import styles from './page.module.css'

interface PageProps {
  bar: ReactNode
  /** The chat panel, at the start edge beside the page's content. */
  chat?: ReactNode
  /** What the content needs, in pixels: the chat leaves it so much, down to its own least width. */
  contentWidth?: number
  ref?: Ref<HTMLDivElement>
  children: ReactNode
}

/** A page of the window: its bar, its content that scrolls, and the chat beside it. */
export function Page({ bar, chat, contentWidth = 380, ref, children }: PageProps) {
  return (
    <div ref={ref} className={styles.page}>
      {bar}
      <div className={styles.body} style={{ '--content-width': `${contentWidth}px` } as CSSProperties}>
        {chat && <div className={styles.chat}>{chat}</div>}
        <div className={styles.content}>{children}</div>
      </div>
    </div>
  )
}
