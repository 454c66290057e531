import { type ReactNode, useRef } from 'react'
import { message, type TranslatableMessage, t, tr } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import { useChat } from '#window/chat'
import { createDraftHook, useCachedQuery } from '#window/data'
import { PageColumn, SectionLinks, useCurrentSection, ViewOnlyNotice } from '#window/page-frame'
import { PageWithChat } from '../../page-frame/page-with-chat'
import { BackInStockCard } from './back-in-stock-card'
import { CartsCard } from './carts-card'
import { ComingSoon } from './coming-soon'
import { DiscountsCard } from './discounts-card'
import { EmailCard } from './email-card'
import { HistoryCard } from './history-card'
import { Overview } from './overview'
import { PushCard } from './push-card'
import {
  appDiscountsQuery,
  backInStockQuery,
  cartStatsQuery,
  customerGroupsQuery,
  latestOpenCartsQuery,
  notifyMeStatusQuery,
  PUSH_DASHBOARD_URL,
  pushStatsQuery,
  sentPushesQuery,
} from './push-notification-data'
import styles from './push-notification-page.module.css'
import type { LastPush } from './send-push'

/** The Push Notification page, which brings app users back with pushes, emails and discounts. */
export function PushNotificationPage() {
  return (
    <PageWithChat
      tab="marketing"
      empty={{
        title: t('Bring shoppers back'),
        text: t('Ask for a push idea, a discount, or what to try this week.'),
        changeSuggestions: [t('Write a push for my weekend sale'), t('Set up a 10% welcome discount')],
        suggestions: [t('Who left items in their cart?')],
      }}
      noStore={
        <PageColumn
          label={t('Marketing')}
          title={t('Bring shoppers back')}
          text={t('Pick a store, or ask the assistant to add one, and your pushes, discounts and carts appear here.')}
        />
      }
    >
      {(store) => <StorePushes store={store} />}
    </PageWithChat>
  )
}

/** The last push, kept when the merchant leaves the page, so that an email can follow up on it. */
const useLastPush = createDraftHook<LastPush | null>(null)

/** Titles of the page's cards, keyed by element id. */
const CARD_TITLES = {
  'mk-push': message('Send a push'),
  'mk-email': message('Email customers'),
  'mk-sent': message('Sent pushes'),
  'mk-discounts': message('App-only discounts'),
  'mk-carts': message('Abandoned carts'),
  'mk-stock': message('Back in stock'),
} satisfies Record<string, TranslatableMessage>
type CardId = keyof typeof CARD_TITLES
const CARD_IDS = Object.keys(CARD_TITLES) as CardId[]

/** Reload when the merchant returns to the window: groups and discounts can also be edited on the dashboard. */
const alwaysReload = () => true

function StorePushes({ store }: { store: StoreSummary }) {
  const { id: storeId } = store
  // Reload after each reply: the assistant may have sent a push or created a discount.
  const { doneCount: refreshKey } = useChat()
  const stats = useCachedQuery(pushStatsQuery, storeId, { refreshKey })
  const groups = useCachedQuery(customerGroupsQuery, storeId, { shouldReloadOnReturn: alwaysReload })
  const history = useCachedQuery(sentPushesQuery, storeId, { refreshKey })
  const discounts = useCachedQuery(appDiscountsQuery, storeId, { refreshKey, shouldReloadOnReturn: alwaysReload })
  const cartStats = useCachedQuery(cartStatsQuery, storeId)
  const openCarts = useCachedQuery(latestOpenCartsQuery, storeId, {
    shouldReloadOnReturn: ({ value }) => value?.notReady === true,
  })
  const waitlist = useCachedQuery(backInStockQuery, storeId, {
    shouldReloadOnReturn: ({ value }) => value?.supported === false,
  })
  const notifyMeStatus = useCachedQuery(notifyMeStatusQuery, storeId)
  /** Null if unknown, undefined while loading. */
  const currency = openCarts.kind === 'loading' ? undefined : (openCarts.value?.summary.currency ?? null)
  const [lastPush, setLastPush] = useLastPush(storeId)
  const storeName = store.name || t('Your store')
  const canChange = store.role !== 'VIEWER'
  const area = useRef<HTMLDivElement>(null)
  const { currentId, goTo } = useCurrentSection(area, CARD_IDS, 'mk-push')

  const cards: Record<CardId, ReactNode> = {
    'mk-push': (
      <PushCard
        store={store}
        storeName={storeName}
        canChange={canChange}
        stats={stats}
        groups={groups}
        onOutcome={setLastPush}
      />
    ),
    'mk-email': <EmailCard store={store} storeName={storeName} canChange={canChange} push={lastPush} />,
    'mk-sent': <HistoryCard storeId={storeId} history={history} />,
    'mk-discounts': <DiscountsCard storeId={storeId} canChange={canChange} discounts={discounts} currency={currency} />,
    'mk-carts': <CartsCard storeId={storeId} stats={cartStats} live={openCarts} />,
    'mk-stock': <BackInStockCard store={store} waiting={waitlist} notifyMe={notifyMeStatus} />,
  }

  return (
    <div className={styles.page}>
      <SectionLinks
        title={t('Push Notification')}
        sections={CARD_IDS.map((id) => ({ id, label: tr(CARD_TITLES[id]) }))}
        currentId={currentId}
        isLine
        onGo={goTo}
      />
      <div ref={area} className={styles.area}>
        <PageColumn
          label={t('Marketing')}
          title={t('Bring shoppers back')}
          text={t('{store}: reach the people who installed your app, and see who is close to buying.', {
            store: storeName,
          })}
        >
          <ViewOnlyNotice />
          <Overview storeId={storeId} stats={stats} discounts={discounts} cartStats={cartStats} waitlist={waitlist} />
          {CARD_IDS.map((id) => (
            <div key={id} id={id}>
              {cards[id]}
            </div>
          ))}
          <ComingSoon
            title={t('Email and SMS')}
            text={t('Klaviyo and other integrations are set up on the Tessaly dashboard for now.')}
            url={PUSH_DASHBOARD_URL}
          >
            {t('To email your customers yourself, use “{card}” on this page.', { card: t('Email customers') })}
          </ComingSoon>
        </PageColumn>
      </div>
    </div>
  )
}
