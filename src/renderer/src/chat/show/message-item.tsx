import { type ReactNode, useState } from 'react'
import { useLocalizeQuotes } from '#i18n/punctuation'
import { t, tr, translateOrEmpty } from '#i18n/translate'
import { splitReply } from '#shared/split-reply'
import { BidiText, Icon, Spinner } from '#window/controls'
import { sendWindowEvent } from '../../window-events'
import type { ChatItem, ToolStep } from '../talk/messages'
import { Markdown } from './formatted-text'
import { ReleaseResultCard, StoreCard } from './message-cards'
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
  const localizeQuotes = useLocalizeQuotes()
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
      return <Step step={item.step} isHidden={isStepHidden} />
    case 'notice':
      return (
        <p className={styles.notice} dir="auto" data-selectable="">
          {localizeQuotes(tr(item.message))}
        </p>
      )
    case 'error':
      return (
        <p className={styles.error} dir="auto" data-selectable="">
          <Icon name="warning" size={15} />
          <span>{withSettingsButton(tr(item.message))}</span>
        </p>
      )
    case 'store':
      return <StoreCard {...item} />
    case 'ota':
    case 'submission':
      return <ReleaseResultCard item={item} />
    default:
      // Files are part of the merchant's messages, and the offer to send an update is rendered below the whole reply.
      return null
  }
}

/** Matches "Settings › Claude Code" in any language. In each sentence, these words are in parentheses. */
const SETTINGS_PATH = /([^(（]+ › Claude Code)(?=[)）])/

/** Replaces "Settings › Claude Code" in a sentence with a button that opens the settings. */
function withSettingsButton(sentence: string): ReactNode {
  const [before, linkText, after] = sentence.split(SETTINGS_PATH)
  if (!linkText) return sentence
  return (
    <>
      {before}
      <button type="button" className={styles.way} onClick={() => sendWindowEvent('tsl-open-tab', 'settings')}>
        {linkText}
      </button>
      {after}
    </>
  )
}

/** One step of a reply. Collapses smoothly when it is hidden, so that the text below doesn't jump. */
function Step({ step, isHidden }: { step: ToolStep; isHidden: boolean }) {
  const { label, status } = step
  // Summaries are in English, for the assistant. Untranslated summaries are hidden in other languages.
  const summary = translateOrEmpty(step.summary ?? '')
  const [isCollapsed, setCollapsed] = useState(isHidden)
  if (isHidden && isCollapsed) return null
  const isFailed = status === 'error'
  return (
    <div
      className={styles.fold}
      data-over={isHidden || undefined}
      onAnimationEnd={() => isHidden && setCollapsed(true)}
    >
      <div className={styles.step} data-status={status}>
        <span className={styles.mark}>
          {status === 'start' && <Spinner size={13} />}
          {status === 'done' && <Icon name="check" size={14} />}
        </span>
        <div dir="auto" data-selectable="">
          <span>{t(label)}</span>
          {summary && (
            <p title={summary}>
              <BidiText>{isFailed ? shortStep(summary) : summary}</BidiText>
            </p>
          )}
        </div>
      </div>
    </div>
  )
}
