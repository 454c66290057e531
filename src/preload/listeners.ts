/**
 * Creates a registry of listeners by channel. A listener that is added twice is called twice, and has to be removed
 * twice.
 */
export function createListenerRegistry<Payload>() {
  const registrationsByChannel = new Map<string, Set<{ call: (payload: Payload) => void }>>()
  return {
    add(channel: string, listener: (payload: Payload) => void): () => void {
      const registration = { call: listener }
      const registrations = registrationsByChannel.get(channel) ?? new Set()
      registrationsByChannel.set(channel, registrations.add(registration))
      return () => void registrations.delete(registration)
    },
    call(channel: string, payload: Payload): void {
      for (const { call } of registrationsByChannel.get(channel) ?? []) call(payload)
    },
  }
}
