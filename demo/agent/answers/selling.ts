import { withNamedDays } from '../wishes/named-days'
import { pushFor, sentByHand } from '../wishes/shop-texts'
import { type Answers, byWords } from './answer'

const OPEN_PUSH = ['Open Push Notification']

/** Push messages, discounts and all that brings customers back. */
export const sellingAnswers: Answers = {
  'What could I write in a push?': pushFor,
  'Can you send a push for me?': sentByHand,
  'Can the app send text messages?': {
    text: 'Not yet. A push appears on the phone just as a text message does, and e-mails reach those who have no push.',
    options: ['How do push notifications work?', 'How do I e-mail my customers?'],
  },
  'Who gets my push?': {
    text: 'Everybody who has your app and allowed it to send notifications. The card “Sent pushes” on the Push Notification tab says how many a push has reached.',
    options: OPEN_PUSH,
  },
  'Why did nobody get my push?': {
    text: 'Only phones that have your app and allowed its notifications get it: look in the phone’s settings, under the name of your app. The card “Sent pushes” on the Push Notification tab says whom it has reached.',
    options: ['How do I get people to allow my pushes?', ...OPEN_PUSH],
  },
  'How do I get people to allow my pushes?': {
    text: 'Their phone asks them once, and later they find the switch in its settings. Tell them what they get out of it, such as a code that only comes by push.',
    options: ['Who gets my push?', 'Set up a 10% welcome discount'],
  },
  'Can customers turn the pushes off?': {
    text: 'Each customer does it in the settings of their phone, under the name of your app. Whoever has turned them off gets none.',
    options: ['Open Push Notification'],
  },
  'How often should I send a push?': {
    text: 'Nothing stops you, but one a week is plenty: so each of them is welcome. In the evening most people have time to look. A sale or a festival is best announced one to two weeks ahead.',
    options: ['Write a push for my weekend sale', ...OPEN_PUSH],
  },
  'Do I need pushes?': {
    text: 'No, your app works without them. But they bring people back: a push is read within minutes, and costs you two lines.',
    options: ['What could I write in a push?', ...OPEN_PUSH],
  },
  'Can you remind people of their cart?': {
    text: 'The card “Abandoned carts” on the Push Notification tab sends reminders by itself. You turn them on and off there.',
    options: [...OPEN_PUSH, 'Who left items in their cart?'],
  },
  'How do I e-mail my customers?': byWords(
    [
      /\b(?:how many|limit|as many)\b/i,
      { text: 'As many as your own e-mail server sends: they go out through it.', options: ['Open Store settings'] },
    ],
    [
      /\b(?:opened|did|read it|arrived?)\b/i,
      {
        text: 'The card “Email customers” says to how many it was sent. Who opened it is not counted.',
        options: OPEN_PUSH,
      },
    ],
  )({
    text: 'The card “Email customers” on the Push Notification tab writes and sends it: say there what it is about, and press “Write with AI”.',
    options: OPEN_PUSH,
  }),
  'How do I answer a review in the app stores?': {
    text: 'Reviews of a product are answered in your shop’s own admin, those of the app itself in App Store Connect and in the Google Play Console. A kind answer often brings more stars.',
    options: ['How do I ask for a rating in the store?'],
  },
  'How do I ask for a rating in the store?': {
    text: 'A push can ask for it, with a link to your app in the store. It brings most a few days after an order.',
    options: OPEN_PUSH,
  },
  'How do I put a sale into the app?': (words) => {
    const sale = saleIn(words)
    const poster = sale ? `Make a poster that says “${sale}”` : 'Make a poster for the sale'
    return /\bposter\b/i.test(words) && sale
      ? { text: `Shall I draw one that says “${sale}”?`, yes: poster }
      : {
          text: 'The reduced prices themselves come from your shop. To tell people about it, I have several ways:',
          options: [
            poster,
            `Announce "${sale ?? '20% off everything this weekend'}"`,
            'Write a push for my weekend sale',
            'Add a countdown',
          ],
        }
  },
  'Can a push go out at a certain time?': {
    text: 'A push goes out the moment you send it. Messages that leave by themselves are set up under “Marketing” on the Tessaly website.',
    options: ['Open Push Notification', 'Write a push for my weekend sale'],
  },
  'How long does a push take?': {
    text: 'It goes out the moment you send it, and is on the phones within minutes.',
    options: OPEN_PUSH,
  },
  'Can a push go to some customers only?': {
    text: 'Yes. Choose a customer group under “Audience” in the card “Send a push”. You make such groups on the Tessaly website.',
    options: ['Open Push Notification'],
  },
  'What did my push bring?': {
    text: 'The card “Sent pushes” on the Push Notification tab shows how many phones got each of them. What was bought afterwards stands in your shop’s own admin.',
    options: ['Open Push Notification'],
  },
  'How long can a push be?': {
    text: 'Up to 60 letters in its title, and 180 below it. Short is best, and emojis are welcome.',
    options: ['Write a push for my weekend sale', 'Open Push Notification'],
  },
  'Can a push have a picture or a link?': {
    text: 'Yes. “Add an image or link” in the card “Send a push” takes the web address of a picture, and of the page that a tap opens.',
    options: ['Open Push Notification'],
  },
  'Can I try a push or an e-mail first?': {
    text: 'An e-mail, yes: “Email customers” sends a demo to one address first. A push is shown on a phone beside its text before you send it.',
    options: ['Open Push Notification'],
  },
  'Can I take a push back?': {
    text: 'No, what was sent is on the phones. A second one, short and with a smile, puts a mistake right.',
    options: ['Open Push Notification'],
  },
  'Do the codes of my shop work in the app?': {
    text: 'Yes, at the checkout, as on your website. Discounts that only the app has are made on the Push Notification tab.',
    options: ['Open Push Notification'],
  },
  'How do customers use a discount code?': {
    text: 'They type it in at the checkout, as on your website. You find each code in your shop’s own admin, among its discounts.',
    options: ['How do I send a code to my customers?'],
  },
  'Can I end a discount?': {
    text: 'Yes. Each offer in the card “App-only discounts” can be paused, or deleted for good. One with an end date stops by itself.',
    options: ['Open Push Notification'],
  },
  'Can a discount be for some of them only?': {
    text: 'Yes, on the Tessaly website: there a discount can be for first orders, for those who come back, or for certain products. Those made here hold for the whole shop.',
    options: ['Open Push Notification'],
  },
  'How do I send a code to my customers?': {
    text: 'In two steps, both on the Push Notification tab: make the code in the card “App-only discounts”, and write it into a push.',
    options: ['Open Push Notification', 'Set up a 10% welcome discount'],
  },
  'How much discount should I give?': {
    text: 'Ten percent is a good start: enough to be noticed, and easy to bear. Give it an end, so that nobody waits for the next one.',
    options: ['Set up a 10% welcome discount', 'Add a countdown'],
  },
  'What is better, a push or an e-mail?': {
    text: 'A push is read within minutes, by those who have your app. An e-mail has room for more, and reaches all customers.',
    options: ['Open Push Notification'],
  },
  'Can I change the e-mails that customers get?': {
    text: 'E-mails about orders are made in your shop. Those with sign-in codes go out through Tessaly’s sender, or through your own server: you choose it on the Store settings tab.',
    options: ['Open Store settings'],
  },
  'How do I connect my e-mail server?': {
    text: 'The card “Email (SMTP)” on the Store settings tab asks for its host, user name and password. Whoever runs your e-mail can tell you them.',
    options: ['Open Store settings'],
  },
  'How many people get my pushes?': {
    text: 'The top of the Push Notification tab tells: “App users with push”.',
    options: ['Open Push Notification'],
  },
  'Who opened my push?': {
    text: 'Nobody counts who opened it. The card “Sent pushes” on the Push Notification tab shows who got it, by name.',
    options: ['Open Push Notification'],
  },
  'What did I send last?': {
    text: 'The card “Sent pushes” on the Push Notification tab lists them with their words, newest first.',
    options: ['Open Push Notification'],
  },
  'Can people unsubscribe from my e-mails?': {
    text: 'The e-mails from here have no link for that. Whoever wants none is left out by hand: choose “Pick customers” in the card “Email customers”.',
    options: ['Open Push Notification'],
  },
  'Why do my e-mails land in spam?': {
    text: 'Mails from your own address are trusted most: connect your e-mail server on the Store settings tab. Whoever runs it can also set up SPF and DKIM, with which other servers know that a mail is yours.',
    options: ['Open Store settings'],
  },
  'Can a push be in two languages?': {
    text: 'A push goes out in the words that you type. Send it twice then: once in each language, each to its own customer group under “Audience”.',
    options: ['Open Push Notification'],
  },
  'Which messages go out by themselves?': {
    text: 'Reminders of a full cart, news about an order, and “back in stock”. Others, such as a greeting for a birthday or a thank-you, are set up under “Marketing” on the Tessaly website.',
    options: ['Open Push Notification', 'Open Store settings'],
  },
  'How do I change the cart reminder?': {
    text: '“Reminder settings” in the card “Abandoned carts” on the Push Notification tab opens them on the Tessaly website.',
    options: ['Open Push Notification'],
  },
  'Why does a code not work?': {
    text: 'Look at its dates, and whether it is paused: codes for the app alone stand in the card “App-only discounts” on the Push Notification tab, all others in your shop’s own admin. They are typed in at the checkout.',
    options: ['Open Push Notification'],
  },
  'Can I e-mail customers without a server?': {
    text: 'E-mails to customers only go out through your own e-mail server. A push needs none, and reaches everybody who has your app and allowed it.',
    options: ['How do push notifications work?'],
  },
  'Can a bad review be removed?': {
    text: 'Only Apple and Google can do that: report it to them in App Store Connect or in the Google Play Console. A kind answer below it often helps more.',
    options: ['How do I answer a review in the app stores?'],
  },
  'Does a push wait until I send it?': {
    text: 'What you type into the card “Send a push” stays there while Tessaly-AI is open. It goes out only when you press “Review and send”.',
    options: ['Open Push Notification'],
  },
  'Can you remind me of something?': {
    text: 'I can’t ring you: your calendar does that best. I am here whenever you open this chat.',
  },
  'How do I make a customer group?': {
    text: 'On the Tessaly website, under “Marketing”. Here you then choose it under “Audience” in the card “Send a push”.',
    options: ['Open Push Notification'],
  },
  'Can I send the same push again?': {
    text: 'Yes, type it once more into the card “Send a push”: “Sent pushes” still has its words.',
    options: ['Open Push Notification'],
  },
  'What happens when somebody taps the push?': {
    text: 'Your app opens. With a link under “Add an image or link” it opens that page instead.',
    options: ['Open Push Notification'],
  },
  'Is the discount taken off by itself?': {
    text: 'People type its code at the checkout. The code stands among the discounts or coupons of your shop.',
    options: ['How do I send a code to my customers?'],
  },
  'Can I see who used a discount?': {
    text: 'Each order names its code, in your shop’s own admin. Shopify and WooCommerce also count how often each code was used.',
    options: ['Open Push Notification'],
  },
  'Can a discount be an amount of money?': {
    text: 'Yes. Choose “Amount off” as its type when you press “New discount” in the card “App-only discounts”.',
    options: ['Open Push Notification'],
  },
  'Can I give a free gift?': {
    text: 'That is set up in your shop: a code or an offer there can add one. I can tell your customers about it.',
    options: ['Announce "A free gift with every order"'],
  },
  'How do I win back people who deleted the app?': {
    text: 'A push no longer reaches them, but an e-mail does: the card “Email customers” sends it, and a code is a good reason to come back.',
    options: ['Open Push Notification'],
  },
  'Can I make a code of my own?': {
    text: 'Codes with a name that you choose are made in your shop’s own admin, and work in the app too. It also counts how often each was used.',
    options: ['Do the codes of my shop work in the app?'],
  },
  'Can I write a push with your help?': {
    text: 'Yes: tell me what it is about, like this: Write a push about our new mugs. I write its title and its line, and you send it.',
    options: ['Write a push for my weekend sale'],
  },
  'Can a code be used more than once?': {
    text: 'Codes made here can be used as often as people like. Limits, such as once for each customer, are set on the Tessaly website.',
    options: ['Open Push Notification'],
  },
  'What can I write after a mistake?': {
    text: 'How about: “Sorry, that went out too early” and below it “Please ignore our last message. As a thank-you for your patience, look in tomorrow.”',
    options: ['Open Push Notification'],
  },
  'Can I change a discount?': {
    text: 'Not once it is made. Pause or delete it in the card “App-only discounts” on the Push Notification tab, and press “New discount”.',
    options: ['Open Push Notification'],
  },
  'When does the cart reminder go out?': {
    text: 'Once a day, and at most twice for the same cart. “Reminder settings” in the card “Abandoned carts” turns them on and off.',
    options: ['Open Push Notification'],
  },
  'How do I write a good push?': {
    text: 'Say one thing, and say it first: what is new, and until when. A name or a number helps, and so does a smile. Send it in the evening, once a week at most.',
    options: ['Write a push for my weekend sale', 'What could I write in a push?'],
  },
}

/** "Minus 10 percent for all the coffees until sunday", as customers read it. */
function saleIn(message: string): string | undefined {
  const told = message.split(/[.!?]\s+/).find((sentence) => SALE.test(sentence)) ?? ''
  const [, percent, goods = 'everything', when = ''] = SALE.exec(told) ?? []
  return percent && withNamedDays(`${percent}% off ${goods}${when}`)
}
const SALE =
  /\b(\d{1,2}) ?(?:%|percent|per cent)(?: (?:off|less|discount))?(?: (?:for|on|off) ([\p{L} &]+?))?( (?:until|till|this|on|from) [\p{L} ]+?)?(?: please)?\W*$/iu
