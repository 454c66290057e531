import type { Talk } from '../fulfil'
import { partIn } from '../learning/traits'
import { inPlainWords, looksUp } from '../reading/certainty'
import { inUsualWords } from '../reading/usual-words'
import { capital } from '../wishes/design'
import type { Reply } from '../wishes/wish'
import { type Earlier, ofWhole, TAKES_AWAY, withoutPlace } from './earlier'
import { NOTHING } from './memory'
import { isHeard } from './other-words'

/** What "a bit smaller" means next: the last change, or the part that was only named. */
export function spokenOf(talk: Talk, { wrote, yes, completes, options = [] }: Reply): Earlier {
  const { before, isPlain, ownWords, page, part, saves, section, words } = talk
  if (saves.length > 0) {
    // The announcement stays what is spoken of when only its words are mended.
    const [, old, next = ''] = MENDS.exec(words) ?? []
    if (old && [before.section, before.wrote].includes(old))
      return {
        ...before,
        words: before.words.replace(`“${old}”`, () => `“${next}”`),
        section: section ?? (old === before.section ? next : before.section),
        wrote: wrote ?? '',
      }
    const [, named] = SECTION_NAMED.exec(withoutPlace(words)) ?? []
    // "A countdown below the banner" goes on with its place.
    const [, moved] = / and (move the .+)$/i.exec(words) ?? []
    // The last section is another one once it has moved up.
    const again = BY_PLACE.test(words) ? options.find((one) => /^Move .+ (?:up|down)$/.test(one)) : ''
    return {
      words: again || (moved ? capital(moved) : part ? `Add the ${part}` : inPlainWords(words)),
      isEverywhere: page === undefined,
      section: section ?? named ?? '',
      other: [before.section, before.other].find((one) => one && one !== section) ?? '',
      wrote: wrote ?? (named ? before.wrote : ''),
    }
  }
  if (words === 'Undo it' || (before.section && words.includes(`“${before.section}”`))) return before
  // "The reviews on my website" are not those of the app.
  if (ELSEWHERE.test(ownWords)) return NOTHING.before
  // Where the shop has none of that name, what was spoken of before stays so.
  if (looksUp(words) || /^Add a row of products from /.test(words)) return before
  // "Change the banner" asks for a picture, and is about the banner.
  // "Show my best sellers" is told where “Most loved” stands, and offered to move it.
  const [, shown] = MOVES_SECTION.exec(options[0] ?? '') ?? []
  const heading = QUOTED_SECTION.exec(words)?.[0] ?? shown
  const named = heading ?? topicOf(inUsualWords(ownWords, '')) ?? topicOf(words)
  // Who asks where the text is goes on about what was just written.
  if (named === 'text' && before.wrote) return before
  // "Not that pink" still speaks of the buttons.
  if (!named || (named === 'colours' && !partIn(ownWords) && before.words)) return before
  // What was so before can go on too: "no, below" after "above the questions".
  const isWish = isPlain && !shown && !yes && !completes && !words.endsWith('?') && isHeard(words)
  return {
    words: isWish ? inPlainWords(words) : TAKES_AWAY.test(words) ? words : `the ${named}`,
    isEverywhere: false,
    section: '',
    other: before.section || before.other,
    wrote: '',
  }
}

const MENDS = /^Change the text [“"]([^“”"]+)[”"] to [“"]([^“”"]+)[”"]$/
/** "What does the section by price do" is not about the prices. */
const QUOTED_SECTION = /“[^”]+” section/
const MOVES_SECTION = /^Move the (“[^”]+” section) to /
const BY_PLACE = /\b(?:first|second|third|last) section\b/i
const SECTION_NAMED = /.*\bthe [“"]([^“”"]+)[”"] (?:section|line)\b/i
const ELSEWHERE =
  /\b(?:(?:on|in|at|from|of) (?:the |my |our )?(?:web ?(?:site|shop|page)|homepage|(?:app|play) ?store|google|apple|instagram|facebook))\b/i

const topicOf = (message: string) =>
  partIn(ofWhole(BY_THE_WAY.reduce((rest, aside) => rest.replace(aside, ' '), withoutPlace(message))))
const BY_THE_WAY = [
  // "What colour are my buttons?" speaks of the buttons.
  /^\W*(?:what|which) colou?rs? (?=(?:is|are|has|have|do|does)\b)/i,
  // "Which picture comes first in the banner?"
  /\bpictures? (?:\w+ ){0,2}(?:in|of) (?=the banner\b)/i,
  // "With a picture" speaks of something else.
  /\b(?:with|without|have) (?:an?|another|some|no) (?:\p{L}+ )?\p{L}+/giu,
]
