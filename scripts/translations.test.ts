import { expect, test } from 'vitest'
import { findTranslationFaults } from './translation-rules.mjs'
import { findCatalogueFaults } from './translations.mjs'

for (const [name, texts, json, problem] of [
  ['no fault', ['Keep'], '{\n  "Keep": "Behalten"\n}\n', null],
  ['missing line breaks', ['Keep'], '{"Keep":"Behalten"}', 'is not formatted'],
  ['a duplicate text', ['Keep'], '{\n  "Keep": "Lassen",\n  "Keep": "Behalten"\n}\n', 'is not formatted'],
  ['a missing text', ['Keep', 'Skip'], '{"Keep":"Behalten"}', '"Skip" is missing'],
  ['an unused text', ['Keep'], '{"Keep":"Behalten","Skip":"Weiter"}', 'not a text of the window'],
  ['a translation that isn’t a string', ['Keep'], '{"Keep":["Behalten"]}', 'has no translation'],
  ['two tabs with the same name', ['Design', 'Media'], '{"Design":"Design","Media":"Design"}', 'two tabs named Design'],
  ['invalid JSON', ['Keep'], '{"Keep":', 'is not JSON'],
] as const) {
  test(`reports ${name} in a translation file`, () => {
    const faults = findCatalogueFaults('de', json, [...texts])
    expect(faults).toEqual(problem ? [expect.stringContaining(problem)] : [])
  })
}

for (const [code, text, value, problem] of [
  ['de', '{n} of {total} are sent.', 'Von {total} sind {n} gesendet.', null],
  ['de', '{n} of {total} are sent.', '{m} sind gesendet.', 'must have the placeholders {n} {total}'],
  ['de', 'Copying…', 'Wird kopiert...', 'has "..." instead of "…"'],
  ['de', 'Use an iPhone 6.5-inch picture', 'Nimm ein Bild für iPhone 6.5"', 'breaks a rule: a decimal comma'],
  ['de', 'At most 10,000 people', 'Höchstens 10.000 Personen', null],
  ['de', 'At most 10,000 people', 'Höchstens 1.000 Personen', 'must keep the number 10000'],
  ['de', 'Made with AI in Tessaly-AI', 'In Tessaly-AI mit KI gemacht', null],
  ['de', 'Made with AI', 'Mit AI gemacht', 'breaks a rule: "KI" instead of "AI"'],
  ['de', 'Under ₹2,499 with get_orders', 'Unter 2.499 ₹ mit get_orders', 'must keep "₹2,499"'],
  ['de', 'Save', 'Sichern', null],
  ['de', 'Save your changes', 'Save your changes', 'is not translated'],
  ['de', 'Black Friday', 'Black Friday', null],
  ['nl', 'Save', 'Bewaren', 'must be "Opslaan"'],
  ['es', 'Sent. Keep it?', 'Enviado. Conservar?', 'breaks a rule: "¿" at the start of a question'],
  ['fr', 'Keep “{name}”?', 'Garder « {name} » ?', null],
  ['fr', 'Keep “{name}”?', 'Garder «{name}»?', 'breaks a rule: a space inside « »'],
  ['tr', 'Sent to {store}.', "{store}'e gönderildi.", 'breaks a rule: no suffix on a placeholder'],
  ['ar', 'Design → Media, twice', 'التصميم ← الوسائط، مرتين', null],
  ['ar', 'Design → Media, twice', 'التصميم → الوسائط, مرتين', 'must have "←" as often as the English text'],
  ['hi', 'It is on.', 'यह चालू है।', null],
  ['ja', 'e.g. Free shipping', '例：送料無料', null],
  ['ja', 'Open Expo (optional)', 'Expoを開く（任意）', 'breaks a rule: a space between Japanese and Latin letters'],
  ['zh', 'Open Expo?', '打开 Expo？', null],
  ['zh', 'Open Expo?', '打開 Expo？', 'breaks a rule: simplified characters'],
] as const) {
  test(`${problem ? `reports “${problem}” for` : 'accepts'} “${value}” as the translation of “${text}” into ${code}`, () => {
    const faults = findTranslationFaults(code, text, value)
    if (problem) expect(faults).toContainEqual(expect.stringContaining(problem))
    else expect(faults).toEqual([])
  })
}
