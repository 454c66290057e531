import { crc32, deflateSync } from 'node:zlib'
import { SCREEN_SIZE, type SimulatedPhone } from './phone'

const CHUNK_INTERVAL_MS = 20

/** Opens a phone with a blank screen that ignores all input, for tests that only check which commands are sent. */
export async function openPhone(): Promise<SimulatedPhone> {
  const ignoreInput = async () => {}
  return {
    follow: ignoreInput,
    touch: ignoreInput,
    type: ignoreInput,
    press: ignoreInput,
    close: ignoreInput,
    picture: async () => createBlankPng(SCREEN_SIZE),
    record({ width, height }, write) {
      let count = 0
      const timer = setInterval(() => write(Buffer.from(`\0${width}x${height} ${count++}\n`)), CHUNK_INTERVAL_MS)
      return () => clearInterval(timer)
    },
  }
}

function createBlankPng({ width, height }: { width: number; height: number }): Buffer {
  const header = Buffer.alloc(13)
  header.writeUInt32BE(width, 0)
  header.writeUInt32BE(height, 4)
  header[8] = 8 // 8 bits per pixel, in greyscale
  const chunk = (name: string, data: Buffer) => {
    const body = Buffer.concat([Buffer.from(name), data])
    const [length, checksum] = [Buffer.alloc(4), Buffer.alloc(4)]
    length.writeUInt32BE(data.length)
    checksum.writeUInt32BE(crc32(body))
    return Buffer.concat([length, body, checksum])
  }
  const pixels = deflateSync(Buffer.alloc((width + 1) * height))
  const signature = Buffer.from('\x89PNG\r\n\x1a\n', 'latin1')
  return Buffer.concat([signature, chunk('IHDR', header), chunk('IDAT', pixels), chunk('IEND', Buffer.alloc(0))])
}
