import { expect, test } from 'vitest'
import { downloadFileName } from './media'

test.each([
  ['', 'https://x.example/a/b.PNG?size=2', 'image.png'],
  ['photo.PNG', 'https://x.example/b.png', 'photo.PNG'],
  ['photo.v2', 'https://x.example/b.png', 'photo.v2.png'],
  ['a:b\\*c\n', 'an invalid URL', 'a b c'],
  ['Aux', 'https://x.example/b.png', 'Aux_.png'],
  ['???', 'https://x.example/b.toolong', 'image'],
  ['x'.repeat(120), 'https://x.example/b.jpeg', `${'x'.repeat(100)}.jpeg`],
  ['दीया'.repeat(30), 'https://x.example/b.png', `${'दीया'.repeat(19)}.png`],
  [`${'x'.repeat(99)}🪔`, 'https://x.example/b.png', `${'x'.repeat(99)}.png`],
])('creates a valid file name from a picture’s name and URL: %j from %s becomes %s', (name, url, fileName) => {
  expect(downloadFileName(name, url)).toBe(fileName)
})
