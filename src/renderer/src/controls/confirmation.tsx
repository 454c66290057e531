import { type KeyboardEvent, type ReactNode, useEffect, useId, useRef } from 'react'
import { useIsCloseDisabled } from './cancel-button'
import { ConfirmButtons, type ConfirmButtonsProps } from './confirm-buttons'
import styles from './confirmation.module.css'
import { useFocusReturn } from './use-focus-return'

interface ConfirmationProps extends ConfirmButtonsProps {
  /** The accessible name. */
  label: string
  /** Explains the consequences. Without it, only the two buttons are rendered, next to the item that they refer to. */
  children?: ReactNode
  /** The button that has the initial focus. */
  startsOn?: 'yes' | 'no'
}

/** An inline confirmation, as opposed to the modal `Dialog`. It stays open while the confirmed action is running. */
export function Confirmation({ label, children, startsOn, ...buttonProps }: ConfirmationProps) {
  const textId = useId()
  const box = useRef<HTMLDivElement>(null)
  const mustStayOpen = useIsCloseDisabled(buttonProps.isBusy ?? false)
  useFocusReturn(box)
  useEffect(() => {
    if (!box.current?.contains(document.activeElement)) box.current?.focus()
    // Scroll to the question, which may open below the visible part of the page.
    box.current?.scrollIntoView({ block: 'nearest' })
  }, [])

  function onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Escape') return
    event.stopPropagation()
    if (!mustStayOpen) buttonProps.onNo()
  }

  return (
    <div
      ref={box}
      role="alertdialog"
      aria-label={label}
      aria-describedby={children ? textId : undefined}
      tabIndex={-1}
      className={children ? styles.box : styles.buttons}
      onKeyDown={onKeyDown}
    >
      {children && (
        <div id={textId} className={styles.text}>
          {children}
        </div>
      )}
      <div className={styles.answers}>
        <ConfirmButtons {...buttonProps} size="small" startsOn={startsOn} />
      </div>
    </div>
  )
}
