import { capital } from './design'
import { DAY, withNamedDays } from './named-days'
import type { Reply } from './wish'

type Push = readonly [title: string, message: string]

const SECTION_TITLES: readonly (readonly [section: RegExp, title: string])[] = [
  [/^reviews?$/i, 'What our customers say'],
  [/^best ?sellers?$/i, 'What everybody loves'],
  [/^categor(?:y|ies)$/i, 'Find your way around'],
  [/^(?:new(?:est)? products?|new arrivals|novelties)$/i, 'Just arrived'],
  [/^questions(?: and answers)?$|^faq$/i, 'Good to know'],
]
const OPEN_PUSH = ['Open Push Notification']
const SALE = /\b(?:sale|clearance|offers?|discounts?|\d+ ?%)(?!\w)/i
const NO_SUBJECT =
  '(?!me\\b|us\\b|you\\b|people\\b|every|(?:my|our|the) (?:customers?|clients?|regulars|phones?|banner|home|shop|store|weekend\\W*$)|(?:this|next) (?:week|month|weekend)\\W*$|the (?:top|phones?)\\b|today|tomorrow|an? (?:push|banner|notification))'
/** The first that a message has: "two lines for a push about free delivery" is about the delivery. */
const ABOUT = ['about', 'says?(?: that)?|saying(?: that)?|that(?= (?:we|our|the) )', 'for|on|with'].map(
  (words) => new RegExp(`\\b(?:${words}) ${NO_SUBJECT}(.+)$`, 'i'),
)
/** "Write a push: fresh strawberries today". */
const AFTER_COLON = /: ?(.{4,})$/
/** How it is to sound, and where it is to stand, is nothing for customers. */
const MANNER =
  /[,.;!?]\s.*$| please\b.*$|[\s.!?]+$| (?:in a|in the|to the|for (?:people|my|our|the)) (?:push|notification|banner|phones?|customers|(?:home|first|front|start) ?page).*$/gi

const IDEAS: readonly Push[] = [
  ['Something new has arrived', 'Be among the first to see it. Tap to look.'],
  ['Did you forget something?', 'Your cart is still there. Tap to finish your order.'],
  ['Your favourites are waiting', 'Your wishlist is one tap away.'],
]

/** What a merchant can send to phones: about what they name, or else what fits any shop. */
export function pushFor(message: string): Reply {
  const subject = subjectOf(message)
  const ideas = subject ? pushesAbout(subject) : IDEAS
  const isOne = subject && !/\b(?:three|two|[23]|ideas|some|few|different)\b/i.test(message)
  const [first = IDEAS[0]] = ideas
  return {
    text: isOne
      ? `Title: “${first?.[0]}”. Message: “${first?.[1]}” Put both into the card “Send a push”, and change what you like.`
      : `Here are some to begin with:\n\n${ideas.map(([title, text]) => `- “${title}” and below it “${text}”`).join('\n')}`,
    options: OPEN_PUSH,
  }
}

/** Only the merchant sends a push. Their wish may say already what it is to tell. */
export const sentByHand = (message: string): Reply =>
  TELLS_THAT.test(message)
    ? pushFor(message)
    : {
        text: 'A push is yours to send: the Push Notification tab has a card for it, and shows how it looks on a phone. I can write it.',
        options: [...OPEN_PUSH, 'Write a push for my weekend sale'],
      }
const TELLS_THAT = /\babout \S|\bthat (?:we|our|the) \S|: ?\S/i

