import { capitalize } from './design'

const DAY_NAME_PATTERN =
  /\b(?:(?:mon|tues|wednes|thurs|fri|satur|sun)days?|january|february|april|june|july|august|september|october|november|december|(?<=\b(?:in|from|until|till?|since|by|of|\d|\dst|\dnd|\drd|\dth) )(?:march|may)|christmas|easter|diwali|holi|halloween|eid|black friday|cyber monday|new year)\b/g
const HOLIDAY_SPELLINGS: readonly (readonly [pattern: RegExp, spelling: string])[] = [
  [/\bnew year'?s day\b/gi, "New Year's Day"],
  [/\bnew year'?s eve\b/gi, "New Year's Eve"],
  [/\bvalentine'?s(?: day)?\b/gi, "Valentine's Day"],
  [/\bmother'?s day\b/gi, "Mother's Day"],
  [/\bfather'?s day\b/gi, "Father's Day"],
]

/** Capitalises days, months and festivals: "until Sunday", "for Mother's Day". */
export function capitalizeNamedDays(text: string): string {
  let capitalized = text
  for (const [pattern, spelling] of HOLIDAY_SPELLINGS) capitalized = capitalized.replace(pattern, spelling)
  return capitalized.replace(DAY_NAME_PATTERN, (name) => name.replace(/\b\p{L}/gu, (letter) => letter.toUpperCase()))
}

/** Capitalises a text as needed for display in the app. */
export const toDisplayText = (text: string): string => capitalize(capitalizeNamedDays(text))
