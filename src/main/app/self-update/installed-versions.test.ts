import { mkdirSync, mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { choiceBeside, chooseVersion, rejectVersion, versionFolder } from './installed-versions'

test('a copy that the merchant installed afresh goes before older downloads, now and when a newer one fails', () => {
  process.env.TSL_USER_DATA = mkdtempSync(join(tmpdir(), 'tsl-'))
  for (const version of ['2.0.0', '4.0.0']) mkdirSync(versionFolder(version), { recursive: true })
  chooseVersion('2.0.0')
  expect(choiceBeside('1.0.0')).toMatchObject({ version: '2.0.0', started: false })
  expect(choiceBeside('3.0.0')).toMatchObject({ version: null, started: true })
  chooseVersion('4.0.0')
  expect(choiceBeside('3.0.0').version).toBe('4.0.0')
  expect(rejectVersion('4.0.0')).toMatchObject({ version: null, failed: ['4.0.0'] })
})
