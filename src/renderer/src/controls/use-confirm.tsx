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
  return { confirm, dialog: pending && <Question {...pending} onClose={close} /> }
}

interface QuestionProps extends Omit<PendingQuestion, 'resolve'> {
  onClose: (isConfirmed: boolean) => void
}

function Question({ question, isDanger, onClose }: QuestionProps) {
  const [title, details] = splitQuestion(question)
  return (
    <Dialog title={title} yes={t('OK')} isDanger={isDanger} onYes={() => onClose(true)} onNo={() => onClose(false)}>
      {details && <p>{details}</p>}
    </Dialog>
  )
}

/** Splits a text after its question mark into a title and an explanation. Also handles Chinese and Arabic marks. */
function splitQuestion(text: string): [question: string, rest: string] {
  const end = text.search(/[?？؟]/) + 1
  return end > 0 ? [text.slice(0, end), text.slice(end).trim()] : [text, '']
}
