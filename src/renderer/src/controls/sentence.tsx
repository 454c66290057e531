import { amountsWhole, tr } from '../i18n/translate'

const HAS_ARABIC = /\p{Script=Arabic}/u

/**
 * A sentence that may be somebody else's, in English, such as an error: it keeps its own order in a mirrored window. One
 * in Arabic may begin with a name, so its first letter doesn't tell.
 */
export function Sentence({ children }: { children: string }) {
  const text = amountsWhole(tr(children))
  return HAS_ARABIC.test(text) ? text : <bdi>{text}</bdi>
}
