import { expect, test } from 'vitest'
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

test('selects iPhone by default, unless only Android has an uploaded build', () => {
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

test.each<[string, string, JsonRecord]>([
  ['without a blocker', 'ok: Ready to test', {}],
  ['that can’t be installed for an unknown reason', 'bad: Cannot be installed', { installable: false }],
  [
    'whose blocker has the unknown code “toString”',
    'bad: Cannot be installed, fixable',
    { blocker: { code: 'toString', fixable: true } },
  ],
  ['that Apple is still processing', 'busy: Apple is processing it', { blocker: { code: 'BETA_PROCESSING' } }],
  [
    'without an export compliance answer',
    'warn: Waiting for an answer, fixable',
    { blocker: { code: 'MISSING_EXPORT_COMPLIANCE', fixable: false } },
  ],
  ['that has expired', 'muted: Expired', { blocker: { code: 'EXPIRED', fixable: true } }],
])('a TestFlight build %s is shown as “%s”', (_, expected, build) => {
  const { tone, text, fixable } = testFlightBuildState(build)
  expect(`${tone}: ${text}${fixable ? ', fixable' : ''}`).toBe(expected)
})

test('returns the newest TestFlight build that testers can install, otherwise the newest of all', () => {
  const [old, blocked, good] = [{ installable: true, expired: true }, { installable: false }, { installable: true }]
  expect(latestTestFlightBuild([old, blocked, good])).toBe(good)
  expect(latestTestFlightBuild([blocked, old])).toBe(blocked)
  expect(latestTestFlightBuild(undefined)).toBeNull()
})

test.each([
  ['needs an email address', ' ', undefined, 'Enter an email address.'],
  [
    'needs an address whose top-level domain has at least two letters',
    'mira@shop.e',
    undefined,
    'That email address does not look right.',
  ],
  ['can go to an address of 254 characters', `${'m'.repeat(243)}@shop.store`, undefined, null],
  [
    'can’t go to an address of 255 characters',
    `${'m'.repeat(244)}@shop.store`,
    undefined,
    'That email address does not look right.',
  ],
  ['can’t have a last name of 61 characters', 'new@shop.store', 'x'.repeat(61), 'Names can be at most 60 characters.'],
  [
    'can’t go to an existing tester, whatever the case of the address',
    ' ADA@shop.store ',
    undefined,
    'This person is already a tester of this app.',
  ],
])('an invitation %s', (_, email, lastName, problem) => {
  const error = testerError({ email, lastName }, [{ email: 'ada@Shop.store ' }, {}])
  expect(error).toBe(problem)
})

test('accepts only tester group names of 1 to 100 characters', () => {
  expect(groupNameError('x'.repeat(100))).toBeNull()
  expect(groupNameError('x'.repeat(101))).not.toBeNull()
  expect(groupNameError('  ')).not.toBeNull()
})

test('a Google Play track shows its most urgent known review state, otherwise its rollout status', () => {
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
  const shown = (track: string) => `${playTrackName(track)}: ${playReleaseState(track, journey).text}`
  expect(['alpha', 'internal', 'our-friends'].map(shown)).toEqual([
    'Closed testing: In review at Google',
    'Internal testing: Rolling out',
    'Closed testing: On this track',
  ])
})

test('a closed test is required until it is done or the app is live, unless the account is exempt', () => {
  const journey = { steps: [{ id: 'closed_test', status: 'todo' }] }
  expect(closedTestRelevant(null, journey)).toBe(true)
  expect(closedTestRelevant('exempt', journey)).toBe(false)
  expect(closedTestRelevant('personal', { ...journey, release: { live: true } })).toBe(false)
  expect(closedTestRelevant('personal', { steps: [{ id: 'closed_test', status: 'done' }] })).toBe(false)
  expect(closedTestRelevant('personal', {})).toBe(false)
})
