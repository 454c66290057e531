import { asHeard } from './merchant-words'
import {
  CHANGES,
  DARK_WORDS,
  FESTIVALS,
  KEPT_COLOURS,
  LIGHT_WORDS,
  NEW_LOOKS,
  OFFERS,
  PAGES_SAID,
  PARTS,
  REMOVALS,
  TWEAKS,
  WHOLE_APP as WHOLE_APP_ELSEWHERE,
} from './redesign-words'
import { refuses } from './yes-and-no'

export type ColourMode = 'dark' | 'light' | 'keep'

const KEEP =
  /\b(keep|same|current|existing|my own|don'?t change)\b[^.]{0,30}\b(colou?rs?|theme|look|mode)\b|\bkeep (it|them) as/i
const DARK = /\bdark\b|\bnight\b|\bblack (theme|background|mode)\b/i
const LIGHT = /\blight\b|\bwhite (theme|background|mode)\b|\bbright\b/i

/** The colours that a message asks for. */
export function modeIn(message: string): ColourMode | null {
  const text = asHeard(message)
  if (KEEP.test(text) || KEPT_COLOURS.test(text)) return 'keep'
  if (DARK.test(text) || DARK_WORDS.test(text)) return 'dark'
  return LIGHT.test(text) || LIGHT_WORDS.test(text) ? 'light' : null
}

const SCOPE_WORDS = [
  /\b(all|every|whole|entire)\b[^.?!\n]{0,20}\b(pages?|banners?|app|screens?|tabs?)\b/i,
  /\beverywhere\b/i,
  /\bhome\b[^.?!\n]{0,15}\b(only|tab|page|screen)\b/i,
  /\b(only|just)\b[^.?!\n]{0,15}\bhome\b/i,
  /\b(sab|saare|sare|sabhi)\b[^.?!\n]{0,12}\b(pages?|banners?|jagah)\b|\bsirf\s+home\b|\bhome\s+(hi|sirf)\b/i,
]

/** Whether a message says which pages it means. */
export function mentionsScope(text: string): boolean {
  return [...SCOPE_WORDS, PAGES_SAID].some((pattern) => pattern.test(asHeard(text)))
}

const TOPIC_WORDS = [
  'festival|festive',
  'black friday|cyber monday|big billion|mega sale|flash sale|end of season|clearance|sale',
  'diwali|deepavali|dhanteras|holi|eid|ramadan|ramzan|christmas|xmas|new year|navratri|dussehra|durga puja',
  'ganesh|rakhi|raksha bandhan|onam|pongal|lohri|baisakhi|karwa chauth|valentine|halloween|thanksgiving',
  "easter|lunar new year|chinese new year|independence day|republic day|mother'?s day|father'?s day",
  'boxing day|singles day',
  're-?theme|theme|re-?design|make over|makeover|revamp|restyle|new look|light mode|dark mode',
  'colou?r scheme|make it premium|like zepto',
  'tyohar|tyohaar',
]

const FESTIVAL_WORDS = [
  'festival|festive|friday|monday|billion|sale|clearance',
  'diwali|deepavali|dhanteras|holi|eid|ramadan|ramzan|christmas|xmas|new year|navratri|dussehra|puja|ganesh',
  'rakhi|raksha|onam|pongal|lohri|baisakhi|karwa|valentine|halloween|thanksgiving|easter|independence',
  'republic|mother|father|boxing|singles',
]

const TOPIC = new RegExp(`(?<!\\p{L})(?:${anyOf(TOPIC_WORDS)})(?!\\p{L})`, 'iu')
const FESTIVAL = new RegExp(anyOf(FESTIVAL_WORDS), 'i')

/** The words of a term may be written together or apart. */
function anyOf(terms: string[]): string {
  return terms.join('|').replaceAll(' ', '\\s*')
}

const TOOL_NAME = /\b[a-z]+(?:_[a-z]+)+\b/g
const SALE_FIELD = /\bsale\s+(badge|price|tag|label|icon|ribbon|percentage)s?\b|\bon\s+sale\b/gi
/**
 * What the app is to say. "Write “Merry Christmas” on top" asks for two words, not for a festive look. What follows, such as
 * "and make it a Diwali theme", is a wish of its own.
 */
const WRITTEN = [
  /(?<=\p{L}.*?)(?:"[^"]+"|[“„«][^“”„«»]+[“”»]|(?<!\p{L})'[^']+'(?!\p{L}))/gu,
  /\b(?:says?|saying|rename|write\b|(?:announcement|pop-?up|banner|headline|title|text|notice)\s*:)(?:(?!\s(?:and|then)\s+(?:make|give|turn|dress|use|set|change|re-?design)\b)[^.,;!?\n])+/gi,
  /\b(?:merry|happy)\s+(?:new\s+year|\p{L}+)/giu,
]
const REMOVE =
  /\b(remove|turn\s+off|switch\s+off|get\s+rid\s+of|undo|revert|go\s+back|delete|disable|stop|hide|take\s+(off|down|away)|no\s+more)\b/i
const PART =
  /\b(the|this|that|my|a|an|one)\s+(\w+\s+){0,2}(banner|header|band|title|headline|text|word|button|section|tab|card|font|icon|strip|countdown|poster|picture|image|badge|price|label)s?\b/i
const TWEAK =
  /\b(bigger|smaller|larger|taller|shorter|wider|narrower|move|brighter|darker|lighter|bold|rename|reword|spelling|typo|fix|change\s+the\s+(text|words?|title|colou?r)|replace|swap|align|centre|center|resize|on\s+the\s+\w+\s+page|add)\b/i
const WHOLE =
  /\b(theme|look|mode|re-?design|makeover|revamp|restyle|colou?r\s*scheme|whole|entire|all\s+(the\s+)?(pages?|screens?|banners?)|every\s+(page|screen|banner)|everywhere|the\s+app|my\s+app|premium)\b/i
const ORDER_PART = /\b(order\s+status(es)?|status\s+colou?rs?|order\s+strip|latest[- ]order)\b/i
const WHOLE_LOOK =
  /\b(re-?design|makeover|revamp|restyle|whole|entire|everything|all\s+(the\s+)?(pages?|screens?|banners?)|every\s+(page|screen)|the\s+app|my\s+app|new\s+(theme|look))\b/i
const PART_BARE = /\b(banner|header|band|headline|button|poster|strip|countdown|badge)s?\b/i
const WHOLE_APP =
  /\b(theme|look|mode|colou?r\s*scheme|whole|entire|all\s+(the\s+)?(pages?|screens?|banners?)|every\s+(page|screen|banner)|everywhere|the\s+app|my\s+app|premium)\b/i

/** How the message of a suggested fix begins. What follows tells of one problem, often in the words of a redesign. */
export const FIX_REQUEST = 'Fix this on my app ('

/** Whether a message asks for a new festival, sale or theme look of the app, not for a small edit or a removal. */
export function classifyRedesign(message: string): boolean {
  if (message.startsWith(FIX_REQUEST)) return false
  const words = WRITTEN.reduce((text, written) => text.replace(written, ' '), asHeard(message))
  const text = words.replace(TOOL_NAME, ' ').replace(SALE_FIELD, ' ').trim()
  const isEnglish = TOPIC.test(text)
  const isFestival = FESTIVAL.test(text) || FESTIVALS.test(text)
  if (!isEnglish && !FESTIVALS.test(text) && !NEW_LOOKS.test(text)) return false
  if (REMOVE.test(text) || REMOVALS.test(text)) return false
  const isWhole = WHOLE.test(text) || WHOLE_APP_ELSEWHERE.test(text)
  if (!isWhole && ((PART.test(text) && TWEAK.test(text)) || (PARTS.test(text) && TWEAKS.test(text)))) return false
  if (ORDER_PART.test(text) && !WHOLE_LOOK.test(text)) return false
  // "The banner for Diwali" is a new look, "redesign the banner" is one part.
  const isPart = PART_BARE.test(text) || (!isEnglish && PARTS.test(text))
  return !(isPart && !WHOLE_APP.test(text) && !WHOLE_APP_ELSEWHERE.test(text) && !isFestival)
}

const CLAUSES = /[.,;!?\n،؛؟।、。，！？]+/u
const SOME_PART =
  /\b(headers?|search|countdown|timer|posters?|pop-?ups?|buttons?|sections?|cards?|tab\s+bar|icons?|logo|fonts?|texts?|titles?|headlines?|photos?|pictures?|images?|videos?|websites?|backgrounds?|prices?|badges?|labels?|strips?|reviews?|ratings?|hearts?|stars?|menu)\b/i

/** "Just make the search rounder" in "No festival, thanks. Just make the search rounder". */
export function wantedIn(message: string): string {
  const clauses = message.split(CLAUSES).filter((clause) => !refuses(clause))
  return clauses.join(',').trim()
}

/**
 * What a message means while the merchant owes the answer how far their redesign goes: another redesign, a wish for
 * something else, or perhaps that answer. Whoever declines, or names one part to change, wants to go on with that.
 */
export function afterQuestion(message: string): 'redesign' | 'other wish' | 'answer' {
  const saysPages = mentionsScope(message)
  if (!saysPages && classifyRedesign(wantedIn(message))) return 'redesign'
  const saysColours = modeIn(message) !== null
  if (saysPages && saysColours) return 'answer'
  const text = asHeard(message)
  const mayAnswer = saysPages || saysColours || OFFERS.test(text)
  if (CHANGES.test(text)) {
    const namesPart = SOME_PART.test(text) || PARTS.test(text.replace(new RegExp(OFFERS, 'giu'), ' '))
    return mayAnswer && !namesPart ? 'answer' : 'other wish'
  }
  const wantsLess = refuses(message) || REMOVE.test(text) || REMOVALS.test(text)
  return wantsLess && !mayAnswer ? 'other wish' : 'answer'
}
