import { expect, test } from 'vitest'
import type { Submission } from '#window/release'
import type { AppleAppVersion } from '#window/status'
import { parseBuild } from '../../builds/build-record'
import { storeVersionText, versionOf } from './platform-states'
import { defaultTrack, getFinishedBuilds, summarize } from './release-summary'

const MONDAY = '2026-03-02T10:00:00Z'
const TUESDAY = '2026-03-03T10:00:00Z'
const SUNDAY = '2026-03-01T10:00:00Z'

const build = (id: string, overrides: object = {}) =>
  parseBuild({ id, platform: 'ANDROID', status: 'SUCCESS', versionName: '1.4.0', versionCode: 37, ...overrides })

const submission = (status: string, trackName: string | null, triggeredAt: string, buildId = 'b'): Submission => ({
  id: `${status} ${triggeredAt}`,
  buildId,
  platform: 'ANDROID',
  status,
  trackName,
  triggeredAt,
  completedAt: null,
  errorMessage: null,
  build: { versionName: `${trackName} ${triggeredAt.slice(8, 10)}`, versionCode: '' },
})

const nameOf = (version: object | null) => version && Object.values(version)[0]
const getPlayVersions = (submissions: Submission[], isLive: boolean) => {
  const { live, pending } = summarize({ platform: 'ANDROID', builds: [], submissions, playLive: isLive })
  return [nameOf(live), nameOf(pending)]
}

test.each([
  [
    'a version sent to production is live',
    [submission('SUBMITTED', 'production', MONDAY)],
    false,
    ['production 02', null],
  ],
  [
    'a test release is pending if it is newer than the live version',
    [submission('APPROVED', 'production', MONDAY), submission('SUBMITTED', 'internal', TUESDAY)],
    true,
    ['production 02', 'internal 03'],
  ],
  [
    'a test release isn’t pending if it is older than the live version',
    [submission('APPROVED', 'production', MONDAY), submission('SUBMITTED', 'internal', SUNDAY)],
    true,
    ['production 02', null],
  ],
  [
    'a test release isn’t pending if it is as old as the live version',
    [submission('APPROVED', 'production', MONDAY), submission('SUBMITTED', 'internal', MONDAY)],
    true,
    ['production 02', null],
  ],
  [
    'a release without a track counts as a test release',
    [submission('SUBMITTED', 'production', SUNDAY), submission('APPROVED', null, MONDAY)],
    false,
    ['production 01', 'null 02'],
  ],
  ['a released app is live even if none of its submissions went to production', [], true, ['', null]],
])('on Google Play, %s', (_, submissions, isLive, expected) => {
  expect(getPlayVersions(submissions, isLive)).toEqual(expected)
})

test('on the App Store, finds the live version and the one in review', () => {
  const ascVersions: AppleAppVersion[] = [
    { state: 'IN_REVIEW', version: '1.3', build: '9' },
    { state: 'READY_FOR_SALE', version: '1.2', build: '7' },
  ]
  const summary = { platform: 'IOS', builds: [], submissions: [] } as const
  expect(summarize({ ...summary, ascVersions })).toMatchObject({
    live: { version: '1.2' },
    pending: { version: '1.3' },
  })
  expect(summarize(summary)).toMatchObject({ live: null, pending: null })
})

test.each([
  [
    'counts as sent even if a later submission of it failed',
    [submission('FAILED', 'internal', TUESDAY), submission('SUBMITTED', 'internal', MONDAY)],
    'sent',
  ],
  [
    'counts as being sent while any of its submissions is queued',
    [submission('SUBMITTED', 'internal', MONDAY), submission('QUEUED', 'internal', SUNDAY)],
    'sending',
  ],
  ['counts as failed if its only submission was cancelled', [submission('CANCELLED', 'internal', MONDAY)], 'failed'],
  [
    'counts as not sent if only another build was submitted',
    [submission('SUBMITTED', 'internal', MONDAY, 'another')],
    'none',
  ],
  ['has an unknown status if the submissions couldn’t be loaded', null, 'unknown'],
])('the newest build %s', (_, submissions, kind) => {
  expect(summarize({ platform: 'ANDROID', builds: [build('b')], submissions, playLive: false }).latestSent.kind).toBe(
    kind,
  )
})

test('the default Google Play track is the last one with a successful submission, or internal testing if there is none', () => {
  const submissions = [
    submission('FAILED', 'production', TUESDAY),
    submission('SUBMITTED', null, MONDAY),
    submission('SUBMITTED', 'alpha', SUNDAY),
  ]
  expect([defaultTrack(submissions), defaultTrack([])]).toEqual(['alpha', 'internal'])
})

test('lists the finished builds for a platform, newest first', () => {
  const builds = [
    build('old', { completedAt: SUNDAY }),
    build('running', { status: 'BUILDING', createdAt: TUESDAY }),
    build('iphone', { platform: 'IOS', completedAt: TUESDAY }),
    build('started', { createdAt: MONDAY }),
    build('same moment', { completedAt: MONDAY }),
    build('timeless'),
  ]
  expect(getFinishedBuilds(builds, 'ANDROID').map(({ id }) => id)).toEqual([
    'started',
    'same moment',
    'old',
    'timeless',
  ])
})

test('formats an app version with its build number if it has one, and a missing version as unknown', () => {
  expect([
    versionOf(build('1')),
    versionOf(build('2', { versionName: '2.0', versionCode: 0 })),
    versionOf(build('3', { versionName: null })),
    storeVersionText({ version: '1.2', build: '7' }),
    storeVersionText({ version: '', build: '7' }),
  ]).toEqual(['v1.4.0 (37)', 'v2.0', 'Unknown version', 'v1.2 (7)', 'Version not known'])
})
