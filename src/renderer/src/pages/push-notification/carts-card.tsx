import { joinNames, t } from '#i18n/translate'
import { AskAi } from '#window/chat'
import { Button, Card, Notice, Skeleton } from '#window/controls'
import type { QueryState } from '#window/data'
import { websiteHost } from '../../app-config'
import { Figure, FigureGrid } from './figure'
import { formatCount, itemsText, money, remindersSentText, when } from './formats'
import { type AbandonedCart, type AbandonedCarts, type CartStats, PUSH_DASHBOARD_URL } from './push-notification-data'
import styles from './shopper-rows.module.css'

interface CartsCardProps {
  stats: QueryState<CartStats>
  live: QueryState<AbandonedCarts>
}

/** Lists abandoned carts, and shows the results of the reminders. */
export function CartsCard({ stats, live }: CartsCardProps) {
  const { carts = [], summary, notReady } = live.value ?? {}
  const currency = summary?.currency ?? carts[0]?.currency ?? null
  const hasFailed = stats.kind === 'failed' && live.kind === 'failed'
  const openDashboard = () => void window.tessly.openExternal(PUSH_DASHBOARD_URL)
  return (
    <Card
      title={t('Abandoned carts')}
      text={t(
        'Shoppers who added to their cart in the app and stopped. Reminders go out automatically when cart recovery is on.',
      )}
      action={
        <Button variant="link" icon="external" onClick={openDashboard}>
          {t('Reminder settings')}
        </Button>
      }
      guide={<AskAi about="Abandoned carts and how to win them back" />}
    >
      <div className={styles.card}>
        {hasFailed && <Notice tone="error">{stats.error}</Notice>}
        {stats.kind === 'loading' && <Skeleton lines={2} label={t('Loading…')} />}
        {stats.value && <CartFigures stats={stats.value} openValue={summary?.openValue ?? 0} currency={currency} />}
        {notReady && <p>{t('Cart tracking is not set up for this store yet.')}</p>}
        {notReady === false && carts.length === 0 && <p>{t('No open carts right now.')}</p>}
        {notReady === false && carts.length > 0 && (
          <ul>
            {carts.map((cart, index) => (
              <CartRow key={cart.customerId || index} cart={cart} currency={cart.currency ?? currency} />
            ))}
          </ul>
        )}
        {summary && summary.openCarts > carts.length && (
          <Button variant="link" icon="external" onClick={openDashboard}>
            {t('See all {n} on {host}', { n: formatCount(summary.openCarts), host: websiteHost })}
          </Button>
        )}
      </div>
    </Card>
  )
}

interface CartFiguresProps {
  stats: CartStats
  openValue: number
  currency: string | null
}

function CartFigures({ stats, openValue, currency }: CartFiguresProps) {
  const { openCarts, remindersSent, cartsRecovered, recoveryRate, revenueRecovered } = stats
  return (
    <FigureGrid perRow={2}>
      <Figure
        label={t('Open now')}
        value={formatCount(openCarts ?? 0)}
        hint={openValue !== 0 && money(openValue, currency)}
      />
      <Figure label={t('Reminders sent')} value={formatCount(remindersSent)} />
      <Figure
        label={t('Recovered')}
        value={formatCount(cartsRecovered)}
        hint={remindersSent !== 0 && t('{n}% of reminded', { n: recoveryRate })}
      />
      <Figure label={t('Revenue back')} value={money(revenueRecovered, currency)} />
    </FigureGrid>
  )
}

const MAX_ITEMS = 3

function CartRow({ cart, currency }: { cart: AbandonedCart; currency: string | null }) {
  const { itemCount, items, value, remindersSent, lastActivityAt } = cart
  const names = items
    .slice(0, MAX_ITEMS)
    .filter(({ name }) => name !== '')
    .map(({ name, quantity }) => (quantity > 1 ? `${quantity}× ${name}` : name))
  return (
    <li>
      <div className={styles.words}>
        <p>
          <strong>{itemsText(itemCount ?? items.length)}</strong> {money(value, currency)}
        </p>
        <p>
          <bdi>{joinNames(names)}</bdi>
          {items.length > MAX_ITEMS && ` ${t('+{n} more', { n: items.length - MAX_ITEMS })}`}
        </p>
      </div>
      <div className={styles.facts}>
        <span>{remindersSent > 0 ? remindersSentText(remindersSent) : t('Not reminded yet')}</span>
        <span>{when(lastActivityAt)}</span>
      </div>
    </li>
  )
}
