import { expect, test } from 'vitest'
import { interpretInContext } from './interpret-in-context'
import { EMPTY_MEMORY } from './memory'

test.each([
  [
    'Hello!\nI would like to have:\n- a warmer look\n- bigger pictures\n- and the prices in bold, please',
    ['I want warm colours', 'bigger product pictures', 'and the prices in bold'],
  ],
  ['- make the app dark\n- add a countdown', ['make the app dark', 'add a countdown']],
  ['Hi,\n\ncan you make the buttons rounder?\n\nThanks, Maya', ['Make the buttons rounder']],
])('splits and normalises the message %j into the requests %j', (message, sentences) => {
  expect(interpretInContext(message, EMPTY_MEMORY)).toMatchObject({ kind: 'clear', sentences })
})

test('a section name may contain special characters', () => {
  const { kind } = interpretInContext('the “Sale (50%” section looks odd to me', EMPTY_MEMORY)
  expect(kind).toBe('near')
})
