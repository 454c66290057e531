import { filterRecords, type JsonRecord, stringOrEmpty } from '#shared/records'
import { addSectionItem, capitalize, findSectionByType, loadSectionSettings } from './design'
import type { Fulfilment, Intent, IntentContext } from './intent'
import { toDisplayText } from './named-days'
import { capitalizeDays, extractOpeningHours, replaceOpeningHours } from './opening-hours'

export const PHONE_NUMBER_PATTERN = /(\+?\(?\d[\d ()/-]{4,18}\d)/

/** Facts about the shop that a strip of icons can contain, each with its icon and the question for the merchant. */
const SHOP_FACTS = [
  {
    name: 'phone number',
    pattern: /phone/i,
    icon: 'call-outline',
    question: 'Which number is it?',
    completes: 'Phone: …',
  },
  {
    name: 'e-mail address',
    pattern: /mail/i,
    icon: 'mail-outline',
    question: 'Which one is it?',
    completes: 'Add our email …',
  },
  {
    name: 'address',
    pattern: /address/i,
    icon: 'location-outline',
    question: 'Where are you? Tell me the street, the number and the town.',
    completes: 'Address: …',
  },
  {
    name: 'opening hours',
    pattern: /hours|open/i,
    icon: 'time-outline',
    question: 'When are you open? For example “Mon to Fri 9 to 18”.',
    completes: 'Opening hours: …',
  },
] as const
const getShopFact = (name = '') => SHOP_FACTS.find(({ pattern }) => pattern.test(name)) ?? SHOP_FACTS[0]

const FACT_CAPTURE = '(phone number|e-?mail address|address|(?:opening )?hours)'
const HOME_PAGE_WORDS = 'home|page|show|line|with'
/** Section types with short texts and icons. A home page only needs one of them. */
const STRIP_TYPES = ['InfoStrip', 'SocialProof'] as const

/** Intents for contact details, opening hours and other facts about the shop. */
export const shopFactIntents: Intent[] = [
  {
    examples: ['Add our phone number', 'Add our address', 'Add our opening hours'],
    requiredPatterns: ['add|change', FACT_CAPTURE],
    beside: HOME_PAGE_WORDS,
    answer: (factName) => {
      const { question, completes } = getShopFact(factName)
      return { text: question, completes }
    },
  },
  {
    examples: [
      'Phone: 030 1234567',
      'Address: Weaver Lane 4, Ghent',
      'Opening hours: Mon to Fri 9 to 18, Sat 10 to 14',
      'Add our email hello@example.com',
    ],
    requiredPatterns: [
      /^(?:(?:add|change|show) )?(?:(?:our|the) )?(phone(?: number)?|address|opening hours|e-?mail(?: address)?)(?: is| are| to)?[:,]? (?=.*[\d@])["“]?([^"”]{3,80}?)(?: (?:to|on) the home ?page|[.,!] (?:please )?(?:put|show|add|write)\b.*)?["”.]*$/i,
    ],
    async *fulfil(context) {
      const [factName, text = ''] = context.captures
      const { icon, name } = getShopFact(factName)
      if (name !== 'opening hours')
        return yield* addFact(context, icon, name === 'address' ? toDisplayText(text) : text, name)
      const shownFact = yield* findFact(context, icon)
      return yield* addFact(
        context,
        icon,
        replaceOpeningHours(capitalize(capitalizeDays(extractOpeningHours(text))), shownFact?.text ?? ''),
        name,
      )
    },
  },
  {
    examples: ['What is our phone number?', 'Where do customers see our address?'],
    requiredPatterns: ['what|where', FACT_CAPTURE],
    beside: 'is|are|see|customers|people|our',
    async *fulfil(context) {
      const { name, question, completes, icon } = getShopFact(context.captures[0])
      const shownFact = yield* findFact(context, icon)
      return shownFact
        ? {
            text: `Your home page says “${shownFact.text}”. What should it say instead?`,
            completes: `Change the text “${shownFact.text}” to “…”`,
          }
        : { text: `Your home page does not show any ${name}. ${question}`, completes }
    },
  },
  {
    examples: ['Remove our phone number', 'Hide the opening hours'],
    requiredPatterns: ['remove|hide|delete|take (?:off|out|away)', FACT_CAPTURE],
    beside: HOME_PAGE_WORDS,
    async *fulfil(context) {
      const { name, icon } = getShopFact(context.captures[0])
      const shownFact = yield* findFact(context, icon)
      if (!shownFact) return { text: `Your home page does not show any ${name}.` }
      const items = shownFact.items.filter((item) => item !== shownFact.item)
      yield* context.callTool('update_block', { blockId: shownFact.blockId, data: { items } })
      return { text: `“${shownFact.text}” is gone from your home page.`, updated: `No ${name}` }
    },
  },
  {
    examples: ['Add a strip of facts about my shop', 'Add trust badges with my own promises'],
    requiredPatterns: ['(strip)|trust badges'],
    beside: 'facts|about|own|promises|new',
    answer: (isStrip) =>
      isStrip
        ? { text: 'Which facts? A few words for each, with commas between.', completes: 'Facts: …' }
        : { text: 'What do you promise? A few words for each, with commas between.', completes: 'Promises: …' },
  },
  {
    examples: [
      'Facts: Made by hand, Packed without plastic, Open since 1998',
      'Promises: We answer within a day, We repair what we sell',
    ],
    requiredPatterns: [/^(?:(facts)|promises): ?([\s\S]+)$/i],
    async *fulfil({ captures: [isFacts, words = ''], callTool }) {
      const texts = words.split(',').map((text) => text.trim().replace(/\.$/, ''))
      const items = texts
        .filter(Boolean)
        .slice(0, 5)
        .map((text) =>
          isFacts ? { icon: 'checkmark-circle-outline', text } : { icon: 'heart-outline', title: text, subtitle: '' },
        )
      yield* callTool('add_block', { type: isFacts ? 'InfoStrip' : 'SocialProof', position: 2, data: { items } })
      return { text: 'Your words stand on the home page as you wrote them.', updated: 'Your own words' }
    },
  },
  {
    examples: ['Add a contact button', 'A button to reach us'],
    requiredPatterns: ['contact|reach us', 'button|link'],
    beside: HOME_PAGE_WORDS,
    async *fulfil(context) {
      yield* addButton(context, 'Contact us', { type: 'screen', target: 'ContactUs' })
      return { text: 'A button at the end of your home page leads to your contact page.', updated: 'Contact button' }
    },
  },
  {
    examples: ['A button “Returns” that opens https://reedandclay.example/returns'],
    requiredPatterns: [/\bbutton ["“]([^"”]{2,30})["”] that opens (https:\/\/\S+\w\/?)/i],
    async *fulfil(context) {
      const [label = '', target = ''] = context.captures
      yield* addButton(context, label, { type: 'link', target })
      return { text: `The button “${label}” stands at the end of your home page.`, updated: `Button “${label}”` }
    },
  },
  {
    examples: ['Add a button to call us'],
    requiredPatterns: ['button to call us'],
    answer: {
      text: 'A button of the app can’t start a call, but your number can stand on the home page. Which one is it?',
      completes: 'Phone: …',
      options: ['Add a WhatsApp button'],
    },
  },
  {
    examples: ['Add a WhatsApp button'],
    requiredPatterns: ['whats ?app'],
    beside: 'button|link|chat',
    answer: {
      text: 'I can let shoppers write to you on WhatsApp. Under which number? With its country code, please, such as +49.',
      completes: 'WhatsApp: …',
    },
  },
  {
    examples: ['WhatsApp: +49 30 1234567'],
    requiredPatterns: ['whats ?app', PHONE_NUMBER_PATTERN],
    async *fulfil(context) {
      const [number = ''] = context.captures
      if (!/^(?:\+|00)/.test(number))
        return { text: 'With its country code, please, such as +49 for Germany.', completes: 'WhatsApp: …' }
      const target = `https://wa.me/${number.replace(/\D/g, '').replace(/^00/, '')}`
      const writtenText = 'Chat on WhatsApp'
      yield* addButton(context, writtenText, { type: 'link', target })
      return { text: `Shoppers write to ${number} with one tap.`, updated: 'WhatsApp button', writtenText }
    },
  },
]

async function* addButton({ callTool }: IntentContext, label: string, action: JsonRecord) {
  const children = [{ type: 'Button', label, action }]
  yield* callTool('add_layout_block', { screen: 'home', root: { type: 'Container', padding: 16, children } })
}

/** Adds a fact to the strip, replacing an older one of the same kind. */
async function* addFact(context: IntentContext, icon: string, text: string, name: string): Fulfilment {
  const isPromise =
    !(yield* findSectionByType(context, 'InfoStrip')) && (yield* findSectionByType(context, 'SocialProof'))
  const isSameFact = (item: JsonRecord) => item.icon === icon
  if (isPromise) yield* addSectionItem(context, 'SocialProof', { icon, title: text, subtitle: '' }, isSameFact)
  else yield* addSectionItem(context, 'InfoStrip', { icon, text }, isSameFact, { position: 2 })
  const where = isPromise ? 'among the promises' : 'in the strip of facts'
  return { text: `“${text}” stands ${where} on your home page.`, updated: capitalize(name), writtenText: text }
}

/** Finds the item with the given icon. Returns the item, its text, and the id and all items of its section. */
async function* findFact(context: IntentContext, icon: string) {
  for (const type of STRIP_TYPES) {
    const section = yield* findSectionByType(context, type)
    const items: JsonRecord[] = section ? filterRecords((yield* loadSectionSettings(context, section.id)).items) : []
    const item = items.find((one) => one.icon === icon)
    if (section && item)
      return { blockId: section.id, items, item, text: stringOrEmpty(item.text) || stringOrEmpty(item.title) }
  }
  return undefined
}
