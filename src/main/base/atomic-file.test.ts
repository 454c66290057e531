import { mkdirSync, mkdtempSync, readdirSync, readFileSync, renameSync, utimesSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, expect, test, vi } from 'vitest'
import { moveDownloadIntoPlace, removeTemporaryFiles, writeFileAtomically } from './atomic-file'

const system = vi.hoisted(() => ({ isWindows: false }))
vi.mock('./computer', () => Object.defineProperty({}, 'isWindows', { get: () => system.isWindows }))

vi.mock(import('node:fs'), async (load) => {
  const fs = await load()
  return { ...fs, mkdirSync: vi.fn(fs.mkdirSync), renameSync: vi.fn(fs.renameSync) }
})

afterEach(() => {
  system.isWindows = false
})

test('on Windows, retries a rename that a virus scanner blocks', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'tsl-'))
  const path = join(folder, 'a.json')
  const failRenameOnce = () =>
    vi.mocked(renameSync).mockImplementationOnce(() => {
      throw Object.assign(new Error('EPERM: operation not permitted, rename'), { code: 'EPERM' })
    })
  failRenameOnce()
  expect(() => writeFileAtomically(path, 'old')).toThrow('EPERM')
  system.isWindows = true
  failRenameOnce()
  writeFileAtomically(path, 'old')
  expect(readFileSync(path, 'utf8')).toBe('old')
  writeFileSync(join(folder, 'download'), 'new')
  failRenameOnce()
  await moveDownloadIntoPlace(join(folder, 'download'), path)
  expect(readFileSync(path, 'utf8')).toBe('new')
  expect(readdirSync(folder)).toEqual(['a.json'])
})

test('saves a file in the root folder of a drive, where Windows rejects mkdir', () => {
  const drive = mkdtempSync(join(tmpdir(), 'tsl-'))
  const refuse = () => {
    throw Object.assign(new Error('EPERM: operation not permitted, mkdir'), { code: 'EPERM' })
  }
  vi.mocked(mkdirSync).mockImplementation(refuse)
  writeFileAtomically(join(drive, 'banner.jpg'), 'new')
  vi.mocked(mkdirSync).mockReset()
  expect(readFileSync(join(drive, 'banner.jpg'), 'utf8')).toBe('new')
})

test('removes old temporary files, but neither recent ones nor other files', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'tsl-'))
  mkdirSync(join(folder, 'below'))
  const names = ['below/a.json.0123abcd.tmp', 'below/fresh.json.0123abcd.tmp', 'below/notes.tmp', 'below/a.json']
  for (const name of names) {
    writeFileSync(join(folder, name), '')
    if (!name.includes('fresh')) utimesSync(join(folder, name), 0, 0)
  }
  await removeTemporaryFiles(folder)
  expect(readdirSync(join(folder, 'below')).sort()).toEqual(['a.json', 'fresh.json.0123abcd.tmp', 'notes.tmp'])
})
