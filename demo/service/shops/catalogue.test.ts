import { expect, test } from 'vitest'
import { STARTER_STORES, type Store } from '../stores'
import { findProductsByName, getShop } from './catalogue'
import { createExampleOrders } from './orders'
import { findProducts } from './records'

const newStore = { ...(STARTER_STORES[0] as Store), storeName: 'A new store', catalog: 'samples' as const }

for (const store of [...STARTER_STORES, newStore]) {
  test(`every product that ${store.storeName} links to or has sold is in its catalogue`, () => {
    const shop = getShop(store)
    for (const { name, kind, set = [] } of shop.products) {
      const linked = [...kind.goesWith, ...set]
      expect([name, findProductsByName(shop, linked).map((product) => product.name)]).toEqual([name, linked])
    }
    const { products } = findProducts(store, new URLSearchParams('per_page=100'), { origin: '', now: 0 })
    const sold = new Set(products.flatMap(({ id, variations }) => [id, ...variations.map((one) => one.id)]))
    const orders = createExampleOrders(store, Date.now())
    const lines = orders.flatMap((order) => order.lines)
    const orderedIds = lines.flatMap(({ productId, variationId }) => [productId, variationId ?? productId])
    expect(orderedIds.filter((id) => !sold.has(id))).toEqual([])
    expect(new Set(orders.map(({ status }) => status)).size).toBe(12)
  })
}
