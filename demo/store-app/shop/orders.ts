import type { Catalogue } from './catalogue'
import { sorted } from './catalogue'
import type { Order, ShopperState } from './shopper'

const DAY_MS = 24 * 60 * 60_000

/** A shopper who signs in finds two earlier orders, so that a merchant sees how their pages look. */
export function ordersOf({ orders, account }: ShopperState, catalogue: Catalogue, now = Date.now()): Order[] {
  return account ? [...orders, ...earlierOrders(catalogue, now)] : orders
}

export function earlierOrders(catalogue: Catalogue, now = Date.now()): Order[] {
  const liked = sorted(catalogue.products, 'popularity', 'desc')
  const lines = (from: number, to: number) =>
    liked.slice(from, to).map(({ id, variations }) => ({ productId: id, variationId: variations[0]?.id, quantity: 1 }))
  const order = (id: string, daysAgo: number, status: Order['status'], products: Order['lines']): Order => ({
    id,
    placedAt: new Date(now - daysAgo * DAY_MS).toISOString(),
    status,
    lines: products,
    address: { name: 'Ada Example', street: '12 Example Street', postcode: '12345', city: 'Exampleton', phone: '' },
    paidBy: 'Cash on delivery',
  })
  return [order('204817', 3, 'shipped', lines(0, 2)), order('198230', 24, 'completed', lines(2, 5))]
}
