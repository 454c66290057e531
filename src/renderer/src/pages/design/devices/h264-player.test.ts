import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { H264Player } from './h264-player'

/** The chunks that reached the decoders: the decoder's number, the type of frame, its timestamp and its bytes. */
let decoded: string[]
let decoders: FakeDecoder[]
let errors: string[]
let onUnsupported: () => void

class FakeDecoder {
  state = 'unconfigured'
  decodeQueueSize = 0
  config: VideoDecoderConfig | null = null
  readonly number = decoders.push(this)
  constructor(readonly init: VideoDecoderInit) {}
  configure(config: VideoDecoderConfig) {
    this.state = 'configured'
    this.config = config
  }
  decode({ type, timestamp, data }: EncodedVideoChunkInit) {
    decoded.push(`${this.number} ${type} ${timestamp} ${hex(data as Uint8Array)}`)
  }
  close() {
    this.state = 'closed'
  }
  break(name = '') {
    this.close()
    this.init.error(new DOMException('Broken.', name))
  }
}

beforeEach(() => {
  vi.useFakeTimers()
  decoded = []
  decoders = []
  errors = []
  onUnsupported = vi.fn()
  vi.stubGlobal('VideoDecoder', FakeDecoder)
  vi.stubGlobal('EncodedVideoChunk', function chunk(this: object, init: EncodedVideoChunkInit) {
    Object.assign(this, init)
  })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const createPlayer = (wholeFrames = false) =>
  new H264Player({ onFrame: () => {}, onError: (message) => errors.push(message), onUnsupported, wholeFrames })

const hex = (bytes: Uint8Array) => Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')
const bytes = (text: string) => Uint8Array.from(text.match(/\w\w/g) ?? [], (pair) => Number.parseInt(pair, 16))
const advance = (ms = 12) => vi.advanceTimersByTimeAsync(ms)

const LONG = '00000001'
const SHORT = '000001'
const SPS = '6742c01e'
const PPS = '68ce'
const KEY = '6588aa'
const KEY_REST = '6540bb'
const DELTA = '419acc'
const DELTA_REST = '4140dd'
const HEAD = LONG + SPS + LONG + PPS

const FIRST_KEY = `1 key 16667 ${HEAD}${LONG}${KEY}`

test('decodes the same frames however the stream is split into chunks', async () => {
  // The rest of an earlier frame, a delta before any keyframe, an SEI unit to skip, and both kinds of start code.
  const stream = `ffff${LONG}${DELTA}${HEAD}${SHORT}0605${SHORT}${KEY}${SHORT}${KEY_REST}${LONG}${DELTA}${SHORT}${DELTA_REST}`
  const expected = [
    `1 key 16667 ${HEAD}${LONG}${KEY}${LONG}${KEY_REST}`,
    `1 delta 33334 ${LONG}${DELTA}${LONG}${DELTA_REST}`,
  ]
  for (const size of [1, 2, 3, 7, 1000]) {
    decoded = []
    decoders = []
    const player = createPlayer()
    for (let offset = 0; offset < stream.length; offset += size * 2)
      player.push(bytes(stream.slice(offset, offset + size * 2)))
    await advance()
    expect(decoded, `${size} bytes at a time`).toEqual(expected)
  }
  expect(decoders[0]?.config).toMatchObject({ codec: 'avc1.42c01e', optimizeForLatency: true })
})

test('decodes a frame after 12 ms without further data, or at once if each chunk is a whole frame', async () => {
  const player = createPlayer()
  player.push(bytes(HEAD + LONG + KEY))
  await advance(11)
  expect(decoded).toEqual([])
  player.push(new Uint8Array())
  await advance(1)
  expect(decoded).toEqual([FIRST_KEY])

  const framePlayer = createPlayer(true)
  framePlayer.push(bytes(HEAD + LONG + KEY))
  await advance(0)
  expect(decoded).toHaveLength(2)
})

test('doesn’t split a frame if the timer that detects the end of the frame fires late', async () => {
  const player = createPlayer()
  player.push(bytes(HEAD + LONG + KEY.slice(0, 4)))
  // The timer fires 40 ms late, and before the chunk that arrived meanwhile is handled.
  const now = performance.now()
  vi.spyOn(performance, 'now').mockReturnValue(now + 52)
  await advance()
  vi.mocked(performance.now).mockRestore()
  player.push(bytes(KEY.slice(4)))
  await advance()
  expect(decoded).toEqual([FIRST_KEY])
})

test('reports an error if the rest of a frame arrives too late, and then waits longer for later frames', async () => {
  const player = createPlayer()
  player.push(bytes(HEAD + LONG + KEY.slice(0, 4)))
  await advance()
  player.push(bytes(KEY.slice(4) + LONG + DELTA))
  await advance()
  expect(errors).toHaveLength(1)
  expect(decoded).toHaveLength(1)

  player.push(bytes(LONG + KEY.slice(0, 4)))
  await advance()
  player.push(bytes(KEY.slice(4)))
  await advance(24)
  expect(errors).toHaveLength(1)
  expect(decoded.at(-1)).toBe(`2 key 33334 ${HEAD}${LONG}${KEY}`)
})

test('if a hardware decoder fails before its first frame, switches to a software decoder at the next keyframe', async () => {
  const player = createPlayer(true)
  player.push(bytes(HEAD + LONG + KEY))
  await advance(0)
  decoders[0]?.break()
  expect(errors).toEqual(['Broken.'])
  player.push(bytes(LONG + DELTA))
  player.push(bytes(LONG + KEY))
  player.push(bytes(LONG + DELTA))
  await advance(0)
  expect(decoded.slice(1)).toEqual([`2 key 33334 ${HEAD}${LONG}${KEY}`, `2 delta 50001 ${LONG}${DELTA}`])
  // The hardware decoder claimed support but never produced a frame.
  expect(decoders.map(({ config }) => config?.hardwareAcceleration)).toEqual(['prefer-hardware', 'prefer-software'])
})

test('if a decoder falls behind, replaces it at the next keyframe', async () => {
  const player = createPlayer(true)
  player.push(bytes(HEAD + LONG + KEY))
  await advance(0)
  Object.assign(decoders[0] ?? {}, { decodeQueueSize: 100 })
  player.push(bytes(LONG + DELTA))
  expect(errors).toHaveLength(1)
  player.push(bytes(LONG + KEY))
  await advance(0)
  expect(decoded.slice(1)).toEqual([`2 key 50001 ${HEAD}${LONG}${KEY}`])
})

test('creates a new decoder at the first keyframe after a profile change', async () => {
  const player = createPlayer(true)
  player.push(bytes(HEAD + LONG + KEY))
  await advance(0)
  player.push(bytes(`${LONG}6764001f${LONG}${DELTA}`))
  player.push(bytes(LONG + KEY))
  await advance(0)
  expect(decoded.slice(1)).toEqual([`2 key 33334 ${LONG}6764001f${LONG}${PPS}${LONG}${KEY}`])
  expect(decoders.map(({ state }) => state)).toEqual(['closed', 'configured'])
})

test('uses a software decoder if there is no hardware decoder, and reports if there is neither', () => {
  const player = createPlayer(true)
  for (const expected of ['prefer-hardware', 'prefer-software']) {
    player.push(bytes(HEAD + LONG + KEY))
    expect(decoders.at(-1)?.config?.hardwareAcceleration).toBe(expected)
    expect(onUnsupported).not.toHaveBeenCalled()
    decoders.at(-1)?.break('NotSupportedError')
  }
  expect(onUnsupported).toHaveBeenCalledOnce()
  // Later players don't look for a hardware decoder again.
  createPlayer(true).push(bytes(HEAD + LONG + KEY))
  expect(decoders.at(-1)?.config?.hardwareAcceleration).toBe('prefer-software')
})

test('decodes and shows no more frames after close()', async () => {
  const player = createPlayer(true)
  player.push(bytes(HEAD + LONG + KEY))
  await advance(0)
  player.close()
  player.push(bytes(LONG + KEY))
  const lateFrame = { close: vi.fn() }
  decoders[0]?.init.output(lateFrame as unknown as VideoFrame)
  expect(lateFrame.close).toHaveBeenCalled()
  expect(decoded).toHaveLength(1)
})
