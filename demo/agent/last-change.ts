import { askedIn, type Talk } from './fulfil'
import type { Step, ToolAnswer } from './script'
import { designOf, homeSections } from './wishes/design'
import { firstCalled } from './wishes/sections'
import type { Reply } from './wishes/wish'

const WHAT_CHANGED =
  /^\W*(?:(?:so|and|wait|but|ok|hm+)\W+)*what (?:exactly )?(?:did you|have you|was|has)(?: just| now)? (?:changed?|do|done)\b/i
const JUST_NOW = /\b(?:just|last|now)\b/i
const MOST_TOLD = 5
const WHERE_IS_IT =
  /^\W*(?:(?:so|and|wait|but|ok|hm+)\W+)*where (?:did you (?:put|add)|is|are|have you put) (?:it|that|this|them|they)\b/i
/** "Where is the countdown now?" */
const WHERE_IS = /^\W*(?:(?:so|and|but|ok|hm+)\W+)*where(?:'s| is| are) (?:the|my|our) (\p{L}+)(?: now| gone)?\W*$/iu

/** "What did you just change?", "Where did you put it?" */
export async function* toldOfLastChange(talk: Talk): AsyncGenerator<Step, Reply | undefined, ToolAnswer | undefined> {
  const last = talk.changes.at(-1)
  if (!last) return undefined
  if (WHAT_CHANGED.test(talk.ownWords)) {
    const all = talk.changes.slice(-MOST_TOLD).map(({ what }) => what)
    if (all.length > 1 && !JUST_NOW.test(talk.ownWords)) {
      return { text: `The last changes, one after the other: ${all.join('; ')}.`, options: ['Undo it'] }
    }
    return {
      text: `The last change was “${last.what}”. The clock above the phone lists every step.`,
      options: ['Undo it'],
    }
  }
  const [, named = ''] = WHERE_IS.exec(talk.ownWords) ?? []
  if (!named && !(last.section && WHERE_IS_IT.test(talk.ownWords))) return undefined
  const shown = homeSections(yield* designOf(askedIn(talk, []))).filter(({ visible }) => visible)
  const section = named
    ? firstCalled(shown, named)
    : shown.findLast(({ id, type }) => id === last.section || type === last.section)
  if (!section) return undefined
  const at = shown.indexOf(section)
  const above = shown[at - 1]?.title
  if (at < 3) return { text: 'It stands near the top of your home page.' }
  return {
    text: `It stands on your home page${above ? `, below “${above}”` : ''}. Scroll down on the phone to see it.`,
  }
}
