import { expect, test } from 'vitest'
import { inUsualEnglish } from './second-language'

test.each([
  ['The logo please make it more small', 'make the logo smaller'],
  ['the header it is too much big', 'the header is too big'],
  ['i want that the background is white', 'the background should be white'],
  [
    'I become always complaints that the pictures are too little',
    'I get always complaints that the pictures are too small',
  ],
  ['change everything what is blue in yellow', 'change the blue to yellow'],
  ['can it be more bigger', 'can it be bigger'],
  ['how i can change it?', 'how can i change it?'],
  ['what means OTA?', 'what does OTA mean?'],
  // What is to stand in the app is the merchant's own.
  ['write "we are having one sale, kindly come"', 'write "we are having one sale, kindly come"'],
  ['my mum says it is too dark', 'my mum says it is too dark'],
])('“%s” is “%s”', (said, usual) => {
  expect(inUsualEnglish(said).trim().toLowerCase()).toBe(usual.toLowerCase())
})
