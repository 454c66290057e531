import type { Reply } from '../wishes/wish'
import type { Told } from './further-questions'

/** Word for word the same answer to other words reads as if nobody had listened. */
export function notTwice(reply: Reply, { question, answer }: Told, message: string): Reply {
  const isSame = reply.text !== '' && answer.endsWith(reply.text) && !reply.text.endsWith('?')
  if (!isSame || reply.updated || reply.completes || question === message) return reply
  if (STILL_SO.test(message))
    return {
      text: 'Then something is wrong there. Shall I write to the Tessaly team about it?',
      yes: `Problem: ${question}: ${message}`,
      options: ['No, leave it'],
    }
  return ASKS.test(message) && !reply.text.endsWith(':')
    ? { ...reply, text: `The answer is the same: ${reply.text}` }
    : reply
}

/** "It's still the old one", "it doesn't work". */
const STILL_SO =
  /^(?!.*\?\s*$)(?=.*\b(?:still|nothing|did(?:n'?t| not)|does(?:n'?t| not)|do(?:n'?t| not)|is(?:n'?t| not)|can(?:'?t|not))\b)\W*(?:(?:but|no|ok|and|i did(?: that)?)\W+)*(?:it|its|it's|they|that|nothing|there|still|i)\b/i
const ASKS =
  /\?\s*$|^\W*(?:(?:and|but|so|ok)\W+)*(?:how|what|who|when|where|which|can|could|do|does|did|is|are|will|must|should)\b/i
