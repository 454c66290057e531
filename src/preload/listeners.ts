/**
 * Creates a registry of listeners by channel. A listener that is added twice is called twice until it is removed twice.
 */
export function createListeners<Payload>() {
  const registered = new Map<string, Set<{ call: (payload: Payload) => void }>>()
  return {
    add(channel: string, listener: (payload: Payload) => void): () => void {
      const registration = { call: listener }
      const known = registered.get(channel) ?? new Set()
      registered.set(channel, known.add(registration))
      return () => void known.delete(registration)
    },
    call(channel: string, payload: Payload): void {
      for (const { call } of registered.get(channel) ?? []) call(payload)
    },
  }
}
