import { describe, expect, test } from 'vitest'
import { decideSend, latestMessageAgrees, noteUserMessage } from './support-consent'

describe('agreement', () => {
  for (const text of ['yes, send it', 'ok', 'haan bhej do', 'sí', 'OUI!', 'Theek hai']) {
    test(`"${text}" agrees`, () => expect(latestMessageAgrees(text)).toBe(true))
  }
  for (const text of [
    '',
    '  ',
    'no',
    'yes but wait',
    "Don't send it",
    'Don’t send it',
    'yesterday',
    'okayish',
    'go  ahead',
    'oui_1',
    'sía',
  ]) {
    test(`"${text}" does not`, () => expect(latestMessageAgrees(text)).toBe(false))
  }
  test('a refusal inside a longer word is none', () => expect(latestMessageAgrees('yes, nothing else')).toBe(true))
})

test('a report leaves only after a draft and a later message that agrees', () => {
  noteUserMessage('yes')
  expect(decideSend('7:crash')).toEqual({ send: false, reason: 'draft' })
  expect(decideSend('7:crash')).toEqual({ send: false, reason: 'unanswered' })
  noteUserMessage('no')
  expect(decideSend('7:crash')).toEqual({ send: false, reason: 'not-agreed' })
  noteUserMessage('ok, send it')
  expect(decideSend('7:other')).toEqual({ send: false, reason: 'draft' })
  expect(decideSend('7:crash')).toEqual({ send: true })
  expect(decideSend('7:crash')).toEqual({ send: false, reason: 'draft' })
  noteUserMessage('no, leave it')
  noteUserMessage('yes, make the banner green')
  expect(decideSend('7:crash')).toEqual({ send: false, reason: 'draft' })
})
