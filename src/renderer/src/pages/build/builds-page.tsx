import { t } from '#i18n/translate'
import { Button, LoadError, Skeleton } from '#window/controls'
import { PageColumn } from '#window/page-frame'
import { refreshStoreApp, useStoreApp } from '#window/status'
import { appConfig } from '../../app-config'
import { PageWithChat } from '../../page-frame/page-with-chat'
import { StoreBuilds } from './store-builds'

/** The Build page, which turns the store's design into apps for iPhone and Android. */
export function BuildsPage() {
  return (
    <PageWithChat
      tab="builds"
      empty={{
        title: t('Ready to ship your app?'),
        text: t('Ask what to do next, or why a build failed.'),
        suggestions: [
          t('What do I need before my first build?'),
          t('Why did my last build fail?'),
          t('How do I publish to the App Store?'),
        ],
      }}
      noStore={<PageColumn label="Tessaly-AI" title={t('Build')} text={t('Pick a store to see its builds.')} />}
    >
      {(store) => <StoreArea storeId={store.id} />}
    </PageWithChat>
  )
}

function StoreArea({ storeId }: { storeId: string }) {
  const { kind, value: app, error } = useStoreApp(storeId)
  if (app) return <StoreBuilds key={app.appId} app={app} />
  if (kind === 'loading') {
    return (
      <PageColumn>
        <Skeleton lines={3} label={t('Loading…')} />
      </PageColumn>
    )
  }
  if (kind === 'failed') {
    return (
      <PageColumn>
        <LoadError error={error} onTryAgain={() => refreshStoreApp(storeId)} />
      </PageColumn>
    )
  }
  return (
    <PageColumn
      label={t('Build')}
      title={t('No app for this store yet')}
      text={t(
        'Create your app on the Tessaly dashboard first. Once it exists, this tab shows what to do before the first build and lets you start one.',
      )}
    >
      <div>
        <Button
          variant="primary"
          icon="external"
          onClick={() => window.tessly.openExternal(`${appConfig.TSL_DASHBOARD_URL}/builds`)}
        >
          {t('Open Tessaly dashboard')}
        </Button>
      </div>
    </PageColumn>
  )
}
