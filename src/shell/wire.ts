import type { GuestViewEvent } from '#shared/guest-views'

/**
 * Messages from the window's page to the core, over their WebSocket. Byte arrays are sent as binary data: as text,
 * video frames and files would be a third larger and take many times as long.
 */
export type MessageToCore =
  | { type: 'request'; id: number; channel: string; args: ArrayLike<unknown> }
  | { type: 'guest'; id: number; name: string; ask: 'reload' | 'capture' }
  | { type: 'guest'; id: number; name: string; ask: 'run'; script: string }
  | { type: 'colours'; dark: boolean }
  | { type: 'resized' }
  /** The page's whole local storage, as JSON. */
  | { type: 'stored'; items: string }
  /** The page tried to open a URL in a new window (`newWindow`) or to navigate to it (`leave`). */
  | { type: 'newWindow' | 'leave'; url: string }

export type MessageToPage =
  | { type: 'answer'; id: number; value?: unknown }
  | { type: 'failure'; id: number; error: string }
  | { type: 'push'; channel: string; payload?: unknown }
  | { type: 'guest'; name: string; event: GuestViewEvent }
  | { type: 'icon'; url: string }

type Path = (string | number)[]
interface BinaryMessage {
  message: unknown
  bytes: { path: Path; length: number }[]
}

/**
 * Encodes a message as JSON. If the message contains byte arrays, returns a binary frame: the length of the JSON, the
 * JSON itself, and the bytes of each array.
 */
export function encodeMessage(message: MessageToCore | MessageToPage): string | Uint8Array<ArrayBuffer> {
  const byteArrays: { path: Path; bytes: Uint8Array }[] = []
  const messageWithoutBytes = extractBytes(message, [], byteArrays)
  if (byteArrays.length === 0) return JSON.stringify(message)

  const binaryMessage: BinaryMessage = {
    message: messageWithoutBytes,
    bytes: byteArrays.map(({ path, bytes }) => ({ path, length: bytes.length })),
  }
  const json = new TextEncoder().encode(JSON.stringify(binaryMessage))
  const frame = new Uint8Array(4 + json.length + byteArrays.reduce((sum, { bytes }) => sum + bytes.length, 0))
  new DataView(frame.buffer).setUint32(0, json.length)
  frame.set(json, 4)
  let offset = 4 + json.length
  for (const { bytes } of byteArrays) {
    frame.set(bytes, offset)
    offset += bytes.length
  }
  return frame
}

export function decodeMessage<Message extends MessageToCore | MessageToPage>(frame: string | Uint8Array): Message {
  if (typeof frame === 'string') return JSON.parse(frame)
  const jsonEnd = 4 + new DataView(frame.buffer, frame.byteOffset).getUint32(0)
  const { message, bytes }: BinaryMessage = JSON.parse(new TextDecoder().decode(frame.subarray(4, jsonEnd)))
  let offset = jsonEnd
  for (const { path, length } of bytes) {
    setValueAt(message, path, frame.slice(offset, offset + length))
    offset += length
  }
  return message as Message
}

/**
 * Returns the value at `path` with its byte arrays replaced by null and added to `byteArrays`. Values without byte
 * arrays are returned as they are, not as a copy.
 */
function extractBytes(value: object, path: Path, byteArrays: { path: Path; bytes: Uint8Array }[]): object | null {
  if (value instanceof Uint8Array) {
    byteArrays.push({ path, bytes: value })
    return null
  }
  const source = value as Record<string, unknown>
  let copy = source
  for (const key of Object.keys(source)) {
    const member = source[key]
    if (typeof member !== 'object' || member === null) continue
    const memberWithoutBytes = extractBytes(member, [...path, key], byteArrays)
    if (memberWithoutBytes === member) continue
    if (copy === source) copy = (Array.isArray(value) ? [...value] : { ...value }) as Record<string, unknown>
    copy[key] = memberWithoutBytes
  }
  return copy
}

function setValueAt(message: unknown, path: Path, bytes: Uint8Array): void {
  let parent = message as Record<string | number, unknown>
  for (const key of path.slice(0, -1)) {
    if (!Object.hasOwn(parent, key)) return
    parent = parent[key] as Record<string | number, unknown>
  }
  const lastKey = path.at(-1)
  if (lastKey !== undefined && Object.hasOwn(parent, lastKey)) parent[lastKey] = bytes
}
