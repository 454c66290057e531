import { type ReactNode, useState } from 'react'
import { useLocalQuotes } from '#i18n/punctuation'
import { t, tIfKnown, tr } from '#i18n/translate'
import { splitReply } from '#shared/split-reply'
import { Icon, Sentence, Spinner } from '#window/controls'
import { sendWindowEvent } from '../../window-events'
import type { ChatItem, ToolStep } from '../talk/messages'
import { Markdown } from './formatted-text'
import { ResultCard, StoreCard } from './message-cards'
import styles from './message-item.module.css'
import { shortStep } from './reply-lines'

interface MessageItemProps {
  item: ChatItem
  /** The text of the item, when its reply lines were removed already. */
  body?: string | undefined
  running?: boolean
  /** The reply sums up its changes in one line, so its steps are no longer needed. */
  isSummedUp?: boolean
  /** The reply repeats what the step says. */
  isRepeated?: boolean
  /** The next step is the same again. */
  isContinued?: boolean
}

export function MessageItem(props: MessageItemProps) {
  const { item, body, running = false, isSummedUp = false, isRepeated = false, isContinued = false } = props
  const inOwnQuotes = useLocalQuotes()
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
      // After a step that was held back, the assistant asks the merchant.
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
      // Files belong to the merchant's messages, and the offer to send an update is shown below the whole reply.
      return null
  }
}

/** Turns "Settings › Claude Code" in a sentence, in any language, into a button that opens the settings. */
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

/** A step that is no longer needed collapses smoothly, so that the text below it doesn't jump. */
function Step({ step: { label, status, ...step }, isOver }: { step: ToolStep; isOver: boolean }) {
  // Summaries are in English, for the assistant. In other languages, the reply explains those without a translation.
  const summary = status === 'held' ? t('Not done: that’s your decision.') : tIfKnown(step.summary ?? '')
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
