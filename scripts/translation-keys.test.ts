import { expect, test } from 'vitest'
import { catalogueMistakes, keysIn, keysOfTable } from './translation-keys.mjs'

test('written-out texts are keys, built ones are mistakes', () => {
  const code = `
    const label = message('Light')
    const page = <p title={t(busy ? 'Saving…' : 'Save')}>{t(\`It’s "here"\`, { n })} {t(LABELS[tab])} t('no call')</p>
    t('Hello ' + name)
    t(busy ? 'Wait' : \`\${n} items\`)
    t([a, b].join(' '))
    message(title)
  `
  const { keys, mistakes } = keysIn(code, 'page.tsx')
  expect(keys).toEqual(['Light', 'Saving…', 'Save', 'It’s "here"', 'Wait'])
  expect(mistakes.map((mistake) => /:(\d+) /.exec(mistake)?.[1])).toEqual(['4', '5', '6', '7'])
})

test('a content table gives the members that hold texts', () => {
  const code = `export const LEARN = [{ id: 'a', title: 'One', steps: ['Two', 'Three'], more: { site: 'x', text: 'Four' } }]`
  const learn = { file: 'learn.ts', table: 'LEARN' }
  expect(keysOfTable(code, { ...learn, except: ['id', 'site'] })).toEqual(['One', 'Two', 'Three', 'Four'])
  expect(keysOfTable(code, { ...learn, keys: ['title'] })).toEqual(['One'])
})

for (const [json, problem] of [
  ['{"{n} of {total}":"{total}: {n}","Save":"Save"}', null],
  ['{"{n} items":"{m} Dinge"}', 'must keep its places {n}'],
  ['{"Saving…":"Speichert..."}', 'must end in …'],
  ['{"Save":""}', 'has no translation'],
  ['{"Save":["a"]}', 'has no translation'],
  ['{"Save":"a","Save":"b"}', 'holds a text twice'],
  ['{"Save":', 'is not JSON'],
] as const) {
  test(`${json} ${problem ?? 'is fine'}`, () => {
    const mistakes = catalogueMistakes(json, 'de.json')
    if (problem) expect(mistakes).toEqual([expect.stringContaining(problem)])
    else expect(mistakes).toEqual([])
  })
}
