/**
 * The languages of the window, in the order of the language picker. English has no translation file, because its texts
 * are the translation keys.
 */
export const LANGUAGES = [
  { code: 'en', native: 'English', english: 'English', flag: '🇬🇧' },
  { code: 'es', native: 'Español', english: 'Spanish', flag: '🇪🇸' },
  { code: 'fr', native: 'Français', english: 'French', flag: '🇫🇷' },
  { code: 'de', native: 'Deutsch', english: 'German', flag: '🇩🇪' },
  { code: 'pt', native: 'Português', english: 'Portuguese', flag: '🇵🇹' },
  { code: 'it', native: 'Italiano', english: 'Italian', flag: '🇮🇹' },
  { code: 'nl', native: 'Nederlands', english: 'Dutch', flag: '🇳🇱' },
  { code: 'hi', native: 'हिन्दी', english: 'Hindi', flag: '🇮🇳' },
  { code: 'ar', native: 'العربية', english: 'Arabic', flag: '🇸🇦', rtl: true },
  { code: 'ja', native: '日本語', english: 'Japanese', flag: '🇯🇵', unbroken: true },
  { code: 'zh', native: '中文', english: 'Chinese', flag: '🇨🇳', unbroken: true },
  { code: 'ro', native: 'Română', english: 'Romanian', flag: '🇷🇴' },
  { code: 'tr', native: 'Türkçe', english: 'Turkish', flag: '🇹🇷' },
] as const satisfies readonly Language[]

export interface Language {
  code: string
  /** The language's name in the language itself, as shown in the language picker. */
  native: string
  english: string
  flag: string
  rtl?: true
  /** Set if words are not separated by spaces. */
  unbroken?: true
}

export type LanguageCode = (typeof LANGUAGES)[number]['code']

/**
 * The languages of the store app, which ships with its own translations. A new language of this application isn't added
 * here.
 */
export const APP_LANGUAGES = [
  'en',
  'es',
  'fr',
  'de',
  'pt',
  'it',
  'nl',
  'hi',
  'ar',
  'ja',
  'zh',
  'ro',
  'tr',
] as const satisfies readonly LanguageCode[]

export type StoreAppLanguage = (typeof APP_LANGUAGES)[number]

export function isLanguageCode(value: string): value is LanguageCode {
  return LANGUAGES.some((language) => language.code === value)
}
