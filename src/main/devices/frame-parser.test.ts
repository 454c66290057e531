import { expect, test } from 'vitest'
import { FrameParser } from './frame-parser'

const frame = (body: string, metadata: object = { width: 2, height: 3, codec: 'h264' }) =>
  `${JSON.stringify({ type: 'frame', bytes: body.length, ...metadata })}\n${body}`

/** The frames that the parser finds in a stream that arrives in chunks of this size. */
function parseFrames(stream: string, chunkBytes: number): string[] {
  const frames: string[] = []
  const parser = new FrameParser((data, width, height, codec) => frames.push(`${codec} ${width}x${height} ${data}`))
  for (let start = 0; start < stream.length; start += chunkBytes)
    parser.push(Buffer.from(stream.slice(start, start + chunkBytes)))
  return frames
}

const first = 'h264 2x3 one\ntwo'
const last = 'h264 2x3 three'

test.each([
  ['consecutive frames', '', [first, last]],
  ['another header between frames', '{"type":"orientation","turn":90}\n', [first, last]],
  ['stray bytes between frames', 'dyld: no such\nthing {"type":"fr', [first, last]],
  ['an empty frame', frame(''), [first, last]],
  ['a frame that is too large', '{"type":"frame","bytes":67108865}\nits body\n', [first, last]],
  ['a fractional frame size', '{"type":"frame","bytes":1.5}\n', [first, last]],
  ['an unterminated header', `{"type":"log","text":"${'x'.repeat(5_000)}`, [first, last]],
  ['a frame without metadata', frame('x', {}), [first, 'jpeg 0x0 x', last]],
])('finds all valid frames in any chunks of a video stream with %s', (_, between, frames) => {
  const stream = `noise${frame('one\ntwo')}${between}${frame('three')}`
  for (const chunkBytes of [1, 2, 3, 7, 14, 15, 16, 64, 4_096, stream.length]) {
    expect(parseFrames(stream, chunkBytes), `in chunks of ${chunkBytes}`).toEqual(frames)
  }
})
