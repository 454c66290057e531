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

/** How long to wait for a response from the running instance. Longer than an instance takes to quit. */
const RESPONSE_TIMEOUT_MS = 20_000

/** Error message for Windows, where other instances can't connect to an instance that was started as administrator. */
const OPEN_AS_ADMINISTRATOR_MESSAGE =
  'The application is already open, with the rights of an administrator. Close its window, then start it again.'
const isAccessDenied = ({ code = '' }: NodeJS.ErrnoException) =>
  process.platform === 'win32' && ['EACCES', 'EPERM'].includes(code)

/**
 * Ensures that only one instance uses a user-data folder. The first instance listens on a local socket. A later
 * instance connects to this socket, and the first instance calls `onSecondInstance` to show its window. If
 * `onSecondInstance` returns false, the first instance is quitting, and the later instance waits to take its place.
 */
export async function acquireInstanceLock(
  userDataFolder: string,
  onSecondInstance: () => boolean,
): Promise<InstanceLock> {
  mkdirSync(userDataFolder, { recursive: true, mode: 0o700 })
  const socketPath = getSocketPath(userDataFolder)
  const server = createServer((connection) => {
    connection.on('error', () => {})
    if (onSecondInstance()) connection.end('shown')
  })
  while (!(await tryToListen(server, socketPath))) {
    if (await isInstanceRunning(socketPath)) return { primary: false, release() {} }
    removeOldSocket(socketPath)
    await wait(20)
  }
  server.unref()
  return { primary: true, release: () => server.close() }
}

/**
 * Removes the socket of an instance that was killed. Keeps a socket that is less than a second old, since it may belong
 * to an instance that is just starting.
 */
function removeOldSocket(socketPath: string): void {
  // Windows removes the named pipe itself.
  if (process.platform === 'win32') return
  try {
    // Don't use `rmSync`: its first call is so slow that another instance could start to listen in the meantime.
    if (Math.abs(Date.now() - statSync(socketPath).mtimeMs) > 1_000) unlinkSync(socketPath)
  } catch (error) {
    // Ignore the error if another instance has already removed the socket.
    if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error
  }
}

function getSocketPath(folder: string): string {
  const hash = createHash('sha256').update(folder).digest('hex').slice(0, 16)
  if (process.platform === 'win32') return `\\\\.\\pipe\\tessaly-ai-${hash}`
  const socketInFolder = join(folder, 'running')
  // Use the temporary folder for long paths, since the system truncates socket paths.
  return Buffer.byteLength(socketInFolder) < 100 ? socketInFolder : join(tmpdir(), `tessaly-ai-${hash}`)
}

async function tryToListen(server: Server, socketPath: string): Promise<boolean> {
  server.listen(socketPath)
  try {
    await once(server, 'listening')
    return true
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'EADDRINUSE') return false
    throw error
  }
}

function isInstanceRunning(socketPath: string): Promise<boolean> {
  return new Promise((resolve, reject) => {
    const connection = connect(socketPath)
    connection.once('data', () => resolve(true))
    connection.once('error', (error) =>
      isAccessDenied(error) ? reject(new Error(OPEN_AS_ADMINISTRATOR_MESSAGE)) : resolve(false),
    )
    // An instance that was quitting closes the connection without a response.
    connection.once('close', () => resolve(false))
    // An instance that hangs is still running.
    connection.setTimeout(RESPONSE_TIMEOUT_MS, () => resolve(true))
  })
}
