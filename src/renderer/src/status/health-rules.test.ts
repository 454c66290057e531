import { describe, expect, test } from 'vitest'
import { tr } from '#i18n/translate'
import type { JsonRecord } from '#shared/records'
import { healthCounts, healthFrom } from './health-rules'

const NOW = Date.parse('2026-06-01T12:00:00Z')
const inDays = (days: number) => new Date(NOW + days * 86_400_000).toISOString()
const validFor = (days: number) => ({ present: true, expiresAt: inDays(days) })
const signing = { distributionCertificate: validFor(300), provisioningProfile: validFor(300) }

/** Returns the ids of the problems, and the other results as translated lines. */
function checkHealth(input: Partial<Record<'iosCreds' | 'ascStatus' | 'storeCreds', JsonRecord>>) {
  const responses = { iosCreds: null, ascStatus: null, storeCreds: null, ...input }
  const health = healthFrom({ ios: true, android: 'storeCreds' in input, ...responses }, 'app-1', NOW)
  const lines = [...health.ok, ...health.working, ...health.unknown].map(tr)
  return { health, ids: health.problems.map(({ id }) => id), lines }
}

describe('iPhone signing', () => {
  test.each<[string[], string, JsonRecord]>([
    [['expo'], 'a missing Expo account and push key', { connected: false, pushKey: { present: false } }],
    [[], 'a running signing setup', { generating: true, pushKey: { present: false }, ascKeyMismatch: true }],
    [['max-certs'], 'a reached certificate limit', { genError: { code: 'APPLE_MAX_CERTS' }, ascKeyStored: false }],
    [['asc-key-signing'], 'a missing App Store Connect key without valid signing', { ascKeyStored: false }],
    [[], 'a missing App Store Connect key with valid signing', { ...signing, ascKeyStored: false }],
    [['signing-failed'], 'a failed signing setup', { genError: {} }],
    [['signing-failed'], 'a failed renewal while the old signing is valid', { ...signing, genError: {} }],
    [
      ['signing-expired'],
      'an expired profile with a missing capability',
      { ...signing, provisioningProfile: { expired: true }, missingCapabilities: ['Push'] },
    ],
    [[], 'an invalid list of missing capabilities', { ...signing, missingCapabilities: [null] }],
    [['signing-missing'], 'an app without signing', {}],
    [
      ['signing-expiring'],
      'signing that expires in less than 31 days',
      { ...signing, provisioningProfile: validFor(30.9) },
    ],
    [[], 'signing that expires in 31 days', { ...signing, provisioningProfile: validFor(31) }],
    [['push-key'], 'a missing push key', { ...signing, pushKey: { present: false } }],
    [['asc-key-mismatch'], 'a key from another Apple team', { ...signing, ascKeyMismatch: true }],
  ])('returns the problem ids %j for %s', (ids, _, iosCreds) => {
    expect(checkHealth({ iosCreds, ascStatus: {} }).ids).toEqual(ids)
  })

  test('shows the certificate’s expiry date when the certificate and the profile have both expired', () => {
    const expired = { expired: true, expiresAt: '2026-05-01T00:00:00Z' }
    const iosCreds = { distributionCertificate: expired, provisioningProfile: { ...expired, expiresAt: '2026-04-01' } }
    const [problem] = checkHealth({ iosCreds }).health.problems
    expect(problem).toMatchObject({ detail: '2026-05-01', title: { key: 'iPhone signing certificate expired' } })
  })

  test('signing problems never show a negative number of days until expiry, and include an error’s message and code', () => {
    const [expired] = checkHealth({ iosCreds: { ...signing, distributionCertificate: validFor(-3) } }).health.problems
    expect(expired && tr(expired.title)).toBe('iPhone signing expires in 0 days')
    const [failed] = checkHealth({ iosCreds: { genError: { code: 'X9', message: ' No. ' } } }).health.problems
    expect(failed).toMatchObject({
      detail: 'No.',
      ask: 'Setting up iPhone signing failed (X9). Find out why and fix it.',
    })
  })
})

describe('App Store Connect', () => {
  test.each<[string[], string, JsonRecord]>([
    [['asc-key'], 'a missing key', { configured: false, hasKey: false }],
    [['app-record'], 'a missing app record', { configured: false }],
    [[], 'a blank error message', { error: '  ' }],
    [
      ['apple-agreement'],
      'an agreement to accept, despite status 401',
      { error: 'A new AGREEMENT waits', status: 401 },
    ],
    [
      ['asc-key-refused'],
      'an “unauthorised” error, despite status 500',
      { error: 'You are unauthorised', status: 500 },
    ],
    [['asc-key-refused'], 'an error with status 403', { error: 'No.', status: 403 }],
    [['asc-unreachable'], 'an outage', { error: 'Timed out', status: 502 }],
  ])('returns the problem ids %j for %s', (ids, _, ascStatus) => {
    expect(checkHealth({ iosCreds: signing, ascStatus }).ids).toEqual(ids)
  })

  test('reports a missing App Store Connect key only once if signing needs it too', () => {
    const iosCreds = { genError: { code: 'ASC_KEY_MISSING' } }
    expect(checkHealth({ iosCreds, ascStatus: { configured: false, hasKey: false } }).ids).toEqual(['asc-key-signing'])
  })

  test('truncates a long error message from Apple', () => {
    const ascStatus = { error: 'x'.repeat(500), status: 502 }
    const [problem] = checkHealth({ iosCreds: signing, ascStatus }).health.problems
    expect(problem?.detail).toHaveLength(300)
    expect(problem?.ask).toContain(`: ${'x'.repeat(200)}. What`)
  })
})

test('reports which health check failed, and still returns the results of the others', () => {
  const { ids, lines } = checkHealth({ ascStatus: {}, storeCreds: { android: { configured: true } } })
  expect(ids).toEqual([])
  expect(lines).toEqual([
    'App Store Connect — connected',
    'Google Play — connected',
    'Could not check iPhone signing right now.',
  ])
})

test('sorts problems by severity, and counts them for each tab', () => {
  const iosCreds = { ...signing, provisioningProfile: validFor(5), pushKey: { present: false }, ascKeyMismatch: true }
  const { ids, health } = checkHealth({ iosCreds, ascStatus: { configured: false }, storeCreds: {} })
  expect(ids).toEqual(['asc-key-mismatch', 'app-record', 'signing-expiring', 'push-key', 'play'])
  expect(healthCounts(health)).toEqual({ build: 0, publish: 5 })
  expect(healthCounts(checkHealth({ iosCreds: {} }).health)).toEqual({ build: 1, publish: 0 })
  expect(healthCounts(null)).toEqual({ build: 0, publish: 0 })
})
