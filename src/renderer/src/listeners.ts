/** Who follows a state that lies outside of the components; `listen` is what `useSyncExternalStore` wants. */
export function createListeners() {
  const listeners = new Set<() => void>()
  return {
    tell(): void {
      // Hearing of it, one of them may leave and another one come.
      for (const listener of [...listeners]) listener()
    },
    listen(listener: () => void): () => void {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
  }
}
