/** How many pushes and emails a customer has received since the service was started. */
export interface ReceivedMessages {
  /** The number at the end of the customer's ID. */
  customer: string
  pushes: number
  mails: number
}

export type MessageCounter = ReturnType<typeof createMessageCounter>

/** Counts the messages that each customer receives, so that tests can detect duplicates. */
export function createMessageCounter() {
  const countsByStore = new Map<string, Map<string, ReceivedMessages>>()
  return {
    of: (storeId: string): ReceivedMessages[] => [...(countsByStore.get(storeId)?.values() ?? [])],

    add(storeId: string, kind: 'pushes' | 'mails', customers: readonly { key: string }[]): void {
      const counts = countsByStore.get(storeId) ?? new Map<string, ReceivedMessages>()
      countsByStore.set(storeId, counts)
      for (const { key } of customers) {
        const received = counts.get(key) ?? { customer: key, pushes: 0, mails: 0 }
        counts.set(key, { ...received, [kind]: received[kind] + 1 })
      }
    },
  }
}
