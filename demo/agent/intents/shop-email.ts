import { getOwn } from '#shared/records'
import { correctSpelling } from '../words/slips'
import { capitalize } from './design'
import { capitalizeNamedDays } from './named-days'

type EmailFrame = readonly [hello: string, closing: string, bye: string]

const ENGLISH_FRAME: EmailFrame = ['Hello,', 'Have a look in our app whenever you like.', 'See you soon,']
const FRAMES_BY_LANGUAGE: Readonly<Record<string, EmailFrame>> = {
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
const ENGLISH_WORD_PATTERN = /\b(?:the|our|off|with|you|for|and|them|new|free|everything|we are)\b/i
const MAX_SUBJECT_LENGTH = 60

/** Writes an email to customers that consists of the merchant's own brief, with nothing made up. */
export function writeShopEmail(shop: string, brief: string, language = ''): { subject: string; body: string } {
  const frame = ENGLISH_WORD_PATTERN.test(brief) ? undefined : getOwn(FRAMES_BY_LANGUAGE, language)
  const [hello, closing, bye] = frame ?? ENGLISH_FRAME
  const sentences = (frame ? [brief.trim()] : splitBrief(brief).map(addressToCustomers)).map(toSentence)
  const text = sentences.join(' ') || 'We have news for you.'
  const [first = ''] = text.split(/(?<=[.!?。！？।])\s*/)
  return {
    subject: first.length <= MAX_SUBJECT_LENGTH ? first.replace(/[.。।]$/, '') : `News from ${shop}`,
    body: [hello, text, closing, `${bye}\n${shop}`].join('\n\n'),
  }
}

const toSentence = (sentence: string) => capitalize(/[.!?。！？।]$/.test(sentence) ? sentence : `${sentence}.`)

const CUSTOMERS_PATTERN = '(?:(?:all |my |our |the )*(?:customers|people)|them|everybody|everyone)'
const WRITING_REQUEST_PATTERN = new RegExp(
  `^(?:please |can you )*(?:write )?(?:an? |the )(?:\\w+ ){0,2}(?:e-?mail|newsletter)\\b(?: to ${CUSTOMERS_PATTERN})?(?: (?:that says|saying|that))?\\W*`,
  'i',
)
/** Matches instructions to the writer, which customers must not read. */
const WRITING_INSTRUCTION_PATTERN = /^(?:make|keep|write) it\b/i
const NEXT_REQUEST_PATTERN = /,? and (?=(?:tell|remind|offer|give)\b)/i

const splitBrief = (brief: string): string[] =>
  correctSpelling(brief)
    .split(/(?<=[.!?])\s+/)
    .flatMap((sentence) => sentence.replace(WRITING_REQUEST_PATTERN, '').split(NEXT_REQUEST_PATTERN))
    .map((part) => part.trim())
    .filter((part) => /\p{L}/u.test(part) && !WRITING_INSTRUCTION_PATTERN.test(part))

/** Converts instructions into sentences for customers: "tell them we moved" becomes "we moved". */
const CUSTOMER_WORDINGS: readonly (readonly [pattern: RegExp, replacement: string])[] = [
  [new RegExp(`^(?:(?:tell|inform) ${CUSTOMERS_PATTERN} )?about (.+)$`, 'i'), 'We are happy to tell you about $1'],
  [new RegExp(`^(?:tell|inform|remind|let) ${CUSTOMERS_PATTERN} (?:know )?(?:that )?(.+)$`, 'i'), '$1'],
  [/^say sorry (.+)$/i, 'We are sorry $1'],
  [new RegExp(`^(?:(?:offer|give) )?(?:${CUSTOMERS_PATTERN} )?(\\d+ ?%.*|free .+)$`, 'i'), 'You get $1'],
]

function addressToCustomers(instruction: string): string {
  const [pattern, replacement] = CUSTOMER_WORDINGS.find(([one]) => one.test(instruction)) ?? []
  const sentence =
    pattern && replacement ? instruction.replace(pattern, replacement).replace(/\btheir\b/gi, 'your') : instruction
  return capitalizeNamedDays(sentence.replace(/^You get Free/, 'You get free'))
}
