import { message, t, tr } from '#i18n/translate'
import type { AppSummary } from '#shared/account'
import { getOwn } from '#shared/records'
import { Card, CardRow, DotSeparatedList, LoadError, Pill, Skeleton } from '#window/controls'
import type { QueryState } from '#window/data'

const STATUS_LABELS = { LIVE: message('Live'), IN_REVIEW: message('In review'), DRAFT: message('Draft') }

interface AppsCardProps {
  apps: QueryState<AppSummary[]>
  onTryAgain: () => Promise<unknown>
}

export function AppsCard({ apps, onTryAgain }: AppsCardProps) {
  return (
    <Card title={t('Your apps')}>
      {apps.kind === 'loading' && <Skeleton lines={3} label={t('Loading…')} />}
      {apps.error !== null && <LoadError error={apps.error} onTryAgain={onTryAgain} />}
      {apps.value?.length === 0 && <p>{t('No apps yet. Create one in your Tessaly dashboard.')}</p>}
      {apps.value?.map(({ id, appName, storeName, iosBundleIdentifier, androidPackageName, status }) => (
        <CardRow
          key={id}
          label={<bdi>{appName}</bdi>}
          hint={
            <DotSeparatedList
              items={[...new Set([storeName, iosBundleIdentifier, androidPackageName])].filter(
                (detail) => detail !== appName,
              )}
            />
          }
        >
          {status && (
            <Pill tone={status === 'LIVE' ? 'ok' : 'muted'}>
              {tr(getOwn(STATUS_LABELS, status) ?? status.toLowerCase().replaceAll('_', ' '))}
            </Pill>
          )}
        </CardRow>
      ))}
    </Card>
  )
}
