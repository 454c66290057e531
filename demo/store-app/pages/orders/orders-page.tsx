import type { CSSProperties } from 'react'
import { useApp, useIsElementHidden, usePageState, useShopperState } from '../../app-context'
import { resolveThemedColor } from '../../look/palette'
import { getRecordAtPath, parseNumber } from '../../look/saved-values'
import { EmptyState } from '../../parts/empty-state'
import { Icon } from '../../parts/icon'
import { Picture } from '../../parts/picture'
import { ProductRow } from '../../parts/product-row'
import { PageSections, SectionSlot } from '../../parts/slot'
import type { OrderRecord } from '../../service'
import { useOrders } from '../../shop/orders'
import { getOrderStatusLook, OrderStatusBadge } from './order-status'
import css from './orders-page.module.css'

export function OrdersPage() {
  const app = useApp()
  const { catalogue, go, texts } = app
  const { account } = useShopperState()
  const { areExamples, orders } = useOrders()
  const isHidden = useIsElementHidden()
  const [status, setStatus] = usePageState<string | null>('status', null)
  const [query, setQuery] = usePageState('query', '')
  if (!catalogue || !orders) return <ProductRow products={undefined} />
  const searchText = query.trim().toLowerCase()
  const getSearchableText = ({ id, lines }: OrderRecord) => {
    const products = catalogue.productsById(lines.map(({ productId }) => productId))
    return [id, ...products.map(({ name }) => name)].join(' ').toLowerCase()
  }
  const shown = orders.filter(
    (order) => (!status || order.status === status) && getSearchableText(order).includes(searchText),
  )
  const statuses = [...new Set(orders.map((order) => order.status))]
  return (
    <>
      <SectionSlot name="top" />
      {(orders.length === 0 || areExamples) && (
        <>
          <EmptyState
            icon="receipt-outline"
            title={texts(account ? 'orders.noneYet' : 'orders.signInToView')}
            body={texts(account ? 'orders.willAppearHere' : 'orders.signInSubtitle')}
            action={
              account
                ? { label: texts('common.continueShopping'), onClick: () => go({ page: 'home' }) }
                : { label: texts('auth.login'), onClick: () => go({ page: 'login' }) }
            }
          />
          <SectionSlot name="empty" />
        </>
      )}
      {orders.length > 0 && (
        <>
          {areExamples && <p className={css.note}>{texts('orders.examples')}</p>}
          {!isHidden('search') && (
            <label className={css.search}>
              <Icon name="search-outline" size={18} />
              <input
                type="search"
                placeholder={texts('orders.searchPlaceholder')}
                aria-label={texts('orders.searchPlaceholder')}
                value={query}
                onChange={({ target }) => setQuery(target.value)}
              />
            </label>
          )}
          {!isHidden('statusFilters') && (
            <div className={css.filters}>
              <button type="button" aria-pressed={status === null} onClick={() => setStatus(null)}>
                {texts('orders.filterAll')}
              </button>
              {statuses.map((id) => {
                const { color, icon, label } = getOrderStatusLook(id, app)
                return (
                  <button
                    key={id}
                    type="button"
                    aria-pressed={status === id}
                    style={{ '--status': color } as CSSProperties}
                    onClick={() => setStatus(id)}
                  >
                    <Icon name={icon} size={15} color={status === id ? undefined : color} />
                    {label}
                  </button>
                )
              })}
            </div>
          )}
          <div className={css.orders}>
            {shown.map((order) => (
              <OrderCard key={order.id} order={order} />
            ))}
            {shown.length === 0 && (
              <p className={css.nothing}>{texts(searchText ? 'orders.noSearchResults' : 'orders.noneWithStatus')}</p>
            )}
          </div>
        </>
      )}
      <PageSections />
      <SectionSlot name="bottom" />
    </>
  )
}

/** Returns the card style shared by the list of orders and the page of a single order. */
export function useOrderCardStyle(): CSSProperties {
  const { design, isDark } = useApp()
  const card = getRecordAtPath(design, 'screens', 'orders', 'card')
  return {
    borderRadius: parseNumber(card.radius),
    borderWidth: parseNumber(card.borderWidth),
    borderColor: resolveThemedColor(card.borderColor, isDark),
    backgroundColor: resolveThemedColor(card.backgroundColor, isDark),
    boxShadow: card.shadow === true ? '0 8px 22px rgb(20 20 30 / 10%)' : undefined,
  }
}

const MAX_PICTURES = 3

function OrderCard({ order }: { order: OrderRecord }) {
  const { catalogue, go, language, texts } = useApp()
  const style = useOrderCardStyle()
  const products = catalogue?.productsById(order.lines.map(({ productId }) => productId)) ?? []
  const count = order.lines.reduce((sum, { quantity }) => sum + quantity, 0)
  return (
    <button type="button" className={css.card} style={style} onClick={() => go({ page: 'orderDetail', id: order.id })}>
      <header>
        <strong>{texts('orders.orderNumber', { number: order.id })}</strong>
        <OrderStatusBadge status={order.status} />
      </header>
      <small>
        {new Date(order.placedAt).toLocaleDateString(language, { dateStyle: 'long' })} ·{' '}
        {texts(count === 1 ? 'orders.itemCount' : 'orders.itemCountPlural', { count })}
      </small>
      <span className={css.pictures}>
        {products.slice(0, MAX_PICTURES).map(({ id, images }) => (
          <Picture key={id} src={images[0]?.src} />
        ))}
        <b className="type-price">{catalogue?.money(order.total)}</b>
      </span>
    </button>
  )
}
