import { parseJson, recordOr } from '#shared/records'
import { wishesIn } from './hearing'
import { readSentence } from './learning/traits'
import type { Step, ToolAnswer } from './script'
import { LIGHT_WISHES, WISHES } from './wishes'
import { homeSections } from './wishes/design'

const ASKS = '(?:please |can you |could you |i want to |i want you to )*'
/** "Make the free delivery bar say Free delivery over 50 euros". */
const LETS_SAY = new RegExp(
  `^\\W*${ASKS}(?:make|let|have) (.+?) (?:to )?(?:say|read)s?:? ["“]?([^"“”]{3,80}?)["”]?[\\s.!]*$`,
  'i',
)
/** "Make the headlines say Sale instead of Just arrived". */
const SAYS_INSTEAD = /^.*?\bsay ["“]?([^"“”]{2,40}?)["”]? (?:instead of|and not|not) ["“]?([^"“”]{2,40}?)["”]?[\s.!]*$/i
/** Who speaks of a place or of words may name a section by its heading. */
const MAY_NAME_ONE =
  /\b(?:above|below|under(?:neath)?|over|before|after|call|rename|hide|remove|delete|move|section|heading|title|headline|change)\b/i
const CHANGES_WORDS = /\b(?:call|rename|change|titles?|headings?|headlines?)\b/i

/**
 * The message with quotes around what shall stand in the app, and around the headings of its sections, as wishes know
 * them. Merchants seldom write any.
 */
export async function* withQuotedWords(message: string): AsyncGenerator<Step, string, ToolAnswer | undefined> {
  if (wishesIn(WISHES, message)) return message
  const [, next, old] = SAYS_INSTEAD.exec(message) ?? []
  if (next && old) return `Change the text “${old}” to “${next}”`
  const [, part = '', text] = LETS_SAY.exec(message) ?? []
  const [place] = readSentence(part).places
  const worded = `Let the ${place?.value} say “${text}”`
  if (text && place?.kind === 'part' && wishesIn(LIGHT_WISHES, worded)) return worded
  if (!MAY_NAME_ONE.test(message) || /["“]/.test(message)) return message

  const answered = yield { call: 'get_app_design' }
  const { design } = recordOr(parseJson(answered?.failed ? '' : (answered?.text ?? '')))
  const [title] = homeSections(recordOr(design))
    .map((section) => section.title)
    // "Products" may be the heading of one section, and is all of them.
    .filter((one) => /\S \S/.test(one) && message.toLowerCase().includes(one.toLowerCase()))
    .sort((one, other) => other.length - one.length)
  if (!title) return message
  const at = message.toLowerCase().indexOf(title.toLowerCase())
  const after = message.slice(at + title.length).replace(/^ (?:section|part|row)\b/i, '')
  const before = message.slice(0, at).replace(/\b(?:the|my|our) $/i, '')
  return CHANGES_WORDS.test(before) ? `${before}“${title}”${after}` : `${before}the “${title}” section${after}`
}
