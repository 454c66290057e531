import { afterEach, expect, test, vi } from 'vitest'
import { ago, destinationOf, mergeNotifications, readNotification, tone } from './notification-rules'

afterEach(() => {
  vi.useRealTimers()
})

const record = (id: string, overrides: object = {}) => {
  const read = readNotification({ id, title: id, createdAt: '2026-01-01T00:00:00Z', ...overrides })
  if (!read) throw new Error('not a notification')
  return read
}

test('rejects a notification without a valid id and title, and fills in defaults for other fields', () => {
  const entries = [null, [], { id: 1, title: 'x' }, { id: 'a' }, { id: 'a', title: 'A', isRead: 'yes', buildId: '' }]
  expect(entries.map(readNotification)).toEqual([
    null,
    null,
    null,
    null,
    { id: 'a', type: '', title: 'A', message: '', isRead: false, createdAt: expect.stringMatching(/^\d{4}-.*Z$/) },
  ])
})

test('merges notifications, keeping the 50 newest and the newer copy of each duplicate', () => {
  const old = record('old', { createdAt: '2025-01-01T00:00:00Z' })
  const merged = mergeNotifications([old, record('a')], [record('a', { isRead: true }), record('b')])
  expect(merged.map(({ id, isRead }) => `${id} ${isRead}`)).toEqual(['a true', 'b false', 'old false'])
  const newRecords = Array.from({ length: 60 }, (_, index) => record(`n${index}`))
  expect(mergeNotifications([old], newRecords)).toEqual(newRecords.slice(0, 50))
})

test.each([
  ['OTA_PUBLISHED', {}, 'updates', 'good'],
  ['SUBMISSION_REJECTED', { otaUpdateId: 'u' }, 'updates', 'neutral'],
  ['SUBMISSION_FAILED', { buildId: 'b' }, 'deploy', 'bad'],
  ['PLAY_RECONNECT_REQUIRED', {}, 'deploy', 'bad'],
  ['STORE_CREATED', { buildId: 'b' }, 'builds', 'good'],
  ['SUBSCRIPTION_PAST_DUE', {}, null, 'bad'],
])('a notification of type %s with the ids %j has the tab “%s” and the tone “%s”', (type, ids, tab, expectedTone) => {
  expect([destinationOf(record('a', { type, ...ids })), tone(type)]).toEqual([tab, expectedTone])
})

test.each([
  [59, 'just now'],
  [90, '2 min ago'],
  [89 * 60, '1 hour ago'],
  [36 * 3_600, '2 days ago'],
  [40 * 86_400, '40 days ago'],
])('shows a notification from %i seconds ago as “%s”', (seconds, expected) => {
  vi.useFakeTimers({ now: 1e12 })
  expect(ago(new Date(1e12 - seconds * 1000).toISOString())).toBe(expected)
})
