import { t } from '#i18n/translate'
import { PageColumn } from '#window/page-frame'
import { PageWithChat } from '../../page-frame/page-with-chat'
import { StoreTesting } from './store-testing'

/** The Testing page, where merchants invite people to test the current store's app. */
export function TestingPage() {
  return (
    <PageWithChat
      tab="testing"
      empty={{
        title: t('Test your app on real phones'),
        text: t('Ask how testers join, or why a build cannot be installed.'),
        suggestions: [
          t('How do my testers install the app?'),
          t('Why can’t my testers install the latest build?'),
          t('What is the difference between internal and external testers?'),
        ],
      }}
      noStore={<PageColumn label="Tessaly-AI" title={t('Testing')} text={t('Pick a store to see its testing.')} />}
    >
      {(store) => <StoreTesting storeId={store.id} />}
    </PageWithChat>
  )
}
