import { createHash, randomBytes } from 'node:crypto'
import { HttpError } from './http-error'
import type { StateFolder } from './state-folder'

export interface Account {
  id: string
  email: string
  firstName: string
  lastName: string
}

export const MERCHANT: Account = {
  id: '6b1f0c52-3d7e-4c0a-9a55-0d5f3a7c2e11',
  email: 'maya@fernandloom.example',
  firstName: 'Maya',
  lastName: 'Lindqvist',
}

/** A merchant who has not added a store yet. */
const NEWCOMER: Account = {
  id: 'c2a94d1e-8f60-4b7d-b3c8-51e7d90a6f24',
  email: 'theo@example.com',
  firstName: 'Theo',
  lastName: 'Marchetti',
}

export const DEMO_ACCOUNTS = [MERCHANT, NEWCOMER]

export const getFullName = ({ firstName, lastName }: Account) => `${firstName} ${lastName}`

const ACCESS_TOKEN_LIFETIME_MS = 60 * 60_000
const BROWSER_TOKEN_LIFETIME_MS = 15 * 60_000

interface Session {
  accountId: string
  /** Hash of the access token. Only hashes of tokens are stored, so that nobody can sign in with the saved file. */
  access: string
  accessUntil: number
  /** Hash of the refresh token; null for a browser session, which can't be refreshed. */
  refresh: string | null
  /** Hashes of earlier refresh tokens, to detect when one is reused. */
  spent: string[]
  /** Set for a browser session: the `state` of its sign-in page, and whether the application has used the token. */
  page?: { state: string; used: boolean }
}

interface TokenPair {
  accessToken: string
  refreshToken: string
}

export type Accounts = ReturnType<typeof openAccounts>

export function openAccounts(folder: StateFolder, now: () => number) {
  const sessions = folder.saved<Session[]>('sessions', () => [])

  const saveSessions = (list: Session[]) => {
    sessions.value = list.filter((session) => session.refresh !== null || session.accessUntil > now())
    sessions.save()
  }

  return {
    /** Creates the token that the sign-in page posts to the application. */
    browserToken(account: Account, state: string): string {
      const token = createToken()
      const session: Session = {
        accountId: account.id,
        access: hashToken(token),
        accessUntil: now() + BROWSER_TOKEN_LIFETIME_MS,
        refresh: null,
        spent: [],
        page: { state, used: false },
      }
      saveSessions([...sessions.value, session])
      return token
    },

    /** Whether the application has used the token of the sign-in page with this `state`. */
    signedInWith(state: string): boolean {
      return sessions.value.some(({ page }) => page?.state === state && page.used)
    },

    /** Returns the account of an `Authorization` header. Throws if its access token is invalid or expired. */
    accountOf(authorization: string | undefined): Account {
      const token = /^Bearer (\S+)$/.exec(authorization ?? '')?.[1]
      const hash = token && hashToken(token)
      const session = sessions.value.find(({ access, accessUntil }) => access === hash && accessUntil > now())
      const account = DEMO_ACCOUNTS.find(({ id }) => id === session?.accountId)
      if (!session || !account) throw new HttpError(401, 'Sign in to go on.', 'UNAUTHORIZED')
      if (session.page && !session.page.used) {
        session.page.used = true
        sessions.save()
      }
      return account
    },

    /** Returns the account that last signed in to the application. The demo's web pages show its data. */
    latest(): Account {
      const { accountId } = sessions.value.findLast(({ refresh }) => refresh !== null) ?? {}
      return DEMO_ACCOUNTS.find(({ id }) => id === accountId) ?? MERCHANT
    },

    startDesktopSession(account: Account): TokenPair {
      const pair = createTokenPair()
      saveSessions([...sessions.value, { accountId: account.id, ...createTokenFields(pair, now()), spent: [] }])
      return pair
    },

    /**
     * Exchanges a refresh token for a new pair of tokens. Each refresh token works once: if one is reused, it was
     * copied or sent twice, so its session ends.
     */
    refresh(refreshToken: string): TokenPair {
      const hash = hashToken(refreshToken)
      const session = sessions.value.find((entry) => entry.refresh === hash || entry.spent.includes(hash))
      if (!session || session.refresh !== hash) {
        if (session) saveSessions(sessions.value.filter((entry) => entry !== session))
        throw new HttpError(401, 'This sign-in has ended. Sign in again.', 'SESSION_ENDED')
      }
      const pair = createTokenPair()
      Object.assign(session, createTokenFields(pair, now()), { spent: [...session.spent, hash].slice(-50) })
      sessions.save()
      return pair
    },

    endSession(refreshToken: string): void {
      const hash = hashToken(refreshToken)
      saveSessions(sessions.value.filter((entry) => entry.refresh !== hash))
    },
  }
}

const createToken = () => randomBytes(32).toString('base64url')
const createTokenPair = (): TokenPair => ({ accessToken: createToken(), refreshToken: createToken() })
const hashToken = (token: string) => createHash('sha256').update(token).digest('hex')
const createTokenFields = (pair: TokenPair, now: number) => ({
  access: hashToken(pair.accessToken),
  accessUntil: now + ACCESS_TOKEN_LIFETIME_MS,
  refresh: hashToken(pair.refreshToken),
})
