import type { FormEvent } from 'react'
import { t, type UiText } from '#i18n/translate'
import { failure, type Result } from '#shared/result'
import { Button, TextField, useFormFields } from '#window/controls'
import styles from './settings.module.css'
import type { SettingsCardState } from './settings-card'

interface TestMessageFormProps<Value> {
  card: SettingsCardState<Value>
  type: 'email' | 'tel'
  /** Whether `to` is a valid email address or phone number. */
  isValid: (to: string) => boolean
  placeholder: string
  successMessage: (to: string) => UiText
  send: (to: string) => Promise<Result<unknown>>
  /** Called after sending, once the field is cleared. Without it, the field keeps the recipient for another test. */
  onSent?: () => void
}

/** Sends a test message to an address or number that the merchant enters. */
export function TestMessageForm<Value>(props: TestMessageFormProps<Value>) {
  const { card, type, isValid, placeholder, successMessage, send, onSent } = props
  const { values, clear, getFieldProps, markInvalid } = useFormFields(
    { to: '' },
    { validators: { to: isValid }, hasError: card.hasError },
  )
  const to = values.to.trim()

  async function submit(event: FormEvent) {
    event.preventDefault()
    if (!to || card.isBusy) return
    async function sendTest() {
      const result = await send(to)
      // The service doesn't record whether the message was sent: only the recipient can tell.
      return !result.ok && result.unknownOutcome
        ? failure(t('We’re not sure if the test message was sent. Check whether it arrived before you send another.'))
        : result
    }
    const isSent = await card.run(sendTest, { successMessage: successMessage(to) })
    if (!isSent) return markInvalid()
    if (!onSent) return
    clear('to')
    onSent()
  }

  return (
    <form className={`${styles.line} ${styles.test}`} noValidate onSubmit={submit}>
      <TextField {...getFieldProps('to')} type={type} placeholder={placeholder} aria-label={placeholder} />
      <Button type="submit" disabled={card.isBusy || !to}>
        {t('Send test')}
      </Button>
    </form>
  )
}
