import { expect, test } from 'vitest'
import { translateSimpleRequest } from './simple-requests'

test('translates simple requests into English, but skips requests that it understands only in part', () => {
  for (const [message, english] of [
    ['Mach die Knöpfe grün', 'Make the buttons green'],
    ['¿puedes cambiar el color a azul?', 'Make the buttons blue'],
    ['rends les photos plus grandes', 'Make the product pictures bigger'],
    ['nascondi il banner', 'Hide the banner'],
    ['mach es dunkel bitte', 'Make it dark'],
    ['butonları mavi yap', 'Make the buttons blue'],
    ['اجعل الأزرار خضراء', 'Make the buttons green'],
    ['बटन हरा करो', 'Make the buttons green'],
    ['バナーを隠して', 'Hide the banner'],
    ['让标志大一点', 'Make the logo bigger'],
    ['wie viel kostet das?', 'What does Tessaly cost?'],
    ['ist die App schon im Store?', 'Is my app live yet?'],
    ['comment mes clients vont-ils payer', 'How do my customers pay?'],
    ['ich möchte keine blauen Knöpfe', undefined],
    ['warum ist der Banner so groß', undefined],
    ['mach den Banner größer und das Logo kleiner', undefined],
    ['put a rose on the banner', undefined],
  ] as const) {
    expect([message, translateSimpleRequest(message)]).toEqual([message, english])
  }
})
