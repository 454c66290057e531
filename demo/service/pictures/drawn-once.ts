import { createHash } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import { join, resolve } from 'node:path'
import { writeWholeFile } from '../../../src/main/base/whole-file'

/** Every demo and every test of this checkout finds here what one of them has drawn. */
const KEPT = resolve('node_modules/.cache/demo-pictures')

/** Soft shadows take a processor a second each, so a drawing becomes a picture once and is kept. */
export async function drawnOnce(svg: string, draw: () => Promise<Buffer>, size = ''): Promise<Buffer> {
  // Named after what was drawn, so a new drawing never shows an old picture.
  const name = createHash('sha256').update(svg).update(size).digest('hex').slice(0, 32)
  const path = join(KEPT, `${name}.jpg`)
  const known = await readFile(path).catch(() => null)
  if (known) return known
  const picture = await draw()
  writeWholeFile(path, picture)
  return picture
}
