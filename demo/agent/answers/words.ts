import { capitalize } from '../intents/design'
import { askWhereToAnnounce, replyToNews } from '../intents/news'
import type { AnswersByQuestion } from './answer'

/** Matches a message that is itself the news, not a request to write some: "our post office is on strike this week". */
const NEWS_STATEMENT_PATTERN = /^\W*(?:we|our)\b[^?]{8,72}$/i

/** Answers about the merchant's own texts: announcements, pop-ups, contact details, opening hours and reviews. */
export const textAnswers: AnswersByQuestion = {
  'News for my customers': (message) =>
    replyToNews(message) ??
    (NEWS_STATEMENT_PATTERN.test(message)
      ? askWhereToAnnounce(capitalize(message))
      : {
          text: 'Tell me, and I put it at the top of your home page. What shall it say?',
          completes: 'Announce “…”',
        }),
  'Where do customers find our e-mail address?': {
    text: 'Which address shall stand there?',
    completes: 'Add our email …',
  },
  'Which answer shall be changed?': {
    text: 'Which question is it about? One word of it is enough.',
    options: ['Change the first answer'],
    completes: 'Change the answer about …',
  },
  'Are the reviews real?': {
    text: 'They say what is written into that section, and nobody checks it. Tell me what your own customers said, and I put it there. The others can go.',
    options: ['Add a review from a customer', 'Hide the reviews'],
  },
  'Can a button open a page on my website?': {
    text: 'A button can open any page on the web. Which one? Tell me its address.',
    completes: 'A button “Our website” that opens …',
  },
  'Where does the banner lead?': {
    text: 'Where a banner or a button leads is chosen in the Designer: press it on the phone there, and choose its link.',
  },
  'Can I put a picture beside a text?': {
    text: 'Yes. Press “Designer” at the top of the Design tab, and add the section “Text + image”: it takes your picture and your words.',
    options: ['Add a few words about who we are'],
  },
  'Can people sign up for our newsletter?': {
    text: 'The app has no form for that. A push reaches everybody who has it, and a button can open the form on your website.',
    options: ['How do push notifications work?'],
  },
  'Can the buttons of the app say something else?': {
    text: 'Yes. Write it like this: Change the text "Add to Cart" to "Put it in the bag". Only the checkout page keeps its own words.',
    options: ['Call the cart Basket'],
  },
}
