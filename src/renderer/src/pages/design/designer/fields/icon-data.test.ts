import { expect, test } from 'vitest'
import { iconDataUrl, loadIcons } from './icon-data'

test.each([
  ['Home', 'home-outline'],
  ['home', 'home'],
  ['search-outline', 'search-outline'],
  ['Bag Handle', 'bag-handle-outline'],
])('“%s” is drawn as %s', async (name, drawn) => {
  const icons = await loadIcons()
  expect(decodeURIComponent(iconDataUrl(name, icons) ?? '')).toContain(`>${icons[drawn]?.body}<`)
})

test.each(['Shopping Cart', 'constructor', ''])('“%s” is no icon', async (name) => {
  expect(iconDataUrl(name, await loadIcons())).toBeNull()
})
