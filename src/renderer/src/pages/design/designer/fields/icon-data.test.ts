import { expect, test } from 'vitest'
import { getIconDataUrl, loadIcons } from './icon-data'

test.each([
  ['Home', 'home-outline'],
  ['home', 'home'],
  ['search-outline', 'search-outline'],
  ['Bag Handle', 'bag-handle-outline'],
])('capitalised icon names prefer the outline icon: “%s” resolves to %s', async (name, resolvedName) => {
  const icons = await loadIcons()
  expect(decodeURIComponent(getIconDataUrl(name, icons) ?? '')).toContain(`>${icons[resolvedName]?.body}<`)
})

test.each(['Shopping Cart', 'constructor', ''])('returns null for the unknown icon name “%s”', async (name) => {
  expect(getIconDataUrl(name, await loadIcons())).toBeNull()
})
