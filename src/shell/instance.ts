import { createHash } from 'node:crypto'
import { once } from 'node:events'
import { mkdirSync, statSync, unlinkSync } from 'node:fs'
import { connect, createServer, type Server } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'

interface InstanceLock {
  primary: boolean
  release(): void
}

/** Longer than an instance takes to quit. */
const ANSWER_MS = 20_000

/** On Windows no other instance can connect to one that was started as administrator. */
const OPEN_AS_ADMINISTRATOR =
  'The application is already open, with the rights of an administrator. Close its window, then start it again.'
const isAccessDenied = ({ code = '' }: NodeJS.ErrnoException) =>
  process.platform === 'win32' && ['EACCES', 'EPERM'].includes(code)

/**
 * Only one instance uses a user-data folder. The first one listens on a local socket that belongs to the folder. A
 * later one connects to it, which makes the first one show itself. While the first one is quitting `onSecondCopy`
 * returns false, and the later one waits and takes its place.
 */
export async function acquireInstanceLock(userDataFolder: string, onSecondCopy: () => boolean): Promise<InstanceLock> {
  mkdirSync(userDataFolder, { recursive: true, mode: 0o700 })
  const address = socketPath(userDataFolder)
  const server = createServer((caller) => {
    caller.on('error', () => {})
    if (onSecondCopy()) caller.end('shown')
  })
  while (!(await tryToListen(server, address))) {
    if (await isInstanceRunning(address)) return { primary: false, release() {} }
    removeOldSocket(address)
    await wait(20)
  }
  server.unref()
  return { primary: true, release: () => server.close() }
}

/** Removes the socket that a killed instance left behind. A new one may belong to an instance that is just starting. */
function removeOldSocket(address: string): void {
  // Windows leaves no socket behind.
  if (process.platform === 'win32') return
  try {
    // No other call in between: `rmSync` is slow enough the first time for another instance to start listening.
    if (Math.abs(Date.now() - statSync(address).mtimeMs) > 1_000) unlinkSync(address)
  } catch (error) {
    // The other instance has already removed it.
    if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error
  }
}

function socketPath(folder: string): string {
  const mark = createHash('sha256').update(folder).digest('hex').slice(0, 16)
  if (process.platform === 'win32') return `\\\\.\\pipe\\tessaly-ai-${mark}`
  const inside = join(folder, 'running')
  // The system truncates longer socket paths.
  return Buffer.byteLength(inside) < 100 ? inside : join(tmpdir(), `tessaly-ai-${mark}`)
}

async function tryToListen(server: Server, address: string): Promise<boolean> {
  server.listen(address)
  try {
    await once(server, 'listening')
    return true
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'EADDRINUSE') return false
    throw error
  }
}

function isInstanceRunning(address: string): Promise<boolean> {
  return new Promise((resolve, reject) => {
    const caller = connect(address)
    caller.once('data', () => resolve(true))
    caller.once('error', (error) => (isAccessDenied(error) ? reject(new Error(OPEN_AS_ADMINISTRATOR)) : resolve(false)))
    caller.once('close', () => resolve(false))
    caller.setTimeout(ANSWER_MS, () => resolve(true))
  })
}
