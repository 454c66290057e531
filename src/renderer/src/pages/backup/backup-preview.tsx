import { t } from '#i18n/translate'
import type { Snapshot } from '#shared/backups'
import { Button } from '#window/controls'
import { ComparePhone } from '../../phone/compare-phone'
import { snapshotPreviewUrl } from '../../phone/preview-url'
import styles from './backup-preview.module.css'

interface BackupPreviewProps {
  /** The preview URL of the store's app; null until loaded. */
  url: string | null
  /** The backup to preview; null shows the current design. */
  snapshot: Snapshot | null
  /** Whether a backup is being saved, renamed, deleted or restored. */
  isBusy: boolean
  /** Null for merchants with view-only access. */
  onRestore: ((snapshot: Snapshot) => void) | null
  onClose: () => void
}

export function BackupPreview({ url, snapshot, isBusy, onRestore, onClose }: BackupPreviewProps) {
  return (
    <aside className={styles.phone} aria-label={t('Preview')} data-previewing={snapshot ? '' : undefined}>
      <div className={styles.banner}>
        {snapshot && (
          <>
            <p className={styles.name}>{t('Previewing backup {name}', { name: snapshot.name })}</p>
            {onRestore && (
              <Button variant="primary" size="small" disabled={isBusy} onClick={() => onRestore(snapshot)}>
                {t('Restore this backup')}
              </Button>
            )}
            <Button size="small" onClick={onClose}>
              {t('Close preview')}
            </Button>
          </>
        )}
      </div>
      {snapshot ? (
        <ComparePhone
          label={snapshot.name}
          hint={t('A backup, read-only')}
          url={url && snapshotPreviewUrl(url, snapshot.id)}
        />
      ) : (
        <ComparePhone label={t('Live design')} hint={t('What you are designing')} url={url} />
      )}
    </aside>
  )
}
