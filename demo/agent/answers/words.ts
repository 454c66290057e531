import { capital } from '../wishes/design'
import { newsIn, whereTo } from '../wishes/news'
import type { Reply } from '../wishes/wish'
import type { Answers } from './answer'

const LONGEST_NEWS = 80

/** What a merchant tells in passing, and wants their customers to know. */
function newsFrom(words: string): Reply {
  const news = newsIn(words)
  if (news) return news
  const [, subject = TELLS_PEOPLE.exec(words)?.[1]] = ABOUT.exec(words) ?? []
  if (subject)
    return / /.test(subject) && !NEEDS_WORDS.test(subject)
      ? whereTo(capital(subject.replace(ON_A_PAGE, '')))
      : { text: 'What shall it say?', completes: 'Announce “…”' }
  if (ASKS_WHERE.test(words)) return TELL_ME
  const [, given] = GIVEN.exec(words) ?? []
  if (given) return whereTo(capital(given))
  if (ASKS_TO_TELL.test(words)) return { text: 'What shall I tell them?', completes: 'Announce “…”' }
  if (ORDERS.test(words)) return { text: 'What shall it say?', completes: 'Announce “…”' }
  return words.length <= LONGEST_NEWS
    ? whereTo(capital(words))
    : { text: 'I can tell your customers. In which words?', completes: 'Announce “…”' }
}

/** "Where do we write what is in season this week?" */
const ASKS_WHERE =
  /^\W*(?:(?:ok|and|so|but|then)\W+)*(?:where|how) (?:do|does|can|could|should|would) (?:i|we|people|the)\b/i
const TELL_ME: Reply = {
  text: 'Tell me, and I put it at the top of your home page. What shall it say?',
  completes: 'Announce “…”',
}

/** "Our return policy" names what shall be told, and doesn't tell it. */
const NEEDS_WORDS = /\b(?:polic(?:y|ies)|times|hours|rules|terms|conditions|prices|shipping|delivery|returns?)$/i
const ON_A_PAGE = / (?:on|in|at) (?:the|my|our) (?:home ?page|first page|app|top)$/i
const ORDERS =
  /^\W*(?:(?:please|can you|could you|i want to|i want|i'd like|let'?s) )*(?:add|put|write|show|mention|say|make|give|a|something)\b/i
const ASKS_TO_TELL = /^\W*(?:please |can you |could you )*(?:tell|inform|let) (?:\w+ ){1,3}(?:know\W*)?(?:please\W*)?$/i

/** "Write sorry we are late with orders" has all the words already. */
const GIVEN =
  /^\W*(?:(?:please|can you|could you) )*(?:add|put|write|say|mention) ((?!(?:an?|the|my|our|some|something|anything|about|that|this|it|to|hi|hello|up|in|on|of|tips|info|more)\b)\S+ \S+ [^,.!?:]{4,50})[.!]*$/i

/** "I'd like to tell people we have a stall at the market", "say we are closed on Monday". */
const TELLS_PEOPLE =
  /\b(?:tell (?:people|them|every\w+|(?:(?:all|my|our|the) )*customers)|say|write|mention|announce) (?:that )?((?:we|our|the|i) [^,.!?]{4,60})[.!]*$/i

/** "Tell everyone about our new shop in Leeds", "add a line about free returns", "the page needs something about gifts". */
const ABOUT =
  /^(?:(?:(?:please|can you|could you|i want to|let'?s|how do i|how can i) )*(?:tell|announce|inform|add|write|put|say|mention|show|let)\b|[^,.!?]{0,30}\bneeds something)[^,.!?]{0,40}? (?:about|that) ([^,.!?]{4,60})[.!]*$/i

/** What shall stand in the app as the merchant says it: announcements, pop-ups, contact, opening hours, reviews. */
export const wordAnswers: Answers = {
  'News for my customers': newsFrom,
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
    options: ['Add a review that a customer gave me', 'Hide the reviews'],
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
    options: ['Say in a few words who we are'],
  },
  'Can people sign up for our newsletter?': {
    text: 'The app has no form for that. A push reaches everybody who has it, and a button can open the form on your website.',
    options: ['How do push notifications work?'],
  },
  'Can the newsletter form go?': {
    text: 'Your app has no form for that.',
    options: ['How is my app designed right now?'],
  },
  'Can the buttons of the app say something else?': {
    text: 'Yes. Write it like this: Change the text "Add to Cart" to "Put it in the bag". Only the checkout page keeps its own words.',
    options: ['Call the cart Basket'],
  },
}
