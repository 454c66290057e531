import { appendFileSync, mkdtempSync, readFileSync } from 'node:fs'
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

test('the recent log also contains the last lines before the log file was rotated', () => {
  process.env.TSL_USER_DATA = mkdtempSync(join(tmpdir(), 'tsl-'))
  const terminal = vi.spyOn(console, 'warn').mockImplementation(() => {})
  logger.warn('Started')
  appendFileSync(logsPath(), `${'x'.repeat(1_000_000)}\nThe disk is full\n`)
  logger.warn('Still running')
  expect(readFileSync(logsPath(), 'utf8')).not.toContain('The disk is full')
  expect(recentLog(3)).toMatch(/^The disk is full\n.* Still running\n$/)
  terminal.mockRestore()
})
