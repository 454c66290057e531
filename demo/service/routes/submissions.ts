import type { App, Platform } from '../apps'
import { HttpError } from '../http-error'
import { getMissingAppMessage, isPlayConnected } from '../releases/platform-accounts'
import { createReleaseFormatters, isManuallyInstalled } from '../releases/records'
import { getSubmissionLog } from '../releases/stages'
import type { Build } from '../releases/work'
import { getLimit, type Route, type RouteRequest } from '../router'
import type { Service } from '../service'

const TRACKS = ['internal', 'alpha', 'beta', 'production']

/** API routes that submit finished builds to the App Store and Google Play. */
export function submissionRoutes({ accountsOf, apps, origin, releases }: Service): Route[] {
  const formatSubmission = createReleaseFormatters({ origin, releases }).submission
  /** Returns a request's submission. `openApp` checks the merchant's access; `apps.change` requires write access. */
  const getSubmission = ({ account, params }: RouteRequest, openApp = apps.open) => {
    const submission = releases.catchUp().submissions.find(({ id }) => id === params.submissionId)
    if (!submission) throw new HttpError(404, 'This submission does not exist.', 'SUBMISSION_NOT_FOUND')
    openApp(account, submission.appId)
    return submission
  }

  const assertSendable = (build: Build, platform: unknown) => {
    if (releases.state(build).status !== 'SUCCESS' || build.platform !== platform) {
      throw new HttpError(400, 'Only a finished build of this platform can be sent.', 'BUILD_NOT_SENDABLE')
    }
    if (isManuallyInstalled(build)) {
      throw new HttpError(400, 'This build is to be installed by hand. Google Play takes none.', 'BUILD_NOT_SENDABLE')
    }
    if (releases.isSending(build)) {
      throw new HttpError(409, 'A build of this app is already on its way to that store.', 'SUBMISSION_IN_PROGRESS')
    }
  }

  const assertAccountConnected = (app: App, platform: Platform) => {
    const accounts = accountsOf(app).value
    if (platform === 'ANDROID') {
      if (isPlayConnected(accounts)) return
      throw new HttpError(400, 'Connect Google Play first.', 'PLAY_NOT_CONNECTED')
    }
    if (!accounts.apple.keyId) throw new HttpError(400, 'Add your App Store Connect key first.', 'ASC_KEY_MISSING')
    if (!accounts.apple.record) throw new HttpError(400, getMissingAppMessage(app), 'APP_RECORD_MISSING')
  }

  return [
    {
      method: 'GET',
      path: '/api/submissions/app/:appId',
      run: ({ account, params, query }) => {
        const app = apps.open(account, params.appId)
        return { data: releases.submissions(app.id).slice(0, getLimit(query)).map(formatSubmission) }
      },
    },
    {
      method: 'POST',
      path: '/api/submissions/trigger',
      run: ({ account, json }) => {
        const build = releases.catchUp().builds.find(({ id }) => id === json.buildId)
        if (!build) throw new HttpError(404, 'This build does not exist.', 'BUILD_NOT_FOUND')
        const app = apps.change(account, build.appId)
        assertSendable(build, json.platform)
        assertAccountConnected(app, build.platform)
        if (build.platform === 'IOS') return { data: formatSubmission(releases.submit(build, null)) }
        const track = String(json.trackName ?? 'internal')
        if (!TRACKS.includes(track)) throw new HttpError(400, 'There is no such track.', 'UNKNOWN_TRACK')
        return { data: formatSubmission(releases.submit(build, track)) }
      },
    },
    {
      method: 'GET',
      path: '/api/submissions/:submissionId',
      run: (call) => ({ data: formatSubmission(getSubmission(call)) }),
    },
    {
      method: 'POST',
      path: '/api/submissions/:submissionId/cancel',
      run: (call) => {
        const submission = getSubmission(call, apps.change)
        if (releases.state(submission).status !== 'QUEUED') {
          throw new HttpError(409, 'Only a queued submission can be cancelled.', 'NOT_CANCELLABLE')
        }
        releases.cancel(submission)
        return { data: formatSubmission(submission) }
      },
    },
    {
      method: 'GET',
      path: '/api/submissions/:submissionId/eas-logs',
      run: (call) => {
        const submission = getSubmission(call)
        const state = releases.state(submission)
        const logs = getSubmissionLog(state, submission.failure)
        return {
          data: {
            available: state.status !== 'CANCELLED',
            logs: logs.join('\n'),
            message: logs.length > 0 ? null : 'Not started yet.',
            expoLogsUrl: `${origin}/expo/submissions/${submission.id}`,
          },
        }
      },
    },
  ]
}
