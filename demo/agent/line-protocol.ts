import { createInterface } from 'node:readline'
import { isRecord, type JsonRecord } from '#shared/records'

/** One side of the talk between the agent SDK and the program it starts: a JSON object a line, both ways. */
export interface Line {
  send(message: JsonRecord): void
  /** Asks the application something; its answer, or an error with its words. */
  ask(request: JsonRecord): Promise<JsonRecord>
  /** What the merchant wrote, in order, until the application closes the input. */
  messages: AsyncIterable<JsonRecord>
  /** Whether another message waits already. */
  hasMore(): boolean
  /** The application has closed the input: it wants no more, or is gone. */
  closed: AbortSignal
}

/** `answer` replies to what the application asks of the program. */
export function openLine(answer: (request: JsonRecord) => JsonRecord, note: (received: JsonRecord) => void): Line {
  const waiting = new Map<string, { done(answer: JsonRecord): void; failed(error: Error): void }>()
  const inbox: JsonRecord[] = []
  const closing = new AbortController()
  let wake = () => {}

  const send = (message: JsonRecord) => void process.stdout.write(`${JSON.stringify(message)}\n`)

  function receive(message: JsonRecord) {
    note(message)
    if (message.type === 'user') inbox.push(message)
    if (message.type === 'control_request' && isRecord(message.request)) {
      send({ type: 'control_response', response: reply(String(message.request_id), message.request) })
    }
    if (message.type === 'control_response' && isRecord(message.response)) {
      const { request_id, subtype, error, response } = message.response
      const asked = waiting.get(String(request_id))
      waiting.delete(String(request_id))
      if (subtype === 'success') asked?.done(isRecord(response) ? response : {})
      else asked?.failed(new Error(String(error)))
    }
    wake()
  }

  function reply(request_id: string, request: JsonRecord) {
    try {
      return { subtype: 'success', request_id, response: answer(request) }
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
      const next = inbox.shift()
      if (next) yield next
      else await new Promise<void>((woken) => (wake = woken))
    }
  }

  return {
    send,
    ask(request) {
      const request_id = `agent-${crypto.randomUUID()}`
      send({ type: 'control_request', request_id, request })
      return new Promise((done, failed) => waiting.set(request_id, { done, failed }))
    },
    messages: messages(),
    hasMore: () => inbox.length > 0,
    closed: closing.signal,
  }
}
