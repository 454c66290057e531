import { useState } from 'react'
import { Button } from './button'
import { LeaveButton } from './leave-button'

export interface AnswerButtonsProps {
  /** The labels of the buttons. */
  yes: string
  no?: string
  /** The yes removes something. */
  isDanger?: boolean
  /** The action is running. The question stays open until it is done, or until nobody can say when that will be. */
  isBusy?: boolean
  /** The id of a form that the yes submits. */
  form?: string
  onYes?: () => void
  onNo: () => void
}

/** A double click, or a second press of the same key, was meant for the button that opened the question. */
const TOO_EARLY_MS = 500

/** Returns a function that tells whether the question has only just opened, so that a press can't be an answer yet. */
export function useIsTooEarly(): () => boolean {
  const [openedAt] = useState(() => performance.now())
  return () => performance.now() - openedAt < TOO_EARLY_MS
}

interface Look {
  size?: 'small'
  startsOn?: 'yes' | 'no'
}

/** The two buttons under every question of the window. */
export function AnswerButtons({ size, startsOn, ...props }: AnswerButtonsProps & Look) {
  const { yes, no, isDanger = false, isBusy = false, form, onYes, onNo } = props
  const isTooEarly = useIsTooEarly()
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
