import { mkdtempSync, readFileSync } from 'node:fs'
import { homedir, tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test, vi } from 'vitest'
import { logger, logsPath, recentLog } from './log'

test('removes secrets and personal data from errors and objects before logging them', () => {
  process.env.TSL_USER_DATA = mkdtempSync(join(tmpdir(), 'tsl-'))
  const terminal = vi.spyOn(console, 'warn').mockImplementation(() => {})
  expect(recentLog()).toBe('(no log yet)')
  const response = { user: { password: 'two words', mail: 'jane@example.com' } }
  logger.warn('Refused:', new Error(`No key in ${homedir()}/shop`, { cause: response }), response)

  const logContent = readFileSync(logsPath(), 'utf8')
  expect(logContent).toContain('No key in ~/shop')
  expect(logContent).toContain('password: "[removed]"')
  for (const text of [logContent, recentLog(), terminal.mock.calls.join()]) {
    expect(text).not.toMatch(/two words|jane@/)
    expect(text).not.toContain(homedir())
  }
  terminal.mockRestore()
})
