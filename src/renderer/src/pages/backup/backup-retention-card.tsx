import { useId, useState } from 'react'
import { t } from '#i18n/translate'
import { RETENTION_DAYS, type Retention } from '#shared/backups'
import type { Failure } from '#shared/result'
import { Card, CardRow, Select, Switch } from '#window/controls'
import { retentionLabel, retentionSummary } from './backup-labels'
import styles from './backup-retention-card.module.css'
import { changeBackups, verifyBackupChange } from './backups'

interface BackupRetentionCardProps {
  storeId: string
  retention: Retention
  canChange: boolean
  onError: (failure: Failure) => void
}

/** Settings for the automatic deletion of old backups. */
export function BackupRetentionCard({ storeId, retention, canChange, onError }: BackupRetentionCardProps) {
  const id = useId()
  /** The change that is being saved, which is shown optimistically. */
  const [pendingChange, setPendingChange] = useState<Partial<Retention> | null>(null)
  const settings = { ...retention, ...pendingChange }
  const isLocked = !canChange || pendingChange !== null

  async function change(newSettings: Partial<Retention>) {
    setPendingChange(newSettings)
    const isApplied = (current: Retention) =>
      Object.entries(newSettings).every(([key, value]) => current[key as keyof Retention] === value)
    const response = await verifyBackupChange(
      window.tessly.snapshots.setRetention(storeId, newSettings),
      storeId,
      (backups) => (backups.retention && isApplied(backups.retention) ? backups.retention : undefined),
    )
    if (response.ok) changeBackups(storeId, () => ({ retention: response.value }))
    else onError(response)
    setPendingChange(null)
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
          options={RETENTION_DAYS.map((value) => ({ value, label: retentionLabel(value) }))}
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
      {!canChange && (
        <p className={styles.viewer}>{t('You can view this store, so you can preview backups but not change them.')}</p>
      )}
    </Card>
  )
}
