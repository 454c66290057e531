import { useApp, useHidden, usePlace, useShopper } from '../../app-context'
import { appTexts } from '../../look/texts'
import { EmptyState } from '../../parts/empty-state'
import { Icon } from '../../parts/icon'
import { Picture } from '../../parts/picture'
import { ProductRow } from '../../parts/product-row'
import { PageBlocks, Slot } from '../../parts/slot'
import { earlierOrders, ordersOf } from '../../shop/orders'
import { pricedLines, totalsOf } from '../../shop/shopper'
import css from './order-page.module.css'
import { STATUSES, useStatusLook } from './order-status'
import { useOrderCard } from './orders-page'

const JUST_NOW_MS = 60_000

export function OrderPage() {
  const { catalogue, go, texts } = useApp()
  const { id } = usePlace()
  const shopper = useShopper()
  if (!catalogue) return <ProductRow products={undefined} />
  // Without an id the page shows how an order looks.
  const order = id
    ? ordersOf(shopper, catalogue).find((one) => one.id === id)
    : (ordersOf(shopper, catalogue)[0] ?? earlierOrders(catalogue)[0])
  if (!order) {
    return (
      <EmptyState
        icon="receipt-outline"
        title={texts('orders.noneYet')}
        body={texts('orders.signInToView')}
        action={{ label: texts('auth.login'), act: () => go({ page: 'login' }) }}
      />
    )
  }
  return <OrderDetails order={order} />
}

function OrderDetails({ order }: { order: ReturnType<typeof earlierOrders>[number] }) {
  const { catalogue, go, texts: designTexts } = useApp()
  const isHidden = useHidden()
  const card = useOrderCard()
  const status = useStatusLook(order.status)
  const lines = catalogue ? pricedLines(order.lines, catalogue) : []
  const isNew = Date.now() - Date.parse(order.placedAt) < JUST_NOW_MS
  const texts = isNew ? appTexts : designTexts
  const steps = Object.keys(STATUSES)
  const reached = steps.indexOf(order.status)
  return (
    <div className={css.page}>
      <Slot name="top" />
      <header className={css.status}>
        <span style={{ color: status.color }}>
          <Icon name={isNew ? 'checkmark-circle' : status.icon} size={38} />
        </span>
        <h2 className="type-heading">{isNew ? texts('orders.placedSuccessfully') : status.label}</h2>
        <p>
          {texts('orders.orderNumber', { number: order.id })} ·{' '}
          {new Date(order.placedAt).toLocaleDateString(undefined, { dateStyle: 'medium' })}
        </p>
        <ol>
          {steps.map((step, index) => (
            <li key={step} data-reached={index <= reached || undefined}>
              {STATUSES[step as keyof typeof STATUSES].label}
            </li>
          ))}
        </ol>
      </header>
      {!isHidden('lineItems') && (
        <section className={css.card} style={card}>
          {lines.map(({ product, choice, price, quantity, variationId }) => (
            <button
              key={`${product.id}-${variationId}`}
              type="button"
              className={css.line}
              onClick={() => go({ page: 'productDetails', id: product.id })}
            >
              <Picture src={product.images[0]?.src} />
              <span>
                {product.name}
                <small>{[choice, `× ${quantity}`].filter(Boolean).join(' · ')}</small>
              </span>
              <b className="type-price">{catalogue?.money(price * quantity)}</b>
            </button>
          ))}
          <p className={css.total}>
            {texts('cart.total')} <b className="type-price">{catalogue?.money(totalsOf(lines).total)}</b>
          </p>
        </section>
      )}
      {!isHidden('shippingAddress') && (
        <section className={css.card} style={card}>
          <h3>{texts('orders.shippingAddress')}</h3>
          <p>
            {order.address.name}
            <br />
            {order.address.street}
            <br />
            {order.address.postcode} {order.address.city}
          </p>
        </section>
      )}
      {!isHidden('paymentMethod') && (
        <section className={css.card} style={card}>
          <h3>{texts('orders.paymentMethod')}</h3>
          <p>{order.paidBy}</p>
        </section>
      )}
      {!isHidden('needHelp') && (
        <button type="button" className={css.help} onClick={() => go({ page: 'contactUs' })}>
          {texts('orders.needHelp')}
        </button>
      )}
      <PageBlocks />
      <Slot name="bottom" />
    </div>
  )
}
