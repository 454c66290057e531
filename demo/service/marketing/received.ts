/** How many pushes and e-mails one customer got since the service was started. */
export interface Received {
  /** The number in the customer's id. */
  customer: string
  pushes: number
  mails: number
}

export type ReceivedCounts = ReturnType<typeof countReceived>

/** Counts what each customer gets, so that tests can check that nobody gets anything twice. */
export function countReceived() {
  const stores = new Map<string, Map<string, Received>>()
  return {
    of: (storeId: string): Received[] => [...(stores.get(storeId)?.values() ?? [])],

    add(storeId: string, kind: 'pushes' | 'mails', customers: readonly { key: string }[]): void {
      const counts = stores.get(storeId) ?? new Map<string, Received>()
      stores.set(storeId, counts)
      for (const { key } of customers) {
        const received = counts.get(key) ?? { customer: key, pushes: 0, mails: 0 }
        counts.set(key, { ...received, [kind]: received[kind] + 1 })
      }
    },
  }
}
