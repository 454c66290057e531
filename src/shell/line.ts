import type { WebSocket } from 'ws'
import { decode, encode, type ToCore, type ToPage } from './wire'

const OPEN = 1
/** Some seconds of film: a page that has not taken them hangs. */
const MOST_WAITING_BYTES = 4_000_000

export type Question = Extract<ToCore, { id: number }>

interface Listener {
  /** What it throws fails the question. */
  answer(question: Question): Promise<unknown>
  hear(news: Exclude<ToCore, Question>): void
}

/** The core's end of the line to the window's page. The page's own lays it, and lays it again where it was lost. */
export function createLine({ answer, hear }: Listener) {
  let socket: WebSocket | null = null
  /** Pushes from the moments without a line. */
  const untold: ToPage[] = []
  let connected = () => {}
  const connection = new Promise<void>((resolve) => {
    connected = resolve
  })

  function tell(message: ToPage, line = socket): void {
    if (line?.readyState === OPEN) line.send(encode(message))
  }

  /** On the line that asked: a page that was loaded anew counts its questions from the start. */
  async function answerOn(line: WebSocket, question: Question): Promise<void> {
    const { id } = question
    try {
      tell({ type: 'answer', id, value: await answer(question) }, line)
    } catch (error) {
      tell({ type: 'failure', id, error: error instanceof Error ? error.message : String(error) }, line)
    }
  }

  return {
    /** Settled once the page has laid the line for the first time. */
    connection,
    tell,
    /** A line that broke comes back within a second, and a reply whose end got lost would seem to run for ever. */
    push(message: ToPage): void {
      if (socket && socket.readyState !== OPEN) untold.push(message)
      else tell(message)
    },
    /** False when the page does not keep up, and won't get it. */
    offer(message: ToPage): boolean {
      if (socket?.readyState !== OPEN || socket.bufferedAmount > MOST_WAITING_BYTES) return false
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
