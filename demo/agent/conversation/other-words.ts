import { tellingWords, wishesIn } from '../hearing'
import { partIn, readSentence } from '../learning/traits'
import { TIMES, withOtherHours, withOtherTimes } from '../reading/told-hours'
import { LIGHT_WISHES, WISHES } from '../wishes'
import { capital } from '../wishes/design'
import { withNamedDays } from '../wishes/named-days'
import { isNews } from '../wishes/news'
import { dayIn, withOtherValue } from './other-values'

export const isHeard = (sentence: string) => wishesIn(LIGHT_WISHES, sentence) !== null

/** "Say in a few words who we are" is what a button asks, and no text for the shop. */
export const isOwnSentence = (sentence: string) => WISHES.some(({ like }) => like.includes(sentence.trim()))

/** "White" and "a bit bigger" are no words for the shop. */
export const isLook = (said: string) =>
  TRAIT.test(said) ||
  (readSentence(said).places.some(({ kind }) => kind === 'colour') &&
    readSentence(said).symbols.every((symbol) => symbol.startsWith('{') || OF_COLOURS.test(symbol)))
const OF_COLOURS =
  /^(?:an?|the|in|of|on|with|and|or|to|bit|little|very|more|much|nice|kind|maybe|please|instead|too|warm|soft|pale|bright|strong|deep|dark|light|same|than|our|my|be|not|as|like|is|it|all)$/
const TRAIT =
  /^(?:(?:a bit|a little|much|even|way|more|less|too|in) )*(?:big|large|small|tall|dark|light|round|bold|thin|thick|bright|high|low|visible|(?:bigg|larg|small|tall|dark|light|round|bold|thinn|thick|bright|high|low|nic|simpl)er)\W*$/i

/** "Call it Explore instead" and "back to home" after a tab was renamed. */
function otherName(text: string, words: string): string | undefined {
  const [, name] = /^rename .+? to ["“]?([^"“”]+)["”]?$/i.exec(words) ?? []
  return name && text ? `Rename ${name} to “${text}”` : undefined
}

