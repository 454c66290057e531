import type { ReactNode } from 'react'
import { useApp, useIsElementHidden, useRoute } from '../../app-context'
import { EmptyState } from '../../parts/empty-state'
import { Icon } from '../../parts/icon'
import { Picture } from '../../parts/picture'
import { ProductRow } from '../../parts/product-row'
import { PageSections, SectionSlot } from '../../parts/slot'
import type { OrderRecord } from '../../service'
import { useOrders } from '../../shop/orders'
import { formatSelectedOptions } from '../../shop/shopper'
import css from './order-page.module.css'
import { getOrderStatusLook } from './order-status'
import { useOrderCardStyle } from './orders-page'

const JUST_NOW_MS = 60_000

export function OrderPage() {
  const { catalogue, go, texts } = useApp()
  const { id } = useRoute()
  const { orders } = useOrders()
  if (!catalogue || !orders) return <ProductRow products={undefined} />
  // Without an id, the page shows an example order that has content for every part.
  const order = orders.find((candidate) =>
    id ? candidate.id === id : candidate.delivery !== null && candidate.extras.length > 0,
  )
  if (!order) {
    return (
      <EmptyState
        icon="receipt-outline"
        title={texts('orders.noOrderData')}
        body={texts('orders.signInToView')}
        action={{ label: texts('auth.login'), onClick: () => go({ page: 'login' }) }}
      />
    )
  }
  return <OrderDetails order={order} />
}

function OrderDetails({ order }: { order: OrderRecord }) {
  const { catalogue, go, language, texts } = useApp()
  const isHidden = useIsElementHidden()
  const money = (amount: number) => catalogue?.money(amount)
  const address = (
    <p>
      {order.address.name}
      <br />
      {order.address.street}
      <br />
      {order.address.postcode} {order.address.city}
    </p>
  )
  return (
    <div className={css.page}>
      <SectionSlot name="top" />
      <OrderPart id="orderStatus">
        <OrderHeader order={order} />
      </OrderPart>
      <OrderPart id="fulfillment">{order.delivery && <DeliveryCard delivery={order.delivery} />}</OrderPart>
      <OrderPart id="orderDate">
        <Card>
          <Row name={texts('orders.placedDate')}>{formatDate(order.placedAt, language)}</Row>
          {order.paidAt && <Row name={texts('orders.paidDate')}>{formatDate(order.paidAt, language)}</Row>}
        </Card>
      </OrderPart>
      <OrderPart id="lineItems">
        <Card title={texts('orders.itemsOrdered')}>
          <OrderLines order={order} />
        </Card>
      </OrderPart>
      <Card title={texts('orders.summarySection')}>
        <OrderPart id="subtotal">
          <Row name={texts('orders.subtotal')}>{money(order.subtotal)}</Row>
        </OrderPart>
        <OrderPart id="discount">
          {order.discount > 0 && <Row name={texts('orders.discount')}>−{money(order.discount)}</Row>}
        </OrderPart>
        <OrderPart id="shipping">
          <Row name={texts('orders.shipping')}>{order.shipping ? money(order.shipping) : texts('orders.free')}</Row>
        </OrderPart>
        <OrderPart id="tax">
          <Row name={texts('orders.tax')}>{money(order.tax)}</Row>
        </OrderPart>
        <OrderPart id="orderTotal">
          <Row name={texts('orders.totalAmount')} isStrong>
            {money(order.total)}
          </Row>
        </OrderPart>
      </Card>
      <Card>
        <OrderPart id="paymentMethod">
          <Row name={texts('orders.paymentMethod')}>{order.paidBy}</Row>
        </OrderPart>
        <OrderPart id="shippingMethod">
          <Row name={texts('orders.shippingMethod')}>{order.shippedBy}</Row>
        </OrderPart>
      </Card>
      <div className={css.pair}>
        <OrderPart id="billingAddress">
          <Card title={texts('orders.billingAddress')}>{address}</Card>
        </OrderPart>
        <OrderPart id="shippingAddress">
          <Card title={texts('orders.shippingAddress')}>{address}</Card>
        </OrderPart>
      </div>
      <OrderPart id="customerNote">
        {order.note && (
          <Card title={texts('orders.orderNote')}>
            <p>{order.note}</p>
          </Card>
        )}
      </OrderPart>
      <OrderPart id="orderMeta">
        {order.extras.length > 0 && (
          <Card title={texts('orders.additionalInfo')}>
            {order.extras.map(({ name, value }) => (
              <Row key={name} name={name}>
                {value}
              </Row>
            ))}
          </Card>
        )}
      </OrderPart>
      {!isHidden('needHelp') && (
        <button type="button" className={css.help} onClick={() => go({ page: 'contactUs' })}>
          <Icon name="chatbubbles-outline" size={18} />
          {texts('orders.needHelp')}
        </button>
      )}
      <PageSections />
      <SectionSlot name="bottom" />
    </div>
  )
}

