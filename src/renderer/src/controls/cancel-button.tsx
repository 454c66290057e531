import { type ComponentProps, useEffect, useState } from 'react'
import { t } from '#i18n/translate'
import { useUnconfirmedChangeReason } from '#window/data'
import { Button } from './button'

const CLOSABLE_AFTER_MS = 15_000

/**
 * Whether a dialog or a form must stay open while its action is running. After 15 seconds, or if the outcome is
 * uncertain, the merchant can close it: the action continues, and the page shows its result.
 */
export function useIsCloseDisabled(isBusy: boolean): boolean {
  const unconfirmedReason = useUnconfirmedChangeReason()
  const [isTakingLong, setTakingLong] = useState(false)
  useEffect(() => {
    if (!isBusy) return
    const timer = setTimeout(() => setTakingLong(true), CLOSABLE_AFTER_MS)
    return () => {
      clearTimeout(timer)
      setTakingLong(false)
    }
  }, [isBusy])
  return isBusy && unconfirmedReason === null && !isTakingLong
}

interface CancelButtonProps extends Pick<ComponentProps<typeof Button>, 'variant' | 'size' | 'autoFocus' | 'onClick'> {
  isBusy: boolean
  /** Label while the action can still be cancelled. */
  label?: string
}

/** The cancel button of a dialog or a form. Disabled while the running action requires the dialog to stay open. */
export function CancelButton({ isBusy, label = t('Cancel'), ...button }: CancelButtonProps) {
  const mustStayOpen = useIsCloseDisabled(isBusy)
  return (
    <Button {...button} disabled={mustStayOpen}>
      {isBusy && !mustStayOpen ? t('Close') : label}
    </Button>
  )
}
