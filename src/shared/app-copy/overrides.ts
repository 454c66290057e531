import { APP_LANGUAGES, type AppLanguage } from '../languages'
import { isRecord, type JsonRecord, own, recordOr } from '../records'
import type { StoreTheme } from '../theme'

/** The texts that a design puts in place of the app's own. Some designs are wrapped in a record named `theme`. */
export function savedCopy(theme: StoreTheme | null | undefined): JsonRecord {
  const copy = recordOr(theme?.design).copy
  return isRecord(copy) ? copy : recordOr(recordOr(recordOr(theme?.theme).design).copy)
}

/** The language that the store app runs in, without its region. */
export function appLanguageOf(theme: StoreTheme | null | undefined): AppLanguage {
  const saved = recordOr(theme?.meta).appLanguage
  const language = typeof saved === 'string' ? saved.split(/[-_]/, 1)[0]?.toLowerCase() : undefined
  return APP_LANGUAGES.find((code) => code === language) ?? 'en'
}

/** Whoever pays sees the words that the app was shipped with. */
export function isLockedCopyKey(key: string): boolean {
  return key.startsWith('checkout.') || key.startsWith('payment.')
}

/** What a saved text says in that language: a text says it in every one. Undefined leaves the app its own text. */
export function copyIn(saved: unknown, language: string): unknown {
  return isRecord(saved) ? (own(saved, language) ?? own(saved, 'default')) : saved
}
