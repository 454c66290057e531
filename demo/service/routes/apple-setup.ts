/*
 * Manages what an app needs at Apple: the API key, the signing certificates and profile, and the
 * push key. Signing credentials are made in two steps. The generate route only notes the time of
 * the request, and a later read through `getSigningCredentials` creates them or records an error
 * once the waiting time is over. All of this state lives in the Apple part of the app's accounts,
 * so each change there is followed by `accounts.save`.
 */
import { getFullName } from '../accounts'
import type { App } from '../apps'
import { HttpError } from '../http-error'
import { findOtherTeam, getKeyError } from '../releases/apple-accounts'
import { getMissingAppMessage } from '../releases/platform-accounts'
import { createSigningCredentials, findSigningCertificate } from '../releases/signing'
import type { Route, RouteRequest } from '../router'
import type { Service } from '../service'

const SIGNING_MS = 20_000

/** API routes for the app's API key, signing credentials and push key at Apple. */
export function appleSetupRoutes(service: Service): Route[] {
  const { accountsOf, apple, apps, expoOf, failures, now, stores } = service
  const getApp = ({ account, params }: RouteRequest) => apps.open(account, params.appId)
  // Returns the app together with its accounts, because handlers that write need the accounts
  // object again for `save`.
  const getEditableApp = ({ account, params }: RouteRequest) => {
    const app = apps.change(account, params.appId)
    return { app, accounts: accountsOf(app) }
  }

  // Gives the reason why signing fails, or null if it may go ahead. A rejected key takes
  // precedence, and in that case `failures.take` isn't called. A missing key ID is checked as an
  // empty string.
  const takeSigningError = (app: App) => {
    // The key is checked again, because Apple may reject a key that it accepted before.
    const keyError = getKeyError(apple.ofApp(app).value, accountsOf(app).value.apple.keyId ?? '')
    if (keyError) return { code: 'ASC_KEY_INVALID', message: keyError }
    const message = failures.take('signing')
    return message === null ? null : { code: 'SIGNING_FAILED', message }
  }

  /** Returns the signing credentials. Requested credentials are created here, once enough time has passed. */
  const getSigningCredentials = (app: App) => {
    const accounts = accountsOf(app)
    const signing = accounts.value.apple
    // The wait must be longer than 20 seconds: a read after exactly 20,000 ms still reports the
    // credentials as being generated, and one after 20,001 ms completes them.
    if (signing.signingAskedAt && now() - Date.parse(signing.signingAskedAt) > SIGNING_MS) {
      const error = takeSigningError(app)
      const owner = stores.ownerOf(app.storeId)
      // Clearing `signingAskedAt` ends the pending request, so the next read doesn't try again.
      // The merchant sees the stored error until a new request or a newly verified key resets it.
      if (error) Object.assign(signing, { signingAskedAt: null, signingError: error })
      else createSigningCredentials(signing, { ownerName: owner ? getFullName(owner) : app.appName, now: now() })
      accounts.save()
    }
    return signing
  }

  return [
    {
      method: 'GET',
      path: '/api/apps/:appId/ios-credentials',
      run: (call) => {
        const app = getApp(call)
        // Must run before the fields are read below, because it may complete a pending request and
        // change them. Otherwise the response would still describe the state before that.
        const signing = getSigningCredentials(app)
        const { keyId, profileExpiresAt, pushKey, signingAskedAt, signingError } = signing
        const appleAccount = apple.ofApp(app).value
        const otherTeam = findOtherTeam(appleAccount, keyId)
        // A null date means that the credential doesn't exist, which counts as not present and
        // also not expired.
        const credentialStatus = (until: string | null) => ({
          present: until !== null,
          expired: until !== null && Date.parse(until) < now(),
          expiresAt: until,
        })
        return {
          data: {
            connected: expoOf(app.storeId).value.account !== null,
            available: true,
            generating: signingAskedAt !== null,
            genError: signingError,
            distributionCertificate: credentialStatus(findSigningCertificate(signing)?.expiresAt ?? null),
            provisioningProfile: credentialStatus(profileExpiresAt),
            missingCapabilities: [],
            ascKeyStored: keyId !== null,
            pushKey: { present: pushKey },
            ascKeyMismatch: otherTeam !== null,
            expoAscKeyTeam: otherTeam?.name ?? null,
            appAppleTeam: appleAccount.teams[0].name,
          },
        }
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/ios-credentials/generate',
      run: (call) => {
        const { accounts } = getEditableApp(call)
        const signing = accounts.value.apple
        if (!signing.keyId) throw new HttpError(400, 'Add your App Store Connect key first.', 'ASC_KEY_MISSING')
        // Asking again while a request is pending restarts the wait, since the time is
        // overwritten.
        signing.signingAskedAt = new Date(now()).toISOString()
        signing.signingError = null
        accounts.save()
        return { data: { generating: true } }
      },
    },
    {
      method: 'GET',
      path: '/api/apps/:appId/ios-credentials/certificates',
      run: (call) => ({ data: { certificates: getSigningCredentials(getApp(call)).certificates } }),
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/ios-credentials/certificates/revoke',
      run: (call) => {
        const { accounts } = getEditableApp(call)
        // Anything but an array counts as an empty selection, so the request succeeds and revokes
        // nothing.
        const ids = Array.isArray(call.json.certificateIds) ? call.json.certificateIds : []
        const signing = accounts.value.apple
        // Reports only IDs that the app really has. With certificates a and b, a request for b and
        // c returns b as revoked and keeps a.
        const revoked = signing.certificates.filter(({ id }) => ids.includes(id)).map(({ id }) => id)
        signing.certificates = signing.certificates.filter(({ id }) => !revoked.includes(id))
        accounts.save()
        return { data: { revoked } }
      },
    },
    {
      method: 'POST',
      path: '/api/apps/:appId/push-key/generate',
      run: (call) => {
        const { app, accounts } = getEditableApp(call)
        // All apps of a merchant share one push key. Apple creates it only after the merchant has signed in.
        const hasKey = apps.of(call.account).some((other) => accountsOf(other).value.apple.pushKey)
        if (!hasKey && !apple.ofApp(app).value.isSignedIn) {
          throw new HttpError(
            409,
            'Apple makes a push key only after you have signed in there.',
            'APPLE_SESSION_MISSING',
          )
        }
        accounts.value.apple.pushKey = true
        accounts.save()
      },
    },
    {
      method: 'PUT',
      path: '/api/apps/:appId/asc-credentials',
      run: (call) => {
        const { app, accounts } = getEditableApp(call)
        const { ascApiKeyId, ascApiKeyP8, ascIssuerId } = call.json
        // A missing key file becomes the text "undefined", which lacks the marker and is refused
        // like any wrong file.
        if (!ascApiKeyId || !String(ascApiKeyP8).includes('PRIVATE KEY')) {
          throw new HttpError(400, 'That file is not an App Store Connect key.', 'ASC_KEY_INVALID')
        }
        const keyId = String(ascApiKeyId).toUpperCase()
        const keyError = getKeyError(apple.ofApp(app).value, keyId, String(ascIssuerId))
        // A key that Apple rejects is a normal response with `verified: false`, not an HTTP error.
        // The function returns before the assignment, so the previous key stays in place.
        if (keyError) return { data: { verified: false, error: keyError, appRecordError: null } }
        Object.assign(accounts.value.apple, { keyId, signingError: null })
        accounts.save()
        // A verified key is saved even if Apple has no record of the app yet. The response then
        // carries that hint next to the success.
        return {
          data: { verified: true, appRecordError: accounts.value.apple.record ? null : getMissingAppMessage(app) },
        }
      },
    },
  ]
}
