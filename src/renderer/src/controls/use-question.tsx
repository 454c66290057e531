import { useState } from 'react'
import { t } from '../i18n/translate'
import { Dialog } from './dialog'

interface Asked {
  question: string
  isDanger: boolean
  answer: (yes: boolean) => void
}

/**
 * Asks the merchant a yes-or-no question: `if (!(await ask(t('Make it?')))) return`. The component draws the dialog,
 * which is null while nothing is asked. `isDanger`: a yes takes something away.
 */
export function useQuestion() {
  const [asked, setAsked] = useState<Asked | null>(null)
  const ask = (question: string, { isDanger = false } = {}) =>
    new Promise<boolean>((answer) => setAsked({ question, isDanger, answer }))

  function answer(yes: boolean) {
    setAsked(null)
    asked?.answer(yes)
  }
  return { ask, dialog: asked && <Question {...asked} onAnswer={answer} /> }
}

interface QuestionProps extends Omit<Asked, 'answer'> {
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

/** The question itself, and what is said about it behind its question mark, in any script. */
function splitQuestion(text: string): [question: string, rest: string] {
  const end = text.search(/[?？؟]/) + 1
  return end > 0 ? [text.slice(0, end), text.slice(end).trim()] : [text, '']
}
