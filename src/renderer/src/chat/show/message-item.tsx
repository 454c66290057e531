import { type ReactNode, useState } from 'react'
import { splitReply } from '#shared/split-reply'
import { Icon, Sentence, Spinner } from '../../controls'
import { useOwnQuotes } from '../../i18n/marks'
import { t, tIfKnown, tr } from '../../i18n/translate'
import { sendWindowEvent } from '../../window-events'
import type { ChatItem, ToolStep } from '../talk/messages'
import { Markdown } from './formatted-text'
import { ResultCard, StoreCard } from './message-cards'
import styles from './message-item.module.css'
import { shortStep } from './reply-lines'

interface MessageItemProps {
  item: ChatItem
  /** The text of the item where the message has taken its reply lines out already. */
  body?: string | undefined
  running?: boolean
  /** The message names its changes in one line, so its steps need not. */
  isSummedUp?: boolean
  /** The reply says the same as the step. */
  isRepeated?: boolean
  /** The next step goes on with the same. */
  isContinued?: boolean
}

export function MessageItem(props: MessageItemProps) {
  const { item, body, running = false, isSummedUp = false, isRepeated = false, isContinued = false } = props
  const inOwnQuotes = useOwnQuotes()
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
    case 'tool': {
      const { status, summary } = item.step
      // Below a step that was held back the assistant asks.
      const isTold = isRepeated || status === 'held' || (status === 'done' && (!summary || isSummedUp))
      return <Step step={item.step} isOver={isContinued || (!running && isTold)} />
    }
    case 'notice':
      return (
        <p className={styles.notice} dir="auto" data-selectable="">
          {inOwnQuotes(tr(item.message))}
        </p>
      )
    case 'error':
      return (
        <p className={styles.error} dir="auto" data-selectable="">
          <Icon name="warning" size={15} />
          <span>{withWayToSettings(tr(item.message))}</span>
        </p>
      )
    case 'store':
      return <StoreCard {...item} />
    case 'ota':
    case 'submission':
      return <ResultCard item={item} />
    default:
      // Files belong to the merchant's messages, and the offer to send an update stands below the whole reply.
      return null
  }
}

/** Where a sentence names the place that helps, in any language, that is pressed to get there. */
function withWayToSettings(sentence: string): ReactNode {
  const [before, place, after] = sentence.split(/([^(（]+ › Claude Code)(?=[)）])/)
  if (!place) return sentence
  return (
    <>
      {before}
      <button type="button" className={styles.way} onClick={() => sendWindowEvent('tsl-open-tab', 'settings')}>
        {place}
      </button>
      {after}
    </>
  )
}

/** A step that no longer matters folds away: the text below it must not jump. */
function Step({ step: { label, status, ...step }, isOver }: { step: ToolStep; isOver: boolean }) {
  // The tools speak English, to the assistant. In another language its reply tells what came of the step.
  const summary = status === 'held' ? t('Not done: that is for you to decide.') : tIfKnown(step.summary ?? '')
  const [isGone, setGone] = useState(isOver)
  if (isOver && isGone) return null
  const isFailed = status === 'error'
  return (
    <div className={styles.fold} data-over={isOver || undefined} onAnimationEnd={() => isOver && setGone(true)}>
      <div className={styles.step} data-status={status}>
        <span className={styles.mark}>
          {status === 'start' && <Spinner size={13} />}
          {status === 'done' && <Icon name="check" size={14} />}
        </span>
        <div dir="auto" data-selectable="">
          <span>{t(label)}</span>
          {summary && (
            <p title={summary}>
              <Sentence>{isFailed ? shortStep(summary) : summary}</Sentence>
            </p>
          )}
        </div>
      </div>
    </div>
  )
}
