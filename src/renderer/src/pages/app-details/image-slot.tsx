import { useRef } from 'react'
import { type TranslatableMessage, t, tr } from '#i18n/translate'
import { APP_IMAGE_RULES, type AppImageType } from '#shared/app-details'
import { useChat } from '#window/chat'
import { Button, FileInput, Icon, Spinner, useConfirm, useFileDrop } from '#window/controls'
import { RemoteImg } from '../../remote-image/remote-image'
import { DeliveryTag } from './delivery-tag'
import styles from './image-slot.module.css'
import { IMAGE_SLOT_CONTENT } from './slots'
import type { AppDetailsEditor } from './use-app-details-editor'
import { type AppImageCallbacks, useAppImage } from './use-picture'

interface ImageSlotProps extends AppImageCallbacks {
  type: AppImageType
  editor: AppDetailsEditor
  /** Replaces the default text about the required file. */
  text?: string
  note?: string
}

/** An image of the app, such as its icon, with buttons to upload and remove it. */
export function ImageSlot({ type, editor, text, note, ...callbacks }: ImageSlotProps) {
  const { app, storeId } = editor
  const { action, problem, note: uploadNote, isSaved, upload, remove } = useAppImage(type, editor, callbacks)
  const { confirm, dialog } = useConfirm()
  const input = useRef<HTMLInputElement>(null)
  const { isOver, dropTarget } = useFileDrop(takeFile, () => !app.canEdit)
  const { types, delivery } = APP_IMAGE_RULES[type]
  const content = IMAGE_SLOT_CONTENT[type]
  const title = tr(content.title)
  const picture = app.images[type]
  const isUploading = action === 'upload'

  function takeFile([file]: File[]) {
    if (file) void upload(file)
  }

  const chooseFile = () => input.current?.click()

  async function confirmRemoval() {
    if (await confirm(t('Remove the {what}?', { what: title }), { isDanger: true })) void remove()
  }

  return (
    <div className={styles.slot} data-over={isOver || undefined} {...dropTarget}>
      {picture ? (
        <div className={styles.frame} data-shape={content.shape} data-dark={type === 'appIconDark' || undefined}>
          <RemoteImg url={picture} alt={title} maxEdge={content.shape === 'phone' ? 480 : 256} />
          {isUploading && (
            <span role="status" aria-label={t('Uploading…')} className={styles.progress}>
              <Spinner size={26} />
            </span>
          )}
        </div>
      ) : (
        <div className={styles.drop} data-shape={content.shape}>
          <button
            type="button"
            aria-label={t('Choose a file for {what}', { what: title })}
            disabled={!app.canEdit || action !== null}
            onClick={chooseFile}
          />
          {isUploading ? <Spinner size={18} /> : <Icon name="send" size={20} />}
          {(isUploading || content.shape !== 'notif') && (
            <span>
              {isUploading ? t('Uploading…') : t('Drop a {kind} or choose a file', { kind: formatFileTypes(types) })}
            </span>
          )}
        </div>
      )}
      <div className={styles.words}>
        <div className={styles.title}>
          <h3>{title}</h3>
          <DeliveryTag via={delivery} />
        </div>
        <p className={styles.hint}>{text ?? tr(content.desc)}</p>
        <p className={styles.hint}>{tr(content.hint)}</p>
        {note && <p className={styles.hint}>{note}</p>}
        {problem !== null && (
          <p role="alert" className={styles.problem}>
            {problem}
          </p>
        )}
        {uploadNote !== null && <p role="status">{uploadNote}</p>}
        <div className={styles.actions}>
          {app.canEdit && picture && (
            <>
              <Button size="small" busy={isUploading} disabled={action === 'remove'} onClick={chooseFile}>
                {isUploading ? t('Uploading…') : t('Replace')}
              </Button>
              <Button
                variant="link"
                size="small"
                className={styles.remove}
                busy={action === 'remove'}
                disabled={isUploading}
                onClick={confirmRemoval}
              >
                {action === 'remove' ? t('Removing…') : t('Remove')}
              </Button>
            </>
          )}
          {isSaved && (
            <span role="status" className={styles.saved}>
              <Icon name="check" size={14} />
              {t('Saved')}
            </span>
          )}
          <AskToMake storeId={storeId} request={content.ask} />
        </div>
      </div>
      {app.canEdit && <FileInput ref={input} accept={types.join(',')} onFiles={takeFile} />}
      {dialog}
    </div>
  )
}

/** A button that sends the assistant a request to make the image. */
function AskToMake({ storeId, request }: { storeId: string; request: TranslatableMessage }) {
  const { runningKey, ask } = useChat()
  const isReplying = runningKey !== null
  return (
    <span title={isReplying ? t('Wait until the assistant finishes') : tr(request)}>
      <Button
        variant="link"
        size="small"
        icon="sparkle"
        disabled={isReplying}
        onClick={() => ask(storeId, tr(request))}
      >
        {t('Ask AI to make it')}
      </Button>
    </span>
  )
}

const formatFileTypes = (types: readonly string[]) =>
  types.map((type) => type.replace('image/', '').toUpperCase()).join(' / ')
