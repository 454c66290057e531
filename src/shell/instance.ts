import { createHash } from 'node:crypto'
import { mkdirSync, rmSync } from 'node:fs'
import { connect, createServer, type Server } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

export interface Instance {
  primary: boolean
  release(): void
}

/**
 * Only one copy works with a user-data folder. The first one listens at a local address that belongs to the folder; a
 * later copy finds it there, which tells the first one to show itself.
 */
export async function takeInstance(userDataFolder: string, onSecondCopy: () => void): Promise<Instance> {
  mkdirSync(userDataFolder, { recursive: true, mode: 0o700 })
  const address = addressOf(userDataFolder)
  const server = createServer((caller) => {
    caller.on('error', () => {})
    caller.end()
    onSecondCopy()
  })
  if (!(await listens(server, address))) {
    if (await answers(address)) return { primary: false, release() {} }
    // Left behind by a copy that was killed.
    rmSync(address, { force: true })
    if (!(await listens(server, address))) return { primary: false, release() {} }
  }
  server.unref()
  return { primary: true, release: () => server.close() }
}

function addressOf(folder: string): string {
  const mark = createHash('sha256').update(folder).digest('hex').slice(0, 16)
  if (process.platform === 'win32') return `\\\\.\\pipe\\tessaly-ai-${mark}`
  const inside = join(folder, 'running')
  // The system cuts longer addresses off.
  return inside.length < 100 ? inside : join(tmpdir(), `tessaly-ai-${mark}`)
}

function listens(server: Server, address: string): Promise<boolean> {
  return new Promise((resolve, reject) => {
    server.once('error', (error: NodeJS.ErrnoException) => {
      if (error.code === 'EADDRINUSE') resolve(false)
      else reject(error)
    })
    server.listen(address, () => resolve(true))
  })
}

function answers(address: string): Promise<boolean> {
  return new Promise((resolve) => {
    const caller = connect(address, () => resolve(true))
    caller.once('error', () => resolve(false))
    caller.once('close', () => resolve(false))
    caller.resume()
  })
}
