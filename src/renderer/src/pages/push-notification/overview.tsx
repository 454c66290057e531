import { t } from '#i18n/translate'
import { Card } from '#window/controls'
import type { QueryState } from '#window/data'
import { stateOf } from './discount-state'
import { Figure, FigureGrid } from './figure'
import { devicesText, formatCount } from './formats'
import type { BackInStockWaitlist, CartStats, Discount, PushStats } from './push-notification-data'
import styles from './shopper-rows.module.css'

interface OverviewProps {
  stats: QueryState<PushStats>
  discounts: QueryState<Discount[]>
  cartStats: QueryState<CartStats>
  waitlist: QueryState<BackInStockWaitlist>
}

/** Key figures: how many customers the app can reach, and how many are close to buying. */
export function Overview({ stats, discounts, cartStats, waitlist }: OverviewProps) {
  const isLive = (discount: Discount) => stateOf(discount) === 'LIVE'
  return (
    <Card>
      <div className={styles.card}>
        <FigureGrid perRow={3}>
          <Figure
            label={t('App users with push')}
            value={formatFigure(stats, ({ uniqueCustomers }) => uniqueCustomers)}
            hint={stats.value !== null && devicesText(stats.value.deviceCount)}
          />
          <Figure label={t('Pushes sent')} value={formatFigure(stats, ({ totalSent }) => totalSent)} />
          <Figure label={t('Live discounts')} value={formatFigure(discounts, (list) => list.filter(isLive).length)} />
          <Figure label={t('Open carts')} value={formatFigure(cartStats, ({ openCarts }) => openCarts)} />
          <Figure
            label={t('Waiting for stock')}
            value={formatFigure(waitlist, ({ supported, totals }) => (supported ? totals.waiting : UNKNOWN))}
          />
        </FigureGrid>
      </div>
    </Card>
  )
}

const UNKNOWN = '—'

/** Formats a key figure. Null, for a placeholder, while it is loading or if the response has no such number. */
function formatFigure<Value>(
  { kind, value }: QueryState<Value>,
  getCount: (value: Value) => number | typeof UNKNOWN | null,
): string | null {
  if (kind === 'failed') return UNKNOWN
  const count = kind === 'ready' ? getCount(value) : null
  return typeof count === 'number' ? formatCount(count) : count
}
