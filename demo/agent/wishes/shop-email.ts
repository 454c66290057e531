import { capital } from './design'

interface Email {
  subject: string
  body: string
}

/** What the merchant asks for, and how customers read it. */
const SAID_TO_CUSTOMERS: readonly (readonly [asked: RegExp, said: string])[] = [
  [/^(?:tell|remind|inform|let) you (?:know )?(?:about|of) (.+)$/i, 'We have news about $1'],
  [/^(?:tell|remind|inform|let) you (?:know )?(?:that )?(.+)$/i, '$1'],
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
      said.join(' ') || 'We have news for you.',
      'Open our app, and it is there for you.',
      `See you soon,\n${shop}`,
    ].join('\n\n'),
  }
}

function toCustomers(wish: string): string | null {
  const request = addressed(wish)
  const asked = request.replace(ASKS_TO_WRITE, '')
  if (!asked || IS_ABOUT_THE_TEXT.test(asked)) return null
  const found = SAID_TO_CUSTOMERS.find(([pattern]) => pattern.test(asked))
  // What asks for nothing is meant for the customers as it stands.
  const sentence = capital(found ? asked.replace(...found) : asked === request ? wish : asked)
  return /[.!?]$/.test(sentence) ? sentence : `${sentence}.`
}

/** The merchant speaks of the customers, the e-mail to them. */
const addressed = (wish: string) =>
  wish
    .replace(/^please /i, '')
    .replace(/ for (?:everybody|everyone)\b/i, '')
    .replace(/\b(?:(?:my|our|the) )?(?:customers|shoppers)\b|\b(?:them|they|everybody|everyone|people)\b/gi, 'you')
    .replace(/\btheir\b/gi, 'your')
