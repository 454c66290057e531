import { useSyncExternalStore } from 'react'
import { ERROR_MESSAGES } from '#shared/error-messages'
import { isLanguageCode, LANGUAGES, type LanguageCode } from '#shared/languages'
import { getOwn } from '#shared/records'
import { createListenerRegistry } from '../listeners'
import { getStoredValue, setStoredValue } from '../storage'
import { loadTranslations, type Translations } from './translations'

export type PlaceholderValues = Readonly<Record<string, UiText | number>>

/** A UI text that is translated when it is rendered, with the values for its placeholders. */
export interface TranslatableMessage {
  readonly key: string
  readonly vars?: PlaceholderValues
}

/** A UI text to translate, or external text that is shown as is. */
export type UiText = TranslatableMessage | string

const LANGUAGE_KEY = 'tsl_ai_lang'

let lang: LanguageCode = normalize(getStoredValue(LANGUAGE_KEY) ?? navigator.language)
let dict: Translations = {}
let version = 0
let lastLoadNumber = 0
const listeners = createListenerRegistry()

/** Translates an English text and fills in its `{name}` placeholders. `text` must be a literal, never composed. */
export function t(text: string, vars?: PlaceholderValues): string {
  // Own properties only, since a text may be "constructor".
  return fill(getOwn(dict, text) || text, vars, (value) => isolateBidiText(tr(value)))
}

/** Joins names with the comma of the current language. Names may contain anything, even placeholders like `{name}`. */
export const joinNames = (names: readonly string[]): string =>
  names.map(isolateBidiText).join(t('{list}, {name}', { list: '', name: '' }))

/**
 * Marks a text for translation without translating it yet, for example in a constant. `tr` translates it when it is
 * rendered.
 */
export function message(key: string, vars?: PlaceholderValues): TranslatableMessage {
  return vars ? { key, vars } : { key }
}

/** Translates a `TranslatableMessage`. Strings are returned unchanged, except the core's common error messages. */
export function tr(text: UiText): string {
  if (typeof text === 'object') return t(text.key, text.vars)
  return CORE_MESSAGES.has(text) ? t(text) : text
}

const CORE_MESSAGES = new Set<string>(Object.values(ERROR_MESSAGES))

/** Joins short facts into a line such as "iPhone · 2 h ago". Empty facts are omitted. */
export function joinWithDots(facts: readonly (string | false | null | undefined)[]): string {
  return facts
    .filter((fact) => typeof fact === 'string' && fact !== '')
    .map((fact) => isolateBidiText(String(fact)))
    .join(' · ')
}

/** Removes the invisible characters that `t` adds in right-to-left languages, before a text is saved or sent. */
export const removeInvisibleCharacters = (text: string) =>
  text.replaceAll(ISOLATE_START, '').replaceAll(ISOLATE_END, '')

/** Returns the current language, and re-renders the component when it changes. */
export function useLanguage(): LanguageCode {
  useSyncExternalStore(listeners.subscribe, () => version)
  return lang
}

/** Saves the choice immediately. The window switches once the translations are loaded. */
export function setLanguage(code: LanguageCode): void {
  setStoredValue(LANGUAGE_KEY, code)
  // If loading fails, the window keeps the previous language, and the next start tries again.
  load(code).catch(() => {})
}

/** Returns the English name of a language, such as "German", for the assistant. */
export function languageName(code: LanguageCode = lang): string {
  return LANGUAGES.find((language) => language.code === code)?.english ?? 'English'
}

/** Resolves when the first render can begin. Never rejects: without translations, the window starts in English. */
export const ready: Promise<void> = load(lang).catch(() => {})

async function load(code: LanguageCode): Promise<void> {
  const loadNumber = ++lastLoadNumber
  const catalogue = await loadTranslations(code)
  // Ignore this catalogue, since another language was picked meanwhile.
  if (loadNumber !== lastLoadNumber) return
  dict = isRightToLeft(code) ? isolateSizes(catalogue) : catalogue
  lang = code
  document.documentElement.lang = code
  document.documentElement.dir = isRightToLeft(code) ? 'rtl' : 'ltr'
  version += 1
  listeners.notify()
}

function fill(text: string, vars: PlaceholderValues | undefined, translateValue: (value: UiText) => string): string {
  let filled = text
  for (const [name, value] of Object.entries(vars ?? {})) {
    const translatedValue = typeof value === 'number' ? String(value) : translateValue(value)
    // `split` and `join`, because `replaceAll` would interpret "$&" in a value.
    filled = filled.split(`{${name}}`).join(translatedValue)
  }
  return filled
}

// Unicode isolates: the text between them keeps its own direction, whatever surrounds it.
const [ISOLATE_START, ISOLATE_END] = ['\u2068', '\u2069']

/** Isolates a size, a date or a name in a right-to-left language. Otherwise "51 KB" would appear as "KB 51". */
function isolateBidiText(text: string): string {
  return isRightToLeft(lang) && /[\d\p{Script=Latin}]/u.test(text) ? `${ISOLATE_START}${text}${ISOLATE_END}` : text
}

/** Isolates image sizes, such as "1284 × 2778", within right-to-left translations. */
const isolateSizes = (catalogue: Translations): Translations =>
  Object.fromEntries(
    Object.entries(catalogue).map(([text, translation]) => [
      text,
      translation.replace(/(?:\d+|\{\w+\}) ?× ?(?:\d+|\{\w+\})/g, `${ISOLATE_START}$&${ISOLATE_END}`),
    ]),
  )

function isRightToLeft(code: LanguageCode): boolean {
  return LANGUAGES.some((language) => language.code === code && 'rtl' in language)
}

/** Returns the language of a tag such as "pt-BR" or "zh_TW"; English if there are no translations for it. */
function normalize(tag: string): LanguageCode {
  const code = tag.toLowerCase().split(/[-_]/)[0] ?? ''
  return isLanguageCode(code) ? code : 'en'
}
