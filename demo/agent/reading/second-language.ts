import { ANY_COLOUR } from '../wishes/colour-names'
import { rewriting } from './slips'

const SHORT_LOOKS =
  'big|small|large|tall|dark|light|bright|wide|long|short|thin|thick|bold|round|warm|cold|soft|calm|flat|high|low|fast|slow|quiet|loud|strong|slim|pale'
const LOOKS = `${SHORT_LOOKS}|empty|full|boring|busy|crowded|cheap|expensive|aggressive|colou?rful|serious|modern|old|ugly|heavy|narrow|complicated|sad`
const PART = '((?:the|my|our|this|that|these|those|all)(?: (?!that\\b|if\\b)[\\p{L}-]+){1,5}?)'
const SUBJECT = '(i|we|you|they|it|people|customers|(?:the|my|our) \\p{L}+)'

/** "Bigger" for "more big". */
const moreSo = (look: string) =>
  `${/[bdgmnpt]$/.test(look) && /[^aeiou][aeiou].$/.test(look) ? look + look.at(-1) : look.replace(/e$/, '')}er`

/**
 * English as it is spoken by those who think in another language: their order of words, their "become" for "get". What stands
 * in quotes stays as it is. The order matters: each row reads what those above it have made of the message.
 */
export const inUsualEnglish = rewriting([
  [/\bkindly\b/gi, 'please'],
  [/\b(?:and )?(?:please )?do the needful\b/gi, ' '],
  [/\b(?:persons|peoples)\b/gi, 'people'],
  [/\bcutted\b/gi, 'cut off'],
  [/\btoo less\b/gi, 'too little'],
  [
    /\b(i|we) (want|need|like) (?=(?:change|make|put|add|remove|hide|move|write|send|see|show|have|do)\b(?! (?:more|again)))/gi,
    '$1 $2 to ',
  ],
  [/\bsame like\b/gi, 'same as'],
  [/\b(i|we) becomes?(?= (?:always |often |many |lots of |a lot of |so |too |no )*(?:\p{L}+s|mail)\b)/giu, '$1 get'],
  [
    /\b(i am|i'm|we are|we're) (want|need|hav|lik)ing\b(?= (?:one|an?|the|that|to|some)\b)/gi,
    (_, who, verb) => `${who.startsWith('i') ? 'i' : 'we'} ${verb === 'hav' || verb === 'lik' ? `${verb}e` : verb}`,
  ],
  [
    /\b(is|are) (look|feel)ing(?= (?:so|too|very|much|like|a|not|\p{L}+\W*$))/giu,
    (_, be, verb) => (be.toLowerCase() === 'is' ? `${verb}s` : verb),
  ],
  [new RegExp(`\\btoo much (?=(?:${LOOKS})\\b)`, 'gi'), 'too '],
  [/\b(is|are|looks?) too little(?=[\s.!?]*$|[,.;]| (?:for|and|to)\b)/gi, '$1 too small'],
  [new RegExp(`\\bmore (${SHORT_LOOKS})\\b`, 'gi'), (_, look) => moreSo(look.toLowerCase())],
  [/\bmore (?=(?:bigg|small|dark|light|bright|thick|thinn|round|high|low|soft|calm)er\b)/gi, ''],
  // "Change everything what is blue in yellow".
  [
    new RegExp(
      `\\bchange (?:everything|all) (?:what|that|which)(?: is|'s) (${ANY_COLOUR}) (?:in|into|to) (?=${ANY_COLOUR}\\b)`,
      'gi',
    ),
    'change the $1 to ',
  ],
  // "The header it is too big".
  [
    /(?<=^\W*|[,.;!?] |\band )((?:the|my|our) \p{L}+(?: (?!says?\b|thinks?\b|finds?\b|said\b|told\b|when\b|if\b|that\b|but\b|and\b|so\b)\p{L}+)?),? (?:it|they) (?=(?:is|are|looks?|has|have|should|must)\b)/giu,
    '$1 ',
  ],
  // "I like not the red", "I can not good read them".
  [
    /\b(i|we|they) (like|want|need|see|find|understand|know) not (?=(?:the|my|this|that|it|how|what|where)\b)/gi,
    '$1 do not $2 ',
  ],
  [/\b(can ?(?:no|')?t) (?:so |very )?(?:good|well) (read|see|find)\b/gi, '$1 $2'],
  // "I want that the buttons are green", "make that it is bigger".
  [
    /\b(?:i|we) (?:want|wish|need|(?:would|'d) like) (?:that )?you (?:to )?(?=(?:make|put|hide|show|remove|add|change|move|write)\b)/gi,
    'please ',
  ],
  [
    new RegExp(
      `\\b(?:(?:i|we)(?: would|'d)? (?:want|wish|need|like) that|(?:can you |please )*(?:make|do) (?:it )?(?:so )?that) ${PART} (?:is|are|be|becomes?|gets?)\\b`,
      'giu',
    ),
    '$1 should be',
  ],
  [
    /\b(?:(?:i|we)(?: would|'d)? (?:want|wish|need|like)|(?:make|do) (?:it )?(?:so )?) ?that it (?:is|be|becomes?|gets?)\b/gi,
    'make it',
  ],
  [
    new RegExp(`\\b(?:i|we)(?: would|'d)? (?:want|wish|need|like) that (it|they|${PART}) (?:says?|reads?) `, 'giu'),
    '$1 should say ',
  ],
  [/\bshall be\b/gi, 'should be'],
  // "The logo please make it bigger".
  [new RegExp(`^(\\W*)(?:please )?${PART},? (?:please )?(?:can you )?(make|put|move) (?:it|them) `, 'iu'), '$1$3 $2 '],
  // "Could you explain me in simple words what is a push".
  [
    /^(\W*)(?:(?:please|can you|could you)\W+)*(?:explain(?: (?:to )?me)?|(?:tell|say) (?:to )?me)(?: in (?:\p{L}+ ){0,2}(?:words|terms|english))?:? (?=(?:what|why|where|when|who)\b)/iu,
    '$1',
  ],
  // "A strong green" is a green.
  [new RegExp(`\\b(?:strong|rich|real|proper|nice|beautiful|lovely|good|fresh) (?=${ANY_COLOUR}\\b)`, 'gi'), ''],
  // "Green color", "in the color of the sea".
  [/\b(?:in|with|of) (?:the |a )?colou?r (?:(?:of|like) )?(?:the )?(?=\p{L})/giu, 'in '],
  [new RegExp(`\\b(${ANY_COLOUR}) colou?r\\b(?! (?:scheme|palette))`, 'gi'), '$1'],
  // "How I can change it?", "why it is so dark", "what means OTA".
  [
    new RegExp(`^(\\W*(?:and |but |so )?)(how|where|when|why|what) ${SUBJECT} (can|could|is|are|should|must)\\b`, 'iu'),
    '$1$2 $4 $3',
  ],
  [
    /^(\W*(?:and |but |so )?)(how|where) (i|we|they|people|customers) (?=(?:find|see|change|make|put|get|add|buy|pay)\b)/i,
    '$1$2 do $3 ',
  ],
  [/^(\W*(?:and |but |so )?)what means? ([^?,.;]{2,40}?)(?=[\s?]*$)/i, '$1what does $2 mean'],
  [/\bhow much (?:it )?costs? ([^?,.;]{2,40}?)(?=[\s?]*$)/i, 'how much does $1 cost'],
  [/\bis it possible that (?=(?:the|my|i|we|you|people|customers)\b)/gi, 'can '],
  [/\b(change|move|turn|start|run|close|open|disappear) alone\b/gi, '$1 by itself'],
])
