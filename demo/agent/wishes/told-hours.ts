import { capital } from './design'

/** A day of the week as merchants write it; the shortest names only in a range: "mo-fr". */
const DAY = '(?:mon|tue|wed|thu|fri|sat|sun)[a-z]*|(?:mo|tu|th|fr|sa|su)(?= ?[-–])|(?<=[-–] ?)(?:mo|tu|we|th|fr|sa|su)'
/** A range of days: "Mon-Sat", "daily". A single day is news, not opening hours. */
export const DAYS = `(?:(?:${DAY})(?: ?[-–,&] ?| (?:to|till|until|through|and) )(?:${DAY})|daily|every ?day|(?:all |7 |seven )days(?: a week)?|weekdays)\\b`
const TIME = String.raw`(?:\d{1,2}(?:[:.]\d\d)?(?: ?[ap]m)?|noon|midnight)`
/** Matches opening hours: "9-6", "from 10am till noon". */
export const TIMES = `(?<![\\d+-])${TIME}(?: ?[-–] ?| (?:to|till?|until|and) )${TIME}(?![\\d-])`

const TOLD = new RegExp(`\\b(?:${DAYS}|${DAY})|${TIMES}`, 'gi')
/** Words that are meant for the assistant and not for customers: "I told you, …", "oh sorry, it's … please". */
const LEAD = /^(?:.*[,;:!] *)?(?:(?:it'?s|it is|that'?s|actually|sorry|no|are) )*/i
const TAIL = /(?:[,.;:!(]| (?:please|thanks|sorry|lol|i)\b).*$/i

/**
 * The opening hours in a message, with what belongs to them, such as "in summer", but without "I told you, …". Returns
 * the whole message when it has none.
 */
export function hoursIn(message: string): string {
  const { start, end } = spanOf(message)
  if (end === 0) return message
  return message.slice(0, start).replace(LEAD, '') + message.slice(start, end) + message.slice(end).replace(TAIL, '')
}

/** Capitalises the days of "mon-fri 9 to 5". */
export const capitaliseDays = (hours: string) => hours.replace(/\b(?:mon|tue|wed|thu|fri|sat|sun)[a-z]*\b/g, capital)

/** Replaces the hours in a text. Times alone, such as "9 to 5", keep the days of “Mon to Sat 7 to 4”. */
export const withOtherTimes = (times: string, written: string) =>
  ONLY_TIMES.test(times) && timesIn(written) === 1 ? written.replace(new RegExp(TIMES, 'i'), () => times) : times

const ONLY_TIMES = new RegExp(`^${TIMES}$`, 'i')
const timesIn = (text: string) => [...text.matchAll(new RegExp(TIMES, 'gi'))].length

/** The range from the first day or time of a text to its last. */
function spanOf(text: string): { start: number; end: number } {
  const told = [...text.matchAll(TOLD)]
  const last = told.at(-1)
  return { start: told[0]?.index ?? 0, end: last ? last.index + last[0].length : 0 }
}
