import { straightenApostrophes } from '../../../src/main/assistant/gates/apostrophes'
import { getWordStems } from '../intent-matching'
import { parseSentence } from '../words/sentence'

const REJECTION_PATTERN =
  /\b(?:no|not|never|without|don'?t|hate|less|too|remove|hide|delete|get rid of|anything but|except)\b([^,.;!?]*)|\bthe (\w+) (?:(?:has|needs) to|must|should) go\b/gi

const getRejectedText = (message: string) =>
  [...straightenApostrophes(message).matchAll(REJECTION_PATTERN)].flatMap((found) => found.slice(1)).join(' ')

export const getRejectedColours = (message: string) =>
  parseSentence(getRejectedText(message))
    .entities.filter(({ kind }) => kind === 'colour')
    .map(({ value }) => value)

/** Whether an option contains something that the message rejects, such as dark colours. */
export function isRejectedOption(option: string, message: string): boolean {
  const rejectedStems = getWordStems(getRejectedText(message))
  return getWordStems(option).some((stem) => rejectedStems.includes(stem))
}
