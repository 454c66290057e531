import { mkdtempSync, readFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import type { DesktopShell } from '../../shell/desktop'
import { setDesktop } from '../base/desktop'
import { logger } from '../base/log'
import { saveDiagnostics } from './app-info'

test('the diagnostics report contains the recent log without the name of a store', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'tsl-'))
  process.env.TSL_USER_DATA = folder
  const path = join(folder, 'diagnostics.txt')
  setDesktop({
    versions: { shell: 'Shell 1', engine: 'Engine/1' },
    locale: async () => 'en-GB',
    saveDialog: async () => path,
  } as unknown as DesktopShell)
  const terminal = vi.spyOn(console, 'info').mockImplementation(() => {})
  logger.info('Store screenshots made for Fern: Home & Loom: 24 pictures')
  terminal.mockRestore()
  expect(await saveDiagnostics()).toBe(path)
  expect(readFileSync(path, 'utf8')).toMatch(/Store screenshots made for \[store]: 24 pictures\n$/)
})
