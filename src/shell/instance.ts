import { createHash } from 'node:crypto'
import { once } from 'node:events'
import { mkdirSync, statSync, unlinkSync } from 'node:fs'
import { connect, createServer, type Server } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'

interface Instance {
  primary: boolean
  release(): void
}

/** Longer than a copy takes to tidy up. */
const ANSWER_MS = 20_000

/** On Windows a copy that was started as administrator hears no other, and goes on. */
const OUT_OF_REACH =
  'The application is already open, with the rights of an administrator. Close its window, then start it again.'
const isOutOfReach = ({ code = '' }: NodeJS.ErrnoException) =>
  process.platform === 'win32' && ['EACCES', 'EPERM'].includes(code)

/**
 * Only one copy works with a user-data folder. The first one listens at a local address that belongs to the folder; a
 * later copy finds it there, which tells the first one to show itself. One that is about to end says false to that: the
 * later copy waits for its end and takes its place.
 */
export async function takeInstance(userDataFolder: string, onSecondCopy: () => boolean): Promise<Instance> {
  mkdirSync(userDataFolder, { recursive: true, mode: 0o700 })
  const address = addressOf(userDataFolder)
  const server = createServer((caller) => {
    caller.on('error', () => {})
    if (onSecondCopy()) caller.end('shown')
  })
  while (!(await listens(server, address))) {
    if (await answers(address)) return { primary: false, release() {} }
    removeOld(address)
    await wait(20)
  }
  server.unref()
  return { primary: true, release: () => server.close() }
}

/** Removes what a killed copy left behind; what is new may belong to a copy that starts at the same moment. */
function removeOld(address: string): void {
  // Windows leaves nothing behind.
  if (process.platform === 'win32') return
  try {
    // Nothing may come between the two: `rmSync` takes long enough the first time for the other copy to be there.
    if (Math.abs(Date.now() - statSync(address).mtimeMs) > 1_000) unlinkSync(address)
  } catch (error) {
    // The other copy was quicker.
    if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error
  }
}

function addressOf(folder: string): string {
  const mark = createHash('sha256').update(folder).digest('hex').slice(0, 16)
  if (process.platform === 'win32') return `\\\\.\\pipe\\tessaly-ai-${mark}`
  const inside = join(folder, 'running')
  // The system cuts longer addresses off.
  return Buffer.byteLength(inside) < 100 ? inside : join(tmpdir(), `tessaly-ai-${mark}`)
}

async function listens(server: Server, address: string): Promise<boolean> {
  server.listen(address)
  try {
    await once(server, 'listening')
    return true
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'EADDRINUSE') return false
    throw error
  }
}

function answers(address: string): Promise<boolean> {
  return new Promise((resolve, reject) => {
    const caller = connect(address)
    caller.once('data', () => resolve(true))
    caller.once('error', (error) => (isOutOfReach(error) ? reject(new Error(OUT_OF_REACH)) : resolve(false)))
    caller.once('close', () => resolve(false))
    caller.setTimeout(ANSWER_MS, () => resolve(true))
  })
}
