import { capital, dataOf, designOf, homeSections, textsIn, withTexts } from './design'
import { inShort, isSame, piecesOf } from './section-names'
import type { Wish } from './wish'

/** Takes some words out of a text, and leaves the rest of it. */
export const fewerWordsWishes: Wish[] = [
  {
    like: ['Take out the words “from us”'],
    hears: [
      /^\W*(?:(?:no|please|can you|could you|just)\W+)*(?:take (?:out|away|off)|hide|remove|delete|cut(?: out)?|drop|leave out) (?:the )?(?:(?:words?|text|bit|part|line)(?: about| with| that says)? )?["“]([^"“”]{1,80})["”](?: (?:there|please|again|out|away|off|from (?:it|there|that|the text)))*\W*$/i,
    ],
    async *fulfil(asked) {
      const [words = ''] = asked.said
      const sections = homeSections(yield* designOf(asked))
      for (const { id } of sections) {
        const data = yield* dataOf(asked, id)
        const old = textsIn(data).find((text) => without(text, words) !== text)
        if (!old) continue
        const next = without(old, words)
        // Who names a whole line wants no empty one.
        if (!next || piecesOf(old).some((piece) => isSame(piece, words)))
          return { text: '', comesTo: `Remove the “${words}” line` }
        yield* asked.use('update_block', {
          blockId: id,
          data: withTexts(data, (text) => (text === old ? next : text)),
        })
        return {
          text: `“${inShort(old)}” is “${inShort(next)}” now.`,
          updated: `Without “${words}”`,
          wrote: next,
          options: [`Remove the “${inShort(next)}” line`],
        }
      }
      return { text: `Your home page says “${words}” nowhere.`, options: ['How is my app designed right now?'] }
    },
  },
]

/** Without what held the words to the others. */
function without(text: string, words: string): string {
  const said = words.trim().replace(/[^\p{L}\p{N}]/gu, '.')
  const rest = text.replace(new RegExp(`[\\s,;:–-]*(?<![\\p{L}\\p{N}])${said}(?![\\p{L}\\p{N}])`, 'iu'), '')
  return rest === text ? text : capital(rest.replace(/^[\s,.;:!–-]+/, ''))
}
