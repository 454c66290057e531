import { spawn } from 'node:child_process'
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeEach, expect, test, vi } from 'vitest'
import {
  confirmVersionStarted,
  getBundledNodePath,
  getVersionFolder,
  readVersionChoice,
  recordFailedVersionStart,
  removePartialDownloads,
  resolveVersionChoice,
  rollBackIfDamaged,
  setSelectedVersion,
  startLauncher,
} from './installed-versions'

vi.mock(import('node:fs'), async (load) => {
  const fs = await load()
  return { ...fs, rmSync: vi.fn(fs.rmSync), writeFileSync: vi.fn(fs.writeFileSync) }
})

vi.mock(import('node:child_process'), async (load) => ({
  ...(await load()),
  spawn: vi.fn(() => ({ unref() {} }) as never),
}))

beforeEach(() => {
  process.env.TSL_USER_DATA = mkdtempSync(join(tmpdir(), 'tsl-'))
  for (const version of ['2.0.0', '4.0.0']) addDownloadedVersion(version)
})

/** A version's folder as it is unpacked from an archive, with a single program file. */
function addDownloadedVersion(version: string): void {
  const app = join(getVersionFolder(version), 'app')
  mkdirSync(app, { recursive: true })
  writeFileSync(join(app, 'installed.json'), '{}')
  writeFileSync(join(app, 'main.js'), version)
  const hash = createHash('sha256').update(version).digest('hex')
  writeFileSync(join(getVersionFolder(version), 'files.json'), JSON.stringify({ 'app/main.js': hash }))
}

test('uses the installed version if the downloaded version is older or fails to start', () => {
  setSelectedVersion('2.0.0')
  expect(resolveVersionChoice('1.0.0')).toMatchObject({ version: '2.0.0', started: false })
  vi.mocked(writeFileSync).mockImplementationOnce(() => {
    throw new Error('ENOSPC: no space left on device, write')
  })
  expect(resolveVersionChoice('3.0.0')).toMatchObject({ version: null, started: true })
  expect(resolveVersionChoice('3.0.0')).toMatchObject({ version: null, started: true })
  setSelectedVersion('4.0.0')
  expect(resolveVersionChoice('3.0.0').version).toBe('4.0.0')
  expect(recordFailedVersionStart('failed')).toBe(null)
})

test('rolls back to the previous version after two slow starts, but only if the previous version still starts', () => {
  setSelectedVersion('2.0.0')
  confirmVersionStarted('2.0.0')
  addDownloadedVersion('4.0.0')
  setSelectedVersion('4.0.0')
  // The previous version has not started either, for example because there is no screen, so the new one is tried again.
  expect(recordFailedVersionStart('failed')).toBe('2.0.0')
  expect(readVersionChoice()).toMatchObject({ version: '4.0.0', started: false, failed: [] })
  const versionAfter = (problem: 'slow' | 'failed') => {
    recordFailedVersionStart(problem)
    confirmVersionStarted('2.0.0')
    return readVersionChoice().version
  }
  expect(versionAfter('slow')).toBe('4.0.0')
  expect(versionAfter('slow')).toBe('2.0.0')
  expect(readVersionChoice()).toMatchObject({ started: true, failed: ['4.0.0'] })
  expect([existsSync(getVersionFolder('2.0.0')), existsSync(getVersionFolder('4.0.0'))]).toEqual([true, false])

  // The failed version is downloaded again because an update is required. This time, it starts.
  addDownloadedVersion('4.0.0')
  setSelectedVersion('4.0.0')
  confirmVersionStarted('4.0.0')
  expect(readVersionChoice()).toMatchObject({ version: '4.0.0', started: true, failed: [] })
})

test('starts a new version even if an old version’s folder can’t be deleted yet, and deletes the folder later', () => {
  const throwInUseError = () => {
    throw new Error('EBUSY: resource busy or locked')
  }
  setSelectedVersion('4.0.0')
  vi.mocked(rmSync).mockImplementationOnce(throwInUseError)
  confirmVersionStarted('4.0.0')
  expect(readVersionChoice()).toMatchObject({ version: '4.0.0', started: true })
  const partialFolder = `${getVersionFolder('5.0.0')}.0123abcd.new`
  mkdirSync(partialFolder)
  vi.mocked(rmSync).mockImplementationOnce(throwInUseError)
  removePartialDownloads()

  addDownloadedVersion('5.0.0')
  setSelectedVersion('5.0.0')
  confirmVersionStarted('5.0.0')
  expect([getVersionFolder('2.0.0'), getVersionFolder('4.0.0'), partialFolder].filter(existsSync)).toEqual([])
})

test('when an older version has started, keeps newer downloaded versions and unfinished downloads', () => {
  const partialFolder = `${getVersionFolder('5.0.0')}.0123abcd.new`
  mkdirSync(partialFolder)
  setSelectedVersion('2.0.0')
  confirmVersionStarted('2.0.0')
  expect([getVersionFolder('4.0.0'), partialFolder].map(existsSync)).toEqual([true, true])
})

test('falls back to the installed version if the downloaded version’s files are damaged', () => {
  setSelectedVersion('4.0.0')
  confirmVersionStarted('4.0.0')
  expect(rollBackIfDamaged('4.0.0')).toBe(false)
  writeFileSync(join(getVersionFolder('4.0.0'), 'app', 'main.js'), '')
  expect(rollBackIfDamaged('4.0.0')).toBe(true)
  expect(readVersionChoice()).toMatchObject({ version: null, started: true, failed: [] })
})

test('uses the downloaded version’s launcher if the installed launcher has been moved', () => {
  process.env.TSL_LAUNCHER = join(getVersionFolder('1.0.0'), 'moved')
  expect(startLauncher()).toBe(false)
  const folder = getVersionFolder('4.0.0')
  mkdirSync(join(folder, 'runtime'))
  writeFileSync(getBundledNodePath(folder), '')
  setSelectedVersion('4.0.0')
  expect(startLauncher()).toBe(true)
  const args = [join(folder, 'app', 'launch.js'), '--after', String(process.pid)]
  expect(spawn).toHaveBeenCalledExactlyOnceWith(getBundledNodePath(folder), args, expect.anything())
  expect(resolveVersionChoice('4.0.0')).toMatchObject({ version: '4.0.0', started: false })
})