/** A built-in part of the order page, which designs can hide, and the slots before and after it. */
function OrderPart({ id, children }: { id: string; children: ReactNode }) {
  const isHidden = useIsElementHidden()
  return (
    <>
      <SectionSlot name={`before:${id}`} />
      {!isHidden(id) && children}
      <SectionSlot name={`after:${id}`} />
    </>
  )
}

function Card({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <section className={css.card} style={useOrderCardStyle()}>
      {title && <h3 className="type-heading">{title}</h3>}
      {children}
    </section>
  )
}

const Row = ({ name, isStrong, children }: { name: string; isStrong?: boolean; children: ReactNode }) => (
  <p className={css.row} data-strong={isStrong}>
    {name}
    <span className={isStrong ? 'type-price' : undefined}>{children}</span>
  </p>
)

const formatDate = (date: string, language: string) =>
  new Date(date).toLocaleDateString(language, { dateStyle: 'medium' })

function OrderHeader({ order }: { order: OrderRecord }) {
  const app = useApp()
  const { texts } = app
  const { color, icon, label } = getOrderStatusLook(order.status, app)
  const isNew = Date.now() - Date.parse(order.placedAt) < JUST_NOW_MS
  return (
    <header className={css.status} style={{ color }}>
      <Icon name={isNew ? 'checkmark-circle' : icon} size={30} />
      <span>
        <h2 className="type-heading">{isNew ? texts('orders.placedSuccessfully') : label}</h2>
        <small>{texts('orders.orderNumber', { number: order.id })}</small>
      </span>
    </header>
  )
}

function DeliveryCard({ delivery }: { delivery: NonNullable<OrderRecord['delivery']> }) {
  const { language, texts } = useApp()
  const isDelivered = delivery.steps.length === 4 // packed, handed over, out for delivery, delivered
  return (
    <Card title={texts('orders.trackingSection')}>
      <Row name={texts('orders.carrier')}>{delivery.carrier}</Row>
      <Row name={texts('orders.trackingNumber')}>{delivery.number}</Row>
      {!isDelivered && <Row name={texts('orders.estimatedDelivery')}>{formatDate(delivery.expectedAt, language)}</Row>}
      <ol className={css.steps}>
        {[...delivery.steps].reverse().map(({ at, text }) => (
          <li key={at}>
            {text}
            <small>
              {new Date(at).toLocaleString(language, { weekday: 'short', hour: '2-digit', minute: '2-digit' })}
            </small>
          </li>
        ))}
      </ol>
    </Card>
  )
}

function OrderLines({ order }: { order: OrderRecord }) {
  const { catalogue, go } = useApp()
  return order.lines.map(({ price, productId, quantity, variationId }) => {
    const product = catalogue?.product(productId)
    const selectedOptions = formatSelectedOptions(product?.variations.find(({ id }) => id === variationId)?.attributes)
    if (!product) return null
    return (
      <button
        key={`${productId}-${variationId}`}
        type="button"
        className={css.line}
        onClick={() => go({ page: 'productDetails', id: productId })}
      >
        <Picture src={product.images[0]?.src} />
        <span>
          {product.name}
          <small>{[selectedOptions, `× ${quantity}`].filter(Boolean).join(' · ')}</small>
        </span>
        <b className="type-price">{catalogue?.money(price * quantity)}</b>
      </button>
    )
  })
}
