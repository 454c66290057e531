import { isRecord, type JsonRecord, tryParseJson } from '#shared/records'

type OnFrame = (data: Buffer, width: number, height: number, codec: 'h264' | 'jpeg') => void

interface FrameHeader {
  bytes: number
  width: number
  height: number
  codec: 'h264' | 'jpeg'
}

/** The start of each frame's header. After invalid data, the parser skips to the next header. */
const FRAME_START = Buffer.from('{"type":"frame"')
const MAX_FRAME_BYTES = 64 * 1024 * 1024
const MAX_HEADER_BYTES = 4_096
const OPENING_BRACE = 0x7b
const NO_BYTES = Buffer.alloc(0)

/**
 * Parses the video stream of the simulator helper. Before each frame, a line of JSON contains its length in bytes.
 * Chunks may be split anywhere.
 */
export class FrameParser {
  /** Received bytes that may be the start of a header. */
  private pending: Buffer = NO_BYTES
  /** The header of the frame that is being received. */
  private frame: FrameHeader | null = null
  private body: Buffer[] = []
  private bodyLength = 0

  constructor(private readonly onFrame: OnFrame) {}

  push(chunk: Buffer): void {
    let rest = chunk
    while (rest.length > 0) rest = this.frame ? this.appendToFrame(this.frame, rest) : this.findHeader(rest)
  }

  /** Adds data to the current frame, and returns the bytes after its end. */
  private appendToFrame({ bytes, width, height, codec }: FrameHeader, chunk: Buffer): Buffer {
    const part = chunk.subarray(0, bytes - this.bodyLength)
    this.body.push(part)
    this.bodyLength += part.length
    if (this.bodyLength < bytes) return NO_BYTES
    const data = Buffer.concat(this.body)
    this.frame = null
    this.body = []
    this.bodyLength = 0
    this.onFrame(data, width, height, codec)
    return chunk.subarray(part.length)
  }

  /** Searches for the next frame header, and returns the bytes after it; empty if the header is still incomplete. */
  private findHeader(chunk: Buffer): Buffer {
    let bytes = this.pending.length > 0 ? Buffer.concat([this.pending, chunk]) : chunk
    this.pending = NO_BYTES
    while (bytes.length > 0) {
      const end = bytes.indexOf('\n')
      if (end < 0 && bytes.length <= MAX_HEADER_BYTES && bytes[0] === OPENING_BRACE) {
        this.pending = bytes
        return NO_BYTES
      }
      const header = end < 0 ? null : parseHeader(bytes.subarray(0, end))
      if (header) {
        bytes = bytes.subarray(end + 1)
        if (header.type !== 'frame') continue
        this.frame = toFrameHeader(header)
        return bytes
      }
      const nextStart = bytes.indexOf(FRAME_START, 1)
      if (nextStart < 0) {
        // Keep the last bytes, which may be the start of a header.
        this.pending = bytes.subarray(1 - FRAME_START.length)
        return NO_BYTES
      }
      bytes = bytes.subarray(nextStart)
    }
    return NO_BYTES
  }
}

/** Parses a line as a header. Returns null for other lines, and for frames with an invalid length. */
function parseHeader(line: Buffer): JsonRecord | null {
  const header = line[0] === OPENING_BRACE ? tryParseJson(line.toString()) : null
  if (!isRecord(header) || typeof header.type !== 'string') return null
  if (header.type !== 'frame') return header
  const { bytes } = header
  return Number.isInteger(bytes) && Number(bytes) > 0 && Number(bytes) <= MAX_FRAME_BYTES ? header : null
}

const toFrameHeader = ({ bytes, width, height, codec }: JsonRecord): FrameHeader => ({
  bytes: Number(bytes),
  width: Number(width) || 0,
  height: Number(height) || 0,
  codec: codec === 'h264' ? 'h264' : 'jpeg',
})
