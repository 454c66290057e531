import { capitalize } from './design'

/** Matches a day of the week. Two letters only count within a range, such as "mo-fr". */
const DAY = '(?:mon|tue|wed|thu|fri|sat|sun)[a-z]*|(?:mo|tu|th|fr|sa|su)(?= ?[-–])|(?<=[-–] ?)(?:mo|tu|we|th|fr|sa|su)'
/** Matches a range of days, such as "Mon-Sat" or "daily". A single day is more likely news than opening hours. */
export const DAY_RANGE_PATTERN = `(?:(?:${DAY})(?: ?[-–,&] ?| (?:to|till|until|through|and) )(?:${DAY})|daily|every ?day|(?:all |7 |seven )days(?: a week)?|weekdays)\\b`
const TIME = String.raw`(?:\d{1,2}(?:[:.]\d\d)?(?: ?[ap]m)?|noon|midnight)`
/** Matches opening hours, such as "9-6" or "from 10am till noon". */
export const OPENING_HOURS_PATTERN = `(?<![\\d+-])${TIME}(?: ?[-–] ?| (?:to|till?|until|and) )${TIME}(?![\\d-])`

const DAY_OR_TIME_PATTERN = new RegExp(`\\b(?:${DAY_RANGE_PATTERN}|${DAY})|${OPENING_HOURS_PATTERN}`, 'gi')
/** Matches words around opening hours that are meant for the assistant: "I told you, …", "oh sorry, it's …". */
const LEADING_REMARK_PATTERN = /^(?:.*[,;:!] *)?(?:(?:it'?s|it is|that'?s|actually|sorry|no|are) )*/i
const TRAILING_REMARK_PATTERN = /(?:[,.;:!(]| (?:please|thanks|sorry|lol|i)\b).*$/i

/**
 * Extracts the opening hours from a message, including additions such as "in summer", but without "I told you, …".
 * Returns the whole message if it contains none.
 */
export function extractOpeningHours(message: string): string {
  const { start, end } = getHoursRange(message)
  if (end === 0) return message
  return (
    message.slice(0, start).replace(LEADING_REMARK_PATTERN, '') +
    message.slice(start, end) +
    message.slice(end).replace(TRAILING_REMARK_PATTERN, '')
  )
}

/** Capitalises the days in opening hours: "Mon-Fri 9 to 5". */
export const capitalizeDays = (hours: string) => hours.replace(/\b(?:mon|tue|wed|thu|fri|sat|sun)[a-z]*\b/g, capitalize)

/** Replaces the opening hours in a text. Times without days, such as "9 to 5", keep the days of the text. */
export const replaceOpeningHours = (newHours: string, text: string) =>
  ONLY_TIMES.test(newHours) && countTimes(text) === 1
    ? text.replace(new RegExp(OPENING_HOURS_PATTERN, 'i'), () => newHours)
    : newHours

const ONLY_TIMES = new RegExp(`^${OPENING_HOURS_PATTERN}$`, 'i')
const countTimes = (text: string) => [...text.matchAll(new RegExp(OPENING_HOURS_PATTERN, 'gi'))].length

/** Returns the range from the first to the last day or time in a text; `end` is 0 if there is none. */
function getHoursRange(text: string): { start: number; end: number } {
  const matches = [...text.matchAll(DAY_OR_TIME_PATTERN)]
  const last = matches.at(-1)
  return { start: matches[0]?.index ?? 0, end: last ? last.index + last[0].length : 0 }
}
