import { t } from '#i18n/translate'
import { PageColumn } from '#window/page-frame'
import { PageWithChat } from '../../page-frame/page-with-chat'
import { StoreUpdates } from './store-updates'

/** The Push OTA page, which sends design changes to installed apps. */
export function UpdatesPage() {
  return (
    <PageWithChat
      tab="updates"
      empty={{
        title: t('Send your changes to customers'),
        text: t('Ask what an update will send, or why an update failed.'),
        suggestions: [
          t('What will my next update send?'),
          t('Why did my last update fail?'),
          t('What needs a new build?'),
        ],
      }}
      noStore={<PageColumn label="Tessaly-AI" title={t('Push OTA')} text={t('Pick a store to see its updates.')} />}
    >
      {(store) => <StoreUpdates storeId={store.id} />}
    </PageWithChat>
  )
}
