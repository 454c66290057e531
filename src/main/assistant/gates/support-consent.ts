import { straightApostrophes } from './apostrophes'

/** What the merchant is asked before a report leaves, in the prompt and beside the draft. */
export const SEND_QUESTION = 'Send this to the Tessaly team?'

/**
 * A report to the support team leaves in the merchant's name, so their own words decide whether it goes: only a
 * message written after they saw the draft counts. All chats share the count and the latest message.
 */
let turns = 0
let lastText = ''
/** The drafts that wait for an answer. */
const drafts = new Map<string, { shownAt: number; refusedAt: number | null }>()

const YES = wholeWords(
  'yes|yep|yeah|yup|y|ok|okay|sure|go ahead|send|send it|please do|please send|do it|confirm|confirmed|approve|approved',
  'haan|ha|theek hai|kar do|bhej do|sí|si|oui|ja|evet',
)
const NO = wholeWords("no|nope|don't|dont|do not|stop|cancel|wait|not now", 'nahi|nahin|mat|non|nein|hayır')

/** Called for every message of the merchant, before anything else happens to it. */
export function noteUserMessage(text: string): void {
  turns += 1
  lastText = text
  if (!NO.test(straightApostrophes(text))) return
  for (const draft of drafts.values()) draft.refusedAt ??= turns
}

export function latestMessageAgrees(text = lastText): boolean {
  const words = straightApostrophes(text)
  return YES.test(words) && !NO.test(words)
}

export type SendDecision = { send: true } | { send: false; reason: 'draft' | 'unanswered' | 'not-agreed' }

/**
 * Whether the report with this key may leave now. Whenever it may not, the draft counts as shown anew. A yes to
 * something else, later than a no, does not bring a refused draft back.
 */
export function decideSend(key: string): SendDecision {
  const reason = whyNot(drafts.get(key))
  if (reason === null) {
    drafts.delete(key)
    return { send: true }
  }
  drafts.set(key, { shownAt: turns, refusedAt: null })
  return { send: false, reason }
}

function whyNot(draft: { shownAt: number; refusedAt: number | null } | undefined) {
  if (!draft || (draft.refusedAt !== null && draft.refusedAt < turns)) return 'draft'
  if (turns <= draft.shownAt) return 'unanswered'
  return latestMessageAgrees() ? null : 'not-agreed'
}

function wholeWords(...phrases: string[]): RegExp {
  return new RegExp(`(?<![\\p{L}\\p{N}_])(?:${phrases.join('|')})(?![\\p{L}\\p{N}_])`, 'iu')
}
