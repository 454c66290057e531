import { expect, test } from 'vitest'
import type { JsonRecord } from '../records'
import type { SelectField } from './fields'
import { decodeOptionValue, encodeOptionValue, getBlockFields, getPath, isShown } from './schema'

function fieldOf(blockType: string, key: string) {
  const field = getBlockFields(blockType)?.find((field) => field.kind !== 'section' && field.key === key)
  if (!field) throw new Error(`no field ${key}`)
  return field
}

test('getBlockFields returns undefined for block types without a schema, even for built-in names such as “constructor”', () => {
  expect(getBlockFields('LayoutBlock')).toBeUndefined()
  expect(getBlockFields('constructor')).toBeUndefined()
})

for (const [type, key, data, shown] of [
  ['CountdownTimer', 'borderColor', {}, true],
  ['CountdownTimer', 'borderColor', { showBorder: false }, false],
  ['SocialProof', 'borderColor', {}, false],
  ['CategoryGrid', 'columns', {}, false],
  ['CategoryGrid', 'columns', { displayMode: 'grid' }, true],
  ['ImageBanner', 'height', { aspectRatio: '' }, true],
  ['ImageBanner', 'height', { aspectRatio: '2:1' }, false],
  ['MarqueeText', 'iconLeft', {}, true],
  ['MarqueeText', 'iconLeft', { iconPlacement: 'right' }, false],
  ['CategorySections', 'categories.ids', { categories: { mode: 'list' } }, true],
  ['CategorySections', 'categories.ids', { categories: null }, false],
] as [string, string, JsonRecord, boolean][]) {
  test(`${shown ? 'shows' : 'hides'} the ${type} field “${key}” for the data ${JSON.stringify(data)}`, () => {
    expect(isShown(fieldOf(type, key), data)).toBe(shown)
  })
}

for (const [type, key, stored, label] of [
  ['BannerCarousel', 'interval', 5000, 'Slow (5s)'],
  ['ShoppableVideo', 'columns', '3', '3'],
  ['FAQBlock', 'defaultOpenIndex', '-1', 'All closed'],
  ['FAQBlock', 'defaultOpenIndex', '', undefined],
  ['TextImageBlock', 'order', ['text', 'image'], 'Text first'],
  ['BannerCarousel', 'interval', undefined, undefined],
] as const) {
  test(`the ${type} field ${key} with the value ${JSON.stringify(stored)} selects ${label ? `“${label}”` : 'no option'}`, () => {
    const field = fieldOf(type, key) as SelectField
    const value = decodeOptionValue(field, stored)
    expect(field.options.find((option) => option.value === value)?.label).toBe(label)
  })
}

test('saves the order of text and image as a list that starts with the selected element', () => {
  expect(encodeOptionValue(fieldOf('TextImageBlock', 'order') as SelectField, 'image')).toEqual(['image', 'text'])
})

test('getPath returns undefined for missing paths and for built-in properties such as “length”', () => {
  const data = { a: { list: [{ b: 1 }] }, text: 'x', none: null }
  expect(getPath(data, '')).toBe(data)
  expect(getPath(data, 'a.list.0.b')).toBe(1)
  for (const path of ['text.length', 'none.b', 'a.constructor']) expect(getPath(data, path)).toBeUndefined()
})
