interface H264PlayerOptions {
  /** Receives each decoded frame, and must close it. `isInMemory` is true if the frame was decoded in software. */
  onFrame: (frame: VideoFrame, isInMemory: boolean) => void
  /** Called when part of the stream is lost. Decoding resumes at the next keyframe. */
  onError: (message: string) => void
  /** Called if the computer has no decoder for the stream. */
  onUnsupported: () => void
  /** Whether each push is a complete frame, as from a simulator. An emulator's stream arrives in arbitrary chunks. */
  wholeFrames?: boolean
}

/** Becomes `prefer-software` once the browser has reported that this computer has no hardware decoder. */
let defaultAcceleration: HardwareAcceleration = 'prefer-hardware'

/** Nothing marks the end of the last NAL unit, so the unit counts as complete when no data follows for this long. */
const QUIET_MS = 12
const MAX_QUIET_MS = 200
/**
 * If the timer fires more than this late, the page was busy. Chunks may be delayed too, so the player waits once more.
 */
const LATE_MS = 4
const FRAME_MICROSECONDS = 16_667
/** Maximum length of the decoder's queue. With more frames, the decoder is a second behind and can't catch up. */
const MAX_QUEUED_FRAMES = 60

const SLICE = 1
const KEY_SLICE = 5
const SEQUENCE_PARAMETERS = 7
const PICTURE_PARAMETERS = 8

/** Decodes the H.264 video stream of a device's screen. */
export class H264Player {
  static get supported(): boolean {
    return 'VideoDecoder' in globalThis
  }

  private buffer = new Uint8Array()
  private sps: Uint8Array | null = null
  private pps: Uint8Array | null = null
  /** Slices of the current frame that have arrived so far. */
  private slices: Uint8Array[] = []
  private frameIsKey = false
  private needKey = true
  private decoder: { codec: string; video: VideoDecoder } | null = null
  private acceleration = defaultAcceleration
  private ts = 0
  private quietTimer: ReturnType<typeof setTimeout> | undefined
  private quietMs = QUIET_MS
  /** Whether the last NAL unit only counted as complete because no data followed it. */
  private wasQuiet = false
  private closed = false

  constructor(private readonly options: H264PlayerOptions) {}

  push(chunk: Uint8Array): void {
    if (this.closed || chunk.length === 0) return
    if (this.wasQuiet && !startsWithStartCode(chunk)) {
      this.quietMs = Math.min(this.quietMs * 2, MAX_QUIET_MS)
      this.fail('A picture was cut in two.')
    }
    this.wasQuiet = false
    this.buffer = concatBytes([this.buffer, chunk])
    this.split(this.options.wholeFrames)
    if (!this.options.wholeFrames) this.waitForQuiet()
  }

  close(): void {
    this.closed = true
    clearTimeout(this.quietTimer)
    this.dropDecoder()
  }

  private waitForQuiet(isRetry = false): void {
    const due = performance.now() + this.quietMs
    clearTimeout(this.quietTimer)
    this.quietTimer = setTimeout(() => {
      if (!isRetry && performance.now() > due + LATE_MS) return this.waitForQuiet(true)
      this.split(true)
      this.wasQuiet = true
    }, this.quietMs)
  }

  /**
   * Extracts complete NAL units from the buffer. The last unit may continue in the next chunk, so it stays in the
   * buffer unless `flush` is set.
   */
  private split(flush = false): void {
    const starts = findStartCodes(this.buffer)
    const last = starts.at(-1)
    if (!last) return
    for (const [index, { end }] of starts.entries()) {
      const next = starts[index + 1]
      if (!next && !flush) break
      const unit = this.buffer.slice(end, next?.start)
      if (unit.length > 0) this.nal(unit)
    }
    this.buffer = flush ? new Uint8Array() : this.buffer.slice(last.start)
    if (flush) this.emit()
  }

  private nal(unit: Uint8Array): void {
    const [header = 0, sliceStart = 0] = unit
    const type = header & 0x1f
    if (type === SEQUENCE_PARAMETERS) {
      this.emit()
      this.sps = unit
      if (getCodec(unit) !== this.decoder?.codec) this.configure(getCodec(unit))
    } else if (type === PICTURE_PARAMETERS) {
      this.pps = unit
    } else if (type === SLICE || type === KEY_SLICE) {
      // This bit marks the first slice of a frame, so the previous frame is complete.
      if (sliceStart & 0x80) this.emit()
      this.slices.push(unit)
      this.frameIsKey ||= type === KEY_SLICE
    }
  }

