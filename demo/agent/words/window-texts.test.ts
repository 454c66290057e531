import { expect, test } from 'vitest'
import { createTranslator } from './window-texts'

test('translates prompts sent by the UI back to English, and keeps their placeholder values', () => {
  const german = {
    'Make me an app icon': 'Mach mir ein App-Icon',
    'Guide me through "{about}" for {store}.': 'Erklär mir für {store} Schritt für Schritt: „{about}“.',
    '{n}: {name}': '{n}: {name}',
  }
  const translate = createTranslator([{}, german])
  for (const [message, english] of [
    ['Mach mir ein App-Icon', 'Make me an app icon'],
    [
      'Erklär mir für Fern & Birch Schritt für Schritt: „Signing“.\n\n(No key)',
      'Guide me through "Signing" for Fern & Birch.\n\n(No key)',
    ],
    ['Banner: größer', 'Banner: größer'],
  ] as const) {
    expect(translate(message)).toBe(english)
  }
})
