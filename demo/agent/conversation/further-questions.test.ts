/*
 * Checks that a short follow-up message is read against the last question and answer. The first
 * table expects it completed into a whole question, the second expects a reply drawn from the last
 * answer. In both, undefined means the message does not go on from what was told.
 */
import { expect, test } from 'vitest'
import { askedInFull, toldFurther } from './further-questions'

/**
 * The words "from your shop" in the answer pick the place whose where, why and forMe texts are
 * expected below; rewording them breaks those rows.
 */
const PRICES = {
  question: 'change the price of the mug',
  answer: 'Prices come from your shop: change them there once, and the app follows by itself.',
}
const UPDATE = { question: 'how do I send the update', answer: 'I can do that for you. Shall I?' }
/**
 * "and google?" swaps the whole match "the app store" for "Google", article included, which gives
 * "what does Google cost".
 */
const FEES = { question: 'what does the app store cost', answer: 'Apple asks for 99 US dollars a year.' }

// "does it cost extra" fits the pattern for "what does … cost", and the subject found in the
// earlier question, "the update", fills the gap.
test.each([
  ['does it cost extra', UPDATE, 'what does the update cost'],
  [
    'how long do i have to wait',
    { ...FEES, question: 'how do i publish my app' },
    'how long does publishing my app take',
  ],
  ['and google?', FEES, 'what does Google cost'],
  // Clear only beside the question before.
  [
    'whats the limit per day',
    { question: 'can i message everyone', answer: 'A push is yours to send.' },
    'How often should I send a push?',
  ],
  // These words alone would take the reviews off the home page.
  [
    'could you delete it',
    { question: 'How do I answer a review in the app stores?', answer: 'In App Store Connect.' },
    'could you delete the review in the app store',
  ],
  ['on android too', { ...FEES, question: 'build the iphone app' }, 'build the Android app'],
  [
    'shorter please',
    { question: 'write me a push about vases', answer: 'Title: “Vases”.' },
    'write me a push with three ideas about vases',
  ],
  [
    'say we are open tomorrow',
    { question: 'can you send a push', answer: 'A push is yours to send.' },
    'Write a push that says "We are open tomorrow"',
  ],
  // A wish, a question of its own, and one after a change go on with nothing.
  ['make it blue', UPDATE, undefined],
  ['where is my banner', UPDATE, undefined],
  ['does it cost extra', { question: '', answer: '' }, undefined],
])('“%s” is asked about what was told', (message, told, whole) => {
  expect(askedInFull(message, told)).toBe(whole)
})

test.each([
  ['where do i do that?', PRICES, /admin of your online shop/],
  ['why not', PRICES, /^Your shop keeps it/],
  ["can't you do it for me", PRICES, /^I can’t/],
  ['so where then', PRICES, /admin of your online shop/],
  ['where is it', { ...PRICES, answer: 'The Media tab shows it.' }, /“Media”/],
  ['what is that', { ...PRICES, answer: 'They install it through TestFlight.' }, /^TestFlight is/],
  ['where are my orders', PRICES, undefined],
  ['do it', UPDATE, undefined],
])('“%s” is told from the last answer', (message, told, reply) => {
  // No options are passed, so replies that offer a button to press stay out of these cases.
  const text = toldFurther(message, told)?.text
  if (reply) expect(text).toMatch(reply)
  else expect(text).toBeUndefined()
})