function pushesAbout(subject: string): readonly Push[] {
  // These are the merchant's own words.
  const [, title] = /^["“]([^"“”]+)["”]$/.exec(subject) ?? []
  if (title) return [[title, 'Tap to see more.']]
  const [day] = DAY.exec(subject) ?? []
  const name = subject.replace(ARTICLE, '').replace(/ (?:section|banner|part)$/i, '')
  const heading = SECTION_TITLES.find(([section]) => section.test(name))?.[1]
  if (heading) return [[heading, 'Tap to see more.']]
  if (/^(?:Black Friday|Cyber Monday)$/.test(name)) return [[`${name} is here`, 'Tap to see what costs less now.']]
  if (/\b(?:end|ends|last|final)\b.*\bsale\b|\bsale ends\b/i.test(subject))
    return [['Last chance', 'The sale ends soon. Tap to look.']]
  if (SALE.test(subject)) {
    return [
      [/(?:sale|clearance)$/i.test(name) ? `The ${name} is on` : capital(name), 'Tap to see what costs less now.'],
      ['Good things cost less now', `${capital(name)}: tap to look around.`],
      ['Have you seen it?', `${capital(name)}, as long as it lasts. Tap to shop.`],
    ]
  }
  if (day) {
    return [
      [`Something lovely for ${day}`, 'Find it in our shop. Tap to look.'],
      ['Not sure what to give?', `We have ideas for ${day}. Tap to look.`],
    ]
  }
  // "That we are open on Sunday" is the news itself.
  if (/^free |\b(?:is|are|has|have|open|closed?|arrived?|starts?|today|now)\b/i.test(subject))
    return [[capital(subject), 'Tap to see more.']]
  return [
    [`Say hello to our ${name}`, 'Be among the first to look. Tap to see more.'],
    [`${capital(name)}, now in our shop`, 'Tap to take a closer look.'],
    ['Guess what is here', `Our ${name}. Tap to see more.`],
  ]
}

/** Words for banners and headlines; what a product is, only its maker can say. */
export function textsFor(message: string): Reply {
  if (/\b(?:descri\w+|products? texts?)\b/i.test(message)) {
    return {
      text: 'Descriptions are written in your shop, and the app shows them. Two or three sentences do: what it is made of, how large it is, and what it is good for.',
    }
  }
  if (/\b(?:head(?:line|ing)s?|titles?)\b/i.test(message)) {
    return {
      text: 'These are true in any shop. Which one do you like?',
      options: [
        'Call the products “Have a look around”',
        'Call the categories “Find your way”',
        'Call the reviews “Kind words”',
      ],
    }
  }
  if (
    /\b(?:slogan|motto|tagline|banner|announcement|welcome)\b/i.test(message) &&
    (!subjectOf(message) || PEOPLE.test(subjectOf(message)))
  ) {
    const place = /\bbanner\b/i.test(message) ? 'Let the banner say' : 'Announce'
    return {
      text: 'These are true in any shop. Which one do you like?',
      options: WELCOMES.map((line) => `${place} “${line}”`),
    }
  }
  const subject = subjectOf(message)
  const goods = subject.replace(ARTICLE, '')
  if (ON_HOME.test(message) && /^\S+(?: \S+)?$/.test(goods) && !OURSELVES.test(goods))
    return {
      text: `How about “Take your time with our ${goods}, and find what suits you”? It is true in every shop.`,
      yes: `Write “Take your time with our ${goods}, and find what suits you” on the home page`,
      options: [`A shorter text about our ${goods}`],
    }
  const [[line = ''] = []] = subject && subject.length <= LONGEST ? pushesAbout(subject) : []
  return line
    ? {
        text: `How about “${line}”? Choose where it stands, or write it your way.`,
        yes: `Announce "${line}"`,
        options: [`Make a poster that says "${line}"`],
      }
    : {
        text: 'Tell me in your own words what it is about, and I put it in its place. I write the first draft of a push, and a short line about who you are.',
        options: ['Say in a few words who we are', 'Write a push for my weekend sale', 'Make a poster for the sale'],
      }
}

const WELCOMES = ['Good to see you', 'Take your time, look around', 'Thank you for shopping with us']
/** A text for new customers is about none. */
const PEOPLE = /\b(?:customers|clients|shoppers|visitors|people|guests|everybody|everyone)$/i
const LONGEST = 40
const ON_HOME = /\b(?:home ?page|first page|front page|start page)\b/i
const OURSELVES = /\b(?:us|shop|store|story|history|company|team|app|sale|offers?)\b/i
const ARTICLE = /^(?:the|our|my|an?) /i

function subjectOf(message: string): string {
  const found = [AFTER_COLON, ...ABOUT].map((pattern) => pattern.exec(message)?.[1]).find(Boolean) ?? ''
  const subject = found.replace(MANNER, '')
  return /^(?:it|them|(?:that|this|those|these)(?: (?:day|one|thing))?)$/i.test(subject) ? '' : withNamedDays(subject)
}
