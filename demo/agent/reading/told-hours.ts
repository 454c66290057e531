import { capital } from '../wishes/design'

/** A day of the week as merchants write it; the shortest names only in a range: "mo-fr". */
const DAY = '(?:mon|tue|wed|thu|fri|sat|sun)[a-z]*|(?:mo|tu|th|fr|sa|su)(?= ?[-–])|(?<=[-–] ?)(?:mo|tu|we|th|fr|sa|su)'
/** "Mon-Sat", "daily". One day alone is news. */
export const DAYS = `(?:(?:${DAY})(?: ?[-–,&] ?| (?:to|till|until|through|and) )(?:${DAY})|daily|every ?day|(?:all |7 |seven )days(?: a week)?|weekdays)\\b`
const TIME = String.raw`(?:\d{1,2}(?:[:.]\d\d)?(?: ?[ap]m)?|noon|midnight)`
/** "9-6", "from 10am till noon". */
export const TIMES = `(?<![\\d+-])${TIME}(?: ?[-–] ?| (?:to|till?|until|and) )${TIME}(?![\\d-])`

const FIGURES = 'one two three four five six seven eight nine ten eleven twelve'.split(' ')
const IN_WORDS = new RegExp(`\\b(?:${FIGURES.join('|')})\\b`, 'gi')
const TIME_IN_WORDS = `(?:${TIME}|${FIGURES.join('|')})`
const TIMES_IN_WORDS = new RegExp(`\\b${TIME_IN_WORDS} (?:to|till?|until) ${TIME_IN_WORDS}\\b`, 'gi')
const ABOUT_HOURS = new RegExp(`\\b(?:${DAY}|hours|open|daily|weekdays|every ?day)\\b`, 'i')
/** "Tuesday to Saturday, ten to six" with its times in figures. `earlier` is what was spoken of before. */
export const withTimesInFigures = (message: string, earlier: string) =>
  ABOUT_HOURS.test(`${earlier} ${message}`)
    ? message.replace(TIMES_IN_WORDS, (times) =>
        times.replace(IN_WORDS, (word) => `${FIGURES.indexOf(word.toLowerCase()) + 1}`),
      )
    : message

const TOLD = new RegExp(`\\b(?:${DAYS}|${DAY})|${TIMES}`, 'gi')
/** What is said to me, and not to customers: "I told you three times", "oh sorry, it's". */
const TO_ME = String.raw`(?:i|you|u|me|it'?s|it is|that'?s|those are|sorry|oh|well|sure|ok|okay|yes|hm+|um+|told|said|wrote|already|please|pls|thanks|thank you|lol|so|(?:two|three|many|\d+) times(?= ?[,:]))`
const LEAD = new RegExp(
  `^.*(?<![\\p{L}\\d])${TO_ME}(?: (?:that|this|before|above|again|twice))*(?![\\p{L}\\d])[\\s,.;:!-]*`,
  'iu',
)
const TAIL = new RegExp(`[\\s,.;:!(-]*(?<![\\p{L}\\d])(?:(?:like|as|and|but) )?${TO_ME}(?![\\p{L}\\d]).*$`, 'iu')

/** Only the days and times of "I told you, 7 to 4 Monday to Saturday", with what belongs to them: "in summer". */
export function hoursIn(message: string): string {
  const { start, end } = spanOf(message)
  if (end === 0) return message
  return message.slice(0, start).replace(LEAD, '') + message.slice(start, end) + message.slice(end).replace(TAIL, '')
}

/** "Mon-Fri 9 to 5", which few write with capitals. */
export const withDays = (hours: string) => hours.replace(/\b(?:mon|tue|wed|thu|fri|sat|sun)[a-z]*\b/g, capital)

/** "10 to 6 every day" in place of “Mon to Sat 7 to 4”. One day, or times alone, are only a part of them. */
export function withOtherHours(message: string, written: string): string | undefined {
  if (!HAS_DAYS.test(message) || timesIn(message) !== 1 || timesIn(written) !== 1) return undefined
  const hours = hoursIn(message).replace(SETS, '')
  // "Change the announcement to …" is another wish.
  if (spanOf(hours).start > 0) return undefined
  const { start, end } = spanOf(written)
  return written.slice(0, start) + withDays(hours) + written.slice(end)
}

/** "9 to 5" in place of “Mon to Sat 7 to 4” leaves the days as they are. */
export const withOtherTimes = (times: string, written: string) =>
  ONLY_TIMES.test(times) && timesIn(written) === 1 ? written.replace(new RegExp(TIMES, 'i'), () => times) : times

const SETS = /^(?:(?:no|wrong|actually|now|make it|change it to|it (?:is|should be|should say)|open|from)\W+)*/i
const HAS_DAYS = new RegExp(`\\b${DAYS}`, 'i')
const ONLY_TIMES = new RegExp(`^${TIMES}$`, 'i')
const timesIn = (text: string) => [...text.matchAll(new RegExp(TIMES, 'gi'))].length

/** From the first day or time of a text to its last. */
function spanOf(text: string): { start: number; end: number } {
  const told = [...text.matchAll(TOLD)]
  const last = told.at(-1)
  return { start: told[0]?.index ?? 0, end: last ? last.index + last[0].length : 0 }
}
