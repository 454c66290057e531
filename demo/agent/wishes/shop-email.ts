import { own } from '#shared/records'
import { correctSpelling } from '../words/slips'
import { capital } from './design'
import { withNamedDays } from './named-days'

type Frame = readonly [hello: string, closing: string, bye: string]

const IN_ENGLISH: Frame = ['Hello,', 'Have a look in our app whenever you like.', 'See you soon,']
const FRAMES: Readonly<Record<string, Frame>> = {
  Spanish: ['Hola:', 'Echa un vistazo a nuestra app.', 'Hasta pronto,'],
  French: ['Bonjour,', 'Retrouvez-nous dans notre application.', 'À bientôt,'],
  German: ['Hallo,', 'Schauen Sie doch in unserer App vorbei.', 'Bis bald,'],
  Portuguese: ['Olá,', 'Dê uma olhada no nosso app.', 'Até breve,'],
  Italian: ['Ciao,', 'Ti aspettiamo nella nostra app.', 'A presto,'],
  Dutch: ['Hallo,', 'Neem eens een kijkje in onze app.', 'Tot snel,'],
  Hindi: ['नमस्ते,', 'हमारे ऐप में ज़रूर देखें।', 'जल्द मिलते हैं,'],
  Arabic: ['مرحبًا،', 'تفضّلوا بزيارة تطبيقنا.', 'إلى اللقاء قريبًا،'],
  Japanese: ['こんにちは。', 'ぜひアプリをご覧ください。', 'またのご利用をお待ちしております。'],
  Chinese: ['您好！', '欢迎来我们的应用看看。', '期待再次见到您，'],
  Romanian: ['Bună ziua,', 'Aruncă o privire în aplicația noastră.', 'Pe curând,'],
  Turkish: ['Merhaba,', 'Uygulamamıza göz atın.', 'Görüşmek üzere,'],
}
/** Matches words that only occur in English texts. */
const ENGLISH = /\b(?:the|our|off|with|you|for|and|them|new|free|everything|we are)\b/i
const LONGEST_SUBJECT = 60

/** Writes an e-mail to customers that consists of the merchant's own brief, with nothing made up. */
export function shopEmail(shop: string, brief: string, language = ''): { subject: string; body: string } {
  const frame = ENGLISH.test(brief) ? undefined : own(FRAMES, language)
  const [hello, closing, bye] = frame ?? IN_ENGLISH
  const sentences = (frame ? [brief.trim()] : wishesIn(brief).map(toCustomers)).map(ended)
  const text = sentences.join(' ') || 'We have news for you.'
  const [first = ''] = text.split(/(?<=[.!?。！？।])\s*/)
  return {
    subject: first.length <= LONGEST_SUBJECT ? first.replace(/[.。।]$/, '') : `News from ${shop}`,
    body: [hello, text, closing, `${bye}\n${shop}`].join('\n\n'),
  }
}

const ended = (sentence: string) => capital(/[.!?。！？।]$/.test(sentence) ? sentence : `${sentence}.`)

const CUSTOMERS = '(?:(?:all |my |our |the )*(?:customers|people)|them|everybody|everyone)'
const ASKS_TO_WRITE = new RegExp(
  `^(?:please |can you )*(?:write )?(?:an? |the )(?:\\w+ ){0,2}(?:e-?mail|newsletter)\\b(?: to ${CUSTOMERS})?(?: (?:that says|saying|that))?\\W*`,
  'i',
)
/** Matches instructions to the writer, which customers must not read. */
const IS_ABOUT_THE_TEXT = /^(?:make|keep|write) it\b/i
const NEXT_WISH = /,? and (?=(?:tell|remind|offer|give)\b)/i

const wishesIn = (brief: string): string[] =>
  correctSpelling(brief)
    .split(/(?<=[.!?])\s+/)
    .flatMap((sentence) => sentence.replace(ASKS_TO_WRITE, '').split(NEXT_WISH))
    .map((intent) => intent.trim())
    .filter((intent) => /\p{L}/u.test(intent) && !IS_ABOUT_THE_TEXT.test(intent))

/** Converts instructions into sentences for customers: "tell them we moved" becomes "we moved". */
const SAID_TO_CUSTOMERS: readonly (readonly [asked: RegExp, said: string])[] = [
  [new RegExp(`^(?:(?:tell|inform) ${CUSTOMERS} )?about (.+)$`, 'i'), 'We are happy to tell you about $1'],
  [new RegExp(`^(?:tell|inform|remind|let) ${CUSTOMERS} (?:know )?(?:that )?(.+)$`, 'i'), '$1'],
  [/^say sorry (.+)$/i, 'We are sorry $1'],
  [new RegExp(`^(?:(?:offer|give) )?(?:${CUSTOMERS} )?(\\d+ ?%.*|free .+)$`, 'i'), 'You get $1'],
]

function toCustomers(intent: string): string {
  const [asked, said] = SAID_TO_CUSTOMERS.find(([one]) => one.test(intent)) ?? []
  const told = asked && said ? intent.replace(asked, said).replace(/\btheir\b/gi, 'your') : intent
  return withNamedDays(told.replace(/^You get Free/, 'You get free'))
}
