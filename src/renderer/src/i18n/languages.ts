/** The languages in the picker's order. English needs no catalogue: its texts are the keys. */
export const LANGUAGES = [
  { code: 'en', native: 'English', english: 'English' },
  { code: 'es', native: 'Español', english: 'Spanish' },
  { code: 'fr', native: 'Français', english: 'French' },
  { code: 'de', native: 'Deutsch', english: 'German' },
  { code: 'pt', native: 'Português', english: 'Portuguese' },
  { code: 'it', native: 'Italiano', english: 'Italian' },
  { code: 'nl', native: 'Nederlands', english: 'Dutch' },
  { code: 'hi', native: 'हिन्दी', english: 'Hindi' },
  { code: 'ar', native: 'العربية', english: 'Arabic', rtl: true },
  { code: 'ja', native: '日本語', english: 'Japanese' },
  { code: 'zh', native: '中文', english: 'Chinese' },
  { code: 'ro', native: 'Română', english: 'Romanian' },
  { code: 'tr', native: 'Türkçe', english: 'Turkish' },
] as const satisfies readonly Language[]

export interface Language {
  code: string
  /** The name in the language itself, the one shown. */
  native: string
  english: string
  /** Written right to left. */
  rtl?: true
}

export type LanguageCode = (typeof LANGUAGES)[number]['code']

export function isLanguageCode(value: string): value is LanguageCode {
  return LANGUAGES.some((language) => language.code === value)
}
