import { homedir } from 'node:os'
import { pathToFileURL } from 'node:url'
import { expect, test } from 'vitest'
import { measureCpuTime } from '../../../tests/support/cpu-time'
import { scrub } from './scrub'

const token = 'eyJhbGciOi.JIUzI1NiJ9~abc+/=-0123456789'

for (const [text, scrubbed] of [
  [`Authorization: Bearer ${token}`, 'Authorization: "[removed]" [removed]'],
  ["curl -H 'Authorization: Basic YW5uOlNvbW1lcg=='", 'curl -H \'Authorization: "[removed]"\''],
  ['Bearer 12345678901', 'Bearer 12345678901'],
  ['bearer 123456789012 sent', 'bearer [removed] sent'],
  ['{"refresh_token":"abc","id":7}', '{"refresh_token":"[removed]","id":7}'],
  ['{"password":"two words, and a } brace","id":7}', '{"password":"[removed]","id":7}'],
  [String.raw`{"password":"with \" inside"}`, '{"password":"[removed]"}'],
  ["{ secret: 'never mind', id: 7 }", '{ secret: "[removed]", id: 7 }'],
  [
    String.raw`{"body":"{\"password\":\"two words\",\"id\":7}"}`,
    String.raw`{"body":"{\"password\":"[removed]",\"id\":7}"}`,
  ],
  ['apikey=abcdef&id=7', 'apikey="[removed]"'],
  ['password: short', 'password: short'],
  ["password: it's-my-shop, id: 7", 'password: "[removed]", id: 7'],
  ["use ck_0123456789abcdef and 'cs_0123456789abcdef'", "use [removed] and '[removed]'"],
  ['sk_live_51HxYz0123456789 is not stock_live_2', '[removed] is not stock_live_2'],
  ['it says eyJhbGciOiJIUzI1NiJ9.eyJzdWIiOiIxMjM0In0.c2lnbmF0dXJl.', 'it says [removed].'],
  ['my login is ann, pass: Sommer24!', 'my login is ann, pass: "[removed]"'],
  ['DB_PWD=hunter2x; compass: northeast', 'DB_PWD="[removed]" compass: northeast'],
  ['Mein Passwort ist Sommer2024', 'Mein Passwort ist "[removed]"'],
  ['パスワード：natsu2024', 'パスワード："[removed]"'],
  ['Cookie: sid=abc; theme=dark\nnext', 'Cookie: "[removed]"\nnext'],
  ['{"cookie":"sid=abc; theme=dark","id":7}', '{"cookie":"[removed]","id":7}'],
  ['WordPress gave me aB3d xK9f Qw2e rT5y uI8o pL1k.', 'WordPress gave me [removed].'],
  ['or abcd efgh ijkl mnop qrst uvwx', 'or [removed]'],
  ['Gmail with qkzt bvnw plxr mdhc, for Apple abcd-efgh-ijkl-mnpq', 'Gmail [removed], for Apple [removed]'],
  [`mail goes with SG.${'aB3-'.repeat(5)}.${'xY_9'.repeat(10)}`, 'mail goes with [removed]'],
  [`or xsmtpsib-${'0a1b'.repeat(16)}-${'aB3d'.repeat(4)}, key-${'3ax6'.repeat(8)}`, 'or [removed], [removed]'],
  [`or re_aB3dE5gH_${'aB3d'.repeat(6)}, ${'0a1b'.repeat(8)}-us21`, 'or [removed], [removed]'],
  ['pay with 4242 4242 4242 4242, order 1029384756', 'pay with [removed], order 1029384756'],
  ['make this home page look good', 'make this home page look good'],
  ['AKIAIOSFODNN7EXAMPLE and wJalrXUtnFEMI/K7MDENG/bPxRfiCYEXAMPLEKEY', '[removed] and [removed]'],
  ['commit 356a192b7913b04c54574d18c28d46e6395428ab', 'commit 356a192b7913b04c54574d18c28d46e6395428ab'],
  ['key -----BEGIN PRIVATE KEY-----\nMIGT\nAgEA\n-----END PRIVATE KEY----- end', 'key [key removed] end'],
  ['cut off: -----BEGIN EC PRIVATE KEY-----\nMIGT', 'cut off: [key removed]'],
  ['From jane.doe+shop@mail.example.co.uk now', 'From [email] now'],
  ['?to=ann@shop.example+bob@shop.example', '?to=[email]+[email]'],
  [`${homedir()}/shop/logo.png`, '~/shop/logo.png'],
] as const) {
  test(`removing secrets and personal data from “${text}” returns “${scrubbed}”`, () =>
    expect(scrub(text)).toBe(scrubbed))
}

test('replaces the path of the home folder with ~, also in JSON and in file URLs', () => {
  const home = String.raw`C:\Users\Jörg (Shop)`
  const file = String.raw`${home}\logo.png`
  const variants = [file, file.replace('C', 'c'), JSON.stringify(file), pathToFileURL(file, { windows: true }).href]
  expect(variants.map((text) => scrub(text, home))).toEqual([
    String.raw`~\logo.png`,
    String.raw`~\logo.png`,
    String.raw`"~\\logo.png"`,
    'file:///~/logo.png',
  ])
})

test('searches long, repetitive texts for secrets in less than half a second', async () => {
  const texts = [
    '.-'.repeat(50_000),
    'eyJ-'.repeat(25_000),
    '-----BEGIN A-----'.repeat(6_000),
    'abcd '.repeat(20_000),
    'aB/'.repeat(30_000),
  ]
  expect(await measureCpuTime(() => texts.map((text) => scrub(text)))).toBeLessThan(500)
})
