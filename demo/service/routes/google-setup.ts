import type { App } from '../apps'
import { HttpError } from '../http-error'
import { isPlayConnected, type PlatformAccounts } from '../releases/platform-accounts'
import {
  getUploadedBuilds,
  isLiveOnGooglePlay,
  keepNewestPerName,
  type UploadedBuild,
} from '../releases/uploaded-builds'
import type { Route, RouteRequest } from '../router'
import type { Service } from '../service'
import { HARBOUR_ROAST } from '../stores'

/** API routes for the setup of Google Play: the connection, and the steps up to the first release. */
export function googleSetupRoutes(service: Service): Route[] {
  const { accountsOf, apps, origin } = service
  const getEditableApp = ({ account, params }: RouteRequest) => {
    const app = apps.change(account, params.appId)
    return { app, accounts: accountsOf(app) }
  }

  return [
    {
      method: 'GET',
      path: '/api/apps/:appId/play-connect',
      run: (call) => {
        const { app } = getEditableApp(call)
        if (!hasGoogleSignIn(app)) {
          throw new HttpError(403, 'The Google sign-in is not available for this store yet.', 'OAUTH_UNAVAILABLE')
        }
        return { data: { url: `${origin}/play-connect/${app.id}` } }
      },
    },
    {
      method: 'DELETE',
      path: '/api/apps/:appId/play-connect',
      run: (call) => {
        const { accounts } = getEditableApp(call)
        accounts.value.google.account = null
        accounts.save()
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/android-signing',
      run: (call) => {
        const { accounts } = getEditableApp(call)
        accounts.value.google.signingKey = true
        accounts.save()
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/play-journey/confirm',
      run: (call) => {
        const { accounts } = getEditableApp(call)
        const { google } = accounts.value
        const stepId = String(call.json.stepId)
        google.confirmed = google.confirmed.filter((id) => id !== stepId)
        if (call.json.done === true) google.confirmed.push(stepId)
        accounts.save()
      },
    },
    {
      method: 'GET',
      path: '/api/apps/:appId/play-journey',
      run: ({ account, params }) => {
        const app = apps.open(account, params.appId)
        const accounts = accountsOf(app).value
        const connected = isPlayConnected(accounts)
        const uploads = getUploadedBuilds(service, app.id, 'ANDROID')
        const newestUploads = keepNewestPerName(uploads, trackOf)
        const isLive = isLiveOnGooglePlay(uploads)
        const steps = getPlaySteps(accounts, uploads)
        return {
          data: {
            connected,
            unavailable: false,
            oauthAvailable: hasGoogleSignIn(app),
            packageName: app.androidPackageName,
            steps,
            release: connected && {
              live: isLive,
              storeUrl: isLive ? `${origin}/google-play/store/apps/details?id=${app.androidPackageName}` : null,
              testingTracks: newestUploads
                .filter((upload) => trackOf(upload) !== 'production')
                .map((upload) => ({
                  track: trackOf(upload),
                  status: 'completed',
                  versionCodes: [upload.build.versionCode],
                })),
              states: newestUploads.map((upload) => ({
                track: trackOf(upload),
                state: `RELEASE_LIFECYCLE_STATE_${REVIEW_STATES[upload.review]}`,
              })),
            },
            summary: {
              firstReleaseDone: isLive,
              needsYou: steps.filter(({ owner, status }) => owner !== 'us' && status !== 'done').length,
              publishLabel: isLive ? 'New versions go out as soon as Google has looked at them.' : null,
            },
          },
        }
      },
    },
  ]
}

/** Returns the steps up to the first release, each with its status and whether the merchant has confirmed it. */
function getPlaySteps(accounts: PlatformAccounts, uploads: UploadedBuild[]) {
  const { google } = accounts
  const hasUploads = uploads.length > 0
  const isLive = isLiveOnGooglePlay(uploads)
  // The steps that the service can check itself. For all others, the merchant's confirmation counts.
  const detectedSteps: Record<string, boolean> = {
    connect: isPlayConnected(accounts),
    signing: google.signingKey || hasUploads,
    first_upload: hasUploads,
  }
  // Google only accepts builds of existing apps, so an uploaded build proves that the app exists.
  if (hasUploads) detectedSteps.app_record = true

  return PLAY_STEPS.map((step) => {
    const confirmedByMerchant = google.confirmed.includes(step.id)
    // All steps of a live app are done, even if the merchant has just reconnected it and confirmed none of them.
    const isDone = detectedSteps[step.id] ?? (isLive || confirmedByMerchant)
    const status = isDone ? 'done' : 'todo'
    return { ...step, status, confirmedByMerchant, ...(step.id === 'connect' && { account: google.account }) }
  })
}

/**
 * Whether the store can be connected with a Google sign-in. This feature is rolled out store by store, so Harbour Roast
 * still needs the key of a service account.
 */
const hasGoogleSignIn = ({ storeId }: App) => storeId !== HARBOUR_ROAST

const trackOf = ({ submission }: UploadedBuild) => submission.trackName ?? 'internal'

const REVIEW_STATES = {
  WAITING: 'IN_REVIEW',
  IN_REVIEW: 'IN_REVIEW',
  APPROVED: 'PUBLISHED',
  REJECTED: 'NOT_APPROVED',
} satisfies Record<UploadedBuild['review'], string>

const PLAY_STEPS = [
  { id: 'connect', title: 'Connect Google Play', owner: 'merchant_once', verifiable: true },
  { id: 'signing', title: 'Make the signing key', owner: 'us', verifiable: true },
  {
    id: 'app_record',
    title: 'Create the app in Play Console',
    owner: 'merchant_once',
    verifiable: false,
    detail: 'Google lets only you do this: press “Create app” and give its name.',
  },
  {
    id: 'first_upload',
    title: 'Upload the first build',
    owner: 'merchant_once',
    verifiable: true,
    detail: 'Under “Send a build” above, send a finished build to the internal test, and this is done.',
  },
  { id: 'listing', title: 'Write the store listing', owner: 'merchant_once', verifiable: false },
  {
    id: 'declarations',
    title: 'Answer Google’s questions about content',
    owner: 'google_requires',
    verifiable: false,
    items: ['Privacy policy', 'Ads', 'Content rating', 'Target audience', 'Data safety'],
  },
  {
    id: 'closed_test',
    title: 'Run a closed test',
    owner: 'google_requires',
    verifiable: false,
    detail: 'Invite at least 12 people to a closed track, and let them try your app for 14 days.',
  },
]
