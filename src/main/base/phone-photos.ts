import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { isMac } from './computer'
import { runProgram } from './programs'

const TIMEOUT_MS = 30_000

/** Converts an iPhone photo (HEIC) to JPEG. Returns null on failure, and on any system but macOS. */
export async function convertHeicToJpeg(photo: Uint8Array): Promise<Uint8Array | null> {
  if (!isMac) return null
  const folder = await mkdtemp(join(tmpdir(), 'tessaly-photo-'))
  try {
    const heicPath = join(folder, 'photo.heic')
    const jpegPath = join(folder, 'photo.jpg')
    await writeFile(heicPath, photo)
    const args = ['-s', 'format', 'jpeg', '-s', 'formatOptions', 'best', heicPath, '--out', jpegPath]
    const { code } = await runProgram('sips', args, { timeoutMs: TIMEOUT_MS })
    return code === 0 ? await readFile(jpegPath) : null
  } finally {
    await rm(folder, { recursive: true, force: true })
  }
}
