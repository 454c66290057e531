import { t } from '#i18n/translate'
import { PageColumn } from '#window/page-frame'
import { PageWithChat } from '../../page-frame/page-with-chat'
import { StoreAppDetails } from './store-app-details'

/** The App details page, with the app's name, icons and launch screen. */
export function AppDetailsPage() {
  return (
    <PageWithChat
      tab="appdetails"
      empty={{
        title: t('Your app’s name, icon and splash'),
        text: t('Ask for a new icon or splash, or change them on the right.'),
        suggestions: [t('Make me an app icon from my logo'), t('Make a splash screen with my logo')],
      }}
      noStore={
        <PageColumn label="Tessaly-AI" title={t('App details')} text={t('Pick a store to see its app details.')} />
      }
    >
      {(store) => <StoreAppDetails storeId={store.id} />}
    </PageWithChat>
  )
}
