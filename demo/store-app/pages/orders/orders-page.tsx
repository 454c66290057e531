import { useState } from 'react'
import { useApp, useHidden, useShopper } from '../../app-context'
import { themedColor } from '../../look/palette'
import { numberOf, recordOf } from '../../look/settings'
import { EmptyState } from '../../parts/empty-state'
import { Picture } from '../../parts/picture'
import { ProductRow } from '../../parts/product-row'
import { PageBlocks, Slot } from '../../parts/slot'
import { ordersOf } from '../../shop/orders'
import { type Order, pricedLines, totalsOf } from '../../shop/shopper'
import { STATUSES, StatusChip } from './order-status'
import css from './orders-page.module.css'

export function OrdersPage() {
  const { catalogue, go, texts } = useApp()
  const shopper = useShopper()
  const isHidden = useHidden()
  const [status, setStatus] = useState<Order['status'] | null>(null)
  if (!catalogue) return <ProductRow products={undefined} />
  const orders = ordersOf(shopper, catalogue)
  const shown = orders.filter((order) => !status || order.status === status)
  return (
    <>
      <Slot name="top" />
      {orders.length > 0 && !isHidden('statusFilters') && (
        <div className={css.filters}>
          <button type="button" aria-pressed={status === null} onClick={() => setStatus(null)}>
            {texts('orders.filterAll')}
          </button>
          {Object.entries(STATUSES).map(([id, { label }]) => (
            <button
              key={id}
              type="button"
              aria-pressed={status === id}
              onClick={() => setStatus(id as Order['status'])}
            >
              {label}
            </button>
          ))}
        </div>
      )}
      {shown.length === 0 ? (
        <>
          <EmptyState
            icon="receipt-outline"
            title={texts('orders.noneYet')}
            body={shopper.account ? texts('orders.willAppearHere') : texts('orders.signInToView')}
            action={
              shopper.account
                ? { label: texts('common.continueShopping'), act: () => go({ page: 'home' }) }
                : { label: texts('auth.login'), act: () => go({ page: 'login' }) }
            }
          />
          <Slot name="empty" />
        </>
      ) : (
        <div className={css.orders}>
          {shown.map((order) => (
            <OrderCard key={order.id} order={order} />
          ))}
        </div>
      )}
      <PageBlocks />
      <Slot name="bottom" />
    </>
  )
}

/** The look that order cards share with the cards of an order's own page. */
export function useOrderCard() {
  const { design, isDark } = useApp()
  const card = recordOf(recordOf(recordOf(design.screens).orders).card)
  return {
    borderRadius: numberOf(card.radius, 0, 28),
    borderWidth: numberOf(card.borderWidth, 0, 3),
    borderColor: themedColor(card.borderColor, isDark),
    backgroundColor: themedColor(card.backgroundColor, isDark),
    boxShadow: card.shadow === true ? '0 6px 18px rgb(20 20 30 / 9%)' : undefined,
  }
}

function OrderCard({ order }: { order: Order }) {
  const { catalogue, go, texts } = useApp()
  const style = useOrderCard()
  const lines = catalogue ? pricedLines(order.lines, catalogue) : []
  return (
    <button type="button" className={css.card} style={style} onClick={() => go({ page: 'orderDetail', id: order.id })}>
      <header>
        <strong>{texts('orders.orderNumber', { number: order.id })}</strong>
        <StatusChip status={order.status} />
      </header>
      <small>{new Date(order.placedAt).toLocaleDateString(undefined, { dateStyle: 'long' })}</small>
      <span className={css.pictures}>
        {lines.map(({ product, variationId }) => (
          <Picture key={`${product.id}-${variationId}`} src={product.images[0]?.src} />
        ))}
        <b className="type-price">{catalogue?.money(totalsOf(lines).total)}</b>
      </span>
    </button>
  )
}
