import { expect, test } from 'vitest'
import { isRetryOf } from './retries'

const call = (input: object, summary?: string) =>
  ({ id: '', name: 'create_poster', input, status: 'error', summary }) as const
const SUMMER = { kind: 'hero', headline: 'Summer sale', colors: ['#ffffff'] }

for (const [what, input, error, isRetry] of [
  [
    'adds the missing argument',
    { ...SUMMER, composition: 'icon' },
    'Say the composition of this hero (icon, …).',
    true,
  ],
  ['corrects the rejected argument', { ...SUMMER, colors: ['#112233'] }, 'colors: “#ffffff” is light on white.', true],
  ['repeats the arguments after a connection error', SUMMER, "Couldn't reach Tessaly.", true],
  ['is for another banner', { ...SUMMER, headline: 'Winter sale' }, 'Say the composition of this hero.', false],
  ['is for another banner with a shorter headline', { ...SUMMER, headline: 'New' }, 'The headline is too long.', false],
  ['is for another kind of poster', { ...SUMMER, kind: 'square' }, 'colors: “#ffffff” is light on white.', false],
] as const) {
  test(`a tool call that ${what} ${isRetry ? 'is' : 'isn’t'} a retry of the failed call`, () => {
    expect(isRetryOf(call(input), call(SUMMER, error))).toBe(isRetry)
  })
}

test('a tool call that only omits the rejected argument is a retry of the failed call', () => {
  const failedCall = call(
    { entries: { 'cart.title': 'Korb', 'common.all': 'Alle' } },
    'The app has no text "common.all".',
  )
  expect(isRetryOf(call({ entries: { 'cart.title': 'Korb' } }), failedCall)).toBe(true)
  const misnamed = call({ ...SUMMER, look: { tone: 'warm' } }, 'Unrecognized key: "look"')
  expect(isRetryOf(call(SUMMER), misnamed)).toBe(true)
})
