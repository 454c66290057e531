import type { LanguageCode } from '#shared/languages'
import { useLanguage } from './translate'

/** Punctuation for texts composed of differently styled parts, which can't be a single translation. */
interface Punctuation {
  open: string
  close: string
  colon: string
  stop: string
  /** The space between two sentences, or between a label and its value. Empty in Japanese and Chinese. */
  blank: string
}

const ENGLISH: Punctuation = { open: '“', close: '”', colon: ':', stop: '.', blank: ' ' }

const PUNCTUATION: Record<LanguageCode, Punctuation> = {
  en: ENGLISH,
  es: { ...ENGLISH, open: '«', close: '»' },
  fr: { ...ENGLISH, open: '« ', close: ' »', colon: ' :' },
  de: { ...ENGLISH, open: '„', close: '“' },
  pt: ENGLISH,
  it: ENGLISH,
  nl: { ...ENGLISH, open: '‘', close: '’' },
  hi: { ...ENGLISH, stop: '।' },
  ar: { ...ENGLISH, open: '«', close: '»' },
  ja: { open: '「', close: '」', colon: '：', stop: '。', blank: '' },
  zh: { ...ENGLISH, colon: '：', stop: '。', blank: '' },
  ro: { ...ENGLISH, open: '„' },
  tr: ENGLISH,
}

export const usePunctuation = (): Punctuation => PUNCTUATION[useLanguage()]

/**
 * Returns a function that replaces English quotation marks with those of the window's language. The service puts
 * English ones around the merchant's own words, such as a section's title.
 */
export function useLocalizeQuotes(): (text: string) => string {
  const { open, close } = usePunctuation()
  return (text) => text.replace(/“([^“”]*)”/g, (_, quoted) => `${open}${quoted}${close}`)
}
