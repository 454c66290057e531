import { capitalize } from './design'
import type { Reply } from './intent'
import { capitalizeNamedDays } from './named-days'

type PushText = readonly [title: string, message: string]

const OPEN_PUSH_OPTIONS = ['Open Push Notification']
const SALE_PATTERN = /\b(?:sale|clearance|offers?|discounts?|\d+ ?%)(?!\w)/i
/** Captures the topic of a message: "free delivery" in "two lines for a push about free delivery". */
const SUBJECT_PATTERNS = [
  /["“]([^"“”]+)["”]/,
  /: ?(.{4,})$/,
  /\b(?:about|saying(?: that)?|says(?: that)?|that(?= (?:we|our|the) )) (.+)$/i,
  /\bfor (?!me\b|us\b|my (?:customers|shop)|the (?:banner|home|shop))(.+)$/i,
]

const PUSH_EXAMPLES: readonly PushText[] = [
  ['Something new has arrived', 'Be among the first to see it. Tap to look.'],
  ['Did you forget something?', 'Your cart is still there. Tap to finish your order.'],
  ['Your favourites are waiting', 'Your wishlist is one tap away.'],
]

/** Suggests a push notification about the topic of the message, or a few that suit any shop if there is none. */
export function suggestPush(message: string): Reply {
  const subject = findSubject(message)
  if (!subject)
    return {
      text: `Here are some to begin with:\n\n${PUSH_EXAMPLES.map(([title, text]) => `- “${title}” and below it “${text}”`).join('\n')}`,
      options: OPEN_PUSH_OPTIONS,
    }
  const [title, text] = createPushText(subject)
  return {
    text: `Title: “${title}”. Message: “${text}” Put both into the card “Send a push”, and change what you like.`,
    options: OPEN_PUSH_OPTIONS,
  }
}

/** Replies to a request to send a push, which only merchants can do. Suggests a text if the message has a topic. */
export const replyToPushRequest = (message: string): Reply =>
  findSubject(message)
    ? suggestPush(message)
    : {
        text: 'A push is yours to send: the Push Notification tab has a card for it, and shows how it looks on a phone. I can write it.',
        options: [...OPEN_PUSH_OPTIONS, 'Write a push for my weekend sale'],
      }

function createPushText(subject: string): PushText {
  const name = subject.replace(/^(?:the|our|my|an?) /i, '')
  if (/(?:sale|clearance)$/i.test(name)) return [`The ${name} is on`, 'Tap to see what costs less now.']
  if (SALE_PATTERN.test(subject)) return [capitalize(name), 'Tap to see what costs less now.']
  // "We are open on Sunday" is a complete message, while “new teapots” needs more words.
  return /^(?:free|we) |\b(?:is|are|has|have|open|closed?|today|now)\b/i.test(subject)
    ? [capitalize(subject), 'Tap to see more.']
    : [`Say hello to our ${name}`, 'Be among the first to look. Tap to see more.']
}

/** Suggests texts for banners and headlines, but no product descriptions, as only the merchant knows the products. */
export function suggestTexts(message: string): Reply {
  if (/\b(?:descri\w+|products? texts?)\b/i.test(message))
    return {
      text: 'Descriptions are written in your shop, and the app shows them. Two or three sentences do: what it is made of, how large it is, and what it is good for.',
    }
  const subject = findSubject(message)
  if (subject) {
    const [title] = createPushText(subject)
    return {
      text: `How about “${title}”? Choose where it stands, or write it your way.`,
      yes: `Announce "${title}"`,
      options: [`Make a poster that says "${title}"`],
    }
  }
  if (/\b(?:head(?:line|ing)s?|titles?|slogan|banner|welcome)\b/i.test(message))
    return {
      text: 'These are true in any shop. Which one do you like?',
      options: [
        'Let the banner say “Good to see you”',
        'Announce “Thank you for shopping with us”',
        'Call the products “Have a look around”',
      ],
    }
  return {
    text: 'Tell me in your own words what it is about, and I put it in its place. I write the first draft of a push, and a short line about who you are.',
    options: ['Add a few words about who we are', 'Write a push for my weekend sale', 'Make a poster for the sale'],
  }
}

function findSubject(message: string): string {
  const found = SUBJECT_PATTERNS.map((pattern) => pattern.exec(message)?.[1]).find(Boolean) ?? ''
  const subject = found.replace(/[,.;!?]\s.*$| please\b.*$|[\s.!?]+$/gi, '')
  return /^(?:it|them|this|that)$/i.test(subject) ? '' : capitalizeNamedDays(subject)
}
