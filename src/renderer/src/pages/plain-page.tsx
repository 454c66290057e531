import { TAB_TITLES, type TabId } from '../../../shared/tabs'
import { type Message, t, tr } from '../i18n/translate'
import { Page, PageBar, StoreBar } from '../page-frame'
import { TabIcon } from '../sidebar/tab-icons'
import { useStores } from '../stores/store-context'
import styles from './plain-page.module.css'

interface PlainPageProps {
  tab: TabId
  text: Message
}

/** A page of the current store that says what it is for. */
export function PlainStorePage(page: PlainPageProps) {
  const stores = useStores()
  return (
    <Page bar={<StoreBar stores={stores} />}>
      <Purpose {...page} />
    </Page>
  )
}

export function PlainPage(page: PlainPageProps) {
  return (
    <Page bar={<PageBar title={t(TAB_TITLES[page.tab])} />}>
      <Purpose {...page} />
    </Page>
  )
}

function Purpose({ tab, text }: PlainPageProps) {
  return (
    <div className={styles.purpose}>
      <span className={styles.icon}>
        <TabIcon tab={tab} />
      </span>
      <h2>{t(TAB_TITLES[tab])}</h2>
      <p>{tr(text)}</p>
    </div>
  )
}
