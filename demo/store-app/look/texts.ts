import { APP_COPY } from '#shared/app-copy/app-copy'
import { appLanguageOf, copyIn, isLockedCopyKey, savedCopy } from '#shared/app-copy/overrides'
import type { StoreTheme } from '#shared/theme'
import { GERMAN } from './german'
import { OWN_TEXTS } from './own-texts'
import { firstText, recordAt } from './saved-values'

export type TextKey = keyof typeof GERMAN
export type Texts = (key: TextKey, values?: Record<string, string | number>) => string

const ENGLISH: Record<TextKey, string> = { ...APP_COPY, ...OWN_TEXTS }

/** The words of one design: its own, then the Designer's labels, then those of the app. */
export function textsOf(theme: StoreTheme): Texts {
  const appTexts = appTextsOf(theme)
  return (key, values) => filled(changedText(theme, key) || appTexts(key), values)
}

/** The app's own words in its language, for the pages on which shoppers pay: no design changes those. */
export function appTextsOf(theme: StoreTheme): Texts {
  const words = appLanguageOf(theme) === 'de' ? GERMAN : ENGLISH
  return (key, values) => filled(words[key], values)
}

/** What the design or the Designer writes in the place of the app's own text; empty where it stays. */
export function changedText(theme: StoreTheme, key: TextKey): string {
  if (isLockedCopyKey(key)) return ''
  return firstText(copyIn(savedCopy(theme)[key], appLanguageOf(theme)), recordAt(theme, 'meta', 'labels')[key])
}

/** The words of a title inside a sentence. German nouns keep their capital letter. */
export const inSentence = (words: string, language: string): string =>
  language === 'de' ? words : words.toLocaleLowerCase(language)

function filled(text: string, values: Record<string, string | number> = {}): string {
  return text.replace(/\{\{(\w+)\}\}/g, (whole, name) => String(values[name] ?? whole))
}
