import { t } from '#i18n/translate'
import { Card, LoadError } from '#window/controls'
import type { QueryState } from '#window/data'
import { stateOf } from './discount-state'
import { Figure, FigureGrid } from './figure'
import { devicesText, formatCount } from './formats'
import {
  type BackInStockWaitlist,
  type CartStats,
  type Discount,
  type PushStats,
  pushStatsQuery,
} from './push-notification-data'
import styles from './shopper-rows.module.css'

interface OverviewProps {
  storeId: string
  stats: QueryState<PushStats>
  discounts: QueryState<Discount[]>
  cartStats: QueryState<CartStats>
  waitlist: QueryState<BackInStockWaitlist>
}

/** Key figures: how many customers the app can reach, and how many are close to buying. */
export function Overview({ storeId, stats, discounts, cartStats, waitlist }: OverviewProps) {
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
            value={formatFigure(waitlist, ({ supported, totals }) => (supported ? totals.waiting : null))}
          />
        </FigureGrid>
        {/* Errors of the other figures are shown on their own cards. */}
        {stats.kind === 'failed' && (
          <LoadError error={stats.error} onTryAgain={() => pushStatsQuery.refresh(storeId)} />
        )}
      </div>
    </Card>
  )
}

const UNKNOWN = '—'

/** Formats a key figure: null while loading, a dash if unavailable. `getCount` returns null for a missing figure. */
function formatFigure<Value>(
  { kind, value }: QueryState<Value>,
  getCount: (value: Value) => number | null,
): string | null {
  if (kind === 'loading') return null
  const total = kind === 'ready' ? getCount(value) : null
  return total === null ? UNKNOWN : formatCount(total)
}
