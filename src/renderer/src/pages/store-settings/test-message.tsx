import { type FormEvent, useState } from 'react'
import { failure, type Result, success } from '#shared/result'
import { Button, TextField, useFields } from '../../controls'
import { t } from '../../i18n/translate'
import styles from './settings.module.css'
import { type CardState, OutcomeLine } from './settings-card'

interface TestMessageProps<Value> {
  card: CardState<Value>
  type: 'email' | 'tel'
  /** Whether messages can be sent there. */
  isRight: (to: string) => boolean
  placeholder: string
  /** What the card says once the message is out. */
  done: (to: string) => string
  send: (to: string) => Promise<Result<unknown>>
  onSent?: () => void
}

/** Sends the merchant a message as shoppers get it. */
export function TestMessage<Value>(props: TestMessageProps<Value>) {
  const { card, type, isRight, placeholder, done, send, onSent } = props
  const { typed, empty, fieldOf, markWrong } = useFields(
    { to: '' },
    { isRight: { to: isRight }, isRefused: card.isRefused('test') },
  )
  const [isSending, setSending] = useState(false)
  const to = typed.to.trim()

  async function submit(event: FormEvent) {
    event.preventDefault()
    if (!to || card.isBusy) return
    async function start() {
      const answer = await send(to)
      if (answer.ok) return success(() => done(to))
      // Nothing at the service tells whether it went out; only the one who gets it knows.
      return answer.unsettled
        ? failure(t('Nobody knows yet whether the test message went out. Look for it before you send another one.'))
        : answer
    }
    setSending(true)
    const isSent = await card.run(start, { saidAt: 'test' })
    setSending(false)
    if (!isSent) return markWrong()
    if (!onSent) return
    empty('to')
    onSent()
  }

  return (
    <>
      <form className={`${styles.line} ${styles.test}`} noValidate onSubmit={submit}>
        <TextField {...fieldOf('to')} type={type} placeholder={placeholder} aria-label={placeholder} />
        <Button type="submit" busy={isSending} disabled={!isSending && (card.isBusy || !to)}>
          {t('Send test')}
        </Button>
      </form>
      <OutcomeLine card={card} place="test" />
    </>
  )
}
