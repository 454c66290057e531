import { APP_LANGUAGES, type StoreAppLanguage } from '../languages'
import { isRecord, type JsonRecord, recordOrEmpty } from '../records'
import type { StoreTheme } from '../theme'

/** Returns the store app's texts that a design overrides, by key. They may be saved in a nested `theme`. */
export function getCopyOverrides(theme: StoreTheme | null | undefined): JsonRecord {
  const copy = recordOrEmpty(theme?.design).copy
  if (isRecord(copy)) return copy
  const nestedDesign = recordOrEmpty(recordOrEmpty(theme?.theme).design)
  return recordOrEmpty(nestedDesign.copy)
}

/** Returns the store app's language without its region, such as "pt". Falls back to English. */
export function getAppLanguage(theme: StoreTheme | null | undefined): StoreAppLanguage {
  const saved = recordOrEmpty(theme?.meta).appLanguage
  const language = typeof saved === 'string' ? saved.split(/[-_]/, 1)[0]?.toLowerCase() : undefined
  return APP_LANGUAGES.find((code) => code === language) ?? 'en'
}

/** Whether a text can't be overridden. Checkout and payment always use the app's original wording. */
export function isLockedCopyKey(key: string): boolean {
  return key.startsWith('checkout.') || key.startsWith('payment.')
}