  /** Passes the collected slices to the decoder as one frame. */
  private emit(): void {
    const { slices, frameIsKey, sps, pps } = this
    this.slices = []
    this.frameIsKey = false
    if (slices.length === 0 || !sps || (this.needKey && !frameIsKey)) return
    // The decoder may have failed since the last keyframe.
    if (!this.decoder) this.configure(getCodec(sps))
    if (!this.decoder) return

    this.ts += FRAME_MICROSECONDS
    const units = frameIsKey && pps ? [sps, pps, ...slices] : slices
    const data = concatBytes(units.flatMap((unit) => [START_CODE, unit]))
    this.needKey = false
    this.decode(
      this.decoder.video,
      new EncodedVideoChunk({ type: frameIsKey ? 'key' : 'delta', timestamp: this.ts, data }),
    )
  }

  private decode(video: VideoDecoder, chunk: EncodedVideoChunk): void {
    if (video.decodeQueueSize > MAX_QUEUED_FRAMES) {
      this.fail('The pictures come faster than they can be decoded.')
      return
    }
    try {
      video.decode(chunk)
    } catch (error) {
      this.fail(error instanceof Error ? error.message : String(error))
    }
  }

  private configure(codec: string): void {
    this.dropDecoder()
    this.needKey = true
    const { acceleration } = this
    const isInMemory = acceleration === 'prefer-software'
    let hasOutput = false
    const video = new VideoDecoder({
      output: (frame) => {
        hasOutput = true
        if (this.decoder?.video === video) this.options.onFrame(frame, isInMemory)
        else frame.close()
      },
      error: ({ name, message }) => {
        if (this.decoder?.video !== video) return
        const isUnsupported = name === 'NotSupportedError'
        if (isUnsupported && isInMemory) {
          this.close()
          this.options.onUnsupported()
          return
        }
        if (!hasOutput) this.acceleration = 'prefer-software'
        if (isUnsupported) defaultAcceleration = 'prefer-software'
        this.fail(message)
      },
    })
    this.decoder = { codec, video }
    video.configure({ codec, hardwareAcceleration: acceleration, optimizeForLatency: true })
  }

  private fail(message: string): void {
    this.needKey = true
    this.dropDecoder()
    this.options.onError(message)
  }

  private dropDecoder(): void {
    const video = this.decoder?.video
    this.decoder = null
    // A decoder closes itself after an error.
    if (video && video.state !== 'closed') video.close()
  }
}

const START_CODE = Uint8Array.of(0, 0, 0, 1)

/** Finds the start codes that separate NAL units: 00 00 01 or 00 00 00 01. */
function findStartCodes(bytes: Uint8Array): { start: number; end: number }[] {
  const positions: { start: number; end: number }[] = []
  for (let index = bytes.indexOf(1, 2); index > 0; index = bytes.indexOf(1, index + 1)) {
    if (bytes[index - 1] !== 0 || bytes[index - 2] !== 0) continue
    const isLong = bytes[index - 3] === 0
    positions.push({ start: index - (isLong ? 3 : 2), end: index + 1 })
  }
  return positions
}

function startsWithStartCode(chunk: Uint8Array): boolean {
  const index = chunk.findIndex((byte) => byte !== 0)
  return index < 0 || (index >= 2 && chunk[index] === 1)
}

/** Returns the codec string with the profile, constraints and level, such as "avc1.42c01f". */
function getCodec(sps: Uint8Array): string {
  const numbers = [...sps.subarray(1, 4)].map((byte) => byte.toString(16).padStart(2, '0'))
  return `avc1.${numbers.join('')}`
}

function concatBytes(parts: Uint8Array[]): Uint8Array<ArrayBuffer> {
  const result = new Uint8Array(parts.reduce((length, part) => length + part.length, 0))
  let offset = 0
  for (const part of parts) {
    result.set(part, offset)
    offset += part.length
  }
  return result
}
