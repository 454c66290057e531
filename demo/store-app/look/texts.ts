import { APP_COPY } from '#shared/app-copy/app-copy'
import { getAppLanguage, getCopyOverrides, isLockedCopyKey } from '#shared/app-copy/overrides'
import { isRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { GERMAN_TEXTS } from './german'
import { ADDITIONAL_TEXTS } from './own-texts'
import { findFirstText, getRecordAtPath } from './saved-values'

export type AppTextKey = keyof typeof GERMAN_TEXTS
export type GetAppText = (key: AppTextKey, values?: Record<string, string | number>) => string

const ENGLISH_TEXTS: Record<AppTextKey, string> = { ...APP_COPY, ...ADDITIONAL_TEXTS }

/** Returns a function that looks up texts by key: the design's own, else labels from the Designer, else defaults. */
export function createTextLookup(theme: StoreTheme): GetAppText {
  const appTexts = createDefaultTextLookup(theme)
  return (key, values) => fillPlaceholders(getCustomText(theme, key) || appTexts(key), values)
}

/** Returns a function that looks up default texts by key, for the checkout, whose texts designs can't change. */
export function createDefaultTextLookup(theme: StoreTheme): GetAppText {
  const defaultTexts = getAppLanguage(theme) === 'de' ? GERMAN_TEXTS : ENGLISH_TEXTS
  return (key, values) => fillPlaceholders(defaultTexts[key], values)
}

/** Returns the merchant's replacement for a default text; an empty string if there is none. */
export function getCustomText(theme: StoreTheme, key: AppTextKey): string {
  if (isLockedCopyKey(key)) return ''
  const saved = getCopyOverrides(theme)[key]
  const texts = isRecord(saved) ? [saved[getAppLanguage(theme)], saved.default] : [saved]
  return findFirstText(...texts, getRecordAtPath(theme, 'meta', 'labels')[key])
}

/** Converts a title to lower case for use in a sentence. German titles keep their capitals, which nouns need. */
export const lowerCaseForSentence = (title: string, language: string): string =>
  language === 'de' ? title : title.toLocaleLowerCase(language)

function fillPlaceholders(text: string, values: Record<string, string | number> = {}): string {
  return text.replace(/\{\{(\w+)\}\}/g, (placeholder, name) => String(values[name] ?? placeholder))
}
