import { APP_COPY } from '#shared/app-copy/app-copy'
import { appLanguageOf, copyForLanguage, copyOverrides, isLockedCopyKey } from '#shared/app-copy/overrides'
import type { StoreTheme } from '#shared/theme'
import { GERMAN } from './german'
import { OWN_TEXTS } from './own-texts'
import { firstText, recordAt } from './saved-values'

export type TextKey = keyof typeof GERMAN
export type Texts = (key: TextKey, values?: Record<string, string | number>) => string

const ENGLISH: Record<TextKey, string> = { ...APP_COPY, ...OWN_TEXTS }

/** The texts of one design: its own, else the Designer's labels, else the app's defaults. */
export function textsOf(theme: StoreTheme): Texts {
  const appTexts = appTextsOf(theme)
  return (key, values) => filled(changedText(theme, key) || appTexts(key), values)
}

/** The default texts in the app's language, for the checkout pages, whose texts no design can change. */
export function appTextsOf(theme: StoreTheme): Texts {
  const words = appLanguageOf(theme) === 'de' ? GERMAN : ENGLISH
  return (key, values) => filled(words[key], values)
}

/** The text of the design or the Designer that replaces a default text; empty if there is none. */
export function changedText(theme: StoreTheme, key: TextKey): string {
  if (isLockedCopyKey(key)) return ''
  return firstText(
    copyForLanguage(copyOverrides(theme)[key], appLanguageOf(theme)),
    recordAt(theme, 'meta', 'labels')[key],
  )
}

/** A title as part of a sentence, in lower case. German nouns keep their capital letter. */
export const inSentence = (words: string, language: string): string =>
  language === 'de' ? words : words.toLocaleLowerCase(language)

function filled(text: string, values: Record<string, string | number> = {}): string {
  return text.replace(/\{\{(\w+)\}\}/g, (whole, name) => String(values[name] ?? whole))
}
