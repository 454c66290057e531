import { type ReactNode, useEffect, useId, useRef } from 'react'
import { Button } from './button'
import styles from './confirmation.module.css'
import { useFocusReturn } from './use-focus-return'

interface ConfirmationProps {
  /** Its name. */
  label: string
  /** What happens after the merchant's yes. */
  children: ReactNode
  /** What the buttons say. */
  yes: string
  no: string
  /** The yes takes something away. */
  isDanger?: boolean
  /** The yes has the focus at first. */
  startsOnYes?: boolean
  /** It is being done. */
  isBusy: boolean
  onYes: () => void
  onNo: () => void
}

/** Asks in the page itself before something leaves for a store or for shoppers, and stays until that is done. */
export function Confirmation(props: ConfirmationProps) {
  const { label, children, yes, no, isDanger = false, startsOnYes = false, isBusy, onYes, onNo } = props
  const textId = useId()
  const box = useRef<HTMLDivElement>(null)
  useFocusReturn(box)
  useEffect(() => {
    if (!box.current?.contains(document.activeElement)) box.current?.focus()
  }, [])

  return (
    <div
      ref={box}
      role="alertdialog"
      aria-label={label}
      aria-describedby={textId}
      tabIndex={-1}
      className={styles.box}
      onKeyDown={({ key }) => key === 'Escape' && !isBusy && onNo()}
    >
      <div id={textId} className={styles.text}>
        {children}
      </div>
      <div className={styles.answers}>
        <Button size="small" disabled={isBusy} onClick={onNo}>
          {no}
        </Button>
        <Button
          look={isDanger ? 'danger' : 'primary'}
          size="small"
          busy={isBusy}
          autoFocus={startsOnYes}
          // The key that opened this, held a little too long, must not say yes.
          onKeyDown={(event) => event.repeat && event.preventDefault()}
          onClick={onYes}
        >
          {yes}
        </Button>
      </div>
    </div>
  )
}
