import { straightApostrophes } from '../../../src/main/assistant/gates/apostrophes'
import { stemsIn } from '../hearing'
import { partIn, readSentence } from '../learning/traits'

const REFUSALS =
  /\b(?:(?:get rid of|remove|hide|delete|take (?:away|off|out)|turn(?:ed)? off|switch(?:ed)? off|stop|no|not(?! (?:so |too |quite )?sure)|never(?! (?:find|see)s?\b)|without|don'?t|hate|less|fewer|anything but|too (?:much|many))\b([^,.;!?]*)|\btoo (\w+)|\b(?:heavy|ugly|awful|odd|wrong|messy|silly) with ([^,.;!?]*)|(?:turn|switch|take|get) ([^,.;!?]+?) (?:off|away|out)\b|except (?:for )?(?:the |my |our )?(\w+))/gi
export const TAKES_AWAY = /\b(?:hide|remove|delete|turn off|stop|show only)\b|^calm/i
const WANTS_AWAY =
  /\b(?:away|off|out|gone?|go|rid|many|much|need|crowded|full|busy|space|calmer|dizzy|no|not|without|never|don'?t|stop|less|fewer|hide|remove|delete|hate)\b/i

const SAYS_AWAY =
  /\b(?:away|off|out|down|gone?|goes|rid|lose|drop|kill|scrap|bin|ditch|chuck|erase|disappear|vanish|clear|cut|axe|kick|throw|toss|dump|trash|nuke|yeet|melt|disable|skip|without|no|nobody|stop|hide|hidden|remove|delete|hate|less|fewer|superfluous|useless|unnecessary|need(?:s|ed)?|\w+n'?t (?:want|like|have|show)|do not (?:want|like|have|show)|too (?:many|much)|(?:can|may|must|should|has to|have to) go(?=(?: now)?\W*$|[,.;!]))\b/i
const KEEPS = /\b(?:keep|leave) (?:the|my|our|it|that|this|them|those|all|both)\b|\bstays?\b/i
const OTHER_DEED =
  /^\W*(?:please |can you |could you |i want to )*(?:rename|copy|duplicate|move|put|make|add|change|show|bring|keep|swap|with an?)\b|\b(?:would|could) be (?:nice|great|good|lovely)\b/i

/** "The last section" only names it, and who asks what the hearts are for may want to keep them. */
export function saysAway(offer: string, message: string): boolean {
  if (!TAKES_AWAY.test(offer)) return true
  const text = straightApostrophes(message)
  if (!SAYS_AWAY.test(text) || KEEPS.test(text)) return false
  const part = partIn(offer)
  const named = readSentence(text).places.filter(({ kind, value }) => kind === 'part' && value === part)
  // "Take the first picture out of the banner" leaves the banner where it is.
  return !named.some(({ said }) =>
    new RegExp(`\\b(?:out of|from|in|inside) (?:the |my |our )?${said}\\b`, 'i').test(text),
  )
}

const LIVELY = /(?<!\b(?:less|not|too|so|no|never)\b.*)\b(?:colou?rful|crazy|wild|loud|bright)\b/i

/** "I don't like the green" wants no green buttons. */
export function isDisliked(offer: string, message: string): boolean {
  if (offer.startsWith('Another colour than ')) return false
  const [, less = ''] = /\bless (\p{L}{4,})/iu.exec(message) ?? []
  // Who wants it colourful and crazy wants no calm colours.
  if (/\bcalm\b/i.test(offer) && LIVELY.test(message)) return true
  // "Less modern" wants nothing more modern.
  if (
    less &&
    !TAKES_AWAY.test(offer) &&
    !/\b(?:less|fewer|smaller|calm)\b/i.test(offer) &&
    new RegExp(`\\b${less}`, 'i').test(offer)
  )
    return true
  // "Three in a row is too small" wants another number.
  const number = readSentence(offer).places.find(({ kind }) => kind === 'number')
  if (number && TOO_MUCH.test(message) && readSentence(message).places.some(({ value }) => value === number.value))
    return true
  const colour = readSentence(offer).places.findLast(({ kind }) => kind === 'colour')
  if (!colour) return false
  // "The green bar annoys me" wants no other part green.
  const named = ANNOYS.test(message) ? readSentence(message).places.map(({ value }) => value) : refusedColours(message)
  return named.includes(colour.value)
}

const TOO_MUCH = /\btoo (?:small|few|many|much|big|tight|crowded)\b|\bnot enough\b/i
const ANNOYS =
  /\b(?:annoy\w*|ugly|hideous|hate|disgusting|horrible|(?:do not|don'?t) (?:want|like) (?:that|this|it))\b(?!.*\b(?:make|change|rather|better|instead|want)\b)/i

export const refusedColours = (message: string) =>
  readSentence(refusedIn(message))
    .places.filter(({ kind }) => kind === 'colour')
    .map(({ value }) => value)

/** "I like it, but the blue has to go". */
export const HAS_TO_GO = /\b(?:the|this|that) (\w+) (?:(?:has|needs) to|must|should|can) go\b/i

function refusedIn(message: string): string {
  const text = straightApostrophes(message)
  const refused = [...text.matchAll(REFUSALS)].flatMap((found) => found.slice(1))
  return [...refused, HAS_TO_GO.exec(text)?.[1]].join(' ')
}

/** Who wants to rename a section is not asked whether it shall go. */
export const asksOtherDeed = (offer: string, message: string) =>
  TAKES_AWAY.test(offer) && OTHER_DEED.test(message) && !saysAway(offer, message)

/** Whoever hates the dark is not asked whether they want it, and whoever wants snow not whether it shall stop. */
export function isOpposite(offer: string, message: string): boolean {
  const refused = refusedIn(message)
  if (TAKES_AWAY.test(offer)) return TAKES_AWAY.test(refused) || !WANTS_AWAY.test(message)
  const stems = stemsIn(refused)
  // "Less round" is what who finds it too round wants.
  return stemsIn(offer.replace(/\bless \w+/i, '')).some((stem) => stems.includes(stem))
}
