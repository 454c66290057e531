import { tr } from '#i18n/translate'
import { splitReply } from '#shared/split-reply'
import { BidiText, Icon, Spinner } from '#window/controls'
import type { ChatItem, ToolStep } from '../talk/messages'
import { Markdown } from './formatted-text'
import { ReleaseResultCard, SendUpdateCard, StoreCard } from './message-cards'
import styles from './message-item.module.css'
import { shortStep } from './reply-lines'

interface MessageItemProps {
  item: ChatItem
  /** The item's text without special lines such as "Options: …", if the caller has removed them already. */
  body?: string | undefined
  /** Whether the item is a step that the merchant no longer needs to see. */
  isStepHidden?: boolean
}

export function MessageItem({ item, body, isStepHidden = false }: MessageItemProps) {
  switch (item.kind) {
    case 'text': {
      const text = body ?? splitReply(item.text).body
      if (!text) return null
      return (
        <div className={styles.text} dir="auto" data-selectable="">
          <Markdown text={text} />
        </div>
      )
    }
    case 'tool':
      return isStepHidden ? null : <Step step={item.step} />
    case 'notice':
      return (
        <p className={styles.notice} dir="auto" data-selectable="">
          {tr(item.message)}
        </p>
      )
    case 'error':
      return (
        <p className={styles.error} dir="auto" data-selectable="">
          <Icon name="warning" size={15} />
          <span>{tr(item.message)}</span>
        </p>
      )
    case 'store':
      return <StoreCard {...item} />
    case 'ota':
    case 'submission':
      return <ReleaseResultCard item={item} />
    case 'update':
      return <SendUpdateCard />
    case 'files':
      // Part of the merchant's messages.
      return null
  }
}

/** One step of a reply. */
function Step({ step: { label, status, summary: result } }: { step: ToolStep }) {
  const summary = tr(result ?? '')
  return (
    <div className={styles.step} data-status={status} title={summary || undefined}>
      <span className={styles.mark}>
        {status === 'start' && <Spinner size={13} />}
        {status === 'done' && <Icon name="check" size={14} />}
      </span>
      <div dir="auto" data-selectable="">
        <span>{label}</span>
        {summary && (
          <p>
            <BidiText>{status === 'error' ? shortStep(summary) : summary}</BidiText>
          </p>
        )}
      </div>
    </div>
  )
}
