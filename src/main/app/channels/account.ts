import { setTimeout as wait } from 'node:timers/promises'
import type { HttpMethod } from '#shared/bridge'
import { waitForAllDesignChanges } from '../../assistant/design/store-queue'
import { desktop } from '../../base/desktop'
import { handle, sendEventTo, waitForPendingChanges } from '../../base/requests'
import { getPreviewUrl } from '../../service/preview-url'
import { cancelLogin, hasSavedSession, loginInBrowser, logout, session } from '../../service/sign-in'
import { toResult } from '../../service/to-result'
import { setSignedOutListener } from '../../service/token-refresh'
import { myStores } from '../../stores/access'
import { addStore, listApps } from '../../stores/store-list'
import { parseOptionalString, parseString, parseStringOrEmpty } from '../arguments'
import { getMainWindow } from '../main-window'
import { forwardPageRequest } from './page-calls'

/** Maximum time that signing out waits for pending changes, since the service may be unreachable. */
const SIGN_OUT_TIMEOUT_MS = 10_000

/** Creates the handlers for signing in, stores, apps and emails, and for the pages' requests to the service. */
export function createAccountHandlers() {
  setSignedOutListener(() => {
    for (const window of desktop().windows()) sendEventTo(window, 'auth:signedOut', undefined)
  })
  return [
    handle('auth:saved', [], hasSavedSession),
    handle('auth:session', [], session),
    handle('auth:loginInBrowser', [], async () => {
      const result = await loginInBrowser((code) => sendEventTo(getMainWindow(), 'auth:loginCode', code))
      // Bring the merchant back from the browser to our window.
      if (result.ok) await getMainWindow()?.focus()
      return result
    }),
    handle('auth:cancelLogin', [], cancelLogin),
    handle('auth:logout', [], async () => {
      await Promise.race([Promise.all([waitForPendingChanges(), waitForAllDesignChanges()]), wait(SIGN_OUT_TIMEOUT_MS)])
      await logout()
    }),

    handle('apps:list', [], listApps),
    // Also updates the core's cached list, so that the core doesn't check permissions with an outdated role.
    handle('stores:list', [], () => toResult(() => myStores({ fresh: true }))),
    handle('stores:add', [parseStringOrEmpty, parseOptionalString], (url, name) =>
      addStore(url, name?.trim() || undefined),
    ),
    // `tslInsets` are the heights of the status bar and the home indicator of the phone around the preview.
    handle('stores:previewUrl', [parseString], (storeId) =>
      getPreviewUrl(storeId, 'livePollMs=2000&livePollIdleMs=10000&tslInsets=47,34'),
    ),

    // `forwardPageRequest` checks whether the method is allowed.
    handle(
      'api:call',
      [(method) => parseString(method) as HttpMethod, parseString, (body) => body],
      forwardPageRequest,
    ),
  ]
}
