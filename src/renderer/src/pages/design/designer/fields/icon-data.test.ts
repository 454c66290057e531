import { expect, test } from 'vitest'
import { loadIcons, pictureOf } from './icon-data'

test.each([
  ['Home', 'homeOutline'],
  ['home', 'home'],
  ['search-outline', 'searchOutline'],
  ['Shopping Cart', null],
  ['Bag Handle', 'bagHandleOutline'],
  ['constructor', null],
  ['', null],
])('“%s” is drawn as %s', async (name, key) => {
  const icons = await loadIcons()
  // Their lines are drawn by a style sheet that only their own component has.
  const shape = (picture: string | null | undefined) =>
    picture?.replace(/ (?:class|fill|stroke|stroke-width)='[^']*'/g, '')
  expect(shape(pictureOf(name, icons))).toBe(key === null ? undefined : shape(icons[key]))
  expect(pictureOf(name, icons) ?? '').not.toMatch(/ionicon-/)
})

test('an icon of lines has lines', async () => {
  expect(pictureOf('cart-outline', await loadIcons())).toMatch(/fill='none' stroke='currentColor' stroke-width='32'/)
})
