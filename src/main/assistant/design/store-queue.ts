const lastInLine = new Map<string, Promise<unknown>>()

/**
 * Runs the work once everything asked for this store before it has ended. Each save replaces the whole design, so two
 * that read it at the same time would lose the earlier one.
 */
export function inStoreQueue<T>(storeId: string, work: () => Promise<T>): Promise<T> {
  const turn = (lastInLine.get(storeId) ?? Promise.resolve()).then(work)
  const ended = turn.then(
    () => {},
    () => {}, // whoever asked for the work hears of its failure; the next in line does not
  )
  lastInLine.set(storeId, ended)
  void ended.then(() => {
    if (lastInLine.get(storeId) === ended) lastInLine.delete(storeId)
  })
  return turn
}
