/** Creates a list of listeners for state outside React. Pass `subscribe` to `useSyncExternalStore`. */
export function createListenerRegistry() {
  const listeners = new Set<() => void>()
  return {
    notify(): void {
      // Iterate over a copy, since a listener may add or remove listeners.
      for (const listener of [...listeners]) listener()
    },
    subscribe(listener: () => void): () => void {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
  }
}
