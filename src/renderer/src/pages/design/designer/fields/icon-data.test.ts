import { expect, test } from 'vitest'
import { iconDataUrl, loadIcons } from './icon-data'

test.each([
  ['Home', 'home-outline'],
  ['home', 'home'],
  ['search-outline', 'search-outline'],
  ['Bag Handle', 'bag-handle-outline'],
])('“%s” uses the icon %s', async (name, drawn) => {
  const icons = await loadIcons()
  expect(decodeURIComponent(iconDataUrl(name, icons) ?? '')).toContain(`>${icons[drawn]?.body}<`)
})

test.each(['Shopping Cart', 'constructor', ''])('returns null for the unknown icon “%s”', async (name) => {
  expect(iconDataUrl(name, await loadIcons())).toBeNull()
})
