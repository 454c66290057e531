import { createHash } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import { join, resolve } from 'node:path'
import { writeFileAtomically } from '../../../src/main/base/atomic-file'

/** This cache is shared by all demos and tests that run from this checkout. */
const IMAGE_CACHE = resolve('node_modules/.cache/demo-pictures')

/** Returns the image of an SVG. It is rendered once and then cached: soft shadows take a second of CPU time each. */
export async function getCachedImage(svg: string, draw: () => Promise<Buffer>, size = ''): Promise<Buffer> {
  // The file name is a hash of the SVG, so a changed drawing never gets an outdated image.
  const name = createHash('sha256').update(svg).update(size).digest('hex').slice(0, 32)
  const path = join(IMAGE_CACHE, `${name}.jpg`)
  const cached = await readFile(path).catch(() => null)
  if (cached) return cached
  const picture = await draw()
  writeFileAtomically(path, picture)
  return picture
}
