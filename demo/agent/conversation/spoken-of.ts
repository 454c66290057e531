import type { Talk } from '../fulfil'
import { partIn } from '../learning/traits'
import { inPlainWords, looksUp } from '../reading/certainty'
import { inUsualWords } from '../reading/usual-words'
import { capital } from '../wishes/design'
import type { Reply } from '../wishes/wish'
import { type Earlier, ofWhole, POINTS_BACK, speakingOf, TAKES_AWAY, withoutPlace } from './earlier'
import { namesOf, OWNED } from './in-full'
import { NOTHING } from './memory'
import { isHeard } from './other-words'

/** What "a bit smaller" means next: the last change, or the part that was only named. */
export function spokenOf(talk: Talk, reply: Reply): Earlier {
  const same = mended(talk, reply)
  if (same) return same
  const now = lastOf(talk, reply)
  const names = namesOf(now)
  const former = namesOf(talk.before).find((one) => !names.includes(one) && !one.endsWith('line'))
  return now === talk.before || !former ? now : { ...now, former }
}

/** The announcement stays what is spoken of when only its words are mended. */
function mended({ before, saves, section, words }: Talk, { wrote = '' }: Reply): Earlier | undefined {
  const [, old, next = ''] = MENDS.exec(words) ?? []
  if (saves.length === 0 || !old || ![before.section, before.wrote].includes(old)) return undefined
  return {
    ...before,
    words: before.words.replace(`“${old}”`, () => `“${next}”`),
    section: section ?? (old === before.section ? next : before.section),
    wrote,
  }
}

function lastOf(talk: Talk, { wrote, yes, completes, options = [] }: Reply): Earlier {
  const { before, isPlain, ownWords, page, part, saves, section } = talk
  // "And the social links" after "no, I meant the questions" takes back nothing more.
  const words = talk.words.replace(/^Undo it and (\p{L})/u, (_, first: string) => first.toUpperCase())
  if (saves.length > 0) {
    const [, named] = SECTION_NAMED.exec(withoutPlace(words)) ?? []
    // "A countdown below the banner" goes on with its place.
    const [, moved] = / and (move the .+)$/i.exec(words) ?? []
    // The last section is another one once it has moved up.
    const again = BY_PLACE.test(words) ? options.find((one) => /^Move .+ (?:up|down)$/.test(one)) : ''
    return {
      words: again || (moved ? capital(moved) : part ? `Add the ${part}` : inPlainWords(words)),
      isEverywhere: page === undefined,
      section: section ?? named ?? '',
      wrote: wrote ?? (named ? before.wrote : ''),
      former: '',
    }
  }
  if (words === 'Undo it' || (before.section && words.includes(`“${before.section}”`))) return before
  // "The reviews on my website" are not those of the app.
  if ([ownWords, words].some((said) => ELSEWHERE.test(said))) return NOTHING.before
  // Where the shop has none of that name, what was spoken of before stays so.
  if (looksUp(words) || /^Add a row of products from /.test(words)) return before
  // "Change the banner" asks for a picture, and is about the banner.
  // "Show my best sellers" is told where “Most loved” stands, and offered to move it.
  const [, shown] = MOVES_SECTION.exec(options[0] ?? '') ?? []
  const heading = QUOTED_SECTION.exec(words)?.[0] ?? shown
  const named = heading ?? topicOf(inUsualWords(ownWords, '')) ?? topicOf(words)
  // Who asks where the text is goes on about what was just written, and "the words on it" are a part of it.
  if (named && OWNED.test(named) && (before.wrote || (before.words && POINTS_BACK.test(ownWords)))) return before
  // "Not that pink" still speaks of the buttons.
  if (!named || (named === 'colours' && !partIn(ownWords) && before.words)) return before
  // What was so before can go on too: "no, below" after "above the questions".
  const isWish = isPlain && !shown && !yes && !completes && !words.endsWith('?') && isHeard(words)
  return speakingOf(isWish ? inPlainWords(words) : TAKES_AWAY.test(words) ? words : `the ${named}`)
}

const MENDS = /^Change the text [“"]([^“”"]+)[”"] to [“"]([^“”"]+)[”"]$/
/** "What does the section by price do" is not about the prices. */
const QUOTED_SECTION = /“[^”]+” section/
const MOVES_SECTION = /^Move the (“[^”]+” section) to /
const BY_PLACE = /\b(?:first|second|third|last) section\b/i
const SECTION_NAMED = /.*\bthe [“"]([^“”"]+)[”"] (?:section|line)\b/i
const ELSEWHERE =
  /\b(?:(?:on|in|at|from|of) (?:the |my |our )?(?:web ?(?:site|shop|page)|homepage|(?:app|play) ?stores?|google|apple|instagram|facebook))\b/i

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
