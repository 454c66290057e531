import type { ReactNode } from 'react'
import { TAB_TITLES, type TabId } from '../../../shared/tabs'
import { type Message, t, tr } from '../i18n/translate'
import { TabIcon } from '../sidebar/tab-icons'
import { useStores } from '../stores/store-context'
import { Page, PageBar, StoreBar } from '.'
import { ChatPage, type ChatTab } from './chat-page'
import styles from './plain-page.module.css'

interface PlainPageProps {
  tab: TabId
  text: Message
  /** Stands at the foot of the page. */
  children?: ReactNode
}

/** A page of the current store that says what it is for. */
export function PlainStorePage(page: PlainPageProps) {
  const stores = useStores()
  return (
    <Page bar={<StoreBar stores={stores} />}>
      <Purpose {...page} isMain />
    </Page>
  )
}

/** The same with the chat beside it. */
export function PlainChatPage(page: PlainPageProps & { tab: ChatTab }) {
  return (
    <ChatPage tab={page.tab} noStore={<Purpose {...page} isMain />}>
      {() => <Purpose {...page} isMain />}
    </ChatPage>
  )
}

export function PlainPage(page: PlainPageProps) {
  return (
    <Page bar={<PageBar title={t(TAB_TITLES[page.tab])} />}>
      <Purpose {...page} />
    </Page>
  )
}

/** `isMain`: the bar of the page has no heading. */
function Purpose({ tab, text, isMain, children }: PlainPageProps & { isMain?: boolean }) {
  const Heading = isMain ? 'h1' : 'h2'
  return (
    <>
      <div className={styles.purpose}>
        <span className={styles.icon}>
          <TabIcon tab={tab} />
        </span>
        <Heading>{t(TAB_TITLES[tab])}</Heading>
        <p>{tr(text)}</p>
      </div>
      {children && <div className={styles.foot}>{children}</div>}
    </>
  )
}
