/** "Do me the button of buy more big", as those say it who think in another language. Words for customers stay as they are. */
export const inUsualOrder = (message: string): string =>
  /["“”:]/.test(message) ? message : ORDERS.reduce((words, [said, usual]) => words.replace(said, usual), message)

const NAMED_AFTER = '(?:the )?(buy|pay|search|checkout|cart|whatsapp)'
const ENDS = '(?=\\W*$|[,.;!]| (?:and|but|please|then)\\b)'

const ORDERS: readonly (readonly [said: RegExp, usual: string])[] = [
  [/\b(?:do|make) me (?=the )/gi, 'make '],
  [/(?<=(?:^\W*|\b(?:you|please|and|to) ))place (?=(?:it|them|that|the|my|our)\b)/gi, 'put '],
  [/\bcloser to the (?:very )?top\b/gi, 'higher up'],
  [/\bothers (?=\p{L}+s\b)/giu, 'other '],
  [new RegExp(`\\b(?:the )?button of ${NAMED_AFTER}\\b`, 'gi'), 'the $1 button'],
  [new RegExp(`\\b(?:this|that|the one) of ${NAMED_AFTER}\\b`, 'gi'), 'the $1 button'],
  [/\bmenu of (?:the )?(bottom|top)\b/gi, '$1 menu'],
  [new RegExp(`\\bmore (bi|thi|fla|sli)(g|n|t|m)\\b${ENDS}`, 'gi'), '$1$2$2er'],
  [new RegExp(`\\bmore (small|dark|light|high|low|round|soft|short|thick|bold)\\b${ENDS}`, 'gi'), '$1er'],
]
