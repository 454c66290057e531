import { withOtherHours } from '../reading/told-hours'
import { withNamedDays } from '../wishes/named-days'

/** What a text can hold that another of its kind takes the place of. */
const VALUES = [
  ['email', String.raw`[\w.+-]+@[\w-]+(?:\.[\w-]+)+`],
  ['phone', String.raw`\+?\(?\d[\d ()/-]{5,18}\d`],
  ['time', String.raw`\d{1,2}(?:[:.]\d\d)? ?(?:am|pm|o'clock)\b|\d{1,2}[:.]\d\d\b|noon\b|midnight\b`],
  ['year', String.raw`(?:19|20)\d\d\b`],
  ['price', String.raw`[€$£] ?\d+(?:[.,]\d\d)?|\d+(?:[.,]\d\d)? ?(?:€|(?:euros?|dollars?|pounds?)\b)`],
  ['percent', String.raw`\d+ ?(?:%|percent\b)`],
  ['date', String.raw`\d{1,2}(?:st|nd|rd|th)\b`],
  ['day', String.raw`(?:mon|tues?|wed(?:nes)?|thu(?:rs)?|fri|sat(?:ur)?|sun)(?:days?)?\b|today\b|tomorrow\b`],
  [
    'month',
    String.raw`(?:jan(?:uary)?|feb(?:ruary)?|march|april|may|june|july|aug(?:ust)?|sept?(?:ember)?|oct(?:ober)?|nov(?:ember)?|dec(?:ember)?)\b`,
  ],
  ['range', String.raw`\d+ ?[-–] ?\d+`],
  ['number', String.raw`\d+`],
] as const
type Kind = (typeof VALUES)[number][0]

const VALUE = new RegExp(
  `(?<![\\p{L}\\d])(?:${VALUES.map(([kind, value]) => `(?<${kind}>${value})`).join('|')})`,
  'giu',
)

/** What else stands in a correction: "wrong time, it was 8 pm", "sorry, only till 6". */
const BESIDE =
  /^\W*(?:(?:change|sorry|sry|wrong|no|oops|oh|ups|typo|mistake|actually|wait|hm+|i|we|mean|meant|it|it's|its|is|was|should|must|be|say|make|that|that's|rather|but|only|just|till|until|til|to|from|at|on|in|by|since|for|the|open|opens|one|address|e?-?mail|mobile|a|close|closes|starts?|ends?|begins?|time|date|day|year|number|price|instead|now|please|thanks|correct|right|new|our)(?:\W+|$))*$/i
const TO_THE_END = /\b(?:till?|until|to|closes?|ends?)\b/i
const FROM_THE_START = /\b(?:from|opens?|starts?|begins?)\b/i

/** The text with the values that a message names: "wrong, it was 2011" after “Handmade since 2012”. */
export function withOtherValue(message: string, written: string): string | undefined {
  const hours = withOtherHours(message, written)
  if (hours) return hours
  const values = valuesIn(message)
  // "3-4 days" says again what was counted.
  const beside = values
    .reduce((left, { text }) => left.replace(text, ''), message)
    .replace(/\p{L}+/gu, (word) => (written.includes(` ${word}`) ? '' : word))
  if (values.length === 0 || !BESIDE.test(beside.trim())) return undefined
  const ofDay = withHoursOfDay(values, message, written)
  if (ofDay) return ofDay
  // "Make it 10 to 5" after “9 to 5” says both again.
  const before = valuesIn(written).filter(({ kind }) => values.some((said) => isLike(kind, said.kind)))
  const isAll = values.length > 1 && before.length === values.length
  if (isAll && values.every(({ kind }, at) => isLike(before[at]?.kind ?? kind, kind)))
    return values.reduceRight((text, said, at) => inPlace(text, before[at] as Value, said), written)
  return values.reduce<string | undefined>((text, said) => text && withValue(text, said, message), written)
}

/** "Sorry, Saturday till 15" after “Mo-Fr 7-17, Sa 8-14” changes the hours of that day alone. */
function withHoursOfDay(values: readonly Value[], message: string, written: string): string | undefined {
  const day = values.find(({ kind }) => kind === 'day')
  const hour = values.find(({ kind }) => kind !== 'day')
  const at = day && hour && values.length === 2 ? dayIn(written, day.text) : -1
  if (!hour || at < 0) return undefined
  const [itsHours = ''] = /^[^,;·]*/.exec(written.slice(at)) ?? []
  const mended = withValue(itsHours, hour, message)
  return mended && written.slice(0, at) + mended + written.slice(at + itsHours.length)
}

/** Where a text names that day: "sa", "Sat" and "Saturday" are one. */
export const dayIn = (written: string, day: string) =>
  written.search(new RegExp(`(?<!\\p{L})${day.slice(0, 2)}(?:\\p{L}+days?|\\p{L}{0,2})(?!\\p{L})`, 'iu'))

function withValue(written: string, said: Value, message: string): string | undefined {
  const alike = valuesIn(written).filter(({ kind }) => isLike(kind, said.kind))
  // "Mon-Fri 9 to 5" ends with the last of them.
  const isLast = alike.length < 2 || TO_THE_END.test(message)
  const old = isLast ? alike.at(-1) : FROM_THE_START.test(message) ? alike[0] : undefined
  if (!old) return undefined
  return inPlace(written, old, said, TO_THE_END.test(message))
}

function inPlace(written: string, old: Value, said: Value, isEnd = false): string {
  const next =
    said.kind === 'number' ? old.text.replace(isEnd ? /\d+(?=\D*$)/ : /\d+/, said.text) : withNamedDays(said.text)
  const after = written.slice(old.at + old.text.length)
  return `${written.slice(0, old.at)}${next}${next === '1' ? after.replace(/^( (?:day|week|month|hour))s\b/i, '$1') : after}`
}

/** A bare number can stand for a time or a price, and those for it. */
const isLike = (old: Kind, said: Kind) =>
  old === said ||
  (said === 'number' && /^(?:time|price|percent)$/.test(old)) ||
  (old === 'number' && /^(?:time|price|date|range)$/.test(said)) ||
  (said === 'number' && old === 'range')

interface Value {
  text: string
  at: number
  kind: Kind
}

const valuesIn = (text: string): Value[] =>
  [...text.matchAll(VALUE)].map(({ 0: found, index, groups = {} }) => ({
    text: found,
    at: index,
    kind: VALUES.find(([kind]) => groups[kind] !== undefined)?.[0] ?? 'number',
  }))
