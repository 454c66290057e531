import type { LanguageCode } from './languages'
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

const OTHERS: { [Code in LanguageCode]?: Partial<Marks> } = {
  es: { open: '«', close: '»' },
  fr: { open: '« ', close: ' »', colon: ' :' },
  de: { open: '„', close: '“' },
  hi: { stop: '।' },
  ar: { open: '«', close: '»' },
  ja: { open: '「', close: '」', colon: '：', stop: '。', blank: '' },
  zh: { colon: '：', stop: '。', blank: '' },
  ro: { open: '„' },
}

export const useMarks = (): Marks => ({ ...ENGLISH, ...OTHERS[useLanguage()] })
