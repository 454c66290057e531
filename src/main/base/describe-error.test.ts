import { createServer } from 'node:http'
import { expect, test, vi } from 'vitest'
import { startTestServer } from '../../../tests/support/open-server'
import { describeError } from './describe-error'

vi.mock('./computer', () => ({ isWindows: true }))

test('describes connection and file errors in plain sentences', async () => {
  const server = createServer((request, response) => {
    if (request.url === '/half') response.write('half of it', () => response.destroy())
    if (request.url === '/drop') response.destroy()
  })
  const address = await startTestServer(server)
  const fetchText = async (path: string, options?: RequestInit) => (await fetch(address + path, options)).text()
  const failures = await Promise.allSettled([
    fetchText('/half'),
    fetchText('/drop'),
    fetchText('/', { signal: AbortSignal.timeout(50) }),
  ])
  server.closeAllConnections()
  server.close()
  const messages = failures.map((failure) => failure.status === 'rejected' && describeError(failure.reason))
  expect(messages).toEqual(Array(3).fill('The connection was lost. Check your internet connection and try again.'))
  expect(describeError(new Error("ENOSPC: no space left on device, open '/home/a/prefs.json'"))).toContain(
    'disk is full',
  )
  const error = { code: 'EACCES', path: '/srv/shared/icon.png.0a1b2c3d.tmp' }
  expect(describeError(Object.assign(new Error(`EACCES: permission denied, open '${error.path}'`), error))).toContain(
    'use the folder /srv/shared.',
  )
  // For example, because the application first ran as administrator.
  const closed = { code: 'EACCES', syscall: 'listen', address: '/home/a/Tessaly-AI/running' }
  expect(describeError(Object.assign(new Error('listen EACCES'), closed))).toContain(
    'use the folder /home/a/Tessaly-AI.',
  )
  const port = { code: 'EACCES', syscall: 'listen', address: '127.0.0.1', port: 80 }
  expect(describeError(Object.assign(new Error('listen EACCES'), port))).toBe('listen EACCES')
  const missing = { code: 'ENOENT', syscall: 'mkdir', path: '/media/stick/Tessaly-AI' }
  expect(describeError(Object.assign(new Error('ENOENT'), missing))).toContain('use the folder /media/stick.')
  const guarded = { code: 'ENOENT', syscall: 'open', path: '/pictures/a.zip.0a1b2c3d.tmp' }
  expect(describeError(Object.assign(new Error('ENOENT'), guarded))).toContain('use the folder /pictures.')
  const rename = Object.assign(new Error('EBUSY'), {
    code: 'EBUSY',
    path: '/pictures/a.zip.tmp',
    dest: '/pictures/a.zip',
  })
  expect(describeError(rename)).toContain('a.zip is open in another program.')
  expect(describeError(new Error('The update has no valid signature.'))).toContain('no valid signature')
})
