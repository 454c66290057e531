import { expect, test } from 'vitest'
import { writeShopEmail } from './shop-email'

test.each([
  [
    'Tell them about our new mugs and offer 15% off until Sunday. Keep it short.',
    'We are happy to tell you about our new mugs. You get 15% off until Sunday.',
  ],
  ['Write a friendly email to my customers that says we are closed on Monday', 'We are closed on Monday.'],
  ['Remind people that their cart is waiting', 'Your cart is waiting.'],
  ['Free delivery on all candles', 'You get free delivery on all candles.'],
  ['New vases. Forty of them.', 'New vases. Forty of them.'],
  ['Make it friendly.', 'We have news for you.'],
  ['say sorry for the late deliveries before christmas', 'We are sorry for the late deliveries before Christmas.'],
])(
  'the email written for “%s” contains the message for customers, not the merchant’s instruction',
  (brief, expected) => {
    expect(writeShopEmail('Fern', brief).body.split('\n\n')[1]).toBe(expected)
  },
)

test('keeps the subject of an email short', () => {
  expect(writeShopEmail('Fern', 'We missed you. 10% off with code MISSED.').subject).toBe('We missed you')
  expect(writeShopEmail('Fern', `Tell them about ${'mugs, '.repeat(20)}`).subject).toBe('News from Fern')
})

test('the greeting and closing of an email are in the language of its text', () => {
  expect(writeShopEmail('Fern', '10% Rabatt bis Sonntag', 'German')).toEqual({
    subject: '10% Rabatt bis Sonntag',
    body: 'Hallo,\n\n10% Rabatt bis Sonntag.\n\nSchauen Sie doch in unserer App vorbei.\n\nBis bald,\nFern',
  })
  expect(writeShopEmail('Fern', 'New vases are here', 'German').body).toMatch(/^Hello,/)
})
