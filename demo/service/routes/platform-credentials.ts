import { isRecord, tryParseJson } from '#shared/records'
import { HttpError } from '../http-error'
import { isPlayConnected } from '../releases/platform-accounts'
import type { Route } from '../router'
import type { Service } from '../service'

/** API routes for credentials that the merchant enters: the app's Apple ID, or the key of a Google service account. */
export function storeCredentialsRoutes({ accountsOf, apps }: Service): Route[] {
  return [
    {
      method: 'GET',
      path: '/api/apps/:appId/store-credentials',
      run: ({ account, params }) => {
        const accounts = accountsOf(apps.open(account, params.appId)).value
        const { keyId, record } = accounts.apple
        return {
          data: {
            ios: { configured: keyId !== null, appleId: record?.appleId ?? null },
            android: {
              configured: isPlayConnected(accounts),
              serviceAccountEmail: accounts.google.serviceAccountEmail,
            },
          },
        }
      },
    },
    {
      method: 'PUT',
      path: '/api/apps/:appId/store-credentials',
      run: ({ account, json, params }) => {
        const accounts = accountsOf(apps.change(account, params.appId))
        const { apple, google } = accounts.value
        if (json.platform === 'IOS') {
          // Apple finds the app by its bundle identifier, so there is nothing to save if the Apple ID is correct.
          if (apple.record && apple.record.appleId === json.appleId) return
          throw new HttpError(404, `Apple has no app of yours with the App ID ${json.appleId}.`, 'APP_RECORD_NOT_FOUND')
        }
        const key = tryParseJson(String(json.serviceAccountJson))
        if (!isRecord(key) || key.type !== 'service_account' || typeof key.client_email !== 'string') {
          throw new HttpError(400, 'That file is not a service account key.', 'INVALID_KEY')
        }
        google.serviceAccountEmail = key.client_email
        accounts.save()
      },
    },
  ]
}
