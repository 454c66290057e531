import type { KeyboardEvent } from 'react'
import { t } from '#i18n/translate'
import { type ChatWidth, MAX_CHAT_WIDTH_PX, MIN_CHAT_WIDTH_PX } from './chat-width'
import styles from './resize-handle.module.css'

const STEP_PX = 20

/** Resizes the chat column, by dragging or with the arrow keys. */
export function ChatResizeHandle({ chatWidth }: { chatWidth: ChatWidth }) {
  const [width, startDrag, reset, resizeBy] = chatWidth
  function onKeyDown(event: KeyboardEvent<HTMLElement>) {
    const isRightToLeft = getComputedStyle(event.currentTarget).direction === 'rtl'
    const wider = isRightToLeft ? 'ArrowLeft' : 'ArrowRight'
    const narrower = isRightToLeft ? 'ArrowRight' : 'ArrowLeft'
    if (event.key !== wider && event.key !== narrower) return
    event.preventDefault()
    resizeBy(event.currentTarget, event.key === wider ? STEP_PX : -STEP_PX)
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: a line can't be moved
    <div
      role="separator"
      tabIndex={0}
      aria-orientation="vertical"
      aria-label={t('Drag to resize the chat')}
      aria-valuenow={width}
      aria-valuemin={MIN_CHAT_WIDTH_PX}
      aria-valuemax={MAX_CHAT_WIDTH_PX}
      title={t('Drag to resize the chat · double-click to reset')}
      className={styles.handle}
      onPointerDown={startDrag}
      onDoubleClick={reset}
      onKeyDown={onKeyDown}
    />
  )
}
