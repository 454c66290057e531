/*
 * Follows an app on its way into the App Store and Google Play. Nearly all handlers work on one
 * accounts record per app, with an `apple` and a `google` half, and each change has to be saved
 * explicitly. Nothing runs in the background: a slow step is stored as a start time, and later
 * requests compare that time with `now()`. Signing is therefore made by a request that comes after
 * the wait, and the state of an upload is worked out from its age. Submissions and builds are read
 * from `releases` and not changed here.
 */
import { MERCHANT } from '../accounts'
import type { App } from '../apps'
import { approvalPage, connectedPage } from '../pages/plain-pages'
import { Refusal } from '../refusal'
import type { Submission } from '../releases/releases'
import { makeSigning, ownCertificate } from '../releases/store-accounts'
import type { Call, Route } from '../router'
import type { Service } from '../service'
import { HARBOUR_ROAST } from '../stores'

/**
 * After a day, an unanswered question about encryption no longer blocks a build.
 */
const DAY_MS = 86_400_000
/**
 * Used twice: as the wait until requested signing is made, and as the time for which a new upload
 * counts as processing.
 */
const SIGNING_MS = 20_000
/**
 * Length of one review phase. An upload goes through two of them, waiting and in review, before it
 * is on sale.
 */
const REVIEW_MS = 60_000

