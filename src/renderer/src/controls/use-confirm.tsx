import { useState } from 'react'
import { t } from '#i18n/translate'
import { Dialog } from './dialog'

interface PendingQuestion {
  question: string
  isDanger: boolean
  resolve: (isConfirmed: boolean) => void
}

/**
 * Returns `confirm`, which shows a yes-or-no dialog: `if (!(await confirm(t('Make it?')))) return`. The component has
 * to render `dialog`, which is null while closed. Set `isDanger` if yes deletes something.
 */
export function useConfirm() {
  const [pending, setPending] = useState<PendingQuestion | null>(null)
  const confirm = (question: string, { isDanger = false } = {}) =>
    new Promise<boolean>((resolve) => setPending({ question, isDanger, resolve }))

  function close(isConfirmed: boolean) {
    setPending(null)
    pending?.resolve(isConfirmed)
  }
  const dialog = pending && (
    <Dialog
      title={pending.question}
      yes={t('OK')}
      isDanger={pending.isDanger}
      onYes={() => close(true)}
      onNo={() => close(false)}
    />
  )
  return { confirm, dialog }
}
