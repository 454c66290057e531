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

  for (const [language, yes, no] of [
    ['Spanish', ['Sí, envíalo', 'vale, no hay problema'], ['sí, pero espera', 'No lo envíes']],
    ['French', ['Oui, envoie-le', 'd’accord'], ['ne l’envoie pas', 'Non merci']],
    ['German', ['Ja, schick es ab', 'klar, warum nicht'], ['Schick es nicht ab', 'Da ist noch ein Fehler']],
    ['Portuguese', ['Sim, pode enviar'], ['não envia', 'Ainda não']],
    ['Italian', ['Sì, invialo', 'Va bene'], ['non inviarlo', 'Prima fammi vedere']],
    ['Dutch', ['Ja, verstuur het nu', 'Goed'], ['nee, niet versturen', 'Is het goed zo?']],
    ['Hindi', ['हाँ, भेज दो', 'ठीक है', 'जरूर'], ['नहीं', 'मत भेजो', 'अभी नहीं भेजें']],
    ['Arabic', ['نعم، أرسله', 'حسنًا', 'لا مانع، ارسلها'], ['لا ترسله', 'لا', 'انتظر']],
    [
      'Japanese',
      ['はい、送ってください', 'はい', 'お願いします', '送信して'],
      ['いいえ', '送らないでください', '配送はいつですか'],
    ],
    ['Chinese', ['好的，发送吧', '可以', '是的', '没问题'], ['不要发送', '先别发', '可以先给我看看吗', '你好']],
    ['Romanian', ['Da, trimite', 'Da', 'trimite-l'], ['Nu', 'Te rog nu trimite', 'nu-l trimite']],
    ['Turkish', ['Evet, gönder', 'TAMAM'], ['Hayır', 'HAYIR, GÖNDERME', 'Gönderme', 'Önce göstersen olur mu?']],
  ] as const) {
    test(`${language} has its own yes and no`, () => {
      expect(yes.filter((text) => !latestMessageAgrees(text))).toEqual([])
      expect(no.filter((text) => latestMessageAgrees(text))).toEqual([])
    })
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
