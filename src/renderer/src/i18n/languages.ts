/** The languages in the picker's order. English needs no catalogue: its texts are the keys. */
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
  { code: 'ja', native: '日本語', english: 'Japanese', flag: '🇯🇵' },
  { code: 'zh', native: '中文', english: 'Chinese', flag: '🇨🇳' },
  { code: 'ro', native: 'Română', english: 'Romanian', flag: '🇷🇴' },
  { code: 'tr', native: 'Türkçe', english: 'Turkish', flag: '🇹🇷' },
] as const satisfies readonly Language[]

export interface Language {
  code: string
  /** The name in the language itself, the one shown. */
  native: string
  english: string
  flag: string
  /** Written right to left. */
  rtl?: true
}

export type LanguageCode = (typeof LANGUAGES)[number]['code']

export function isLanguageCode(value: string): value is LanguageCode {
  return LANGUAGES.some((language) => language.code === value)
}
