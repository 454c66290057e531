import { expect, test } from 'vitest'
import { tr } from '#i18n/translate'
import type { JsonRecord } from '#shared/records'
import {
  closedTestRelevant,
  defaultPlatform,
  groupNameError,
  latestTestFlightBuild,
  playReleaseState,
  playTrackName,
  testerError,
  testFlightBuildState,
} from './testing-rules'

test('selects the platform with an upload by default, iPhone first', () => {
  const platforms = [
    [true, true],
    [null, true],
    [false, null],
  ] as const
  expect(platforms.map(([ios, android]) => defaultPlatform({ ios, android, any: null }))).toEqual([
    'ios',
    'android',
    'ios',
  ])
})

test.each<[JsonRecord, string]>([
  [{}, 'ok: Ready to test'],
  [{ installable: false }, 'bad: Cannot be installed'],
  [{ blocker: { code: 'toString', fixable: true } }, 'bad: Cannot be installed, fixable'],
  [{ blocker: { code: 'BETA_PROCESSING' } }, 'busy: Apple is processing it'],
  [{ blocker: { code: 'MISSING_EXPORT_COMPLIANCE', fixable: false } }, 'warn: Waiting for an answer, fixable'],
  [{ blocker: { code: 'EXPIRED', fixable: true } }, 'muted: Expired'],
])('shows the state of the TestFlight build %j as “%s”', (build, expected) => {
  const { tone, text, fixable } = testFlightBuildState(build)
  expect(`${tone}: ${tr(text)}${fixable ? ', fixable' : ''}`).toBe(expected)
})

test('the latest TestFlight build is the first that testers can install, else the first', () => {
  const [old, blocked, good] = [{ installable: true, expired: true }, { installable: false }, { installable: true }]
  expect(latestTestFlightBuild([old, blocked, good])).toBe(good)
  expect(latestTestFlightBuild([blocked, old])).toBe(blocked)
  expect(latestTestFlightBuild(undefined)).toBeNull()
})

test.each([
  [' ', undefined, 'Enter an email address.'],
  ['mira@shop.e', undefined, 'That email address does not look right.'],
  [`${'m'.repeat(243)}@shop.store`, undefined, null],
  [`${'m'.repeat(244)}@shop.store`, undefined, 'That email address does not look right.'],
  ['new@shop.store', 'x'.repeat(61), 'Names can be at most 60 characters.'],
  [' ADA@shop.store ', undefined, 'This person is already a tester of this app.'],
])('validates an invitation to %j', (email, lastName, problem) => {
  const error = testerError({ email, lastName }, [{ email: 'ada@Shop.store ' }, {}])
  expect(error && tr(error)).toBe(problem)
})

test('a group name has 1 to 100 characters', () => {
  expect(groupNameError('x'.repeat(100))).toBeNull()
  expect(groupNameError('x'.repeat(101))).not.toBeNull()
  expect(groupNameError('  ')).not.toBeNull()
})

test('a Google Play track shows its most pressing review state, else its own status', () => {
  const stateOf = (state: string) => `RELEASE_LIFECYCLE_STATE_${state}`
  const journey = {
    release: {
      states: [
        { track: 'alpha', state: stateOf('PUBLISHED') },
        { track: 'alpha', state: stateOf('IN_REVIEW') },
        { track: 'beta', state: stateOf('NOT_APPROVED') },
        { track: 'internal', state: 'new to us' },
      ],
      testingTracks: [{ track: 'internal', status: 'inProgress' }],
    },
  }
  const shown = (track: string) => `${tr(playTrackName(track))}: ${tr(playReleaseState(track, journey).text)}`
  expect(['alpha', 'internal', 'our-friends'].map(shown)).toEqual([
    'Closed testing: In review at Google',
    'Internal testing: Rolling out',
    'Closed testing: On this track',
  ])
})

test('the closed test matters until it is done, the app is live or the account is exempt', () => {
  const journey = { steps: [{ id: 'closed_test', status: 'todo' }] }
  expect(closedTestRelevant(null, journey)).toBe(true)
  expect(closedTestRelevant('exempt', journey)).toBe(false)
  expect(closedTestRelevant('personal', { ...journey, release: { live: true } })).toBe(false)
  expect(closedTestRelevant('personal', { steps: [{ id: 'closed_test', status: 'done' }] })).toBe(false)
  expect(closedTestRelevant('personal', {})).toBe(false)
})
