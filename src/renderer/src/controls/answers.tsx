import { useState } from 'react'
import { Button } from './button'
import { LeaveButton } from './leave-button'

export interface AnswersProps {
  /** What the buttons say. */
  yes: string
  no?: string
  /** The yes takes something away. */
  isDanger?: boolean
  /** It is being done: the question stays until that has ended, or nobody can say when it will. */
  isBusy?: boolean
  /** The id of a form that the yes sends. */
  form?: string
  onYes?: () => void
  onNo: () => void
}

/** Two presses of one key, or a double click, meant what stood there before the question. */
const TOO_EARLY_MS = 500

/** Whether a question has only just opened, so that a press can't be an answer to it yet. */
export function useTooEarly(): () => boolean {
  const [openedAt] = useState(() => performance.now())
  return () => performance.now() - openedAt < TOO_EARLY_MS
}

interface Look {
  size?: 'small'
  startsOn?: 'yes' | 'no'
}

/** The two buttons under every question of the window. */
export function Answers({ size, startsOn, ...props }: AnswersProps & Look) {
  const { yes, no, isDanger = false, isBusy = false, form, onYes, onNo } = props
  const isTooEarly = useTooEarly()
  return (
    <>
      <LeaveButton size={size} autoFocus={startsOn === 'no'} isBusy={isBusy} label={no} onClick={onNo} />
      <Button
        type={form === undefined ? 'button' : 'submit'}
        form={form}
        look={isDanger ? 'danger' : 'primary'}
        size={size}
        busy={isBusy}
        autoFocus={startsOn === 'yes'}
        onClick={(event) => (isTooEarly() ? event.preventDefault() : onYes?.())}
      >
        {yes}
      </Button>
    </>
  )
}
