import { expect, test } from 'vitest'
import { csvCell, EMAIL_RE, isGot, missedIds, normId, toCsv } from './push-rules'

test('an email address needs exactly one @ with text before it, a dot inside the domain, and no spaces', () => {
  const valid = ['a@b.c', 'maya.l+shop@mail.fern.example', 'a@.b.c']
  const invalid = ['a b@c.d', 'a@b@c.d', '@b.c', 'a@b', 'a@.b', 'a@b.', 'a@b.c ']
  expect([...valid, ...invalid].filter((text) => EMAIL_RE.test(text))).toEqual(valid)
})

test.each([
  [123, '123'],
  ['123', '123'],
  ['gid://shopify/Customer/123', '123'],
  ['123 \n', '123'],
  ['guest', 'guest'],
  ['12a', '12a'],
])('reduces a customer ID to the number at its end, if there is one: %j → %s', (id, expected) =>
  expect(normId(id)).toBe(expected),
)

test('missedIds() returns customers without the app and unreachable ones, whatever the format of their IDs', () => {
  const customer = (id: string | number, hasApp: boolean) => ({ id, hasApp, name: '', email: '', hasEmail: true })
  const customers = [
    customer(1, true),
    customer('gid://shopify/Customer/2', true),
    customer(3, false),
    customer(4, true),
  ]
  const failed = ['gid://shopify/Customer/4', 2, 'gone'].map((customerId) => ({ customerId, reason: 'Off' }))
  expect(missedIds(customers, failed)).toEqual(['gid://shopify/Customer/2', 3, 4])
  expect(missedIds(customers, [])).toEqual([3])
})

test('escapes quotes in CSV cells, and text that spreadsheets would run as a formula', () => {
  for (const sign of ['=', '+', '-', '@', '\t', '\r']) expect(csvCell(`${sign}1`)).toBe(`"'${sign}1"`)
  const row = { id: '1', name: 'José “Pepe” "P"', email: '', status: 'new', reason: '-off, since May' }
  const label = (status: string) => (isGot(status) ? 'Got it' : undefined)
  expect(toCsv([row], label)).toBe(`"Name","Email","Status","Reason"\r\n"José “Pepe” ""P""","","","'-off, since May"`)
  expect(toCsv([], label, ['A', 'B', 'C', 'D'])).toBe('"A","B","C","D"')
})
