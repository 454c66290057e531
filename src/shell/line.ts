import type { WebSocket } from 'ws'
import { decode, encode, type ToCore, type ToPage } from './wire'

const OPEN = 1
/**
 * Maximum amount of unsent data: a few seconds of video. Above it, the page is too slow, and new frames are dropped.
 */
const MAX_BUFFERED_BYTES = 4_000_000

export type PageRequest = Extract<ToCore, { id: number }>

interface Listener {
  /** Handles a request from the page. If it throws, the request rejects in the page. */
  answer(question: PageRequest): Promise<unknown>
  hear(news: Exclude<ToCore, PageRequest>): void
}

/** The core's end of the WebSocket to the window's page. The page opens the connection, and reopens it after a loss. */
export function createPageConnection({ answer, hear }: Listener) {
  let socket: WebSocket | null = null
  /** Events to send once the page has reconnected. */
  const untold: ToPage[] = []
  let connected = () => {}
  const connection = new Promise<void>((resolve) => {
    connected = resolve
  })

  function tell(message: ToPage, line = socket): void {
    if (line?.readyState === OPEN) line.send(encode(message))
  }

  /** Responds on the connection that the request came from, because a reloaded page uses the request ids again. */
  async function answerOn(line: WebSocket, question: PageRequest): Promise<void> {
    const { id } = question
    try {
      tell({ type: 'answer', id, value: await answer(question) }, line)
    } catch (error) {
      tell({ type: 'failure', id, error: error instanceof Error ? error.message : String(error) }, line)
    }
  }

  return {
    /** Resolves when the page connects for the first time. */
    connection,
    tell,
    /**
     * Sends an event, or queues it while the connection is lost, which takes about a second. If a reply's last event
     * were dropped, the reply would seem to run forever.
     */
    push(message: ToPage): void {
      if (socket && socket.readyState !== OPEN) untold.push(message)
      else tell(message)
    },
    /** Sends a message, unless the page can't keep up: then drops the message and returns false. */
    offer(message: ToPage): boolean {
      if (socket?.readyState !== OPEN || socket.bufferedAmount > MAX_BUFFERED_BYTES) return false
      tell(message)
      return true
    },
    connect(opened: WebSocket): void {
      socket = opened
      for (const message of untold.splice(0)) tell(message)
      opened.on('message', (data: Buffer, isBinary) => {
        const message = decode<ToCore>(isBinary ? data : data.toString())
        if ('id' in message) void answerOn(opened, message)
        else hear(message)
      })
      opened.on('error', () => {})
      connected()
    },
  }
}
