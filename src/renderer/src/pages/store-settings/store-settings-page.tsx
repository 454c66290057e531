import { t } from '#i18n/translate'
import { ConnectStoreButton, Page, PageColumn, StoreBar } from '#window/page-frame'
import { type StoresState, useStores } from '../../stores/store-context'
import { EmailCard } from './email-card'
import { ExpoCard } from './expo-card'
import { MaintenanceCard } from './maintenance-card'
import { NotifyMeCard } from './notify-me-card'
import { OrderNotificationsCard } from './order-notifications-card'
import { SharedAccessCard } from './shared-access-card'
import { WhatsAppCard } from './whatsapp-card'

/** The Store settings page. Only merchants can change these settings; the assistant can only read them. */
export function StoreSettingsPage() {
  const stores = useStores()
  const { store } = stores
  const unavailableReason = getUnavailableReason(store)
  return (
    <Page bar={<StoreBar stores={stores} />}>
      {store && unavailableReason === null ? (
        // The key remounts the page for each store, so that no input is carried over to another store.
        <PageColumn key={store.id} label={t('Store settings')} title={store.name}>
          <EmailCard store={store} />
          <WhatsAppCard storeId={store.id} />
          <ExpoCard store={store} />
          <MaintenanceCard storeId={store.id} />
          <SharedAccessCard storeId={store.id} />
          <OrderNotificationsCard storeId={store.id} />
          <NotifyMeCard storeId={store.id} />
        </PageColumn>
      ) : (
        <PageColumn
          label={store ? t('Store settings') : 'Tessaly-AI'}
          title={store ? store.name : t('Store settings')}
          text={unavailableReason}
        >
          {store && store.status !== 'CONNECTED' && (
            <div>
              <ConnectStoreButton />
            </div>
          )}
        </PageColumn>
      )}
    </Page>
  )
}

/** Explains why the settings can't be shown; null if they can. */
function getUnavailableReason(store: StoresState['store']): string | null {
  if (!store) return t('Pick a store to see its settings.')
  if (store.status !== 'CONNECTED') return t('Connect this store first. Its settings open once it is connected.')
  return store.role && store.role !== 'OWNER' ? t('Only the owner of a store can change these settings.') : null
}
