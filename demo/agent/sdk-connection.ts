import { createInterface } from 'node:readline'
import { isRecord, type JsonRecord } from '#shared/records'

/** The agent's side of the connection to the agent SDK: one JSON object per line, in both directions. */
export interface SdkConnection {
  send(message: JsonRecord): void
  /** Sends a request to the application and returns the response. Rejects with the application's error message. */
  ask(request: JsonRecord): Promise<JsonRecord>
  /** The merchant's messages in order. Ends when the application closes the input. */
  messages: AsyncIterable<JsonRecord>
  /** Whether another message is queued. */
  hasMore(): boolean
  /** Aborted when the application closes the input, because it has no more messages or has exited. */
  closed: AbortSignal
}

/**
 * Connects to the agent SDK through stdin and stdout. `handleRequest` returns the response to a request, and
 * `logMessage` logs all messages.
 */
export function openSdkConnection(
  handleRequest: (request: JsonRecord) => JsonRecord,
  logMessage: (received: JsonRecord) => void,
): SdkConnection {
  const pendingRequests = new Map<string, { resolve(response: JsonRecord): void; reject(error: Error): void }>()
  const inbox: JsonRecord[] = []
  const closing = new AbortController()
  let wake = () => {}

  const send = (message: JsonRecord) => void process.stdout.write(`${JSON.stringify(message)}\n`)

  function receive(message: JsonRecord) {
    logMessage(message)
    if (message.type === 'user') inbox.push(message)
    if (message.type === 'control_request' && isRecord(message.request)) {
      send({ type: 'control_response', response: reply(String(message.request_id), message.request) })
    }
    if (message.type === 'control_response' && isRecord(message.response)) {
      const { request_id, subtype, error, response } = message.response
      const pendingRequest = pendingRequests.get(String(request_id))
      pendingRequests.delete(String(request_id))
      if (subtype === 'success') pendingRequest?.resolve(isRecord(response) ? response : {})
      else pendingRequest?.reject(new Error(String(error)))
    }
    wake()
  }

  function reply(request_id: string, request: JsonRecord) {
    try {
      return { subtype: 'success', request_id, response: handleRequest(request) }
    } catch (error) {
      return { subtype: 'error', request_id, error: error instanceof Error ? error.message : String(error) }
    }
  }

  const input = createInterface({ input: process.stdin })
  input.on('line', (text) => receive(JSON.parse(text)))
  input.on('close', () => {
    closing.abort()
    wake()
  })

  async function* messages() {
    while (!closing.signal.aborted || inbox.length > 0) {
      const message = inbox.shift()
      if (message) yield message
      else await new Promise<void>((resolve) => (wake = resolve))
    }
  }

  return {
    send,
    ask(request) {
      const request_id = `agent-${crypto.randomUUID()}`
      send({ type: 'control_request', request_id, request })
      return new Promise((resolve, reject) => pendingRequests.set(request_id, { resolve, reject }))
    },
    messages: messages(),
    hasMore: () => inbox.length > 0,
    closed: closing.signal,
  }
}
