import { parseJson, recordOr } from '#shared/records'
import { wishesIn } from './hearing'
import { readSentence } from './learning/traits'
import { ASKS, withPlacedWords } from './placed-words'
import type { Step, ToolAnswer } from './script'
import { LIGHT_WISHES, WISHES } from './wishes'
import { bottomTabs, homeSections } from './wishes/design'
import { FAVOURITES } from './wishes/sections'

/** "Make the free delivery bar say Free delivery over 50 euros". */
const LETS_SAY = new RegExp(
  `^\\W*${ASKS}(?:make|let|have) (.+?) (?:to )?(?:say|read)s?:? (?!something\\b)["“]?([^"“”]{3,80}?)["”]?[\\s.!]*$`,
  'i',
)
/** "Make the headlines say Sale instead of Just arrived". */
const SAYS_INSTEAD = /^.*?\bsay ["“]?([^"“”]{2,40}?)["”]? (?:instead of|and not|not) ["“]?([^"“”]{2,40}?)["”]?[\s.!]*$/i
/** "Can you write on it Fresh roast every Tuesday" after a banner. */
const WRITES_ON_IT = new RegExp(
  `^\\W*(?:and )?${ASKS}(?:write|put|print) (?:on (?:it|there|top of it|the banner)|in it):? ["“]?([^"“”]{3,60}?)["”]?[\\s.!]*$`,
  'i',
)
/** "Change free shipping to from 40 euro". */
const FREE_FROM = new RegExp(
  `^\\W*${ASKS}(?:change|set|make|put) (?:the )?free (?:delivery|shipping)\\b.*?\\b((?:[€$£] ?)?\\d+(?:[.,]\\d\\d)?(?: ?(?:€|\\$|£|euros?|dollars?|pounds?|eur|usd))?)[\\s.!]*$`,
  'i',
)
const FREE_NOW = /\bfree (?:delivery|shipping) (?:from|over|above|on orders over) [^\s"·|,.]+/i
/** "Hide saved", as the tab is called. */
const HIDES_ONE = new RegExp(`^\\W*${ASKS}(hide|remove) (?:the )?(\\p{L}+)\\W*$`, 'iu')
/** Who speaks of a place or of words may name a section by its heading. */
const MAY_NAME_ONE =
  /\b(?:above|below|under(?:neath)?|over|before|after|call|rename|hide|remove|delete|move|section|heading|title|headline|change)\b/i
const CHANGES_WORDS = /\b(?:call|rename|change|titles?|headings?|headlines?)\b/i

/**
 * The message with quotes around what shall stand in the app, and around the headings of its sections, as wishes know
 * them. Merchants seldom write any.
 */
export async function* withQuotedWords(
  message: string,
  earlier: string,
): AsyncGenerator<Step, string, ToolAnswer | undefined> {
  // "Rename Shop by corner to Our collections" is no wish for the tab “Shop”.
  if (!/\b(?:rename|call|section with)\b/i.test(message) && !FREE_FROM.test(message) && wishesIn(WISHES, message))
    return message
  const [, written] = WRITES_ON_IT.exec(message) ?? []
  if (written && /\b(?:banner|poster|picture)\b/i.test(`${message} ${earlier}`))
    return `Let the banner say “${written}”`
  const [, next, old] = SAYS_INSTEAD.exec(message) ?? []
  if (next && old) return `Change the text “${old}” to “${next}”`
  const placed = withPlacedWords(message)
  if (placed) return placed
  const [, part = '', text] = LETS_SAY.exec(message) ?? []
  const [place] = readSentence(part).places
  const worded = `Let the ${place?.value} say “${text}”`
  if (text && place?.kind === 'part' && wishesIn(LIGHT_WISHES, worded)) return worded
  if (!MAY_NAME_ONE.test(message) || /["“]/.test(message)) return message

  const answered = yield { call: 'get_app_design' }
  const { design } = recordOr(parseJson(answered?.failed ? '' : (answered?.text ?? '')))
  const [, verb, name = ''] = HIDES_ONE.exec(message) ?? []
  const tab = bottomTabs(recordOr(design)).find(({ label }) => label.toLowerCase() === name.toLowerCase())
  if (verb && tab) return `${verb} the ${tab.label} tab`
  const [, amount] = FREE_FROM.exec(message) ?? []
  const [offer = ''] = FREE_NOW.exec(answered?.text ?? '') ?? []
  if (amount && offer) return `Change the text “${offer}” to “${offer.replace(/\S+$/, amountLike(offer, amount))}”`
  const titles = homeSections(recordOr(design)).map((section) => section.title)
  const [about = '', topic = ''] = /\bthe section with (?:the |my |our )?(\p{L}{4,}?)s?\b/iu.exec(message) ?? []
  const onTopic = titles.filter((one) => topic && one.toLowerCase().includes(topic.toLowerCase()))
  // "Shop by price" is the section with the prices, and not "Spring prices end in".
  const named = onTopic.find((one) => /\bby \p{L}+$/iu.test(one)) ?? (onTopic.length === 1 ? onTopic[0] : undefined)
  if (named) return message.replace(about, () => `the “${named}” section`)
  const meant = withTitle(message, titles)
  if (meant) return meant
  const [title] = titles
    // "Products" may be the heading of one section, and is all of them.
    .filter((one) => /\S \S/.test(one) && message.toLowerCase().includes(one.toLowerCase()))
    .sort((one, other) => other.length - one.length)
  if (!title) return message
  const at = message.toLowerCase().indexOf(title.toLowerCase())
  const after = message.slice(at + title.length).replace(/^ (?:section|part|row)\b/i, '')
  const before = message.slice(0, at).replace(/\b(?:the|my|our) $/i, '')
  return CHANGES_WORDS.test(before) ? `${before}“${title}”${after}` : `${before}the “${title}” section${after}`
}

/** "40 euro" where the text has "€60" is "€40". */
function amountLike(offer: string, amount: string): string {
  const [, sign = ''] = /([€$£])\d/.exec(offer) ?? []
  const number = amount.replace(/[^\d.,]/g, '')
  return sign && (/^\d+$/.test(amount) || SIGNS[sign]?.test(amount)) ? `${sign}${number}` : amount
}

const SIGNS: Readonly<Record<string, RegExp>> = { '€': /€|eur/i, $: /\$|dollar|usd/i, '£': /£|pound/i }

/** "Put the new arrivals above the categories", where their heading is “Just arrived”. */
function withTitle(message: string, titles: readonly string[]): string | undefined {
  if (!BESIDE.test(message)) return undefined
  const [, said, called] =
    CALLED.map(([name, heading]) => [name, name.exec(message)?.[0], heading] as const).find(([, found]) => found) ?? []
  const title = called && titles.find((one) => called.test(one))
  if (!said || !title) return undefined
  const [, where = '', beside = ''] = BESIDE.exec(message) ?? []
  const [other] = readSentence(beside).places
  const moved = `Move the “${title}” section ${where} the ${other?.value}`
  return wishesIn(WISHES, moved) ? moved : undefined
}

const BESIDE = /\b(above|below|under|before|after|over) (.+)$/i
const CALLED = [
  [/\b(?:new(?:est)?|latest) (?:arrivals|products|items|things|stuff)\b/i, /\b(?:arriv\w+|new|newest|fresh)\b/i],
  [/\b(?:best ?sellers|best[- ]selling products|popular products)\b/i, FAVOURITES],
] as const
