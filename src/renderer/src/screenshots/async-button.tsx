import { type ComponentProps, useState } from 'react'
import { message, type UiText } from '#i18n/translate'
import { failure, type Result, success } from '#shared/result'
import { Button } from '#window/controls'

/** Shows the result of an action. Null clears the previous result. */
export type ShowActionResult = (outcome: Result<UiText> | null) => void

interface AsyncButtonProps extends Omit<ComponentProps<typeof Button>, 'busy' | 'onClick'> {
  work: () => Promise<void>
  showResult: ShowActionResult
}

/** A button that stays busy while its action is running, so that a second click can't open another dialog. */
export function AsyncButton({ work, showResult, ...buttonProps }: AsyncButtonProps) {
  const [isBusy, setBusy] = useState(false)

  async function handleClick() {
    setBusy(true)
    showResult(null)
    await work().catch((error: Error) => showResult(failure(error.message)))
    setBusy(false)
  }

  return <Button size="small" {...buttonProps} busy={isBusy} onClick={handleClick} />
}

/** Shows where a file was saved, or the error. Shows nothing if the merchant has cancelled the dialog. */
export function showSaveResult(result: Result<string | null>, showResult: ShowActionResult): void {
  if (!result.ok) showResult(result)
  else if (result.value !== null) showResult(success(message('Saved to {path}', { path: result.value })))
}
