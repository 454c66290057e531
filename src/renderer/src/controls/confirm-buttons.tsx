import { Button } from './button'
import { CancelButton } from './cancel-button'

export interface ConfirmButtonsProps {
  /** Label of the confirm button. */
  yes: string
  no?: string
  /** Whether confirming deletes something. Gives the button a warning colour. */
  isDanger?: boolean
  /**
   * Whether the confirmed action is running. The confirmation then can't be closed, unless the action takes unusually
   * long.
   */
  isBusy?: boolean
  /** The id of a form that the confirm button submits. */
  form?: string
  onYes?: () => void
  onNo: () => void
}

interface ButtonOptions {
  size?: 'small'
  startsOn?: 'yes' | 'no'
}

/** The cancel and confirm buttons of every dialog and inline confirmation. */
export function ConfirmButtons({ size, startsOn, ...props }: ConfirmButtonsProps & ButtonOptions) {
  const { yes, no, isDanger = false, isBusy = false, form, onYes, onNo } = props
  return (
    <>
      <CancelButton size={size} autoFocus={startsOn === 'no'} isBusy={isBusy} label={no} onClick={onNo} />
      <Button
        type={form === undefined ? 'button' : 'submit'}
        form={form}
        variant={isDanger ? 'danger' : 'primary'}
        size={size}
        busy={isBusy}
        autoFocus={startsOn === 'yes'}
        onClick={onYes}
      >
        {yes}
      </Button>
    </>
  )
}
