import { decode, encode, type ToCore, type ToPage } from '../shell/wire'

interface Waiting {
  resolve(value: unknown): void
  reject(error: Error): void
}

const waiting = new Map<number, Waiting>()
const listeners = new Map<string, Set<{ call: (payload: unknown) => void }>>()
let lastId = 0
let socket = connect()

export function request(channel: string, args: unknown[]): Promise<unknown> {
  // An array-like object keeps the places of undefined arguments, which a list would turn into null.
  return ask((id) => ({ type: 'request', id, channel, args: { ...args, length: args.length } }))
}

export function listen(channel: string, listener: (payload: unknown) => void): () => void {
  const registration = { call: listener }
  const known = listeners.get(channel) ?? new Set()
  listeners.set(channel, known.add(registration))
  return () => void known.delete(registration)
}

function ask(message: (id: number) => ToCore): Promise<unknown> {
  return new Promise((resolve, reject) => {
    lastId += 1
    waiting.set(lastId, { resolve, reject })
    tell(message(lastId))
  })
}

function tell(message: ToCore): void {
  const frame = encode(message)
  if (socket.readyState === WebSocket.OPEN) socket.send(frame)
  else socket.addEventListener('open', () => socket.send(frame))
}

function connect(): WebSocket {
  const opened = new WebSocket(`ws://${location.host}/tessly/socket`)
  opened.binaryType = 'arraybuffer'
  opened.onmessage = ({ data }) => receive(decode(typeof data === 'string' ? data : new Uint8Array(data)))
  opened.onclose = () => {
    for (const { reject } of waiting.values()) reject(new Error('The connection to the application was lost.'))
    waiting.clear()
    setTimeout(() => {
      socket = connect()
    }, 500)
  }
  return opened
}

function receive(message: ToPage): void {
  if (message.type === 'answer') settle(message.id)?.resolve(message.value)
  else if (message.type === 'failure') settle(message.id)?.reject(new Error(message.error))
  else if (message.type === 'push') for (const { call } of listeners.get(message.channel) ?? []) call(message.payload)
  else if (message.type === 'icon') document.querySelector('link[rel=icon]')?.setAttribute('href', message.url)
}

function settle(id: number): Waiting | undefined {
  const call = waiting.get(id)
  waiting.delete(id)
  return call
}

const dark = matchMedia('(prefers-color-scheme: dark)')
const tellColours = () => tell({ type: 'colours', dark: dark.matches })
dark.addEventListener('change', tellColours)
tellColours()
