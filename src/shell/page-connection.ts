import type { WebSocket } from 'ws'
import { decodeMessage, encodeMessage, type MessageToCore, type MessageToPage } from './wire'

const OPEN = 1
/** Maximum amount of unsent data, a few seconds of video. Above this, new frames are dropped: the page is too slow. */
const MAX_BUFFERED_BYTES = 4_000_000

export type PageRequest = Extract<MessageToCore, { id: number }>

interface ConnectionHandlers {
  /** Handles a request from the page. If it throws, the request rejects in the page. */
  handleRequest(request: PageRequest): Promise<unknown>
  handleEvent(event: Exclude<MessageToCore, PageRequest>): void
}

/** The core's end of the WebSocket to the window's page. The page opens the connection, and reopens it after a loss. */
export function createPageConnection({ handleRequest, handleEvent }: ConnectionHandlers) {
  let socket: WebSocket | null = null
  /** Events to send once the page has reconnected. */
  const queuedEvents: MessageToPage[] = []
  let resolveFirstConnection = () => {}
  const firstConnection = new Promise<void>((resolve) => {
    resolveFirstConnection = resolve
  })

  function send(message: MessageToPage, target = socket): void {
    if (target?.readyState === OPEN) target.send(encodeMessage(message))
  }

  /** Responds on the connection that the request came from, because a reloaded page uses the request ids again. */
  async function respond(target: WebSocket, request: PageRequest): Promise<void> {
    const { id } = request
    try {
      send({ type: 'answer', id, value: await handleRequest(request) }, target)
    } catch (error) {
      send({ type: 'failure', id, error: error instanceof Error ? error.message : String(error) }, target)
    }
  }

  return {
    /** Resolves when the page connects for the first time. */
    firstConnection,
    send,
    /**
     * Sends an event, or queues it while the page reconnects, which takes about a second. If the last event of the
     * assistant's reply were dropped, the reply would seem to run forever. Drops events before the first connection,
     * since a new page loads the current state.
     */
    push(message: MessageToPage): void {
      if (socket && socket.readyState !== OPEN) queuedEvents.push(message)
      else send(message)
    },
    /** Sends a message, unless the page can't keep up: then drops the message and returns false. */
    offer(message: MessageToPage): boolean {
      if (socket?.readyState !== OPEN || socket.bufferedAmount > MAX_BUFFERED_BYTES) return false
      send(message)
      return true
    },
    connect(newSocket: WebSocket): void {
      socket = newSocket
      for (const message of queuedEvents.splice(0)) send(message)
      newSocket.on('message', (data: Buffer, isBinary) => {
        const message = decodeMessage<MessageToCore>(isBinary ? data : data.toString())
        if ('id' in message) void respond(newSocket, message)
        else handleEvent(message)
      })
      newSocket.on('error', () => {})
      resolveFirstConnection()
    },
  }
}
