import { TAB_TITLES } from '#shared/tabs'
import { wishesIn } from '../hearing'
import { wordsIn } from '../learning/traits'
import { isSmallTalk, nearestQuestions, questionsNear, SURE } from '../reading/certainty'
import { understand } from '../reading/understanding'
import { WISHES } from '../wishes'
import { capital } from '../wishes/design'
import { firstExplained } from '../wishes/glossary'
import { tabNamedIn } from '../wishes/window-tabs'
import type { Reply } from '../wishes/wish'

/** The last question that was answered, and the answer. */
export interface Told {
  question: string
  answer: string
}

const LONGEST = 9

/** The whole question behind a short one: "and google?" after "what does apple want for it?" */
export function askedInFull(message: string, { question, answer }: Told): string | undefined {
  if (!answer || wordsIn(message).length > LONGEST) return undefined
  if (answer.startsWith('Title: ') && OTHER_WORDS.test(message))
    return question.replace(/\bpush\b/i, 'push with three ideas')
  const [, text] = ABOUT_PUSHES.test(answer) ? (SAYS.exec(message) ?? []) : []
  if (text) return `Write a push that says "${capital(text)}"`
  const subject = subjectIn(question) ?? (isSmallTalk(question) ? undefined : subjectIn(answer))
  return forOtherStore(message, question) ?? aboutSubject(message, subject) ?? besideQuestion(message, question)
}

