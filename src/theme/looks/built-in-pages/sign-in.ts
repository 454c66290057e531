import { DesignError } from '#shared/design-error'
import { AUTH_KEYS, AUTH_RULE } from '#shared/looks/sign-in'
import { recordOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { mergePatch } from '../rules/merge-patch'
import { appendNotes, design, done } from '../writer'
import {
  type AppearanceChange,
  getPageAppearance,
  listKeys,
  setPageAppearance,
  validateNonEmptyPatch,
} from './look-change'

/** Changes the login or the register screen. Settings that the register screen lacks are inherited from login. */
export function setAuthScreens(
  theme: StoreTheme,
  { page = 'login', patch, clear = false }: AppearanceChange & { page?: string },
): DesignResult {
  if (/checkout|payment/i.test(page)) {
    throw new DesignError('Checkout and payment are locked: this tool only styles the login and register screens.')
  }
  if (page !== 'login' && page !== 'register') {
    throw new DesignError(
      `page must be login (the register screen follows it, key by key) or register (its own keys over login's), not "${page}".`,
    )
  }
  const change = clear ? {} : validateNonEmptyPatch(AUTH_RULE, patch, page)
  const next = design(theme)
  const saved = Object.entries(getPageAppearance(next, page))
  const screenSettings = Object.fromEntries(saved.filter(([key]) => AUTH_KEYS.includes(key)))
  const otherSettings = Object.fromEntries(saved.filter(([key]) => !AUTH_KEYS.includes(key)))
  const merged = clear ? {} : mergePatch(screenSettings, change)
  setPageAppearance(next, page, { ...otherSettings, ...merged })

  const { width, height } = recordOrEmpty(merged.logo)
  const notes =
    height && Number(width) / Number(height) > 6
      ? ['a very wide, short logo box: a square logo would be tiny in it.']
      : []
  const registerNote = page === 'login' ? '; the register screen follows it unless it sets its own' : ''
  const summary = clear
    ? `The ${page} screen is back to the app's own look`
    : appendNotes(
        `Updated the ${page} screen (${listKeys(change)})${registerNote}. Sign in with Apple keeps Apple's own button (black, white or outline) and is never hidden`,
        notes,
      )
  return done(next, page === 'login' ? 'Login screen' : 'Register screen', summary, 'screen', page)
}
