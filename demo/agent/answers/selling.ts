/*
 * Maps questions about pushes, e-mails, discounts and store ratings to their answers, most of them
 * fixed objects. Two entries hold imported functions themselves, `suggestPush` and
 * `replyToPushRequest`; they are stored here, not called, so they run only when somebody looks up
 * the question and calls the entry. The sale question mixes both ways: it hands the message to
 * `replyToNews` first and falls back to its own fixed text and options only when that returns null
 * or undefined. Whoever reads this map through `ANSWERS` therefore has to tell functions from
 * objects, and pass the message to the functions.
 */
import { replyToNews } from '../intents/news'
import { replyToPushRequest, suggestPush } from '../intents/shop-texts'
import type { AnswersByQuestion } from './answer'

/**
 * Many answers below point to this one array rather than to a copy, so changing it in place, with
 * `push` for instance, would change the options of all of them; `const` protects only the name.
 * Answers that need one more option spread it into a new array, which keeps this one first: the
 * answer on sending a code ends up with “Open Push Notification”, then “Set up a 10% welcome
 * discount”. It has to stand above `marketingAnswers`, which reads it while the module loads. The
 * same words are also written out in the answer on writing a good push and in `home.ts`, so
 * rewording them means changing those too.
 */
const OPEN_PUSH_OPTIONS = ['Open Push Notification']

/** Answers about push notifications, discounts and other ways to bring customers back. */
export const marketingAnswers: AnswersByQuestion = {
  'What could I write in a push?': suggestPush,
  'Can you send a push for me?': replyToPushRequest,
  'Who gets my push?': {
    text: 'Everybody who has your app and allows its notifications, in the settings of their phone. The Push Notification tab counts them at its top, as “App users with push”.',
    options: OPEN_PUSH_OPTIONS,
  },
  'Can you remind people of their cart?': {
    text: 'Reminders go out by themselves once they are turned on: “Reminder settings” in the card “Abandoned carts” does it, on the Tessaly website.',
    options: [...OPEN_PUSH_OPTIONS, 'Who left items in their cart?'],
  },
  'How do I e-mail my customers?': {
    text: 'The card “Email customers” on the Push Notification tab writes and sends it, through your own e-mail server: say there what it is about, and press “Write with AI”.',
    options: [...OPEN_PUSH_OPTIONS, 'How do I connect my e-mail server?'],
  },
  'How do I answer a review in the app stores?': {
    text: 'In App Store Connect and in the Google Play Console, where you can also report one. Reviews of a product are answered in your shop’s own admin.',
    options: ['How do I ask for a rating in the store?'],
  },
  'How do I ask for a rating in the store?': {
    text: 'A push can ask for it, with a link to your app in the store. It brings most a few days after an order.',
    options: OPEN_PUSH_OPTIONS,
  },
  'How do I put a sale into the app?': (message) =>
    replyToNews(message) ?? {
      text: 'The reduced prices themselves come from your shop. To tell people about it, I have several ways:',
      options: [
        'Make a poster for the sale',
        'Announce "20% off everything this weekend"',
        'Write a push for my weekend sale',
        'Add a countdown',
      ],
    },
  'Can a push go out at a certain time?': {
    text: 'A push goes out the moment you send it, and is on the phones within minutes. Messages that leave by themselves are set up under “Marketing” on the Tessaly website.',
    options: OPEN_PUSH_OPTIONS,
  },
  'Can a push go to some customers only?': {
    text: 'Yes. Choose a customer group under “Audience” in the card “Send a push”. You make such groups under “Marketing” on the Tessaly website.',
    options: OPEN_PUSH_OPTIONS,
  },
  'What did my push bring?': {
    text: 'The card “Sent pushes” on the Push Notification tab lists them with their words, and who got each of them. What was bought afterwards stands in your shop’s own admin.',
    options: OPEN_PUSH_OPTIONS,
  },
  'Can a push have a picture or a link?': {
    text: '“Add an image or link” in the card “Send a push” takes the address of a picture, and of the page that a tap opens. Without a link it opens your app.',
    options: OPEN_PUSH_OPTIONS,
  },
  'Can I try a push or an e-mail first?': {
    text: 'An e-mail, yes: “Email customers” sends a demo to one address first. A push is shown on a phone beside its text before you send it.',
    options: OPEN_PUSH_OPTIONS,
  },
  'Can I take a push back?': {
    text: 'No, what was sent is on the phones. A second one puts it right, such as: “Sorry, that went out too early.”',
    options: OPEN_PUSH_OPTIONS,
  },
  'Do the codes of my shop work in the app?': {
    text: 'Yes: people type them in at the checkout, as on your website. Your codes stand in your shop’s own admin, and offers for the app alone in the card “App-only discounts” on the Push Notification tab.',
    options: OPEN_PUSH_OPTIONS,
  },
  'Can I end a discount?': {
    text: 'Each offer in the card “App-only discounts” can be paused, or deleted for good, and one with an end date stops by itself. To change one, make it anew.',
    options: OPEN_PUSH_OPTIONS,
  },
  'Can a discount be for some of them only?': {
    text: 'Yes, on the Tessaly website: there a discount can be for first orders, for those who come back, or for certain products. Those made here hold for the whole shop.',
    options: OPEN_PUSH_OPTIONS,
  },
  'How do I send a code to my customers?': {
    text: 'In two steps, both on the Push Notification tab: make the code in the card “App-only discounts”, and write it into a push.',
    options: [...OPEN_PUSH_OPTIONS, 'Set up a 10% welcome discount'],
  },
  'How much discount should I give?': {
    text: 'Ten percent is a good start: enough to be noticed, and easy to bear. It can be an amount of money too. Give it an end, so that nobody waits for the next one.',
    options: ['Set up a 10% welcome discount'],
  },
  'How do I connect my e-mail server?': {
    text: 'The card “Email (SMTP)” on the Store settings tab asks for its host, user name and password; whoever runs your e-mail can tell you them. Mails from your own address are trusted most.',
    options: ['Open Store settings'],
  },
  'Can people unsubscribe from my e-mails?': {
    text: 'The e-mails from here have no link for that. Whoever wants none is left out by hand: choose “Pick customers” in the card “Email customers”.',
    options: OPEN_PUSH_OPTIONS,
  },
  'How do I write a good push?': {
    text: 'Say one thing, and say it first: there are 60 letters for the title, and 180 below it. One a week is plenty, best in the evening.',
    options: ['What could I write in a push?', 'Open Push Notification'],
  },
}
