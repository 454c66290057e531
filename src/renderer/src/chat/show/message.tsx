import { memo } from 'react'
import { t, tr, useLanguage } from '#i18n/translate'
import { NOTHING_CHANGED_MESSAGE } from '#shared/assistant'
import { type AttachmentRequest, splitReply } from '#shared/split-reply'
import { Button, DotSeparatedList, Icon } from '#window/controls'
import { useCanEditStore } from '../../stores/store-context'
import {
  type ChatItem,
  type ChatMessage,
  findTextItem,
  getAttachedFiles,
  getDisplayText,
  type SubmissionItem,
} from '../talk/messages'
import { acceptFor } from '../write/file-picker'
import { withSwatches } from './formatted-text'
import styles from './message.module.css'
import { SendUpdatePrompt } from './message-cards'
import { MessageItem } from './message-item'
import { NamedSwatch, Options } from './options'
import { getRenderableText, swatchOf } from './reply-lines'
import { SentFile } from './sent-file'

interface MessageProps {
  msg: ChatMessage
  /** Whether the assistant is still writing this message. */
  running?: boolean
  /** Offers to send this reply's design changes to customers, who don't have them yet. */
  offersUpdate?: boolean
  /** Only set for a failed reply, while no reply is running. */
  onRetry?: (() => void) | undefined
  /** Like `onAttach`, only set for the last message, while no reply is running. */
  onPick?: ((text: string) => void) | undefined
  /** Builds that were sent to their app store after this reply. Hides suggested replies that mention one of them. */
  sentBuilds?: readonly SubmissionItem[] | undefined
  onAttach?: ((label: string, accept: string) => void) | undefined
}

/** One turn of the conversation: the merchant's message or the assistant's reply. */
export const Message = memo(function Message(props: MessageProps) {
  useLanguage()
  return props.msg.role === 'user' ? <UserMessage items={props.msg.items} /> : <Reply {...props} />
})

function UserMessage({ items }: { items: readonly ChatItem[] }) {
  const files = getAttachedFiles(items)
  const textItem = findTextItem(items)
  const text = textItem && getDisplayText(textItem)
  const swatch = text && swatchOf(text)
  return (
    <article className={styles.user}>
      <span className={styles.speaker}>{t('You')}</span>
      {files.length > 0 && (
        <div className={styles.files}>
          {files.map((file) => (
            <SentFile key={file.id} file={file} />
          ))}
        </div>
      )}
      {text && (
        <div className={styles.bubble} dir="auto" data-selectable="">
          {swatch ? <NamedSwatch {...swatch} /> : withSwatches(text)}
        </div>
      )}
      {items.map((item) => item.kind === 'notice' && <MessageItem key={tr(item.message)} item={item} />)}
    </article>
  )
}

function Reply(props: MessageProps) {
  const { msg, running = false, offersUpdate = false, sentBuilds = [], onPick, onRetry, onAttach } = props
  const { items } = msg
  const lastText = items.findLast((item) => item.kind === 'text')
  const text = lastText?.text ?? ''
  const isWriting = running && items.at(-1) === lastText
  const reply = splitReply(isWriting ? getRenderableText(text) : text)
  const mayChange = useCanEditStore()
  const offersSentBuild = sentBuilds.some((build) => reply.options.some((option) => mentionsBuild(option, build)))
  const hasError = items.some(({ kind }) => kind === 'error')
  // Don't retry a failed step if the assistant suggests alternatives, or if the merchant can only view the store.
  const canRetry = hasError || (mayChange && reply.options.length === 0)
  if (items.length === 0 && !running) return null
  return (
    <article className={styles.reply} aria-busy={running}>
      <span className={styles.speaker}>{t('Assistant')}</span>
      {items.map((item, index) => (
        <MessageItem
          // The index is a stable key: items are only appended, except that a store's outdated card is removed.
          key={index}
          item={item}
          body={item === lastText ? reply.body : undefined}
          isStepHidden={isStepHidden(item, items[index + 1], reply, running)}
        />
      ))}
      {reply.updated && (
        <p className={styles.updated} dir="auto" data-selectable="">
          <Icon name="check" size={14} />
          <span>{withSwatches(reply.updated)}</span>
        </p>
      )}
      {offersUpdate && <SendUpdatePrompt />}
      {!running && reply.attach && onAttach && <UploadCard request={reply.attach} onAttach={onAttach} />}
      {running && <WorkingLine msg={msg} />}
      {!running && onPick && !offersSentBuild && <Options options={reply.options} onPick={onPick} />}
      {onRetry && canRetry && (
        <Button size="small" icon="refresh" onClick={onRetry}>
          {t('Try again')}
        </Button>
      )}
    </article>
  )
}

const OTHER_PLATFORM = { IOS: /Google Play|Android/, ANDROID: /TestFlight|App Store|iPhone/ }

/**
 * Whether the text mentions this build: "Send build 12" contains the number 12, but not 1. If the text names the other
 * platform, it means that platform's build, which can have the same number.
 */
function mentionsBuild(text: string, { platform, version }: SubmissionItem): boolean {
  const [, number] = /\((\d+)\)/.exec(version) ?? []
  return number !== undefined && text.split(/\D+/).includes(number) && !OTHER_PLATFORM[platform].test(text)
}

/** Whether the item is a step that says nothing more than the next step or the completed reply. */
function isStepHidden(
  item: ChatItem,
  next: ChatItem | undefined,
  { body, updated }: ReturnType<typeof splitReply>,
  running: boolean,
): boolean {
  if (item.kind !== 'tool') return false
  const { status, label } = item.step
  const summary = tr(item.step.summary ?? '')
  const isDoneWithoutSummary = status === 'done' && summary === ''
  // Steps with the same label follow each other when the assistant reads a design section by section.
  if (running) return isDoneWithoutSummary && next?.kind === 'tool' && next.step.label === label
  if (isDoneWithoutSummary) return true
  // “Updated: …” sums up all changes.
  if (status === 'done' && updated !== null) return true
  return body !== '' && summary !== '' && (body.includes(summary) || summary.endsWith(NOTHING_CHANGED_MESSAGE))
}

interface UploadCardProps {
  request: AttachmentRequest
  onAttach: (label: string, accept: string) => void
}

function UploadCard({ request, onAttach }: UploadCardProps) {
  return (
    <div className={styles.upload}>
      <Icon name="image" size={18} />
      <p dir="auto">
        <strong>{request.what}</strong>
        {request.hint && (
          <span>
            <DotSeparatedList items={request.hint.split(' · ')} />
          </span>
        )}
      </p>
      <Button variant="primary" size="small" onClick={() => onAttach(request.what, acceptFor(request))}>
        {t('Upload')}
      </Button>
    </div>
  )
}

/**
 * The current activity of a running reply, such as "Thinking…". Visually hidden during a step, which shows its own
 * label. The line keeps its height, so that nothing jumps.
 */
function WorkingLine({ msg: { items } }: { msg: ChatMessage }) {
  const stepItem = items.findLast((item) => item.kind === 'tool' && item.step.status === 'start')
  return (
    <p role="status" className={styles.working}>
      {stepItem?.kind === 'tool' ? (
        <span className={styles.speaker}>{t(stepItem.step.label)}</span>
      ) : (
        <span>{workingText(items.at(-1))}</span>
      )}
    </p>
  )
}

function workingText(last: ChatItem | undefined): string {
  if (!last) return t('Thinking…')
  return last.kind === 'text' ? t('Writing…') : t('Checking…')
}
