import { memo } from 'react'
import { t, tr, useLanguage } from '#i18n/translate'
import { type AttachmentRequest, splitReply } from '#shared/split-reply'
import { Button, DotSeparatedList, Icon } from '#window/controls'
import { type ChatItem, type ChatMessage, findTextItem, getAttachedFiles } from '../talk/messages'
import { acceptFor } from '../write/file-picker'
import { withSwatches } from './formatted-text'
import styles from './message.module.css'
import { MessageItem } from './message-item'
import { NamedSwatch, Options } from './options'
import { swatchOf } from './reply-lines'
import { SentFile } from './sent-file'

interface MessageProps {
  msg: ChatMessage
  /** Whether the assistant is still writing this message. */
  running?: boolean
  /** The next three are only set for the last message, while no reply is running. */
  onRetry?: (() => void) | undefined
  onPick?: ((text: string) => void) | undefined
  onAttach?: ((label: string, accept: string) => void) | undefined
}

/** One turn of the conversation: the merchant's message or the assistant's reply. */
export const Message = memo(function Message(props: MessageProps) {
  useLanguage()
  return props.msg.role === 'user' ? <UserMessage items={props.msg.items} /> : <Reply {...props} />
})

function UserMessage({ items }: { items: readonly ChatItem[] }) {
  const files = getAttachedFiles(items)
  const text = findTextItem(items)?.text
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

function Reply({ msg, running = false, onPick, onRetry, onAttach }: MessageProps) {
  const { items } = msg
  const lastText = items.findLast((item) => item.kind === 'text')
  const reply = splitReply(lastText?.text ?? '')
  if (items.length === 0 && !running) return null
  return (
    <article className={styles.reply} aria-busy={running}>
      <span className={styles.speaker}>{t('Assistant')}</span>
      {items.map((item, index) => (
        <MessageItem
          // The index is a stable key: items are only appended.
          key={index}
          item={item}
          body={item === lastText ? reply.body : undefined}
          isStepHidden={!running && isStepOver(item, reply.updated !== null)}
        />
      ))}
      {reply.updated && (
        <p className={styles.updated} dir="auto" data-selectable="">
          <Icon name="check" size={14} />
          <span>{withSwatches(reply.updated)}</span>
        </p>
      )}
      {!running && reply.attach && onAttach && <UploadCard request={reply.attach} onAttach={onAttach} />}
      {running && <WorkingLine msg={msg} />}
      {!running && onPick && <Options options={reply.options} onPick={onPick} />}
      {!running && onRetry && items.some(hasFailed) && (
        <Button size="small" icon="refresh" onClick={onRetry}>
          {t('Try again')}
        </Button>
      )}
    </article>
  )
}

function hasFailed(item: ChatItem): boolean {
  return item.kind === 'error' || (item.kind === 'tool' && item.step.status === 'error')
}

/** Whether the merchant no longer needs to see a step of a complete reply. “Updated: …” sums up all changes. */
function isStepOver(item: ChatItem, hasUpdatedLine: boolean): boolean {
  if (item.kind !== 'tool') return false
  const { status, summary } = item.step
  return status === 'done' && (!summary || hasUpdatedLine)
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
        <span className={styles.speaker}>{stepItem.step.label}</span>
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
