import { writeFileSync } from 'node:fs'
import sharp from 'sharp'
import { expect, test, vi } from 'vitest'
import { decodePicture, getOversizedDimensions, toPng } from '../files/pictures'

const system = vi.hoisted(() => ({ isMac: true }))
vi.mock('./computer', () => Object.defineProperty({}, 'isMac', { get: () => system.isMac }))
// A fake of the macOS program that decodes iPhone photos. It always returns a red image.
vi.mock('./programs', () => ({
  async runProgram(_program: string, args: string[]) {
    const red = { width: 64, height: 64, channels: 3, background: 'red' } as const
    writeFileSync(args.at(-1) ?? '', await sharp({ create: red }).jpeg().toBuffer())
    return { code: 0 }
  },
}))

/** A photo of 64 × 64 pixels, as iPhones encode it. */
const PHOTO = Buffer.from(
  'AAAAHGZ0eXBoZWljAAAAAG1pZjFoZWljbWlhZgAAAUJtZXRhAAAAAAAAACFoZGxyAAAAAAAAAABwaWN0AAAAAAAAAAAAAAAAAAAAAA5waXRtAAAAAAABAAAAImlsb2MAAAAAREAAAQABAAAAAAFmAAEAAAAAAAAAIgAAACNpaW5mAAAAAAABAAAAFWluZmUCAAAAAAEAAGh2YzEAAAAAwmlwcnAAAACkaXBjbwAAAHhodmNDAQNwAAAAAAAAAAAAHvAA/P34+AAADwMgAAEAGEABDAH//wNwAAADAJAAAAMAAAMAHroCQCEAAQArQgEBA3AAAAMAkAAAAwAAAwAeoCCBBZbqSSmubgQEDAgAAAMACAAAAwAIQCIAAQAHRAHBcrAiQAAAABRpc3BlAAAAAAAAAEAAAABAAAAAEHBpeGkAAAAAAwgICAAAABZpcG1hAAAAAAAAAAEAAQOBAoMAAAAqbWRhdAAAAB4oAa8EGPx5OOv/+llP31AXbBeK/8bdD1Z9/lcJZuA=',
  'base64',
)

test('opens an iPhone’s HEIC photo on a Mac, and returns null on other systems', async () => {
  const picture = await decodePicture(PHOTO)
  if (!picture) throw new Error('It did not open.')
  expect(picture).toMatchObject({ width: 64, height: 64, type: 'image/heic' })
  expect((await sharp(await toPng(picture)).stats()).dominant).toMatchObject({ r: 248, g: 8, b: 8 })
  system.isMac = false
  expect(await decodePicture(PHOTO)).toBeNull()
})

test('doesn’t describe a 48-megapixel iPhone photo as too large when its format can’t be opened', async () => {
  system.isMac = false
  const large = Buffer.from(PHOTO)
  const sizeOffset = large.indexOf('ispe') + 8
  large.writeUInt32BE(8_064, sizeOffset)
  large.writeUInt32BE(6_048, sizeOffset + 4)
  expect([await decodePicture(large), await getOversizedDimensions(large)]).toEqual([null, null])
  large.writeUInt32BE(18_064, sizeOffset)
  expect(await getOversizedDimensions(large)).toBe('18064 × 6048')
})
