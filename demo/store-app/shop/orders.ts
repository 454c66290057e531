import { useEffect, useMemo, useState } from 'react'
import { useApp, useShopperState } from '../app-context'
import type { OrderRecord } from '../service'

const CLOSED_STATUSES = ['completed', 'delivered', 'cancelled', 'refunded', 'failed']

export const isOpenOrder = ({ status }: OrderRecord) => !CLOSED_STATUSES.includes(status)

/**
 * Returns the shopper's orders, newest first; null while loading. Signed-in shoppers also get the store's example
 * orders, and so do drafts, which have no customers. `areExamples` is false for signed-in shoppers, who see the
 * examples as their own orders.
 */
export function useOrders(): { orders: OrderRecord[] | null; areExamples: boolean } {
  const { showsExampleOrders, service } = useApp()
  const { account, orders: ownOrders } = useShopperState()
  const [examples, setExamples] = useState<OrderRecord[] | null>(null)
  const includesExamples = account !== null || showsExampleOrders
  useEffect(() => {
    if (!includesExamples) return
    let isCurrent = true
    service.orders().then(
      (orders) => isCurrent && setExamples(orders),
      () => isCurrent && setExamples([]),
    )
    return () => {
      isCurrent = false
    }
  }, [service, includesExamples])
  const orders = useMemo(() => {
    if (!includesExamples) return ownOrders
    return examples && [...ownOrders, ...examples]
  }, [includesExamples, ownOrders, examples])
  return { orders, areExamples: account === null && ownOrders.length === 0 }
}
