import type { CSSProperties } from 'react'
import { t } from '#i18n/translate'
import type { AppSummary } from '#shared/account'
import { Card, CardRow, DotSeparatedList, Notice, Pill, Skeleton } from '#window/controls'
import type { QueryState } from '#window/data'

interface AppsCardProps {
  style: CSSProperties
  apps: QueryState<AppSummary[]>
}

export function AppsCard({ style, apps }: AppsCardProps) {
  return (
    <Card title={t('Your apps')} style={style}>
      {apps.kind === 'loading' && <Skeleton lines={3} label={t('Loading…')} />}
      {apps.error !== null && <Notice tone="error">{apps.error}</Notice>}
      {apps.value?.length === 0 && <p>{t('No apps yet. Create one in your Tessaly dashboard.')}</p>}
      {apps.value?.map(({ id, appName, storeName, iosBundleIdentifier, androidPackageName, status }) => (
        <CardRow
          key={id}
          label={<bdi>{appName}</bdi>}
          hint={<DotSeparatedList items={[storeName, iosBundleIdentifier, androidPackageName]} />}
        >
          {status && <Pill tone={status === 'LIVE' ? 'ok' : 'muted'}>{status}</Pill>}
        </CardRow>
      ))}
    </Card>
  )
}
