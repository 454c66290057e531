import { recordOr } from '#shared/records'
import { homeSections, searchTextOf, textsIn } from '../wishes/design'
import { isSame, piecesOf } from '../wishes/section-names'
import { type Asking, look, rewordingsIn } from './app-words'
import { isLook } from './other-words'

/**
 * "Change shop by corner to our rooms" names words that stand on the phone, whatever else is called “Shop”. Merchants seldom
 * write quotes around them.
 */
export async function* withShownWords(message: string): Asking<string | undefined> {
  if (MAY_BE_NO_WORDS.test(message)) return undefined
  const rewordings = rewordingsIn(message).filter(({ old, next }) => / /.test(old) && !ALSO_ASKS.test(next))
  if (rewordings.length === 0) return undefined
  const design = recordOr((yield* look('get_app_design')).design)
  const sections = homeSections(design)
  const shown = [...sections.flatMap(({ title }) => [title, ...piecesOf(title)]), searchTextOf(design)]
  // "The button that says see furniture should say look inside".
  if (SAYS.test(message))
    for (const { id } of sections) shown.push(...textsIn((yield* look('get_block', { blockId: id })).block))
  for (const { old, next } of rewordings) {
    const line = shown.find((text) => isSame(text, old))
    if (line) return isLook(next) ? `Make the “${line}” section ${next}` : `Change the text “${line}” to “${next}”`
  }
  return undefined
}

const SAYS = /\b(?:that|it) says\b|\b(?:button|line|text|heading)\b.* (?:say|read)\b/i

/** "The questions should be folded", "replace just arrived with lamps". */
const MAY_BE_NO_WORDS = /\b(?:should|must|could) be (?!called\b)|\b(?:replace|swap|instead of|not)\b/i
const ALSO_ASKS = / and (?:then )?(?:hide|show|remove|delete|put|move|make|add|change)\b/i
