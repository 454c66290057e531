import { expect, test } from 'vitest'
import { type Found, findKeysInCode, findKeysInForms, findKeysInTable } from './translation-keys.mjs'

const textsOf = (found: Found[]) => found.map(({ text }) => text)

test('collects literal texts as translation keys, and reports computed texts and texts that bypass t()', () => {
  const code = `
    const label = message('Light')
    const page = <p title={t(busy ? 'Saving…' : 'Save')}>{t(\`It’s "here"\`, { n })} {t(LABELS[tab])} t('no call')</p>
    t('Hello ' + name)
    t(busy ? 'Wait' : \`\${n} items\`)
    t([a, b].join(' '))
    message(title)
    const row = <Card title="TestFlight" label="Builds">{name} was sent · <Field placeholder="smtp.example.com" /></Card>
  `
  const { keys, mistakes } = findKeysInCode(code, 'page.tsx')
  expect(textsOf(keys)).toEqual(['Light', 'Saving…', 'Save', 'It’s "here"', 'Wait'])
  expect(keys.map(({ use }) => use)).toEqual(['label', 'p title', 'p title', 'p', ''])
  expect(mistakes.map((mistake) => /:(\d+) /.exec(mistake)?.[1])).toEqual(['3', '4', '5', '6', '7', '8', '8'])
})

test('collects the labels, hints and placeholders of a form as translation keys, but no stored values', () => {
  const code = `
    import { select, text } from '../fields'
    const ALIGN = [['left', 'Left'], ['center', 'Centre']] as const
    const WORDS = [[/color/, 'colour']]
    export const FORM = [
      text('title', 'Title', { placeholder: 'Home', showIf: { key: 'header', value: 'wide' } }),
      select('align', 'Alignment', ALIGN, { hint: 'Of the title' }),
      { kind: 'list', key: 'items', itemLabel: 'Item', newItem: () => ({ label: '' }), titleOf: titledBy('name', 'label') },
    ]
    pick('b', 'back')
  `
  expect(textsOf(findKeysInForms(code, 'form.ts'))).toEqual([
    ...['Left', 'Centre', 'Title', 'Home', 'Alignment', 'Of the title', 'Item'],
  ])
})

test('collects the texts of a content object as translation keys; properties can be included or excluded', () => {
  const code = `export const LEARN = [{ id: 'a', title: 'One', steps: ['Two', 'Three'], more: { site: 'x', text: 'Four' } }]`
  const learn = { file: 'learn.ts', table: 'LEARN' }
  expect(textsOf(findKeysInTable(code, { ...learn, except: ['id', 'site'] }))).toEqual(['One', 'Two', 'Three', 'Four'])
  expect(textsOf(findKeysInTable(code, { ...learn, keys: ['title'] }))).toEqual(['One'])
})
