import { APP_COPY, type AppCopyKey } from '#shared/app-copy/app-copy'
import { appLanguageOf, copyIn, isLockedCopyKey, savedCopy } from '#shared/app-copy/overrides'
import type { StoreTheme } from '#shared/theme'
import { firstText, recordAt } from './saved-values'

export type Texts = (key: AppCopyKey, values?: Record<string, string | number>) => string

/** The words of one design: its own, then the Designer's labels, then those of the app. */
export function textsOf(theme: StoreTheme): Texts {
  const copy = savedCopy(theme)
  const labels = recordAt(theme, 'meta', 'labels')
  const language = appLanguageOf(theme)
  return (key, values) =>
    isLockedCopyKey(key)
      ? appTexts(key, values)
      : filled(firstText(copyIn(copy[key], language), labels[key], APP_COPY[key]), values)
}

/** The app's own words, for the pages on which shoppers pay: no design changes those. */
export const appTexts: Texts = (key, values) => filled(APP_COPY[key], values)

function filled(text: string, values: Record<string, string | number> = {}): string {
  return text.replace(/\{\{(\w+)\}\}/g, (whole, name) => String(values[name] ?? whole))
}