/** "It should read: closed on Monday" after an announcement, whatever else in the app says so. */
export function saidAnew(given: string, words: string, section = ''): string | undefined {
  if (isOwnSentence(given)) return undefined
  const said = given.replace(/[\s.!]+$/, '')
  const [, quoted = ''] = /["“]([^"“”]{2,80})["”]\W*$/.exec(words) ?? /^rename .+? to (.+)$/i.exec(words) ?? []
  const written = section || quoted
  if (section && wantsOtherWords(said)) return `Change the text “${section}” to something else`
  const [, added] = ADDS.exec(said) ?? []
  if (written && added) return changed(written, `${written} ${/[.!?]$/.test(written) ? capital(added) : added}`)
  const mended =
    ONLY_QUOTED.test(said) || (SAYS_ALL_OF_IT.test(said) && !NOT_THE_OLD.test(said))
      ? undefined
      : withOtherWord(said, written)
  // Pictures and countdowns are made anew with their words.
  if (mended) return section ? changed(section, mended) : words.replace(quoted, mended)
  const [, old, next] = QUOTED_PAIR.exec(said) ?? []
  if (old && next && CHANGES_WORDS.test(words)) return changed(old, next)
  const [, text] = OTHER_WORDS.exec(said) ?? ONLY_QUOTED.exec(said) ?? []
  // "The text should be white".
  if (text && !/["“]/.test(said) && isLook(text)) return undefined
  const name = otherName(text ?? FORMER_NAME.exec(said)?.[1] ?? '', words)
  if (name || !text) return name
  // "With bigger pictures of the “Coffee beans” section" speaks of the section.
  const part = (words.includes(`“${section}” section`) ? `“${section}” section` : partIn(words)) ?? ''
  const [, title] = /^[“"](.+)[”"] section$/.exec(part) ?? []
  const worded = title ? changed(title, text) : `Let the ${part} say “${text}”`
  if (part && isHeard(worded)) return worded
  return section ? changed(section, text) : undefined
}

/** "Make it say open till 6 today" brings no other time for the old words, and "make it say till 6" does. */
const SAYS_ALL_OF_IT = /\b(?:say|read):? (?!(?:from|till?|until|at|on|by|in|only|just)\b)(?:\S+ ){2,}\S/i

/** "It should say hand woven, not made by hand". */
const NOT_THE_OLD = /\S,? (?:not|instead of) \S/i

/** "Make it shorter", "can you reword that". */
export const wantsOtherWords = (said: string) => WRITES_ANEW.test(said)
const WRITES_ANEW =
  /^\W*(?:(?:please|can you|could you|and)\W+)*(?:(?:make|write|can) (?:it|that|the text)(?: be| sound)? |something |a |bit |little )*(?:(?<=sound )(?:nicer|better)|shorter|longer|friendlier|funnier|catchier|wittier|(?:more|less) (?:exciting|personal|formal|friendly|fun|funny|catchy|interesting|emotional)|too (?:long|short|formal|boring|wordy)|(?:reword|rewrite|rephrase|reformulate) (?:it|that|this|the text)|(?:write|say) (?:it|that) (?:differently|another way|better|nicer))(?: please| pls)?$/i

/** "And “Kind words” to “What people say”". */
const QUOTED_PAIR = /^["“]([^"“”]{2,80})["”] (?:to|into|with) ["“]([^"“”]{2,80})["”]$/i
const CHANGES_WORDS = /^(?:change|rename|replace)(?: the text)? ["“]/i

const FORMER_NAME = /^(?:go )?back to (?:the )?(\p{L}+)$/iu

const changed = (old: string, next: string) => `Change the text “${old}” to “${next}”`

/** "It's Monday, not tomorrow" after “Closed tomorrow”, and "change cookie to brownie". */
function withOtherWord(said: string, written: string): string | undefined {
  const hours = withOtherHours(said, written)
  if (hours) return hours
  const times = withOtherTimes(said, written)
  if (times !== said) return times
  const [day = ''] = DAY.exec(said) ?? []
  const isThere = day !== '' && dayIn(written, day) >= 0
  // "Change the opening hours, 9-5 Mon-Fri" says all of them anew.
  const addsDay =
    !isThere &&
    !/\bhours\b/i.test(said) &&
    (ALSO_OPEN.test(said) || (day !== '' && [HOURS, OTHER_HOURS].some((one) => one.test(said))))
  if (addsDay && HOURS.test(written)) return `${written}, ${withNamedDays(said.replace(ALSO, ''))}`
  for (const pattern of ONE_WORD) {
    const { old, next } = pattern.exec(said)?.groups ?? {}
    const found = new RegExp(`(?<![\\p{L}\\d])${old}(?![\\p{L}\\d])`, 'iu')
    // "10 percent, not 20" after “20% off” keeps the sign that stands there.
    const hasSign = new RegExp(`[€$£] ?${old}|${old}(?:${SIGN.source})`, 'iu').test(written)
    if (old && next && found.test(written))
      return written.replace(found, () => withNamedDays(hasSign ? next.replace(SIGN, '') : next))
  }
  return withOtherValue(said, written)
}

const SIGN = / ?(?:%|percent|€|euros?)/i

/** "And Saturday 10-2" and "closed Sundays" after “Mon-Fri 9 to 5”. */
const ALSO_OPEN =
  /^(?:only )?(?:on )?(?:weekdays|weekends|every day|daily)(?: only)?$|^(?:closed|not open)(?: on)? (?:mon|tue|wed|thu|fri|sat|sun|every|public|bank|holidays|weekends)/i
const DAY = /\b(?:mon|tues?|wed|thu(?:rs)?|fri|sat|sun)(?:[a-z]*days?)?\b/i
const ALSO = /(?:,? (?:too|also|as well|please))+$/i
const HOURS = new RegExp(TIMES, 'i')

/** "Closed on Sunday", "open till 8 on Thursdays", "Saturday till 3". */
const OTHER_HOURS = /\b(?:closed|except)\b|^(?:we(?:'re| are) )?(?:only |also )?open\b|\b(?:till?|until|from) \d/i

/** Nothing in it means more than itself in a pattern. */
const A_FEW = `[\\p{L}\\d][\\p{L}\\d %€£:'-]{0,30}?`
const ONE_WORD = [
  `^(?:change |make |write |it should (?:be|say) )?["“]?(?<next>${A_FEW})["”]?,? (?:and )?(?:not|instead of|rather than) ["“]?(?<old>${A_FEW})["”]?$`,
  `^not ["“]?(?<old>${A_FEW})["”]?[,;.]? (?:but |it'?s )?["“]?(?<next>${A_FEW})["”]?$`,
  `^(?:(?:change|replace|swap|make) )?["“]?(?<old>${A_FEW})["”]? (?:to|into|with|by|should be) ["“]?(?<next>${A_FEW})["”]?$`,
].map((pattern) => new RegExp(pattern, 'iu'))

/** "Could you add “until Monday”?" */
const ADDS =
  /^(?:please |can you |could you )*add(?: ["“]|: )([^"“”]{2,60})["”]?(?: to (?:it|that)| there| at the end| please)*\W*$/i
const ONLY_QUOTED = /^(?:(?:no|it'?s|just|please),? )*["“]([^"“”]{2,80})["”]\W*$/i

/** "Let it say Sale", "and the cart to Basket". */
export function otherWords(said: string, words: string): string | undefined {
  const anew = saidAnew(said, words)
  if (anew) return anew
  const [, other] =
    /^(?:too \p{L}+\W+)?(?:just |only |rather |simply |better )*["“]([^"“”]{2,40})["”](?: (?:is|was|sounds|would be) (?:better|nicer|best))?$/iu.exec(
      said,
    ) ?? []
  const [, written] = /["“]([^"“”]{2,60})["”]\W*$/.exec(words) ?? []
  if (other && written && written !== other) return changed(written, other)
  const [, old, next] =
    /^(?:(?:change|rename|turn|make) )?(?:the (?:word )?)?["“]?([^"“”]{3,40}?)["”]?(?: section)? (?:to|into) ["“]?([^"“”]{3,40}?)["”]?$/i.exec(
      said,
    ) ?? []
  // "And the saved tab to Favourites" after a heading.
  const tab = `Rename ${said}`
  if (/^(?:the |my )?\p{L}+ tab to \S/iu.test(said) && isHeard(tab)) return tab
  if (/^Change (?:the text )?["“]/i.test(words) && old && next && !isNews(said)) return changed(old, next)
  const isName = /^Rename /i.test(words) && /^(?:the )?[\p{L}]+(?: tab)? to ["“]?[\p{L} ]+["”]?$/iu.test(said)
  return isName ? `Rename ${said}` : undefined
}

/** "And Facebook too, same name" after Instagram. */
export function otherSite(said: string, words: string): string | undefined {
  const site = said.match(SITE)?.[0]
  const [name] = tellingWords(said.replace(SITE, '').replace(/\b(?:name|same|too|also|and)\b/gi, ''))
  if (site && name && SITE.test(words) && SAME_NAME.test(said)) return `We are ${name} on ${site}`
  const elsewhere = site && SITE.test(words) && SAME_NAME.test(said) ? words.replace(SITE, site) : undefined
  return elsewhere && isHeard(elsewhere) ? elsewhere : undefined
}

const SITE = /\b(?:instagram|facebook|tiktok|pinterest)\b/i
const SAME_NAME = /\b(?:too|also|same|as well)\b/i

/** "Change the text to “Sale ends in”" after a countdown was added, "it's “Ask us at the counter”" after a typo. */
const OTHER_WORDS =
  /^(?:(?:(?:it(?:'?s| is)|i meant?) (?=["“])|it (?:should|must) read|(?:the |its )?(?:text|title|words?|name|heading)(?: there| on it| of it| above it)? (?:should|must) (?:be|say|read)(?: changed to)?|(?:an?other|other|new|different) (?:text|title|words?|name|heading)(?=:)):?|(?:change|make|set) (?:the |its )?(?:text|title|words?|name)(?: of (?:it|that|this))? (?:to|into)|(?:it )?(?:should|must) say|can it say|let it say|make it say|(?:shorter|longer|better|nicer|rather|instead):|(?:call|name) it|(?:change|turn|make|set) (?:it|that|this) (?:to|into)(?= ["“])|say) ["“]?([^"“”]{2,80}?)["”]?(?: on (?:it|them|there)| instead| please| then)*$/i
