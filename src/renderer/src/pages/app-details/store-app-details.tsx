import { t } from '#i18n/translate'
import type { AppDetails } from '#shared/app-details'
import { useChat } from '#window/chat'
import { Button, Icon, Notice } from '#window/controls'
import { useCachedQuery } from '#window/data'
import { PageColumn } from '#window/page-frame'
import { appDetailsQuery } from '#window/status'
import { appConfig } from '../../app-config'
import styles from './app-details.module.css'
import { AppDetailsSkeleton } from './app-details-skeleton'
import { AppImageSettings } from './app-image-settings'
import { IdentityCard } from './identity-card'
import { LaunchScreenSettings } from './launch-screen-settings'
import { useAppDetailsEditor } from './use-app-details-editor'

export function StoreAppDetails({ storeId }: { storeId: string }) {
  // Reload after each reply: the assistant may have changed an image.
  const { doneCount: refreshKey } = useChat()
  const { kind, value: app, error } = useCachedQuery(appDetailsQuery, storeId, { refreshKey })
  if (kind === 'loading') return <AppDetailsSkeleton />
  if (kind === 'failed') {
    return (
      <div className={styles.failed}>
        <Notice tone="error">{error}</Notice>
      </div>
    )
  }
  if (app) return <Content key={app.appId} storeId={storeId} app={app} loadError={error} />
  return (
    <PageColumn
      label={t('App details')}
      title={t('No app yet')}
      text={t('Create the app for this store first; then its name, icon and splash are set here.')}
    >
      <div>
        <Button
          variant="primary"
          icon="external"
          onClick={() => window.tessly.openExternal(`${appConfig.TSL_DASHBOARD_URL}/builds`)}
        >
          {t('Create the app')}
        </Button>
      </div>
    </PageColumn>
  )
}

interface ContentProps {
  storeId: string
  app: AppDetails
  /** Why the app details could not be reloaded; null if they were. */
  loadError: string | null
}

function Content({ storeId, app, loadError }: ContentProps) {
  const editor = useAppDetailsEditor(storeId, app)
  const { savedVia } = editor
  const error = editor.error ?? loadError
  const isReady = app.images.appIcon !== null
  return (
    <PageColumn
      label={t('App details')}
      title={t('Name, icon and splash')}
      text={t(
        'What your customers see on their phone before the app even opens. Each card says how a change reaches them.',
      )}
      state={
        <span className={styles.readiness} data-ready={isReady || undefined}>
          {isReady && <Icon name="check" size={14} />}
          {isReady ? t('Ready to build') : t('App icon still needed')}
        </span>
      }
    >
      {!app.canEdit && <Notice>{t('You can view this store, not change it.')}</Notice>}
      <div className={styles.saved} aria-live="polite">
        {savedVia !== null && (
          <>
            <Icon name="check" />
            {savedVia === 'ota'
              ? t('Saved. Customers get it with your next Push OTA update.')
              : t('Saved. Customers get it with your next build.')}
          </>
        )}
      </div>
      {error !== null && <Notice tone="error">{error}</Notice>}
      <div className={styles.cards}>
        <IdentityCard editor={editor} />
        <AppImageSettings editor={editor} />
        <LaunchScreenSettings editor={editor} />
      </div>
    </PageColumn>
  )
}
