import { useEffect, useEffectEvent, useState } from 'react'

/**
 * What is known about the current store; null until then. It is asked again whenever `refreshKey` changes, and an
 * answer that comes after the merchant went on to another store is dropped.
 */
export function useStoreAnswer<Answer>(
  storeId: string | null,
  read: (storeId: string) => Promise<Answer>,
  refreshKey = 0,
): Answer | null {
  const [last, setLast] = useState<{ storeId: string; answer: Answer } | null>(null)
  const ask = useEffectEvent(read)

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new key is the reason to ask again
  useEffect(() => {
    if (storeId === null) return
    let current = true
    ask(storeId).then(
      (answer) => current && setLast({ storeId, answer }),
      // What was known stays.
      () => {},
    )
    return () => {
      current = false
    }
  }, [storeId, refreshKey])

  return last?.storeId === storeId ? last.answer : null
}
