import { expect, test } from 'vitest'
import { shopEmail } from './shop-email'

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
  [
    '10% off for those who have not bought for a while',
    'It has been a while, and we would love to see you again. To welcome you back, you get 10% off.',
  ],
  ['say sorry for the late deliveries before christmas', 'We are sorry for the late deliveries before Christmas.'],
  ['write something nice for mothers day with 15% off', "For Mother's Day you get 15% off."],
  ['we miss you, come back, code WELCOME10', 'We miss you, come back. Enter the code WELCOME10 at the checkout.'],
  ['let customers know we dont ship on monday', "We don't ship on Monday."],
  ['write an email about christmas', 'Are you looking for something for Christmas? We would love to help you find it.'],
  ['winter sale', 'Now at Fern: winter sale.'],
])('customers read what “%s” asks for, not the request', (brief, said) => {
  expect(shopEmail('Fern', brief).body.split('\n\n')[1]).toBe(said)
})

test('a subject is short', () => {
  expect(shopEmail('Fern', 'We missed you. 10% off with code MISSED.').subject).toBe('We missed you')
  expect(shopEmail('Fern', `Tell them about ${'mugs, '.repeat(20)}`).subject).toBe('News from Fern')
})

test('what customers can do next fits what they were told', () => {
  const closingOf = (brief: string) => shopEmail('Fern', brief).body.split('\n\n')[2]
  expect(closingOf('say sorry for the wrong price and give everyone 5 euros off')).toMatch(
    /^Thank you for your patience/,
  )
  expect(closingOf('we are closed next week for holidays')).toMatch(/^In the meantime/)
  expect(closingOf('20% off everything')).toBe('Open our app, and choose what you like.')
})

test('an e-mail has one language', () => {
  expect(shopEmail('Fern', '10% Rabatt bis Sonntag', 'German')).toEqual({
    subject: '10% Rabatt bis Sonntag',
    body: 'Hallo,\n\n10% Rabatt bis Sonntag.\n\nSchauen Sie doch in unserer App vorbei.\n\nBis bald,\nFern',
  })
  expect(shopEmail('Fern', 'New vases are here', 'German').body).toMatch(/^Hello,/)
})
