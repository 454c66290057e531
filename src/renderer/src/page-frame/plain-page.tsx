import type { ReactNode } from 'react'
import { chatKeyOf } from '../../../shared/assistant'
import { TAB_TITLES, type TabId } from '../../../shared/tabs'
import { ChatPanel, useChat, useChatOpen } from '../chat'
import { type Message, t, tr } from '../i18n/translate'
import { TabIcon } from '../sidebar/tab-icons'
import { type Stores, useStores } from '../stores/store-context'
import { ChatToggle, Page, PageBar, StoreBar } from '.'
import styles from './plain-page.module.css'

interface PlainPageProps {
  tab: TabId
  text: Message
  /** Stands at the foot of the page. */
  children?: ReactNode
}

/** The pages with a chat, by the key that remembers whether it is hidden. */
const CHAT_KEYS: Partial<Record<TabId, string>> = {
  builds: 'tsl_ai_builds_chat_hidden',
  testing: 'tsl_ai_testing_chat_hidden',
  updates: 'tsl_ai_updates_chat_hidden',
  appdetails: 'tsl_ai_appdetails_chat_hidden',
  deploy: 'tsl_ai_deploy_chat_hidden',
  marketing: 'tsl_ai_marketing_chat_hidden',
}

/** A page of the current store that says what it is for. */
export function PlainStorePage(page: PlainPageProps) {
  const stores = useStores()
  const chatKey = CHAT_KEYS[page.tab]
  if (chatKey) return <PlainChatPage {...page} stores={stores} chatKey={chatKey} />
  return (
    <Page bar={<StoreBar stores={stores} />}>
      <Purpose {...page} isMain />
    </Page>
  )
}

function PlainChatPage({ stores, chatKey, ...page }: PlainPageProps & { stores: Stores; chatKey: string }) {
  const { storeId } = stores
  const { runningKey } = useChat()
  const [isChatOpen, toggleChat] = useChatOpen(chatKey, page.tab !== 'appdetails')
  const toggle = <ChatToggle shown={isChatOpen} running={runningKey === chatKeyOf(storeId)} onToggle={toggleChat} />
  return (
    <Page bar={<StoreBar stores={stores}>{toggle}</StoreBar>} chat={isChatOpen && <ChatPanel storeId={storeId} />}>
      <Purpose {...page} isMain />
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
