import { t } from '#i18n/translate'
import { Page, PageColumn, StoreBar } from '#window/page-frame'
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
  return (
    <Page bar={<StoreBar stores={stores} />}>
      <PageContent store={stores.store} />
    </Page>
  )
}

function PageContent({ store }: Pick<StoresState, 'store'>) {
  if (!store) {
    return <PageColumn label="Tessaly-AI" title={t('Store settings')} text={t('Pick a store to see its settings.')} />
  }
  const heading = { label: t('Store settings'), title: store.name }
  if (store.status !== 'CONNECTED') {
    return <PageColumn {...heading} text={t('Connect this store first. Its settings open once it is connected.')} />
  }
  if (store.role && store.role !== 'OWNER') {
    return <PageColumn {...heading} text={t('Only the owner of a store can change these settings.')} />
  }
  return (
    // The key remounts the page for each store, so that no input is carried over to another store.
    <PageColumn key={store.id} {...heading}>
      <EmailCard store={store} />
      <WhatsAppCard storeId={store.id} />
      <ExpoCard store={store} />
      <MaintenanceCard storeId={store.id} />
      <SharedAccessCard storeId={store.id} />
      <OrderNotificationsCard storeId={store.id} />
      <NotifyMeCard storeId={store.id} />
    </PageColumn>
  )
}
