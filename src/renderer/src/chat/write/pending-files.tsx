import { t, tr } from '#i18n/translate'
import type { AttachmentMeta } from '#shared/files'
import { IconButton } from '#window/controls'
import { FileIcon, useAttachmentThumbnail } from '../show/sent-file'
import styles from './pending-files.module.css'
import type { MessageDraft } from './use-message-draft'

/** The draft's files, with the progress of saving them and the last error. */
export function PendingFiles({ draft }: { draft: MessageDraft }) {
  const { files, saving, fileError } = draft
  if (files.length === 0 && saving === 0 && !fileError) return null
  return (
    <div className={styles.pending}>
      {files.map((file) => (
        <PendingFile key={file.id} file={file} onRemove={() => draft.removeFile(file.id)} />
      ))}
      {saving > 0 && (
        <span role="status" className={styles.line}>
          {t('Adding…')}
        </span>
      )}
      {fileError && (
        <span role="alert" className={styles.error} dir="auto">
          {tr(fileError)}
        </span>
      )}
    </div>
  )
}

function PendingFile({ file, onRemove }: { file: AttachmentMeta; onRemove: () => void }) {
  const picture = useAttachmentThumbnail(file)
  return (
    <span className={styles.file} title={file.name}>
      {picture ? <img src={picture} alt="" draggable={false} /> : <FileIcon kind={file.kind} />}
      <span className={styles.name}>{file.name}</span>
      <IconButton icon="close" size="small" label={t('Remove {name}', { name: file.name })} onClick={onRemove} />
    </span>
  )
}
