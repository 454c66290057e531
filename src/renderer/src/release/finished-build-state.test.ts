import { expect, test } from 'vitest'
import { parseBuild } from '../builds/build-record'
import { getFinishedBuildState } from './finished-build-state'
import { parseSubmissionRecord } from './submissions'

const live = [{ state: 'READY_FOR_SALE', version: '1.10.0', build: '12' }]
const sent = (status: string, trackName?: string) => [
  parseSubmissionRecord({ buildId: 'sent', status, trackName, build: { versionName: '1.10.0', versionCode: 12 } }),
]
const apple = (status: string) => sent(status).map((submission) => ({ ...submission, platform: 'IOS' as const }))
const google = (status: string, trackName = 'production') => sent(status, trackName)

test.each([
  ['live', 'the iPhone build in the App Store', 'IOS', 'sent', '1.10.0', 12, [], live],
  ['replaced', 'an iPhone build older than the live version', 'IOS', 'b', '1.9.0', 14, [], live],
  [null, 'an iPhone build newer than the live version', 'IOS', 'b', '1.10.1', 1, [], live],
  ['sent', 'a submitted iPhone build', 'IOS', 'sent', '1.11.0', 13, apple('SUBMITTED'), live],
  [null, 'a rejected iPhone build', 'IOS', 'sent', '1.11.0', 13, apple('REJECTED'), live],
  ['live', 'an approved Android build', 'ANDROID', 'sent', '1.10.0', 12, google('APPROVED'), null],
  ['replaced', 'an Android build older than the live one', 'ANDROID', 'b', '1.10.0', 9, google('APPROVED'), null],
  [null, 'an Android build for testers only', 'ANDROID', 'sent', '1.10.0', 12, google('APPROVED', 'internal'), null],
  ['sent', 'a submitted Android build', 'ANDROID', 'sent', '1.10.0', 12, google('SUBMITTED'), null],
  [null, 'a rejected Android build', 'ANDROID', 'sent', '1.10.0', 12, google('REJECTED'), null],
  [null, 'an Android build without loaded submissions', 'ANDROID', 'sent', '1.10.0', 12, null, null],
] as const)(
  'returns the state %j for %s',
  (expected, _, platform, id, versionName, versionCode, submissions, versions) => {
    expect(getFinishedBuildState(parseBuild({ id, platform, versionName, versionCode }), submissions, versions)).toBe(
      expected,
    )
  },
)
