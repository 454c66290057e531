import type { Failure } from '#shared/result'
import { decode, encode, type ToCore, type ToPage } from '../shell/wire'

/** How to handle a request if the connection is lost before its response. The core may already have carried it out. */
export type IfLost = 'ask again' | 'answer a failure' | 'throw'

interface PendingRequest {
  id: number
  frame: ReturnType<typeof encode>
  ifLost: IfLost
  resolve(value: unknown): void
  reject(error: Error): void
}
type Told = Exclude<ToPage, { type: 'answer' | 'failure' }>

const CONNECTION_LOST: Failure = {
  ok: false,
  error:
    'The connection inside the app was lost for a moment. The change may have been made: look before you try again.',
  unsettled: 'at work',
}

/** Connects the page to the core with a WebSocket. Queues messages while the connection is lost, and reconnects. */
export function connect(onTold: (message: Told) => void) {
  /** Requests that were sent and have no response yet, by id. */
  const asked = new Map<number, PendingRequest>()
  let unsent: (() => void)[] = []
  let lastId = 0
  let socket = open()

  function open(): WebSocket {
    const opened = new WebSocket(`ws://${location.host}/tessly/socket`)
    opened.binaryType = 'arraybuffer'
    opened.onopen = () => {
      const waiting = unsent
      unsent = []
      for (const say of waiting) say()
    }
    opened.onmessage = ({ data }) => receive(decode(typeof data === 'string' ? data : new Uint8Array(data)))
    opened.onclose = () => {
      const lost = [...asked.values()]
      asked.clear()
      for (const question of lost) giveUp(question)
      setTimeout(() => {
        socket = open()
      }, 500)
    }
    return opened
  }

  function giveUp(question: PendingRequest): void {
    if (question.ifLost === 'ask again') put(question)
    else if (question.ifLost === 'answer a failure') question.resolve(CONNECTION_LOST)
    else question.reject(new Error(CONNECTION_LOST.error))
  }

  function receive(message: ToPage): void {
    if (message.type !== 'answer' && message.type !== 'failure') {
      onTold(message)
      return
    }
    const question = asked.get(message.id)
    asked.delete(message.id)
    if (message.type === 'answer') question?.resolve(message.value)
    else question?.reject(new Error(message.error))
  }

  function put(question: PendingRequest): void {
    whenOpen(() => {
      asked.set(question.id, question)
      socket.send(question.frame)
    })
  }

  function whenOpen(say: () => void): void {
    if (socket.readyState === WebSocket.OPEN) say()
    else unsent.push(say)
  }

  function tell(message: ToCore): void {
    const frame = encode(message)
    whenOpen(() => socket.send(frame))
  }

  function ask(message: (id: number) => ToCore, ifLost: IfLost = 'throw'): Promise<unknown> {
    return new Promise((resolve, reject) => {
      lastId += 1
      put({ id: lastId, frame: encode(message(lastId)), ifLost, resolve, reject })
    })
  }

  return { tell, ask }
}
