import { capital } from './design'

interface Email {
  subject: string
  body: string
}

/** What the merchant asks for, and how customers read it. */
const SAID_TO_CUSTOMERS: readonly (readonly [asked: RegExp, said: string])[] = [
  [/^(?:tell|remind|inform|let) you (?:know )?(?:about|of) (.+)$/i, 'We have news about $1'],
  [/^(?:tell|remind|inform|let) you (?:know )?(?:that )?(.+)$/i, '$1'],
  [/^(?:say )?sorry (.+)$/i, 'We are sorry $1'],
  [/^apologi[sz]e (?:to you )?(.+)$/i, 'We are sorry $1'],
  [/^thank you(.*)$/i, 'Thank you$1'],
  [/^invite you (.+)$/i, 'You are invited $1'],
  [/^ask you (?:to )?(.+)$/i, 'Please $1'],
  [/^(?:offer|give|with) (?:you )?(.+)$/i, 'You get $1'],
  [/^(?:announce|introduce|present|promote|advertise|mention|about) (.+)$/i, 'We have news about $1'],
  [/^say (?:to you )?(?:that )?(.+)$/i, '$1'],
  [/^(\d.+)$/, 'You get $1'],
  [/^free ((?:shipping|delivery).*)$/i, 'You get free $1'],
]

/** "Write a short e-mail to you who have not ordered for long, …" */
const ASKS_TO_WRITE =
  /^(?:(?:write|make|create|draft|send|i (?:want|need)) )?(?:me )?(?:an? |the )?(?:\w+ ){0,2}?(?:e-?mail|message|newsletter)\b(?: (?:to|for) you(?: who [^,]+,)?)?(?: (?:that|which) (?:says )?)? ?/i

/** How it is to be written is nothing for the customers. */
const IS_ABOUT_THE_TEXT = /^(?:make|keep|write) it\b/i

const NEXT_WISH =
  /(?:,|;|,? and|,? then) (?=(?:tell|remind|let|thank|invite|ask|offer|give|announce|mention|say|make it|keep it)\b)/i

/** An e-mail that tells customers what the merchant has in mind. */
export function shopEmail(shop: string, brief: string): Email {
  const said = brief
    .split(/(?<=[.!?])\s+/)
    .flatMap((sentence) => sentence.split(NEXT_WISH))
    .flatMap((wish) => toCustomers(wish.trim()) ?? [])
  const news = `News from ${shop}`
  const [first = news] = said
  return {
    subject: first.length <= 60 ? first.replace(/\.$/, '') : news,
    body: [
      'Hello,',
      [IS_LONG_AGO.test(brief) && 'It has been a while, and we would love to see you again.', ...said]
        .filter(Boolean)
        .join(' ') || 'We have news for you.',
      closingOf(said.join(' ')),
      `See you soon,\n${shop}`,
    ].join('\n\n'),
  }
}

/** Whoever reads it is one of them, and knows. */
const TO_WHOM =
  / (?:for|to) (?:you|those|all|anyone|whoever)? ?(?:who|that) (?:have|has|did|do|are|were)(?:n'?t| not)? [^,.;!?]*/i
const IS_LONG_AGO =
  /\b(?:have|has|did)(?:n'?t| not) (?:bought|ordered|shopped|been|visited|order|buy)\b|\b(?:for (?:a while|long|ages)|long ago|inactive|come back|win (?:them|you|back))\b/i

function closingOf(said: string): string {
  if (/\bsorry\b/i.test(said)) return 'Thank you for your patience.'
  return /\d ?%|\bfree\b|\boff\b/i.test(said) ? 'It waits for you in our app.' : 'Have a look in our app.'
}

const NAMED_DAYS =
  /\b(?:(?:mon|tues|wednes|thurs|fri|satur|sun)day|january|february|april|june|july|august|september|october|november|december|christmas|easter|diwali|holi|halloween|eid|black friday|new year)\b/g
const withCapitals = (text: string) =>
  text.replace(NAMED_DAYS, (name) => name.replace(/\b\p{L}/gu, (letter) => letter.toUpperCase()))

function toCustomers(wish: string): string | null {
  const request = withCapitals(addressed(wish)).replace(TO_WHOM, '')
  const asked = request.replace(ASKS_TO_WRITE, '')
  if (!asked || IS_ABOUT_THE_TEXT.test(asked)) return null
  const found = SAID_TO_CUSTOMERS.find(([pattern]) => pattern.test(asked))
  // What asks for nothing is meant for the customers as it stands.
  const sentence = capital(found ? asked.replace(...found) : asked === request ? withCapitals(wish) : asked)
  return /[.!?]$/.test(sentence) ? sentence : `${sentence}.`
}

/** The merchant speaks of the customers, the e-mail to them. */
const addressed = (wish: string) =>
  wish
    .replace(/^please /i, '')
    .replace(/ for (?:everybody|everyone)\b/i, '')
    .replace(/\b(?:(?:my|our|the) )?(?:customers|shoppers)\b|\b(?:them|they|everybody|everyone|people)\b/gi, 'you')
    .replace(/\btheir\b/gi, 'your')
