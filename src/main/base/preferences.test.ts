import { mkdtempSync, readFileSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeEach, expect, test } from 'vitest'
import { getPrefs, setPrefs } from './preferences'

const DEFAULTS = { telemetry: false, channel: 'latest', autoUpdate: true, analytics: null, analyticsId: '' }

beforeEach(() => {
  process.env.TSL_USER_DATA = join(mkdtempSync(join(tmpdir(), 'tsl-')), 'new')
})

test('changing a preference creates the preferences file, with the defaults of all other preferences', () => {
  expect(getPrefs()).toEqual(DEFAULTS)
  setPrefs({ channel: 'beta' })
  expect(readFileSync(file(), 'utf8')).toBe(JSON.stringify({ ...DEFAULTS, channel: 'beta' }))
})

test('replaces invalid saved preferences with their defaults, and drops unknown fields', () => {
  setPrefs({})
  writeFileSync(file(), '{"telemetry":"true","channel":"Beta","autoUpdate":"no","analytics":0,"analyticsId":4,"x":1}')
  expect(getPrefs()).toEqual(DEFAULTS)
  writeFileSync(file(), '{"autoUpdate":')
  expect(setPrefs({ analytics: true })).toEqual({ ...DEFAULTS, analytics: true })
})

const file = () => join(process.env.TSL_USER_DATA ?? '', 'prefs.json')
