import type { AppSummary } from '#shared/account'
import { Card, CardRow, Notice, Pill, Skeleton } from '../../controls'
import { factLine, t } from '../../i18n/translate'
import type { Known } from '../../reading'

export function AppsCard({ apps }: { apps: Known<AppSummary[]> }) {
  return (
    <Card title={t('Your apps')}>
      {apps.kind === 'loading' && <Skeleton lines={3} label={t('Loading…')} />}
      {apps.error !== null && <Notice tone="error">{apps.error}</Notice>}
      {apps.value?.length === 0 && <p>{t('No apps yet. Create one in your Tessaly dashboard.')}</p>}
      {apps.value?.map(({ id, appName, storeName, iosBundleIdentifier, androidPackageName, status }) => (
        <CardRow
          key={id}
          label={<bdi>{appName}</bdi>}
          hint={factLine(
            [...new Set([storeName, iosBundleIdentifier, androidPackageName])].filter((fact) => fact !== appName),
          )}
        >
          {status && <Pill tone={status === 'LIVE' ? 'ok' : 'muted'}>{status.toLowerCase().replaceAll('_', ' ')}</Pill>}
        </CardRow>
      ))}
    </Card>
  )
}
