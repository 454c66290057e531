import { APP_LANGUAGES, type AppLanguage } from '../languages'
import { isRecord, type JsonRecord, own, recordOr } from '../records'
import type { StoreTheme } from '../theme'

/** Returns the store app's texts that a design overrides, by key. Some designs are wrapped in a `theme` record. */
export function copyOverrides(theme: StoreTheme | null | undefined): JsonRecord {
  const copy = recordOr(theme?.design).copy
  return isRecord(copy) ? copy : recordOr(recordOr(recordOr(theme?.theme).design).copy)
}

/** Returns the store app's language without its region, such as "pt". English if the design sets none. */
export function appLanguageOf(theme: StoreTheme | null | undefined): AppLanguage {
  const saved = recordOr(theme?.meta).appLanguage
  const language = typeof saved === 'string' ? saved.split(/[-_]/, 1)[0]?.toLowerCase() : undefined
  return APP_LANGUAGES.find((code) => code === language) ?? 'en'
}

/** Whether a text can't be overridden. Checkout and payment always use the app's original wording. */
export function isLockedCopyKey(key: string): boolean {
  return key.startsWith('checkout.') || key.startsWith('payment.')
}

/**
 * Returns a saved text in a language. A plain string applies to all languages. If undefined, the app shows its own
 * text.
 */
export function copyForLanguage(saved: unknown, language: string): unknown {
  return isRecord(saved) ? (own(saved, language) ?? own(saved, 'default')) : saved
}
