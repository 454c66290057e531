import { type CSSProperties, type ReactNode, useEffect, useState } from 'react'
import { t } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { backupUsage } from '#shared/backups'
import { formatStorage, type ImageStorageUsage, readImageStorage, storageLevel } from '#shared/image-storage'
import { formatBytes } from '#shared/sizes'
import type { TabId } from '#shared/tabs'
import { Button, Card, DotSeparatedList } from '#window/controls'
import { fetchOptionalRecord } from '#window/data'
import { sendWindowEvent } from '../../window-events'
import styles from './storage-card.module.css'

const MAX_STORES = 30

interface BackupTotals {
  count: number
  bytes: number
  stores: number
  failed: number
}

async function loadBackupTotals(stores: readonly StoreSummary[]): Promise<BackupTotals> {
  const responses = await Promise.all(stores.map(({ id }) => window.tessly.snapshots.list(id)))
  const totals = { count: 0, bytes: 0, stores: stores.length, failed: 0 }
  for (const response of responses) {
    if (response.ok) {
      const { count, bytes } = backupUsage(response.value.snapshots)
      totals.count += count
      totals.bytes += bytes
    } else totals.failed += 1
  }
  return totals
}

interface StorageCardProps {
  style: CSSProperties
  /** Null until loaded. */
  stores: StoreSummary[] | null
}

/** Shows how much space the merchant's pictures and backups use at the service. */
export function StorageCard({ style, stores }: StorageCardProps) {
  /** Undefined until loaded, null if it is unknown. */
  const [usage, setUsage] = useState<ImageStorageUsage | null>()
  useEffect(() => {
    void fetchOptionalRecord('/uploads/storage', (response) => response).then((response) =>
      setUsage(readImageStorage(response)),
    )
  }, [])

  const [totals, setTotals] = useState<BackupTotals | null>(null)
  useEffect(() => {
    if (!stores) return
    let isCurrent = true
    const ownStores = stores.filter(({ role }) => role !== 'VIEWER')
    void loadBackupTotals(ownStores.slice(0, MAX_STORES)).then((loaded) => isCurrent && setTotals(loaded))
    return () => {
      isCurrent = false
    }
  }, [stores])

  return (
    <Card title={t('Storage')} style={style}>
      <Row
        title={t('Image storage')}
        note={t('Images you upload in the designer, across all your stores')}
        tab="media"
        linkLabel={t('Manage pictures in Media')}
      >
        {usage === undefined ? <p role="status">{t('Loading…')}</p> : <ImageStorage usage={usage} />}
      </Row>
      <Row
        title={t('Design backups')}
        note={t('Copies of your whole app design, kept online in your Tessaly account.')}
        tab="backup"
        linkLabel={t('Manage backups')}
      >
        {totals ? <p>{backupsLine(totals)}</p> : <p role="status">{t('Loading…')}</p>}
      </Row>
    </Card>
  )
}

function ImageStorage({ usage }: { usage: ImageStorageUsage | null }) {
  if (!usage || usage.unavailable) return <p>{t('Storage usage is not available right now.')}</p>
  const { bytes, quota, files, truncated } = usage
  const { pct, level } = storageLevel(bytes, quota)
  const used = formatStorage(bytes)
  const warning = {
    ok: null,
    warm: t('Nearly full.'),
    hot: t('Full: delete pictures you no longer use to upload more.'),
  }[level]
  return (
    <div className={styles.space} data-level={level}>
      <p className={styles.used}>
        <span>
          <strong>{truncated ? t('At least {used}', { used }) : <bdi>{used}</bdi>}</strong>{' '}
          {t('of {quota}', { quota: formatStorage(quota) })}
        </span>
        <span className={styles.percent}>{pct}%</span>
      </p>
      <div className={styles.bar} aria-hidden="true">
        <i style={{ width: `${pct}%` }} />
      </div>
      <p>
        <DotSeparatedList items={[t('{n} images stored', { n: files }), warning]} />
      </p>
    </div>
  )
}

function backupsLine({ count, bytes, stores, failed }: BackupTotals): string {
  if (stores > 0 && failed === stores) return t('Backups are not available right now.')
  const size = formatBytes(bytes) || '0 B'
  return `${t('{n} backups · {size}', { n: count, size })} ${t('across {n} stores', { n: stores })}`
}

interface RowProps {
  title: string
  note: string
  /** The tab where the merchant can free space. */
  tab: TabId
  linkLabel: string
  children: ReactNode
}

function Row({ title, note, tab, linkLabel, children }: RowProps) {
  return (
    <section className={styles.row}>
      <h3>{title}</h3>
      <p className={styles.note}>{note}</p>
      {children}
      <Button variant="link" size="small" onClick={() => sendWindowEvent('tsl-open-tab', tab)}>
        {linkLabel}
      </Button>
    </section>
  )
}