const ABOUT_PUSHES = /^(?:A push is yours to send|You write a short message, and it appears on the phones)/
/** "Say we are open tomorrow" after "Can you send a push?" */
const SAYS =
  /^\W*(?:(?:please|and|ok|it should|just)\W+)*(?:say|write|tell (?:them|everybody|everyone|(?:my|the|our) customers))(?: that)? (?!(?:it|one|something|a|an)\b)["“]?([^"“”]{4,120}?)["”]?[\s.]*$/i

/** "Shorter please" after the words for a push. */
const OTHER_WORDS =
  /^\W*(?:(?:can you|please|make it|no|hm+|and|a bit|something|give me|write)\W+)*(?:(?:an)?other(?: (?:one|words|ideas?))?|else|shorter|longer|nicer|better|funnier|more(?: ideas)?|again|different)(?: please| one)*\W*$/i

const APPLE = /\b(?:apple|(?:the )?app ?store|i-?phones?|ios)\b/gi
const GOOGLE = /\b(?:google(?: play)?|(?:the )?play ?store|android(?: phones?)?)\b/gi
const ONLY_A_STORE =
  /^\W*(?:(?:and|ok|also|but|what about|how about|for|on|at|in|with|to|the|an?|(?:i|she|he|we|they|(?:my|our) \w+) (?:has|have|got|use|uses)(?: got)?) )*(?:(apple|app ?store|i-?(?:phones?|pads?)|ios)|google(?: play)?|play ?store|android|samsung|pixel)(?: phones?)?(?: too| as well| then)?\W*$/i

/** "And google?", "she has an iphone". */
function forOtherStore(message: string, question: string): string | undefined {
  const store = ONLY_A_STORE.exec(message)
  if (!store) return undefined
  const phone = question.replace(/(?<=\b(?:my|the|a) )phone\b/i, store[1] ? 'iPhone' : 'Android phone')
  if (phone !== question) return phone
  const asked = store[1]
    ? question.replace(GOOGLE, (old) => (/android/i.test(old) ? 'iPhone' : 'Apple'))
    : question.replace(APPLE, (old) => (/phone|ios/i.test(old) ? 'Android' : 'Google'))
  return asked === question ? `${question.replace(/[\s?.!]+$/, '')} on ${store[1] ? 'an iPhone' : 'Android'}` : asked
}

/** What "it" may be where no part of the app is spoken of, and what takes time or costs money there. */
const SUBJECTS: readonly (readonly [name: string, said: RegExp, work?: string])[] = [
  ['the other shop', /\b(?:other|second|another|two|2|both) (?:web ?)?(?:shops?|stores?)\b/i],
  ['the developer account', /\b(?:developer|apple|google) accounts?\b/i],
  ['the cart reminder', /\babandoned carts\b/i],
  ['the review in the app store', /\breviews?\b(?=.*\b(?:stores?|google|apple)\b)/i],
  ['the update', /\bupdates?\b/i],
  ['the push', /\b(?:push(?:es)?|notifications?)\b/i],
  ['the build', /\bbuilds?\b/i],
  ['the discount', /\b(?:discounts?|codes?|coupons?|vouchers?)\b/i],
  ['the e-mail', /\bnewsletters?\b|\b(?:send|write|sending)\b.*\be-?mails?\b|\be-?mail (?:my|the|all|customers)\b/i],
  ['my testers', /\b(?:testers?|testing)\b/i],
  ['the login', /\b(?:log|sign) ?in\b/i],
  ['the order', /\borders\b/i],
  ['the answer of the Tessaly team', /\b(?:tessaly team|human|person)\b/i],
  ['my colleague', /\b(?:wife|husband|colleagues?|partner|sister|brother|son|daughter|employees?)\b/i],
  ['a privacy policy', /\bprivacy policy\b/i],
  ['the screenshots', /\bscreenshots\b/i],
  ['the mail from Apple', /\be?-?mail from (?:apple|google)\b/i],
  ['my plan', /\byour plan\b/i],
  ['my data', /\b(?:my|usage) (?:data|statistics)\b/i],
  ['the app icon', /\b(?:app )?icon\b/i],
  ['the new price', /\bprices?\b/i],
  ['my app', /\b(?:publish(?:ed|ing)?|app store|google play|apple|google)\b/i, 'publishing my app'],
]

/** "How long does it take" still speaks of what was asked before. */
export const isFurther = (question: string) => !subjectIn(question) && POINTS_BACK.test(question)
/** "How do they get it": people are the last thing that is asked about. */
const POINTS_BACK = /\b(?:it|that|this|him|her|one(?=\W*$)|(?:they|them)(?!.*\b(?:it|that|this)\b))\b/i

const subjectIn = (text: string) => {
  const [first, ...others] = SUBJECTS.flatMap(([name, said, work = name]) => ({ name, work, at: text.search(said) }))
    .filter(({ at }) => at >= 0)
    .toSorted((one, other) => one.at - other.at)
  // The stores are named beside whatever goes there.
  return (first?.name === 'my app' && others[0]) || first
}

/** "Does it cost extra" after a question about updates. */
function aboutSubject(message: string, subject: ReturnType<typeof subjectIn>): string | undefined {
  if (!subject) return undefined
  const [, asked] = IN_SHORT.find(([like]) => like.test(message)) ?? []
  const named = asked
    ? asked.replace('…', subject.work)
    : ASKS.test(message)
      ? message.replace(POINTS_BACK, subject.name)
      : message
  // "Is it done?" looks at the builds by itself.
  if (named === message || (!asked && wishesIn(WISHES, message))) return undefined
  const understood = understand(named)
  const isAnswered =
    understood?.kind === 'told' ||
    (understood?.kind === 'sure' && understood.sentences.every((one) => one.endsWith('?')))
  // "Delete the review in the store" holds all words of a wish for the home page.
  return isAnswered ? (wishesIn(WISHES, named) ? questionsNear(named)[0]?.sentence : named) : undefined
}

/**
 * "Could you delete it" and "she has a Huawei" after "a lady can't find our app": both together say what is asked, unless
 * the message is clearer alone. What was told before is no answer to it.
 */
function besideQuestion(message: string, question: string): string | undefined {
  if (wishesIn(WISHES, message)) return undefined
  const alone = understand(message)
  const isAnswer = alone?.kind === 'told' || alone?.kind === 'sure'
  const isWish = !ASKS.test(message) && alone && alone.kind !== 'unsure'
  if (isWish || (isAnswer && alone.certainty >= SURE)) return undefined
  const [told] = questionsNear(question)
  const own = new Map(questionsNear(message).map((one) => [one.sentence, one.certainty]))
  const [nearest] = questionsNear(`${question}, ${message}`)
    .filter(({ sentence, certainty }) => sentence !== told?.sentence && certainty > LEAST_BESIDE)
    .map(({ sentence, certainty }) => ({ sentence, certainty: (certainty + (own.get(sentence) ?? 0)) / 2 }))
    .toSorted((one, other) => other.certainty - one.certainty)
  const least = isAnswer ? alone.certainty : ASKS.test(message) ? LEAST_ASKED : LEAST_SAID
  return nearest && nearest.certainty > least ? nearest.sentence : undefined
}
const LEAST_BESIDE = 0.02
const LEAST_ASKED = 0.13
const LEAST_SAID = 0.2

/** What a message that goes on may have meant, where it is not clear. */
export function nearBoth(message: string, { question }: Told): string[] {
  const [told] = questionsNear(question)
  return nearestQuestions(`${question}, ${message}`).filter((one) => one !== told?.sentence)
}

const START = String.raw`^\W*(?:(?:and|but|so|ok|oh|then|hm+)\W+)*`
const alone = (words: string) => new RegExp(`${START}(?:${words})(?: (?:usually|normally|then|now|please))*\\W*$`, 'i')

/** "How long do I have to wait?" and "how much?" name nothing at all. */
const IN_SHORT = [
  [
    alone(
      'how (?:long|fast|soon|quickly)(?: (?:does|will|would|do|must|should|is) (?:it|that|this|i|they|you)(?: (?:take|last|have to wait|need to wait|wait|need|answer))?| until (?:they|it|that|you|i)\\b.*)?',
    ),
    'how long does … take',
  ],
  [
    alone(
      "how much(?: (?:is|does|would|will) (?:it|that|this|one)(?: cost)?)?|what(?:'?s| is) the price|(?:what )?does (?:it|that|this) cost(?: (?:extra|money|something|anything|me))*|is (?:it|that|this) (?:for )?free",
    ),
    'what does … cost',
  ],
  [alone('how often(?: (?:can|should|do) i(?: (?:do|send) (?:it|that|this|one))?)?'), 'how often should i send …'],
  [alone('(?:what|which) size(?: (?:should|must) (?:it|that) (?:be|have))?'), 'what size must … have'],
  [
    alone(
      '(?:(?:can|could) i send (?:it|that) )?(?:later|tonight|tomorrow|next week|(?:on |next )?[a-z]+day)(?: (?:at )?\\d.*)?',
    ),
    'can … go out at a certain time',
  ],
  [
    alone(
      "what(?:'?s)? next|what(?: do i do)?(?: (?:next|now|then|after(?: that)?))+|and (?:then|now|after that)|then what",
    ),
    'what do i do after …',
  ],
] as const

const ASKS =
  /^\W*(?:(?:and|but|so|ok|then)\W+)*(?:hows?|whats?|who|when|where|which|can|could|do|does|did|is|are|will|must|should|(?:show|give) me|(?:please )?(?:write|send|publish|submit|schedule))\b/i

const WHAT_IS_IT =
  /^\W*(?:(?:and|but|so|ok|oh|hm+)\W+)*what(?:'?s| is| are| does) (?:it|that|this|they|those)(?: mean| then)?\W*$/i

/** What a word of the last answer means, or where, why and by whom it is done. */
export function toldFurther(message: string, told: Told, options: readonly string[] = []): Reply | undefined {
  const { answer } = told
  if (WHAT_IS_IT.test(message)) return firstExplained(answer)
  if (answer && TOO_MUCH.test(message))
    return {
      text: 'I understand. That is not in my hands, but the Tessaly team reads suggestions.',
      options: ['Can I suggest something?'],
    }
  const [asked] =
    QUESTIONS.find(([, like]) => like.test(message)) ??
    (CHANGES_IT.test(message) && !askedInFull(message, told) ? (['where'] as const) : [])
  if (!asked) return undefined
  const elsewhere = PLACES.find(({ named }) => named.test(answer))
  if (elsewhere) return { text: elsewhere[asked] }
  const title = Object.values(TAB_TITLES).find(
    (name) => answer.includes(`${name} tab`) || answer.includes(`“${name}” on the left`),
  )
  const opening = options.filter((option) => /^(?:Open|Show me) /.test(option))
  if (opening.length > 0 && asked === 'forMe')
    return { text: 'That part is yours to do, and it is one press away:', options: opening }
  if (opening.length > 0 && asked === 'where' && !title) return { text: 'It is one press away:', options: opening }
  if (!title || asked !== 'where') return undefined
  const place = tabNamedIn(title)
  return place?.text === answer ? { ...place, text: 'It is one press away:' } : place
}

/** "That's too long" after "How long does it take?" */
const TOO_MUCH =
  /^\W*(?:(?:that(?:'?s| is)|it(?:'?s| is)) )?(?:way |much |far |a bit |very )*(?:too )?(?:long|expensive|much|slow|late)\W*$/i

/** "Can I turn that off?" is answered by where it is done. */
const CHANGES_IT =
  /^\W*(?:(?:and|but|so|ok)\W+)*(?:can|could|may|how (?:do|can|could)) i (?:turn|switch|change|stop|delete|remove|edit|set|cancel|get rid of) (?:it|that|this|them|those)(?: (?:off|on|out|up|again|somehow|myself|then))*\W*$/i

const QUESTIONS = [
  [
    'where',
    new RegExp(
      `${START}(?:where(?: exactly| then)*|(?:where|how) (?:is|are|do i|can i|would i|must i|should i)(?: (?:find|do|change|see|get|open|go|turn|switch|set|press|click))?(?: (?:(?:that|this) (?:page|tab|card|place|button|list)|it|that|this|them|there|to))?(?: (?:on|off|up|exactly|then|now))*|i (?:can(?:'?t|not)|do(?:n'?t| not)) (?:see|find) (?:it|that|this|them)(?: (?:there|here|anywhere))?)\\W*$`,
      'i',
    ),
  ],
  ['why', new RegExp(`${START}(?:why(?: (?:not|is that|there|not here))?|how come)\\W*$`, 'i')],
  [
    'forMe',
    new RegExp(
      `${START}(?:can(?:'?t| ?not)? you|could(?:n'?t)? you|please|will you)? ?(?:just )?(?:do|change|fix|repair|solve|make|set) (?:it|that|this)(?: (?:for me|here|please|then))*\\W*$`,
      'i',
    ),
  ],
] as const

const PLACES = [
  {
    named: /\b(?:in|from|by|to) your shop\b|\byour shop’s own admin\b|^Your shop\b|\badmin of your\b/,
    where:
      'In the admin of your online shop: the pages in your browser where you also see your orders. They are no part of this window.',
    why: 'Your shop keeps it for your website and the app alike, so both always show the same. That is why it is changed there, and only once.',
    forMe:
      'I can’t: I reach the design of your app, and not the admin of your shop. Once you change it there, the app follows by itself.',
  },
  {
    named: /\bTessaly website\b/,
    where: 'On the Tessaly website, in your browser. Sign in there with the account that you use here.',
    why: 'It belongs to your Tessaly account, and this window has no page for it.',
    forMe: 'I can’t: that is yours to do, on the Tessaly website. Sign in there with the account that you use here.',
  },
]
