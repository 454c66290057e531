import type { CSSProperties } from 'react'
import { type App, useApp, useShopperState } from '../app-context'
import type { AppRoute } from '../app-routes'
import { getRecordAtPath } from '../look/saved-values'
import { getOrderStatusLook } from '../pages/orders/order-status'
import { Icon } from '../parts/icon'
import { ScrollRow } from '../parts/scroll-row'
import { useSlides } from '../parts/use-slides'
import type { OrderRecord } from '../service'
import { isOpenOrder, useOrders } from '../shop/orders'
import css from './strips.module.css'

const MAX_ORDERS = 5

/** Whether to show the strip of open orders: only on the home page, since it would cover the content of other pages. */
export const hasOrderStrip = ({ design }: App, { page }: AppRoute): boolean =>
  page === 'home' && getRecordAtPath(design, 'tabBar', 'recentOrderStrip').enabled === true

/** Returns the id of a dismissed order. It contains the status, so the order reappears when its status changes. */
const getDismissalId = ({ id, status }: OrderRecord) => `order:${id}:${status}`

/** A carousel of the shopper's open orders, above the tab bar. */
export function OrderStrip() {
  const app = useApp()
  const { go, shopper, texts } = app
  const { seen } = useShopperState()
  const { orders } = useOrders()
  const openOrders = (orders ?? [])
    .filter((order) => isOpenOrder(order) && !seen.includes(getDismissalId(order)))
    .slice(0, MAX_ORDERS)
  const { box, current } = useSlides(openOrders.length)
  const currentOrder = openOrders[current]
  if (!currentOrder) return null
  return (
    <div
      ref={box}
      className={css.strip}
      style={{ '--status': getOrderStatusLook(currentOrder.status, app).color } as CSSProperties}
    >
      <ScrollRow isPaged className={css.orders}>
        {openOrders.map((order) => {
          const { color, icon, label } = getOrderStatusLook(order.status, app)
          return (
            <button key={order.id} type="button" onClick={() => go({ page: 'orderDetail', id: order.id })}>
              <i style={{ color }}>
                <Icon name={icon} size={20} />
              </i>
              <span>
                <b style={{ color }}>{label}</b>
                <small>{texts('orders.orderNumber', { number: order.id })}</small>
              </span>
            </button>
          )
        })}
      </ScrollRow>
      {openOrders.length > 1 && (
        <span className={css.dots}>
          {openOrders.map(({ id }, index) => (
            <i key={id} data-current={index === current || undefined} />
          ))}
        </span>
      )}
      <button
        type="button"
        className={css.close}
        aria-label={texts('common.dismiss')}
        onClick={() => shopper.markSeen(getDismissalId(currentOrder))}
      >
        <Icon name="close" size={16} />
      </button>
    </div>
  )
}
