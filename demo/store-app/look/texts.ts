import { APP_COPY } from '#shared/app-copy/app-copy'
import { appLanguageOf, copyForLanguage, copyOverrides, isLockedCopyKey } from '#shared/app-copy/overrides'
import type { StoreTheme } from '#shared/theme'
import { GERMAN } from './german'
import { OWN_TEXTS } from './own-texts'
import { firstText, recordAt } from './saved-values'

export type TextKey = keyof typeof GERMAN
export type Texts = (key: TextKey, values?: Record<string, string | number>) => string

const ENGLISH_TEXTS: Record<TextKey, string> = { ...APP_COPY, ...OWN_TEXTS }

/** Returns a function that looks up texts by key: the design's own, else labels from the Designer, else defaults. */
export function textsOf(theme: StoreTheme): Texts {
  const appTexts = appTextsOf(theme)
  return (key, values) => filled(changedText(theme, key) || appTexts(key), values)
}

/** Returns a function that looks up default texts by key, for the checkout, whose texts designs can't change. */
export function appTextsOf(theme: StoreTheme): Texts {
  const defaultTexts = appLanguageOf(theme) === 'de' ? GERMAN : ENGLISH_TEXTS
  return (key, values) => filled(defaultTexts[key], values)
}

/** Returns the merchant's replacement for a default text; an empty string if there is none. */
export function changedText(theme: StoreTheme, key: TextKey): string {
  if (isLockedCopyKey(key)) return ''
  return firstText(
    copyForLanguage(copyOverrides(theme)[key], appLanguageOf(theme)),
    recordAt(theme, 'meta', 'labels')[key],
  )
}

/** Converts a title to lower case for use in a sentence. German titles keep their capitals, which nouns need. */
export const inSentence = (title: string, language: string): string =>
  language === 'de' ? title : title.toLocaleLowerCase(language)

function filled(text: string, values: Record<string, string | number> = {}): string {
  return text.replace(/\{\{(\w+)\}\}/g, (whole, name) => String(values[name] ?? whole))
}
