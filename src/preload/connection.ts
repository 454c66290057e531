import type { Failure } from '#shared/result'
import { decodeMessage, encodeMessage, type MessageToCore, type MessageToPage } from '../shell/wire'

/** How to handle a request if the connection is lost before its response. The core may already have carried it out. */
export type LostConnectionPolicy = 'retry' | 'return a failure' | 'throw'

interface PendingRequest {
  id: number
  frame: ReturnType<typeof encodeMessage>
  ifLost: LostConnectionPolicy
  resolve(value: unknown): void
  reject(error: Error): void
}
type CoreEvent = Exclude<MessageToPage, { type: 'answer' | 'failure' }>

const CONNECTION_LOST: Failure = {
  ok: false,
  error:
    'The connection inside the app was lost for a moment. The change may have been made: look before you try again.',
  unknownOutcome: 'at work',
}

/** Connects the page to the core with a WebSocket. Queues messages while the connection is lost, and reconnects. */
export function connectToCore(onEvent: (event: CoreEvent) => void) {
  /** Requests that were sent and have no response yet, by id. */
  const pendingRequests = new Map<number, PendingRequest>()
  /** Messages that are sent once the connection is open again. */
  let queuedSends: (() => void)[] = []
  let lastId = 0
  let socket = openSocket()

  function openSocket(): WebSocket {
    const newSocket = new WebSocket(`ws://${location.host}/tessly/socket`)
    newSocket.binaryType = 'arraybuffer'
    newSocket.onopen = () => {
      const sends = queuedSends
      queuedSends = []
      for (const send of sends) send()
    }
    newSocket.onmessage = ({ data }) => receive(decodeMessage(typeof data === 'string' ? data : new Uint8Array(data)))
    newSocket.onclose = () => {
      const lostRequests = [...pendingRequests.values()]
      pendingRequests.clear()
      for (const request of lostRequests) handleLostRequest(request)
      setTimeout(() => {
        socket = openSocket()
      }, 500)
    }
    return newSocket
  }

  function handleLostRequest(request: PendingRequest): void {
    if (request.ifLost === 'retry') sendRequest(request)
    else if (request.ifLost === 'return a failure') request.resolve(CONNECTION_LOST)
    else request.reject(new Error(CONNECTION_LOST.error))
  }

  function receive(message: MessageToPage): void {
    if (message.type !== 'answer' && message.type !== 'failure') {
      onEvent(message)
      return
    }
    const request = pendingRequests.get(message.id)
    pendingRequests.delete(message.id)
    if (message.type === 'answer') request?.resolve(message.value)
    else request?.reject(new Error(message.error))
  }

  function sendRequest(request: PendingRequest): void {
    whenOpen(() => {
      pendingRequests.set(request.id, request)
      socket.send(request.frame)
    })
  }

  function whenOpen(send: () => void): void {
    if (socket.readyState === WebSocket.OPEN) send()
    else queuedSends.push(send)
  }

  function sendMessage(message: MessageToCore): void {
    const frame = encodeMessage(message)
    whenOpen(() => socket.send(frame))
  }

  function sendWithResponse(
    createMessage: (id: number) => MessageToCore,
    ifLost: LostConnectionPolicy = 'throw',
  ): Promise<unknown> {
    return new Promise((resolve, reject) => {
      lastId += 1
      sendRequest({ id: lastId, frame: encodeMessage(createMessage(lastId)), ifLost, resolve, reject })
    })
  }

  return { sendMessage, sendWithResponse }
}
