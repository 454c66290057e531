import { homedir } from 'node:os'
import { expect, test } from 'vitest'
import { scrub } from './scrub'

const token = 'eyJhbGciOi.JIUzI1NiJ9~abc+/=-0123456789'

for (const [text, scrubbed] of [
  [`Authorization: Bearer ${token}`, 'Authorization: "[removed]" [removed]'],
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
  ['From jane.doe+shop@mail.example.co.uk now', 'From [email] now'],
  [`${homedir()}/shop/logo.png`, '~/shop/logo.png'],
] as const) {
  test(text, () => expect(scrub(text)).toBe(scrubbed))
}
