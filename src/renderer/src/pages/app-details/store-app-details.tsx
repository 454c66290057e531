import type { ReactNode } from 'react'
import { t } from '#i18n/translate'
import type { AppDetails } from '#shared/app-details'
import { useChat } from '#window/chat'
import { Button, Icon, LoadError } from '#window/controls'
import { useCachedQuery, useOnChange } from '#window/data'
import { PageColumn, ViewOnlyNotice } from '#window/page-frame'
import { appDetailsQuery } from '#window/status'
import { appConfig } from '../../app-config'
import { useCanEditStore } from '../../stores/store-context'
import styles from './app-details.module.css'
import { AppDetailsSkeleton } from './app-details-skeleton'
import { AppImageSettings } from './app-image-settings'
import { IdentityCard } from './identity-card'
import { LaunchScreenSettings } from './launch-screen-settings'
import { useAppDetailsEditor } from './use-app-details-editor'

export function StoreAppDetails({ storeId }: { storeId: string }) {
  // Reload after each reply: the assistant may have changed an image.
  const { doneCount: refreshKey } = useChat()
  // Merchants also change their app in the browser, where this page sends them to set the bundle identifier.
  const options = { refreshKey, shouldReloadOnReturn: () => true }
  const { kind, value: app, error } = useCachedQuery(appDetailsQuery, storeId, options)
  const reload = () => appDetailsQuery.refresh(storeId)
  // Reload when the merchant's access to the store changes, since the app details include whether they can be edited.
  useOnChange(String(useCanEditStore()), reload)
  if (app) {
    return (
      <Content key={app.appId} storeId={storeId} app={app}>
        {error !== null && <LoadError error={error} onTryAgain={reload} />}
      </Content>
    )
  }
  if (kind !== 'ready') {
    return (
      <Column>{kind === 'loading' ? <AppDetailsSkeleton /> : <LoadError error={error} onTryAgain={reload} />}</Column>
    )
  }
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

/** The layout of the page, with a heading that is also shown while loading. */
function Column({ state, children }: { state?: ReactNode; children: ReactNode }) {
  return (
    <PageColumn
      label={t('App details')}
      title={t('Name, icon and splash')}
      text={t(
        'What your customers see on their phone before the app even opens. Each card says how a change reaches them.',
      )}
      state={state}
    >
      {children}
    </PageColumn>
  )
}

interface ContentProps {
  storeId: string
  app: AppDetails
  /** An error message, if the app details could not be reloaded. */
  children: ReactNode
}

function Content({ storeId, app, children }: ContentProps) {
  const editor = useAppDetailsEditor(storeId, app)
  const result = editor.outcome?.result
  return (
    <>
      <Column
        state={
          <span className={styles.readiness} data-ready={app.images.appIcon !== null || undefined}>
            {app.images.appIcon !== null && <Icon name="check" size={14} />}
            {app.images.appIcon !== null ? t('Ready to build') : t('App icon still needed')}
          </span>
        }
      >
        <ViewOnlyNotice />
        {children}
        <div className={styles.cards}>
          <IdentityCard editor={editor} />
          <AppImageSettings editor={editor} />
          <LaunchScreenSettings editor={editor} />
        </div>
      </Column>
      <div className={styles.outcome} aria-live="polite">
        {result?.ok && (
          <p>
            <Icon name="check" />
            {result.value === 'ota'
              ? t('Saved. Customers get it with your next Push OTA update.')
              : t('Saved. Customers get it with your next build.')}
          </p>
        )}
      </div>
    </>
  )
}
