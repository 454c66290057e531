/** Listeners for a state outside of React; `listen` fits `useSyncExternalStore`. */
export function createListeners() {
  const listeners = new Set<() => void>()
  return {
    tell(): void {
      // A copy, since a listener may remove itself or add another one.
      for (const listener of [...listeners]) listener()
    },
    listen(listener: () => void): () => void {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
  }
}