/** The app's accounts at Apple and Google: keys, signing, and how far it has come in each store. */
export function storeSetupRoutes({ accountsOf, apps, now, origin, releases }: Service): Route[] {
  const appOf = ({ account, params }: Call) => apps.open(account, params.appId)
  // Returns the app together with its accounts, opened for a change. The caller edits
  // `accounts.value` and has to call `save` itself.
  const changeable = ({ account, params }: Call) => {
    const app = apps.change(account, params.appId)
    return { app, accounts: accountsOf(app) }
  }

  /** Signing that was asked for is there after a while. */
  const signingOf = (call: Call) => {
    const accounts = accountsOf(appOf(call))
    const { apple } = accounts.value
    // A read completes the work here: a request after the wait makes the signing and saves it. At
    // exactly 20 seconds it is still pending.
    if (apple.signingAskedAt && now() - Date.parse(apple.signingAskedAt) > SIGNING_MS) {
      makeSigning(apple, now())
      accounts.save()
    }
    return apple
  }

  // Collects the uploads of one platform that have reached the store, each with its build and its
  // age in milliseconds. `build` is undefined if no build has the submission's ID, which is why
  // readers use `build?.`.
  const sent = (appId: string, platform: Submission['platform']) =>
    releases
      .submissions(appId)
      .filter((entry) => entry.platform === platform && releases.state(entry).status === 'SUBMITTED')
      .map((submission) => ({
        submission,
        build: releases.builds(appId).find(({ id }) => id === submission.buildId),
        age: now() - Date.parse(releases.state(submission).completedAt ?? ''),
      }))

  return [
    {
      method: 'GET',
      path: '/api/apps/:appId/ios-credentials',
      run: (call) => {
        // Goes through `signingOf`, so signing that has become due is made before the fields are
        // read.
        const apple = signingOf(call)
        const { keyId, profileExpiresAt, pushKey, signingAskedAt, signingError } = apple
        // Null means that there is nothing, which is neither present nor expired. A date in the
        // past gives both present and expired.
        const held = (until: string | null) => ({
          present: until !== null,
          expired: until !== null && Date.parse(until) < now(),
          expiresAt: until,
        })
        // A missing certificate becomes null through `?? null`, the form that `held` expects.
        // `available`, `missingCapabilities` and `ascKeyMismatch` have the same value for every
        // app.
        return {
          data: {
            connected: accountsOf(appOf(call)).value.expoAccount !== null,
            available: true,
            generating: signingAskedAt !== null,
            genError: signingError,
            distributionCertificate: held(ownCertificate(apple)?.expiresAt ?? null),
            provisioningProfile: held(profileExpiresAt),
            missingCapabilities: [],
            ascKeyStored: keyId !== null,
            pushKey: { present: pushKey },
            ascKeyMismatch: false,
          },
        }
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/ios-credentials/generate',
      run: (call) => {
        const { accounts } = changeable(call)
        const { apple } = accounts.value
        // Signing depends on the key, so nothing is recorded without one.
        if (!apple.keyId) throw new Refusal(400, 'Add your App Store Connect key first.', 'ASC_KEY_MISSING')
        // Stores just the time of the request; `signingOf` makes the signing later. Asking again
        // restarts the wait.
        apple.signingAskedAt = new Date(now()).toISOString()
        apple.signingError = null
        accounts.save()
        return { data: { generating: true } }
      },
    },
    {
      method: 'GET',
      path: '/api/apps/:appId/ios-credentials/certificates',
      // Also reads through `signingOf`, so this list can be the request that completes the
      // signing.
      run: (call) => ({ data: { certificates: signingOf(call).certificates } }),
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/ios-credentials/certificates/revoke',
      run: (call) => {
        const { accounts } = changeable(call)
        // Anything but a list counts as empty and revokes nothing.
        const ids = Array.isArray(call.json.certificateIds) ? call.json.certificateIds : []
        const { apple } = accounts.value
        // Worked out before the list is filtered, and from the certificates that exist: asking for
        // `a` and `x` when there is only `a` returns just `a`.
        const revoked = apple.certificates.filter(({ id }) => ids.includes(id)).map(({ id }) => id)
        apple.certificates = apple.certificates.filter(({ id }) => !revoked.includes(id))
        accounts.save()
        return { data: { revoked } }
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/push-key/generate',
      run: (call) => {
        const { accounts } = changeable(call)
        accounts.value.apple.pushKey = true
        accounts.save()
      },
    },
    {
      method: 'PUT',
      path: '/api/apps/:appId/asc-credentials',
      run: (call) => {
        const { accounts } = changeable(call)
        const { apple } = accounts.value
        const { appleId, ascApiKeyId, ascApiKeyP8 } = call.json
        if (typeof appleId === 'string') apple.appleId = appleId
        // Without a key ID this part is skipped, so the Apple ID can be saved alone.
        if (ascApiKeyId !== undefined) {
          // Looks for the marker text of a private key. A missing file becomes the text
          // `undefined` and is refused as well. The contents of the key are not stored.
          if (!String(ascApiKeyP8).includes('PRIVATE KEY')) {
            throw new Refusal(400, 'That file is not an App Store Connect key.', 'ASC_KEY_INVALID')
          }
          // A revoked key is a normal answer with `verified: false`, not an error. It returns
          // before `keyId` is set, so the earlier key stays in place.
          if (String(ascApiKeyId).startsWith(REVOKED)) {
            return { data: { verified: false, error: 'Apple refused this key: it was revoked.', appRecordError: null } }
          }
          apple.keyId = String(ascApiKeyId)
          // Fills in an ID only if there is none, so one from this request or an earlier one wins.
          apple.appleId ??= '6480099999'
        }
        accounts.save()
        return { data: { verified: true, appRecordError: null } }
      },
    },
    {
      method: 'GET',
      path: '/api/apps/:appId/appstore-status',
      run: (call) => {
        const app = appOf(call)
        const { apple } = accountsOf(app).value
        // Both the key and the app ID are needed. The reason is given when just the app ID is
        // missing; without a key, `hasKey: false` says enough.
        if (!apple.keyId || !apple.appleId) {
          const reason = apple.keyId ? 'App Store Connect has no app for this bundle identifier yet.' : null
          return { configured: false, hasKey: apple.keyId !== null, reason }
        }
        const uploads = sent(app.id, 'IOS')
        // The version state follows from the age alone: an upload is waiting at 30 seconds, in
        // review at 90 and on sale from 120.
        return {
          configured: true,
          hasKey: true,
          appleId: apple.appleId,
          bundleId: app.iosBundleIdentifier,
          versions: uploads.map(({ build, age }) => ({
            state: age < REVIEW_MS ? 'WAITING_FOR_REVIEW' : age < 2 * REVIEW_MS ? 'IN_REVIEW' : 'READY_FOR_SALE',
            versionString: build?.versionName,
            buildNumber: String(build?.versionCode ?? ''),
          })),
          builds: uploads.map(({ build, submission, age }) => {
            // Processing comes first, even if the question has been answered. Then the question
            // blocks the build until it is answered or a day has passed. An unanswered build of
            // five minutes is therefore blocked, and an answered one has no code.
            const code =
              age < SIGNING_MS
                ? 'PROCESSING'
                : age < DAY_MS && !apple.answeredBuilds.includes(submission.buildId)
                  ? 'MISSING_EXPORT_COMPLIANCE'
                  : null
            // Without a code the build is installable and `blocker` is null. Processing is not
            // fixable, because the merchant can only wait for it.
            return {
              id: submission.buildId,
              versionName: build?.versionName,
              buildNumber: String(build?.versionCode ?? ''),
              uploadedDate: releases.state(submission).completedAt,
              installable: code === null,
              expired: false,
              blocker: code && { code, detail: BLOCKERS[code], fixable: code !== 'PROCESSING' },
            }
          }),
        }
      },
    },
    {
      method: 'GET',
      path: '/api/apps/:appId/store-credentials',
      run: (call) => {
        const { apple, google } = accountsOf(appOf(call)).value
        // Either way of connecting counts as configured: the Google sign-in or a service account.
        const { serviceAccountEmail } = google
        return {
          data: {
            ios: { configured: apple.keyId !== null },
            android: { configured: Boolean(google.account ?? serviceAccountEmail), serviceAccountEmail },
          },
        }
      },
    },
    {
      method: 'PUT',
      path: '/api/apps/:appId/store-credentials',
      run: (call) => {
        const { accounts } = changeable(call)
        // Any platform other than `IOS` is handled as Android below.
        if (call.json.platform === 'IOS') {
          const { appleId } = call.json
          // Takes digits only, at least six of them. A missing ID becomes the text `undefined` and
          // fails.
          if (!/^\d{6,}$/.test(String(appleId)))
            throw new Refusal(400, 'That is not an Apple App ID.', 'INVALID_APP_ID')
          accounts.value.apple.appleId = String(appleId)
          return accounts.save()
        }
        // Searches the text for the address instead of parsing it, so the key has to be sent as
        // text: an object would become `[object Object]` and be refused. Only the address is kept,
        // not the key.
        const email = /"client_email"\s*:\s*"([^"]+)"/.exec(String(call.json.serviceAccountJson))?.[1]
        if (!email) throw new Refusal(400, 'That file is not a service account key.', 'INVALID_KEY')
        accounts.value.google.serviceAccountEmail = email
        accounts.save()
      },
    },
    {
      method: 'GET',
      path: '/api/apps/:appId/play-connect',
      run: (call) => {
        const { app } = changeable(call)
        // Stores without the sign-in still connect by sending a service account key to
        // `store-credentials`.
        if (!hasGoogleSignIn(app)) {
          throw new Refusal(403, 'The Google sign-in is not available for this store yet.', 'OAUTH_UNAVAILABLE')
        }
        // Leads to the approval page below. The account is recorded when that page is submitted,
        // not here.
        return { data: { url: `${origin}/play-connect/${app.id}` } }
      },
    },
    {
      method: 'DELETE',
      path: '/api/apps/:appId/play-connect',
      run: (call) => {
        const { accounts } = changeable(call)
        // Removes the sign-in only. A service account saved earlier stays, and the app then still
        // counts as connected.
        accounts.value.google.account = null
        accounts.save()
      },
    },
    {
      method: 'GET',
      path: '/play-connect/:appId',
      run: ({ params }) =>
        approvalPage('Connect Google Play', 'Tessaly may upload builds of this app.', apps.find(params.appId).appName),
    },
    {
      method: 'POST',
      path: '/play-connect/:appId',
      run: ({ params }) => {
        const accounts = accountsOf(apps.find(params.appId))
        // This is the value that `play-journey` and `store-credentials` read as connected.
        accounts.value.google.account = MERCHANT.email
        accounts.save()
        return connectedPage('Google Play')
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/android-signing',
      run: (call) => {
        const { accounts } = changeable(call)
        // Completes the `signing` step of the Play journey.
        accounts.value.google.signingKey = true
        accounts.save()
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/play-journey/confirm',
      run: (call) => {
        const { accounts } = changeable(call)
        const { google } = accounts.value
        const stepId = String(call.json.stepId)
        // Removes the step before it may be added again, so confirming twice leaves one entry, and
        // any `done` other than true withdraws the confirmation.
        google.confirmed = google.confirmed.filter((id) => id !== stepId)
        if (call.json.done === true) google.confirmed.push(stepId)
        accounts.save()
      },
    },
    {
      method: 'GET',
      path: '/api/apps/:appId/play-journey',
      run: (call) => {
        const app = appOf(call)
        const { google } = accountsOf(app).value
        // The same rule as in `store-credentials`, so both routes agree on whether Google is
        // connected.
        const connected = Boolean(google.account ?? google.serviceAccountEmail)
        const uploads = sent(app.id, 'ANDROID')
        // One upload to the production track makes the app live, which also completes every step
        // below.
        const live = uploads.some(({ submission }) => submission.trackName === 'production')
        // An upload without a track counts as `internal`. Uploads to `production`, to `internal`
        // and without a track give two tracks, and the internal one then lists two version codes.
        const tracks = [...new Set(uploads.map(({ submission }) => submission.trackName ?? 'internal'))]
        // The keys are the IDs of steps that can be checked from the saved data. The others, such
        // as `listing`, have no entry and depend on the merchant's confirmation.
        const held = { connect: connected, signing: google.signingKey, first_upload: uploads.length > 0 }
        const steps = PLAY_STEPS.map(({ id, ...step }) => {
          const confirmedByMerchant = google.confirmed.includes(id)
          // The comparison with true turns a step without an entry into false.
          const done = live || confirmedByMerchant || (held as Record<string, boolean>)[id] === true
          return { id, ...step, status: done ? 'done' : 'todo', confirmedByMerchant }
        })
        // `release` is false and not an object while Google is not connected. `needsYou` leaves
        // out the service's own steps: with nothing done, 5 of the 7 steps are the merchant's.
        return {
          data: {
            connected,
            unavailable: false,
            oauthAvailable: hasGoogleSignIn(app),
            packageName: app.androidPackageName,
            steps,
            release: connected && {
              live,
              storeUrl: live ? `https://play.google.com/store/apps/details?id=${app.androidPackageName}` : null,
              testingTracks: tracks
                .filter((track) => track !== 'production')
                .map((track) => ({
                  track,
                  status: 'completed',
                  versionCodes: uploads
                    .filter(({ submission }) => (submission.trackName ?? 'internal') === track)
                    .map(({ build }) => build?.versionCode),
                })),
              states: tracks.map((track) => ({ track, state: 'RELEASE_LIFECYCLE_STATE_PUBLISHED' })),
            },
            summary: {
              firstReleaseDone: live,
              needsYou: steps.filter(({ owner, status }) => owner !== 'us' && status !== 'done').length,
              publishLabel: live ? 'New versions go out as soon as Google has looked at them.' : null,
            },
          },
        }
      },
    },
  ]
}

/** Google lets the service in step by step: this store still connects with the key of a service account. */
const hasGoogleSignIn = ({ storeId }: App) => storeId !== HARBOUR_ROAST

/** Apple refuses the keys whose id begins like this. */
const REVOKED = 'REVOKED'

/**
 * The keys are the codes that `appstore-status` gives to a build, so a new code there needs a text
 * here.
 */
const BLOCKERS = {
  PROCESSING: 'Apple is still reading the upload. This takes a few minutes.',
  MISSING_EXPORT_COMPLIANCE: 'Apple asks whether the app uses encryption of its own.',
}

/**
 * Sent in this order. An `id` links a step to its check in `play-journey` and to saved
 * confirmations, so renaming one loses both. `verifiable` is true for exactly the steps that have
 * such a check, and the owner `us` keeps a step out of the count of what the merchant has to do.
 */
const PLAY_STEPS = [
  { id: 'connect', title: 'Connect Google Play', owner: 'merchant_once', verifiable: true },
  { id: 'signing', title: 'Make the signing key', owner: 'us', verifiable: true },
  { id: 'app_record', title: 'Create the app in Play Console', owner: 'merchant_once', verifiable: false },
  { id: 'first_upload', title: 'Upload the first build', owner: 'us', verifiable: true },
  { id: 'listing', title: 'Write the store listing', owner: 'merchant_once', verifiable: false },
  { id: 'declarations', title: 'Answer Google’s questions about content', owner: 'google_requires', verifiable: false },
  { id: 'closed_test', title: 'Run a closed test', owner: 'google_requires', verifiable: false },
]
