import { type ComponentProps, useEffect, useState } from 'react'
import { t } from '../i18n/translate'
import { useOpenEnd } from '../reading'
import { Button } from './button'

const LONG_MS = 15_000

/**
 * Whether a question or a form holds the merchant while its work is done. Where nobody knows when that will end, they can
 * leave it: the work goes on, and its end shows on the page.
 */
export function useStays(isBusy: boolean): boolean {
  const openEnd = useOpenEnd()
  const [isLong, setLong] = useState(false)
  useEffect(() => {
    if (!isBusy) return
    const timer = setTimeout(() => setLong(true), LONG_MS)
    return () => {
      clearTimeout(timer)
      setLong(false)
    }
  }, [isBusy])
  return isBusy && openEnd === null && !isLong
}

interface LeaveButtonProps extends Pick<ComponentProps<typeof Button>, 'size' | 'autoFocus' | 'onClick'> {
  isBusy: boolean
  /** What it says while there is something to call off. */
  label?: string
}

/** Leaves a question or a form, as far as its work allows. */
export function LeaveButton({ isBusy, label = t('Cancel'), ...button }: LeaveButtonProps) {
  const stays = useStays(isBusy)
  return (
    <Button {...button} disabled={stays}>
      {isBusy && !stays ? t('Close') : label}
    </Button>
  )
}
