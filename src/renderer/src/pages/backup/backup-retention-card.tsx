import { useId, useState } from 'react'
import { t, tr } from '#i18n/translate'
import { isKeptByRetention, RETENTION_DAYS, type Retention, type Snapshot } from '#shared/backups'
import type { Result } from '#shared/result'
import { Card, CardRow, Dialog, Select, Switch } from '#window/controls'
import { RETENTION_PERIOD_LABELS, retentionSummary } from './backup-labels'
import styles from './backup-retention-card.module.css'
import { backupsQuery, verifyBackupChange } from './backups'

interface BackupRetentionCardProps {
  storeId: string
  retention: Retention
  snapshots: readonly Snapshot[]
  canChange: boolean
  onResponse: (response: Result<Retention>) => void
}

/** Settings for the automatic deletion of old backups. */
export function BackupRetentionCard({
  storeId,
  retention,
  snapshots,
  canChange,
  onResponse,
}: BackupRetentionCardProps) {
  const id = useId()
  /** The change that is being saved, which is shown optimistically. */
  const [pendingChange, setPendingChange] = useState<Partial<Retention> | null>(null)
  /** A change that would delete `count` backups immediately, so the merchant has to confirm it. */
  const [unconfirmed, setUnconfirmed] = useState<{ newSettings: Partial<Retention>; count: number } | null>(null)
  const settings = { ...retention, ...pendingChange }
  const isLocked = !canChange || pendingChange !== null

  function change(newSettings: Partial<Retention>) {
    const now = Date.now()
    const newRetention = { ...retention, ...newSettings }
    const deletedBackups = snapshots.filter(
      (snapshot) => isKeptByRetention(retention, snapshot, now) && !isKeptByRetention(newRetention, snapshot, now),
    )
    if (deletedBackups.length > 0) setUnconfirmed({ newSettings, count: deletedBackups.length })
    else void save(newSettings)
  }

  async function save(newSettings: Partial<Retention>) {
    setPendingChange(newSettings)
    const isApplied = (current: Retention) =>
      Object.entries(newSettings).every(([key, value]) => current[key as keyof Retention] === value)
    const response = await verifyBackupChange(
      window.tessly.snapshots.setRetention(storeId, newSettings),
      storeId,
      (backups) => (backups.retention && isApplied(backups.retention) ? backups.retention : undefined),
    )
    if (response.ok) void backupsQuery.change(storeId, (last) => ({ ...last, retention: response.value }))
    onResponse(response)
    setPendingChange(null)
    setUnconfirmed(null)
  }

  return (
    <Card title={t('Automatic clean-up')} text={retentionSummary(settings)}>
      <CardRow label={<label htmlFor={`${id}-on`}>{t('Delete old backups automatically')}</label>}>
        <Switch id={`${id}-on`} on={settings.enabled} disabled={isLocked} onChange={(enabled) => change({ enabled })} />
      </CardRow>
      <CardRow label={<label htmlFor={`${id}-days`}>{t('Keep backups for')}</label>}>
        <Select
          id={`${id}-days`}
          value={settings.days}
          options={RETENTION_DAYS.map((value) => ({ value, label: tr(RETENTION_PERIOD_LABELS[value]) }))}
          disabled={isLocked || !settings.enabled}
          onChange={(days) => change({ days })}
        />
      </CardRow>
      <CardRow
        label={
          <label className={styles.check}>
            <input
              type="checkbox"
              checked={settings.includeManual}
              disabled={isLocked || !settings.enabled}
              onChange={(event) => change({ includeManual: event.target.checked })}
            />
            {t('Also delete my manual backups')}
          </label>
        }
      />
      {unconfirmed && (
        <Dialog
          title={
            unconfirmed.count === 1 ? t('Delete this backup?') : t('Delete {n} backups?', { n: unconfirmed.count })
          }
          yes={pendingChange ? t('Deleting…') : t('Delete')}
          isDanger
          isBusy={pendingChange !== null}
          onYes={() => save(unconfirmed.newSettings)}
          onNo={() => setUnconfirmed(null)}
        >
          <p>{retentionSummary({ ...retention, ...unconfirmed.newSettings })}</p>
        </Dialog>
      )}
      {!canChange && (
        <p className={styles.viewer}>{t('You can view this store, so you can preview backups but not change them.')}</p>
      )}
    </Card>
  )
}
