import { tr } from '#i18n/translate'

const ARABIC_LETTER = /\p{Script=Arabic}/u

/**
 * Shows a sentence that may be in English in a right-to-left window, such as an error message. `bdi` isolates its text
 * direction, except in Arabic: `bdi` goes by the first letter, which may belong to a Latin name.
 */
export function BidiText({ children }: { children: string }) {
  const text = tr(children)
  return ARABIC_LETTER.test(text) ? text : <bdi>{text}</bdi>
}
