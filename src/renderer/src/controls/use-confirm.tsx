import { useState } from 'react'
import { t } from '#i18n/translate'
import { Dialog } from './dialog'

interface PendingQuestion {
  question: string
  isDanger: boolean
  resolve: (yes: boolean) => void
}

/**
 * Returns `ask`, which shows a yes-or-no dialog: `if (!(await ask(t('Make it?')))) return`. The component has to render
 * `dialog`, which is null while closed. Set `isDanger` if yes deletes something.
 */
export function useConfirm() {
  const [pending, setPending] = useState<PendingQuestion | null>(null)
  const ask = (question: string, { isDanger = false } = {}) =>
    new Promise<boolean>((resolve) => setPending({ question, isDanger, resolve }))

  function answer(yes: boolean) {
    setPending(null)
    pending?.resolve(yes)
  }
  return { ask, dialog: pending && <Question {...pending} onAnswer={answer} /> }
}

interface QuestionProps extends Omit<PendingQuestion, 'resolve'> {
  onAnswer: (yes: boolean) => void
}

function Question({ question, isDanger, onAnswer }: QuestionProps) {
  const [title, rest] = splitQuestion(question)
  return (
    <Dialog title={title} yes={t('OK')} isDanger={isDanger} onYes={() => onAnswer(true)} onNo={() => onAnswer(false)}>
      {rest && <p>{rest}</p>}
    </Dialog>
  )
}

/** Splits a text after its question mark into a title and an explanation. Also handles Chinese and Arabic marks. */
function splitQuestion(text: string): [question: string, rest: string] {
  const end = text.search(/[?？؟]/) + 1
  return end > 0 ? [text.slice(0, end), text.slice(end).trim()] : [text, '']
}
