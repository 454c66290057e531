import { type Product, shopOf } from '../shops/catalogue'
import type { StateFolder } from '../state-folder'
import { HARBOUR_ROAST, OTTERLING, STARTER_STORES, type Store } from '../stores'
import { type Customers, chance } from './customers'

const HOUR_MS = 3_600_000
const OPEN_CARTS = 12
const ALERTED = 8

export type Carts = ReturnType<typeof openCarts>

/** What shoppers of the app wait for, or left behind. */
export function openCarts(folder: StateFolder, customers: Customers, now: () => number) {
  const reminders = ({ id }: Store) => folder.saved(`stores/${id}/cart-reminders`, () => ({ isOn: true }))
  const isStarter = ({ id }: Store) => STARTER_STORES.some((store) => store.id === id)
  /** Otterling has not set it up. */
  const isTracked = (store: Store) => isStarter(store) && store.id !== OTTERLING

  /** The newest first. */
  function open(store: Store) {
    if (!isTracked(store)) return []
    const { products } = shopOf(store)
    const sold = products.filter(({ set, soldOut }) => !set && !soldOut)
    const shoppers = customers.of(store).filter(({ hindrance }) => hindrance === null)
    return shoppers.slice(0, OPEN_CARTS).map(({ id }, at) => {
      const items = Array.from({ length: [2, 1, 5, 3][at % 4] ?? 1 }, (_, line) => {
        const { name, price } = sold[(at * 5 + line * 3) % sold.length] as Product
        return { name, price, quantity: line === 0 && at % 4 === 1 ? 3 : 1 }
      })
      return {
        customerId: id,
        itemCount: items.reduce((sum, { quantity }) => sum + quantity, 0),
        items: items.map(({ name, quantity }) => ({ name, quantity })),
        value: Math.round(items.reduce((sum, { price, quantity }) => sum + price * quantity, 0) * 100) / 100,
        currency: store.currency,
        remindersSent: Math.min(2, Math.floor(at / 4)),
        lastActivityAt: new Date(now() - (0.4 + at ** 1.7) * HOUR_MS).toISOString(),
      }
    })
  }

  return {
    open,
    reminders,

    stats(store: Store) {
      const counts = isTracked(store) ? { remindersSent: 214, cartsRecovered: 39, recoveryRate: 18.2 } : null
      return {
        openCarts: open(store).length,
        remindersSent: 0,
        cartsRecovered: 0,
        recoveryRate: 0,
        ...counts,
        revenueRecovered: counts ? 2_871.4 : 0,
      }
    },

    live(store: Store, limit: number) {
      const carts = open(store)
      const openValue = carts.reduce((sum, { value }) => sum + value, 0)
      return {
        notReady: !isTracked(store),
        carts: carts.slice(0, limit),
        summary: { currency: store.currency, openCarts: carts.length, openValue },
      }
    },

    /** Who asked to hear of a product, now and before. */
    waiting(store: Store) {
      // The plugin of Harbour Roast is an old one.
      if (store.id === HARBOUR_ROAST) return { supported: false }
      const { products } = shopOf(store)
      const isOut = ({ soldOut, colors }: Product) => soldOut || colors !== undefined
      const asked = isStarter(store) ? [...products.filter(isOut), ...products.filter((one) => !isOut(one))] : []
      const rows = asked.slice(0, ALERTED).map((product, at) => ({
        productId: product.id,
        name: product.name,
        waiting: isOut(product) ? Math.ceil(chance(at, 'waiting') * 40) : 0,
        notified: isOut(product) && at % 2 === 0 ? 0 : Math.ceil(chance(at, 'notified') * 25),
      }))
      const sum = (key: 'waiting' | 'notified') => rows.reduce((total, row) => total + row[key], 0)
      const wanted = rows.filter((row) => row.waiting > 0).sort((one, other) => other.waiting - one.waiting)
      return {
        supported: true,
        totals: { waiting: sum('waiting'), notified: sum('notified'), products: wanted.length },
        products: wanted,
      }
    },
  }
}
