import type { LanguageCode } from '#shared/languages'
import { useLanguage } from './translate'

/** The marks of a line that is put together from texts of different looks, which no single translation can hold. */
interface Marks {
  open: string
  close: string
  colon: string
  stop: string
  /** Between two sentences, or a label and what it names. */
  blank: string
}

const ENGLISH: Marks = { open: '“', close: '”', colon: ':', stop: '.', blank: ' ' }

const MARKS: Record<LanguageCode, Marks> = {
  en: ENGLISH,
  es: { ...ENGLISH, open: '«', close: '»' },
  // No line ends at these blanks, as in the texts themselves.
  fr: { ...ENGLISH, open: '«\u00a0', close: '\u00a0»', colon: '\u00a0:' },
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

export const useMarks = (): Marks => MARKS[useLanguage()]

/** For what the service puts into English quotes: the merchant's own words, such as the title of a section. */
export function useOwnQuotes(): (text: string) => string {
  const { open, close } = useMarks()
  return (text) => text.replace(/“([^“”]*)”/g, (_, words) => `${open}${words}${close}`)
}
