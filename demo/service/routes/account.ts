/*
 * Connects the sign-in endpoints to the accounts service. Two handlers work on the signed-in
 * account, while refresh and logout are open to everyone and rely on the refresh token in the JSON
 * body instead.
 */
import type { Account } from '../accounts'
import { HttpError } from '../http-error'
import type { Route } from '../router'
import type { Service } from '../service'

export function accountRoutes({ accounts }: Service): Route[] {
  return [
    { method: 'GET', path: '/api/auth/me', run: ({ account }) => ({ user: userRecord(account) }) },
    {
      method: 'POST',
      path: '/api/auth/desktop/session',
      run: ({ account }) => ({ ...accounts.startDesktopSession(account) }),
    },
    {
      method: 'POST',
      path: '/api/auth/desktop/refresh',
      open: true,
      run: ({ json }) => ({ ...accounts.refresh(refreshTokenOf(json)) }),
    },
    {
      method: 'POST',
      path: '/api/auth/desktop/logout',
      open: true,
      run: ({ json }) => accounts.endSession(refreshTokenOf(json)),
    },
  ]
}

/**
 * Picks the four fields by name, so a field added to the account later doesn't reach the client by
 * itself.
 */
const userRecord = ({ id, email, firstName, lastName }: Account) => ({ id, email, firstName, lastName })

/**
 * An empty string or a value of another type counts as missing, so the accounts service only ever
 * receives non-empty text from here.
 */
function refreshTokenOf({ refreshToken }: Record<string, unknown>): string {
  if (typeof refreshToken === 'string' && refreshToken) return refreshToken
  throw new HttpError(400, 'The refresh token is missing.', 'BAD_REQUEST')
}
