import { keepAmountsTogether, tr } from '#i18n/translate'

const HAS_ARABIC = /\p{Script=Arabic}/u

/**
 * A sentence that may be in English in a right-to-left window, such as an error message. `bdi` keeps its own direction.
 * Not for Arabic: a sentence may begin with a Latin name, and `bdi` goes by the first letter.
 */
export function Sentence({ children }: { children: string }) {
  const text = keepAmountsTogether(tr(children))
  return HAS_ARABIC.test(text) ? text : <bdi>{text}</bdi>
}
