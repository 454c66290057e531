import type { Snapshot } from '#shared/backups'
import { Button } from '../../controls'
import { t } from '../../i18n/translate'
import { ComparePhone } from '../../phone/compare-phone'
import { snapshotPreviewUrl } from '../../phone/preview-url'
import styles from './backup-phone.module.css'
import { nameOf } from './backup-words'

interface BackupPhoneProps {
  /** Where the store's app is shown; null until the core has told it. */
  url: string | null
  /** The backup to show in place of the present design. */
  snapshot: Snapshot | null
  /** Null for a merchant who may only look. */
  onRestore: ((snapshot: Snapshot) => void) | null
  onClose: () => void
}

export function BackupPhone({ url, snapshot, onRestore, onClose }: BackupPhoneProps) {
  const name = snapshot ? nameOf(snapshot) : ''
  return (
    <aside className={styles.phone} aria-label={t('Preview')} data-previewing={snapshot ? '' : undefined}>
      <div className={styles.banner}>
        {snapshot && (
          <>
            {/* The eye finds the name over the phone. */}
            <p className={styles.spoken}>{t('Previewing backup {name}', { name })}</p>
            {onRestore && (
              <Button look="primary" size="small" onClick={() => onRestore(snapshot)}>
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
        <ComparePhone label={name} hint={t('A backup, read-only')} url={url && snapshotPreviewUrl(url, snapshot.id)} />
      ) : (
        <ComparePhone label={t('Live design')} hint={t('What you are designing')} url={url} />
      )}
    </aside>
  )
}
