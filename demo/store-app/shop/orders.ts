import { useEffect, useMemo, useState } from 'react'
import { useApp, useShopperState } from '../app-context'
import type { OrderRecord } from '../service'

const CLOSED_STATUSES = ['completed', 'delivered', 'cancelled', 'refunded', 'failed']

export const isOpenOrder = ({ status }: OrderRecord) => !CLOSED_STATUSES.includes(status)

/**
 * Returns the shopper's orders, newest first; null while loading. Signed-in shoppers also get the store's example
 * orders, and so do drafts, which have no customers.
 */
export function useOrders(): { orders: OrderRecord[] | null; areExamples: boolean } {
  const { showsExampleOrders, service } = useApp()
  const { account, orders: own } = useShopperState()
  const [examples, setExamples] = useState<OrderRecord[] | null>(null)
  const wantsExamples = account !== null || showsExampleOrders
  useEffect(() => {
    if (!wantsExamples) return
    let current = true
    service.orders().then(
      (orders) => current && setExamples(orders),
      () => current && setExamples([]),
    )
    return () => {
      current = false
    }
  }, [service, wantsExamples])
  const orders = useMemo(() => {
    if (!wantsExamples) return own
    return examples && [...own, ...examples]
  }, [wantsExamples, own, examples])
  return { orders, areExamples: account === null && own.length === 0 }
}
