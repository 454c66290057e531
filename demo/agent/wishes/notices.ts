import type { JsonRecord } from '#shared/records'
import { classifyRedesign } from '../../../src/main/assistant/gates/redesign-request'
import { EMAIL } from './addresses'
import { addItem, capital, designOf, homeSections, sectionOf } from './design'
import { asShown } from './named-days'
import { firstCalled, isSame } from './section-names'
import type { Asked, Fulfilment, Reply, Wish } from './wish'

const HOME =
  'show|home|page|top|somewhere|strip|section|where|everybody|customers|call|ours?|new|able|people|changed|now'
export const NUMBER = /(\+?\(?\d[\d ()/-]{4,18}\d)/
const PHONE = '(?:(?:tele)?phone|tel)(?: (?:number|no|nr))?|number to call|hotline|call us|our (?:new )?number'
const HOURS = 'opening (?:hours|times)|business hours|hours of (?:our|my|the) shop|when we(?: are)? open'
const DAY = '(?:mon|tue|wed|thu|fri|sat|sun)[a-z]*|(?:mo|tu|th|fr|sa|su)(?= ?[-–])|(?<=[-–] ?)(?:mo|tu|we|th|fr|sa|su)'
/** "Open Mon-Sat 9-6". One day alone is news. */
const OPEN_ON = `(?:open(?:ing)?|hours|times)\\b[^:.!?\\d]{0,30}?\\b((?:(?:${DAY})(?: ?[-–,&] ?| (?:to|till|until|through|and) )(?:${DAY})|daily|every day|weekdays)\\b[^.!?"“”]{0,50}\\d[^.!?"“”]{0,20}?)(?=[.!]*$|,? (?:please|can|could|put|show|add)\\b)`

/** It wants words, and no Christmas look. */
export const WANTS_NOTE =
  /^\W*(?:(?:please|can you|could you|i want to|i want|i need|i'd like) )*(?:(?:put|write|add|show|make) )?(?:up )?(?:a|an|some) (?:little |short |small )?(?:message|note|notice|info|information) (?:for|about|on) [^:"“,]+$/i

/** How shoppers reach the shop, when it is open, and what they should know. */
export const noticeWishes: Wish[] = [
  {
    like: ['Put a message for Christmas orders', 'Add a note about the winter sale'],
    hears: [WANTS_NOTE],
    // The tools take “Christmas” for a new look, and add nothing until they know how far it goes.
    answer: { text: 'What shall it say?', completes: 'Let the announcement say “…”' },
  },
  {
    like: ['Add our phone number', 'Phone number on the home page'],
    hears: ['(?:tele)?phone (?:number|no|nr)|number to call|hotline|call us'],
    beside: `button|${HOME}`,
    answer: { text: 'Which number is it?', completes: 'Phone: …' },
  },
  {
    like: ['Phone: 030 1234567', 'Add our phone number 030 1234567 to the home page'],
    hears: [PHONE, NUMBER],
    beside: HOME,
    fulfil: (asked) => addFact(asked, { icon: 'call-outline', text: asked.said[0] ?? '' }, 'Phone number'),
  },
  {
    like: ['Show our e-mail address hello@example.com', 'Add our email hello@example.com to the home page'],
    hears: ['show|add|put|write', 'e-?mail(?: address)?|contact', EMAIL],
    beside: HOME,
    fulfil: (asked) => addFact(asked, { icon: 'mail-outline', text: asked.said[0] ?? '' }, 'E-mail address'),
  },
  {
    like: ['Add “Free Wi-Fi” to the info bar'],
    hears: [
      /\badd ["“]?([^"”]{3,40}?)["”]? to (?:the |my |our )?(?:(?:info(?:rmation)?|facts?)(?: (?:bar|strip))?|strip|promises|trust badges|["“][^"”]+["”] (?:section|line))[.!]*$/i,
    ],
    fulfil: (asked) => {
      const text = capital(asked.said[0] ?? '')
      return addFact(asked, { icon: 'checkmark-circle-outline', text }, 'A fact')
    },
  },
  {
    like: ['Add our address', 'Our address at the end of the home page'],
    hears: ['(?<!web )address'],
    beside: `bottom|end|street|shop|${HOME}`,
    answer: { text: 'Where are you? Tell me the street, the number and the town.', completes: 'Address: …' },
  },
  {
    like: ['Address: Weaver Lane 4, Ghent', 'We moved, our new address is Weaver Lane 4, Ghent'],
    hears: [
      // "My store says disconnected" is none.
      /^(?:our )?address: ?(?=.*[\d,])["“]?([^"”]{6,80}?)["”.]*$|(?<!web )\baddress (?:is )?(?:now )?([^"”?@]*\d[^"”?@]*?)[.!]*$/i,
    ],
    beside: `moved|${HOME}`,
    fulfil: (asked) =>
      addFact(asked, { icon: 'location-outline', text: asShown(asked.said.find(Boolean) ?? '') }, 'Address'),
  },
  {
    like: ['Visit us at 14 Harbour Road, Whitby'],
    hears: [/^(?:come and )?(?:visit|find) us (?:at|in|on) ([^"”?@]*\d[^"”?@]*?)[.!]*$/i],
    fulfil: (asked) => addFact(asked, { icon: 'location-outline', text: asked.said[0] ?? '' }, 'Address'),
  },
  {
    like: ['Add our opening hours', 'Opening hours on the home page'],
    hears: [HOURS],
    beside: HOME,
    answer: { text: 'When are you open? For example “Mon to Fri 9 to 18”.', completes: 'Opening hours: …' },
  },
  {
    like: [
      'Opening hours: Mon to Fri 9 to 18, Sat 10 to 14',
      'We are open mon-sat 9-6',
      'Show our opening hours, Tue to Sat 10-17',
    ],
    hears: [
      new RegExp(
        `(?:${HOURS})[^:]{0,30}: ?["“]?(?=.*(?:\\d|\\b(?:appointment|always|noon|clos|day)))([^"”]{4,80}?)["”.]*$|${OPEN_ON}`,
        'i',
      ),
    ],
    beside: `section|when|${HOME}`,
    fulfil: (asked) =>
      addFact(asked, { icon: 'time-outline', text: capital(asked.said.find(Boolean) ?? '') }, 'Opening hours'),
  },
  {
    like: ['Add a contact button', 'A button to reach us'],
    hears: ['contact|reach us', 'button|link'],
    beside: HOME,
    async *fulfil(asked) {
      yield* addButton(asked, 'Contact us', { type: 'screen', target: 'ContactUs' })
      return { text: 'A button at the end of your home page leads to your contact page.', updated: 'Contact button' }
    },
  },
  {
    like: ['A button “Returns” that opens https://reedandclay.example/returns'],
    hears: [
      /\b(?:button|link) ["“]([^"”]{2,30})["”] (?:that |which )?(?:opens?|leads? to|goes to|to|for) (https:\/\/\S+\w\/?)/i,
    ],
    beside: HOME,
    async *fulfil(asked) {
      const [label = '', target = ''] = asked.said
      yield* addButton(asked, label, { type: 'link', target })
      return { text: `The button “${label}” stands at the end of your home page.`, updated: `Button “${label}”` }
    },
  },
  {
    like: ['Add a WhatsApp button'],
    hears: ['whats ?app'],
    beside: `button|link|chat|${HOME}`,
    answer: {
      text: 'Shoppers can write to you on WhatsApp. Under which number? With its country code, please, such as +49.',
      completes: 'WhatsApp: …',
    },
  },
  {
    like: ['WhatsApp: +49 30 1234567'],
    hears: ['whats ?app', NUMBER],
    beside: `button|link|chat|${HOME}`,
    async *fulfil(asked) {
      const [number = ''] = asked.said
      if (!/^(?:\+|00)/.test(number))
        return { text: 'With its country code, please, such as +49 for Germany.', completes: 'WhatsApp: …' }
      const target = `https://wa.me/${number.replace(/\D/g, '').replace(/^00/, '')}`
      yield* addButton(asked, 'Chat on WhatsApp', { type: 'link', target })
      return { text: `Shoppers write to ${number} with one tap.`, updated: 'WhatsApp button' }
    },
  },
  {
    like: [
      'Let the announcement say “Closed from 24 to 27 December”',
      'Change the text of the announcement to "Closed"',
    ],
    hears: [/\bannouncement\b(?: bar)? (?:says?|to|into) (only )?["“]([^"”]{3,80})["”]/i],
    beside: 'text|words|of',
    async *fulfil(asked) {
      const text = asShown(asked.said[1] ?? '')
      const bar = firstCalled(homeSections(yield* designOf(asked)), 'announcement')
      // "Free delivery" promises more than "Free delivery from €60".
      if (!asked.said[0] && bar && bar.title !== text && bar.title.toLowerCase().startsWith(text.toLowerCase())) {
        return {
          text: `It says “${bar.title}” now. Shall it only say “${text}”?`,
          yes: `Let the announcement say only “${text}”`,
        }
      }
      if (bar) yield* asked.use('update_block', { blockId: bar.id, visible: true, data: { text } })
      else yield* asked.use('add_block', { type: 'AnnouncementBar', position: 0, data: { text } })
      const before = bar && !isSame(bar.title, text) ? `, in place of “${bar.title}”` : ''
      return { text: `The announcement says “${text}”${before}.`, updated: 'Announcement' }
    },
  },
]

/** At the end of the home page. */
async function* addButton({ use }: Asked, label: string, action: JsonRecord) {
  const children = [{ type: 'Button', label, action }]
  yield* use('add_layout_block', { screen: 'home', root: { type: 'Container', padding: 16, children } })
}

/** What the strip said before about the same thing gives way. */
async function* addFact(asked: Asked, fact: JsonRecord, name: string): Fulfilment {
  const promises = (yield* sectionOf(asked, 'InfoStrip')) ? undefined : yield* sectionOf(asked, 'SocialProof')
  // Both hold a few words with an icon each, and one of them is enough.
  if (promises) {
    const item = { icon: fact.icon, title: fact.text, subtitle: '' }
    yield* addItem(asked, 'SocialProof', item, ({ icon }) => icon === fact.icon)
    return { text: `“${fact.text}” stands among the promises on your home page.`, updated: name }
  }
  yield* addItem(asked, 'InfoStrip', fact, ({ icon }) => icon === fact.icon, { position: 2 })
  return { text: `“${fact.text}” stands in the strip of facts on your home page.`, updated: name }
}

const TELLS =
  /\b(?:tell|inform|announce|messages?|kn[eo]w|somewhere|where (?:can|could|should)|(?:can|could) see|(?:put|show) (?:that|this|it)|mention|write (?:that|it)|(?:put|write|add|show|print) (?:the |a )?(?:words?|texts?|sentence|line|quote|saying))\b/i
const CLAUSE =
  /(?:^|[\s,.!?;])(?<!\b(?:could|can|should|shall|do|would|may|if|they|people|customers|to) )((?:we(?:'(?:re|ve|ll))?|(?:our|the) (?:shop|store)|clos(?:ed|ing)|open(?:ing)?|free (?:shipping|delivery|returns)|(?:coupon|discount|voucher|promo) code)\s[^,.!?;]*)/gi

/** What a shop tells its customers, and no wish for the app: "Our delivery is free now". */
const FACT =
  /^(?:(?:we|i)(?:'ve| have| do| got| give)+ )?(?:\d{1,2} ?(?:%|percent) (?:off|discount|on)|buy (?:one|two|three|\d)\b.* (?:get|for free|pay)|(?:all|every) .{2,30} (?:is |are )?\d{1,2} ?(?:%|percent) off)\b|^(?:(?:the |our )?(?:\w+ )?(?:of the (?:day|week|month))|today's \w+) (?:is|are)\b|^free (?:gift|sample|coffee|tea|drink|cake|wrapping)s? (?:with|for|on|when|from)\b|^we (?:do|offer|have|give|got) free\b|^we(?:'ve| have)? (?:just )?won\b|^(?:the |our )?minimum order (?:is|value)\b|^(?:my|our|the) (?:shop|store) (?:(?:now|also|is|has|will) )*(?:ships?|delivers?|opens?|closes?|sells?|accepts?|moved|closed|open)\b|^(?:(?:our|the) (?:delivery|shipping|returns?|gift wrap(?:ping)?|gift cards?|workshop|studio|caf[eé]|(?:opening )?hours|phone number)|(?:free )?(?:delivery|shipping|returns?|gift wrapping)) (?:is|are|has|have|costs?|takes?)\b(?!.* (?:page|button|text|colou?r|wrong|missing)\b)|^clos(?:ed|ing) (?:on|for|from|until|over|next|this|today|tomorrow)\b|^free (?:delivery|shipping|returns) (?:from|over|above|on|for|until|within|this|now|today)\b|^(?:on )?\w+days? we(?:'re| are) |^(?:we|i)(?:'ve| have| got| have got|'ve got) (?:some |a )?new (?!logo|banner|picture|photo|idea|question|colou?r|website|phone|computer|design)\w+|^(?:we(?:'re|'ve| are| have)?(?: now| also| just| got)? (?:going to an? |at the |deliver|ship|moved?|clos(?:ed?|ing)|open(?:ed|ing)?|wrap|repair|accept|on holidays?)|(?:we(?:'ll| will) be|i(?:'m| am)) (?:away|closed|back|on holidays?))\b/i

export const isNews = (message: string) =>
  (FACT.test(message.replace(/’/g, "'")) ||
    SIGN.test(message) ||
    isOffer(message) ||
    TO_BE_TOLD.test(message) ||
    ONLY_NOW.test(message)) &&
  !message.includes('?')

/** "We're going to a fair on 14 February, people should know". */
const ONLY_NOW =
  /^\W*(?:only )?(?:this (?:week|weekend|month)|today|tomorrow|until \w+|till \w+)(?: only)?:? (?:buy|free|all|every|\d)/i
const TO_BE_TOLD =
  /^\W*(?:we|our|new|(?:the )?free delivery|orders|parcels|from|on|all|every|no|the (?:shop|store|workshop|studio|caf[eé]))\b[^,;!?]{8,70}[,;.!] +(?:and )?(?:please |can you |could you |just )*(?:(?:people|customers|shoppers|everybody|everyone|they) (?:should|must|need to|have to) know|(?:tell|let) (?:people|them|everyone|everybody|(?:my |our |the )?(?:customers|shoppers))\b|(?:put|write|say|show|mention) (?:that|this|it) (?:on|at|somewhere|in the (?:bar|app))|add (?:that|this)\W*$)/iu

/** "Add free gift wrapping until Christmas" is an offer to tell of, and neither a section nor a new look. */
const isOffer = (message: string) => OFFER.test(message)
const OFFER =
  /^\W*(?:(?:please|can you|could you|i want to|i'd like to|we|now|also|and) )*(?:add|offer|give|do) (free (?!delivery bar|shipping bar)(?:\p{L}+[ -]?){1,3}(?: (?:with|for|on|until|till|from|in|over) [^,.!?]{3,40})?)[.!]*$/iu

/** News in a longer sentence: "We're closed on Sunday because of a wedding, could you let people know?" */
export function newsIn(message: string): Reply | undefined {
  const words = message.replace(/’/g, "'")
  const [, sign = SIGN.exec(words)?.[1] ?? OFFER.exec(words)?.[1]] =
    /^(?:banner|sign|note|notice|message|line): ?["“]?([^"”]{4,60}?)["”.]*$/i.exec(words) ?? []
  if (sign) return whereTo(capital(sign))
  const isFact = (FACT.test(words) || ONLY_NOW.test(words)) && !words.includes('?')
  const isForTop = /\b(?:at|on) (?:the )?top\b/i.test(words)
  if (!isFact && !isForTop && !TELLS.test(words)) return undefined
  const [, quoted] = /["“]([^"”]{4,60})["”]/.exec(words) ?? []
  const page = /\b(?:on|in|to) the (product|cart|orders|profile|search|wishlist)\b/i.exec(words)?.[1]?.toLowerCase()
  if (quoted) return whereTo(quoted, page)
  const clauses = isFact ? words.split(/[,.!;]/, 1) : [...words.matchAll(CLAUSE)].map(([, clause = '']) => clause)
  const said = clauses
    .map((clause) =>
      clause
        .replace(AFTER_NEWS, '')
        .replace(/[\s:]+$/, '')
        .trim(),
    )
    .find((clause) => clause.length > 8 && clause.length <= 60 && /\S \S+ \S/.test(clause))
  const [before = ''] = words.split(/,\s*(?=(?:please|can|could|would|i'd|i want|let|tell|put|show|write|inform)\b)/i)
  const isWhole = before !== words && /^.{12,60}$/.test(before) && !AFTER_NEWS.test(before)
  const news = isWhole ? before : (said ?? (before !== words && /^.{12,80}$/.test(before) ? before : undefined))
  return news === undefined
    ? undefined
    : whereTo(capital(news.replace(TOLD_TO, '').replace(/^my (?=shop|store)/i, 'our ')), page)
}

/** "Free returns banner". */
const SIGN =
  /^(?:(?:please |can you |i want to |i want )*(?:add|make|put up|show|create|i want) )?(?:an? )?((?:free|new|only(?! one)|now|\d{1,2} ?%) (?!.*\b(?:section|the|my|our)\b)[^,.!?]{3,50}?) (?:banner|sign|notice|bar|line|strip|message)[.!]*$/i

const AFTER_NEWS =
  /\s(?:not \d+\S*$|instead of \d|because|since|and (?:i|we|could|can|would)|(?:put|show|write|tell|let|mention|inform) (?:that|this|it|them|every\w+|people|(?:my |our |the )?customers)|(?:and|to) (?:want|know)|when they|(?:at|on) (?:the )?(?:top|home|first|main)|somewhere)\b.*$/i

/** "Tell customers that delivery takes 3 days". */
const TOLD_TO =
  /^(?:please )?(?:tell|inform|let) (?:(?:all|my|our|the) )*(?:customers|shoppers|people|every(?:one|body)|them)(?: know)?(?: that)? /i

export function whereTo(told: string, page?: string): Reply {
  const news = asShown(told.replace(WANTS_IT, '').replace(/[\s?]+$/, ''))
  // The tools take “Christmas” for a new look, and add nothing until they know how far it goes.
  const announced = classifyRedesign(told) ? `Let the announcement say "${news}"` : `Announce "${news}"`
  return {
    text: /\d ?(?:%|percent)/.test(news)
      ? 'I can tell your customers; the lower prices themselves are set in your shop. Where shall it stand?'
      : 'Where shall it stand?',
    yes: page ? `Put "${news}" at the top of the ${page} page` : announced,
    options: [...(page ? [announced] : []), `Pop-up: ${news}`, 'How do push notifications work?'],
  }
}

const WANTS_IT = /^(?:i|we) (?:want|need|would like) (?:to (?:offer|give|have) )?/i
