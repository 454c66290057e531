import { execFile } from 'node:child_process'
import { existsSync } from 'node:fs'
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { isHttpsUrl } from '#shared/designer/values'
import { nonEmptyStringOrNull, recordOrEmpty } from '#shared/records'
import { isMac } from '../../base/computer'
import { getResourcePath } from '../../base/folders'
import { readBodyBytes, requestPublicUrl } from '../../files/safe-fetch'

const DOWNLOAD_TIMEOUT_MS = 20_000
const MAX_BYTES = 15_000_000
const HELPER_TIMEOUT_MS = 30_000

/**
 * Returns the path of the program that removes the background of a picture; null where it can't run. The program needs
 * macOS 14. Its arguments are the input file and the output PNG, and the last line that it prints is JSON with `ok`, or
 * with a readable `error`.
 */
function cutoutHelper(): string | null {
  const helper = getResourcePath('native', 'tsl-cutout')
  return isMac && existsSync(helper) ? helper : null
}

/** Whether this computer can remove the background of a picture. */
export const cutoutAvailable = (): boolean => cutoutHelper() !== null

/** Downloads a picture and removes its background. Returns a transparent PNG. Rejects with a readable reason. */
export async function cutOut(url: string, signal?: AbortSignal): Promise<Uint8Array> {
  const helper = cutoutHelper()
  if (!helper) throw new Error('Cutting out products needs the Mac app (macOS 14 or newer).')
  if (!isHttpsUrl(url)) throw new Error('The picture must be an https address.')
  const picture = await download(url, signal)
  const folder = await mkdtemp(join(tmpdir(), 'tsl-cutout-'))
  try {
    const [inputPath, outputPath] = [join(folder, 'in'), join(folder, 'out.png')]
    await writeFile(inputPath, picture)
    const output = await run(helper, [inputPath, outputPath], signal)
    const { ok, error } = recordOrEmpty(JSON.parse(output.trim().split('\n').at(-1) || '{}'))
    if (ok !== true) throw new Error(nonEmptyStringOrNull(error) ?? 'no product found in the picture')
    return await readFile(outputPath)
  } finally {
    await rm(folder, { recursive: true, force: true })
  }
}

async function download(url: string, signal?: AbortSignal): Promise<Uint8Array> {
  const response = await requestPublicUrl(url, { isPicture: true, timeLimitMs: DOWNLOAD_TIMEOUT_MS, signal })
  if (!response.ok) throw new Error(`the picture could not be downloaded (${response.status})`)
  const bytes = await readBodyBytes(response, MAX_BYTES)
  if (!bytes) throw new Error('the picture is too large')
  return bytes
}

/** Runs a program. Resolves with its output if there is any, even if the program failed. */
function run(program: string, args: string[], signal?: AbortSignal): Promise<string> {
  const options = { timeout: HELPER_TIMEOUT_MS, killSignal: 'SIGKILL', signal } as const
  return new Promise((resolve, reject) => {
    execFile(program, args, options, (error, output) => {
      if (output) resolve(output)
      else if (error?.killed) reject(new Error('cutting it out took too long'))
      else reject(error ?? new Error('no answer'))
    })
  })
}
