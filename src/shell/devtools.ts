import type { Readable, Writable } from 'node:stream'
import type { ProtocolMapping } from 'devtools-protocol/types/protocol-mapping'

type Commands = ProtocolMapping.Commands
type Events = ProtocolMapping.Events

/** A DevTools session with a page, with a cross-site iframe or with the browser itself. */
export interface DevToolsSession {
  send<Method extends keyof Commands>(
    method: Method,
    ...params: Commands[Method]['paramsType']
  ): Promise<Commands[Method]['returnType']>
  on<Event extends keyof Events>(event: Event, listener: (...payload: Events[Event]) => void): () => void
}

export interface DevTools {
  browser: DevToolsSession
  session(id: string): DevToolsSession
}

/**
 * Longer messages are dropped, as if the browser had not responded: third-party pages may return any amount of data.
 */
const MAX_MESSAGE_BYTES = 200_000_000

type Listener = (payload: unknown) => void
interface PendingCall {
  sessionId: string
  resolve(result: unknown): void
  reject(error: Error): void
}
interface Message {
  id?: number
  result?: unknown
  error?: { message: string }
  method?: string
  params?: unknown
  sessionId?: string
}

/**
 * A client for the DevTools protocol. It uses the browser's pipe, which no other program can access. Loading a library
 * for this would add a quarter of a second and 25 MB to every start.
 */
export function connectDevTools(input: Writable, output: Readable): DevTools {
  const pendingCalls = new Map<number, PendingCall>()
  const listeners = new Map<string, Map<string, Set<Listener>>>()
  let lastId = 0
  let hasClosed = false

  function receive(message: Message): void {
    if (message.id === undefined) {
      const { sessionId = '', method = '', params } = message
      // Reject the pending calls first, since the listeners may send new calls.
      if (method === 'Inspector.targetCrashed') rejectPendingCalls(sessionId, 'The page has crashed.')
      for (const listener of listeners.get(sessionId)?.get(method) ?? []) listener(params)
      if (method === 'Target.detachedFromTarget') endSession((params as { sessionId: string }).sessionId)
      return
    }
    const call = pendingCalls.get(message.id)
    pendingCalls.delete(message.id)
    if (message.error) call?.reject(new Error(message.error.message))
    else call?.resolve(message.result)
  }

  function endSession(sessionId: string): void {
    listeners.delete(sessionId)
    rejectPendingCalls(sessionId, 'The page is closed.')
  }

  /** Rejects the pending calls to a page that has crashed or was closed, since they never get a response. */
  function rejectPendingCalls(sessionId: string, reason: string): void {
    for (const [id, call] of pendingCalls) {
      if (call.sessionId !== sessionId) continue
      pendingCalls.delete(id)
      call.reject(new Error(reason))
    }
  }

  readMessages(output, receive)
  output.on('close', () => {
    hasClosed = true
    for (const call of pendingCalls.values()) call.reject(new Error('The browser has exited.'))
    pendingCalls.clear()
  })
  // Ignore write errors: if the browser exits, the `close` handler above rejects the pending calls.
  input.on('error', () => {})
  output.on('error', () => {})

  /** Returns the session with this id. An empty id stands for the browser itself. */
  function session(id: string): DevToolsSession {
    return {
      // `params` is a rest parameter, since some commands have none.
      send: (method, ...[params]) =>
        new Promise((resolve, reject) => {
          if (hasClosed) return reject(new Error('The browser has exited.'))
          lastId += 1
          pendingCalls.set(lastId, { sessionId: id, resolve: resolve as PendingCall['resolve'], reject })
          input.write(`${JSON.stringify({ id: lastId, method, params, sessionId: id || undefined })}\0`)
        }),
      on: (event, listener) => {
        const sessionListeners = listeners.get(id) ?? new Map<string, Set<Listener>>()
        const eventListeners = sessionListeners.get(event) ?? new Set()
        eventListeners.add(listener as Listener)
        sessionListeners.set(event, eventListeners)
        listeners.set(id, sessionListeners)
        return () => void eventListeners.delete(listener as Listener)
      },
    }
  }
  return { browser: session(''), session }
}

/** Splits the browser's output into messages, each of which ends with a zero byte. Drops messages that are too long. */
function readMessages(output: Readable, receive: (message: Message) => void): void {
  let messageParts: Buffer[] = []
  let messageBytes = 0
  const isTooLong = () => messageBytes > MAX_MESSAGE_BYTES
  function collect(part: Buffer): void {
    messageBytes += part.length
    if (isTooLong()) messageParts = []
    else messageParts.push(part)
  }
  output.on('data', (chunk: Buffer) => {
    let start = 0
    for (let end = chunk.indexOf(0); end >= 0; end = chunk.indexOf(0, start)) {
      collect(chunk.subarray(start, end))
      const text = isTooLong() ? null : Buffer.concat(messageParts).toString()
      messageParts = []
      messageBytes = 0
      start = end + 1
      if (text !== null) receive(JSON.parse(text))
    }
    collect(chunk.subarray(start))
  })
}
