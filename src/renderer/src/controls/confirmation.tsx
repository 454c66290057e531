import { type KeyboardEvent, type ReactNode, useEffect, useId, useRef } from 'react'
import { Answers, type AnswersProps } from './answers'
import styles from './confirmation.module.css'
import { useStays } from './leave-button'
import { useFocusReturn } from './use-focus-return'

interface ConfirmationProps extends AnswersProps {
  /** Its name. */
  label: string
  /** What happens after the merchant's yes. Without it the two buttons stand beside what they are about. */
  children?: ReactNode
  /** Which answer has the focus at first. */
  startsOn?: 'yes' | 'no'
}

/** Asks in the page itself, and stays while what was asked about is done. */
export function Confirmation({ label, children, startsOn, ...answers }: ConfirmationProps) {
  const textId = useId()
  const box = useRef<HTMLDivElement>(null)
  const stays = useStays(answers.isBusy ?? false)
  useFocusReturn(box)
  useEffect(() => {
    if (!box.current?.contains(document.activeElement)) box.current?.focus()
    // It may open below the edge of what can be seen.
    box.current?.scrollIntoView({ block: 'nearest' })
  }, [])

  function onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Escape') return
    event.stopPropagation()
    if (!stays) answers.onNo()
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
        <Answers {...answers} size="small" startsOn={startsOn} />
      </div>
    </div>
  )
}
