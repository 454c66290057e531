/*
 * Checks that a repeated answer gets an introduction, becomes an offer to report the problem, or
 * stays as it is when the question is repeated word for word.
 */
import { expect, test } from 'vitest'
import { notTwice } from './same-answer'

const PRICES = { question: 'the price is wrong', answer: 'Prices come from your shop.' }

test.each([
  ['and can i change the old price', 'The answer is the same: Prices come from your shop.'],
  ['it still shows the old one', 'Then something is wrong there. Shall I write to the Tessaly team about it?'],
  // Who says the same again hears the same again.
  [PRICES.question, PRICES.answer],
])('“%s” gets no answer twice without a word on it', (message, text) => {
  // The reply holds text alone, because with `updated` or `completes` set it would come back
  // unchanged.
  expect(notTwice({ text: PRICES.answer }, PRICES, message).text).toBe(text)
})
