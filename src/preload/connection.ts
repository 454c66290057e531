import { decode, encode, type ToCore, type ToPage } from '../shell/wire'

interface Waiting {
  resolve(value: unknown): void
  reject(error: Error): void
}
type Told = Exclude<ToPage, { type: 'answer' | 'failure' }>

/** The page's line to the core. A lost line fails what was asked on it and is laid again. */
export function connect(onTold: (message: Told) => void) {
  const waiting = new Map<number, Waiting>()
  /** Said while there is no line. */
  let unsent: ReturnType<typeof encode>[] = []
  let lastId = 0
  let socket = open()

  function open(): WebSocket {
    const opened = new WebSocket(`ws://${location.host}/tessly/socket`)
    opened.binaryType = 'arraybuffer'
    opened.onopen = () => {
      for (const frame of unsent.splice(0)) opened.send(frame)
    }
    opened.onmessage = ({ data }) => receive(decode(typeof data === 'string' ? data : new Uint8Array(data)))
    opened.onclose = () => {
      for (const { reject } of waiting.values()) reject(new Error('The connection to the application was lost.'))
      waiting.clear()
      unsent = []
      setTimeout(() => {
        socket = open()
      }, 500)
    }
    return opened
  }

  function receive(message: ToPage): void {
    if (message.type !== 'answer' && message.type !== 'failure') {
      onTold(message)
      return
    }
    const asked = waiting.get(message.id)
    waiting.delete(message.id)
    if (message.type === 'answer') asked?.resolve(message.value)
    else asked?.reject(new Error(message.error))
  }

  function tell(message: ToCore): void {
    const frame = encode(message)
    if (socket.readyState === WebSocket.OPEN) socket.send(frame)
    else unsent.push(frame)
  }

  function ask(message: (id: number) => ToCore): Promise<unknown> {
    return new Promise((resolve, reject) => {
      lastId += 1
      waiting.set(lastId, { resolve, reject })
      tell(message(lastId))
    })
  }

  return { tell, ask }
}
