import { expect, test } from 'vitest'
import { parseBuild } from '../builds/build-record'
import { getFinishedBuildState } from './finished-build-state'
import { parseSubmissionRecord } from './submissions'

const live = [{ state: 'READY_FOR_SALE', version: '1.10.0', build: '12' }]
const sent = (status: string, trackName?: string) => [
  parseSubmissionRecord({ buildId: 'sent', status, trackName, build: { versionName: '1.10.0', versionCode: 12 } }),
]
const apple = (status: string) => sent(status).map((submission) => ({ ...submission, platform: 'IOS' as const }))

test.each([
  ['IOS', 'sent', '1.10.0', 12, [], live, 'live'],
  ['IOS', 'b', '1.9.0', 14, [], live, 'replaced'],
  ['IOS', 'b', '1.10.1', 1, [], live, null],
  ['IOS', 'sent', '1.11.0', 13, apple('SUBMITTED'), live, 'sent'],
  ['IOS', 'sent', '1.11.0', 13, apple('REJECTED'), live, null],
  ['ANDROID', 'sent', '1.10.0', 12, sent('APPROVED', 'production'), null, 'live'],
  ['ANDROID', 'b', '1.10.0', 9, sent('APPROVED', 'production'), null, 'replaced'],
  ['ANDROID', 'sent', '1.10.0', 12, sent('APPROVED', 'internal'), null, null],
  ['ANDROID', 'sent', '1.10.0', 12, sent('SUBMITTED', 'production'), null, 'sent'],
  ['ANDROID', 'sent', '1.10.0', 12, sent('REJECTED', 'production'), null, null],
  ['ANDROID', 'sent', '1.10.0', 12, null, null, null],
] as const)(
  '%s build %s, %s (%i): with submissions %j and live versions %j it is %s',
  (platform, id, versionName, versionCode, submissions, versions, expected) => {
    expect(getFinishedBuildState(parseBuild({ id, platform, versionName, versionCode }), submissions, versions)).toBe(
      expected,
    )
  },
)
