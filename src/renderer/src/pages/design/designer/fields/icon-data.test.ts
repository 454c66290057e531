import { expect, test } from 'vitest'
import { load, resolve } from './icon-data'

test.each([
  ['Home', 'home-outline'],
  ['home', 'home'],
  ['search-outline', 'search-outline'],
  ['Bag Handle', 'bag-handle-outline'],
])('capitalised icon names prefer the outline icon: “%s” resolves to %s', async (name, resolvedName) => {
  const icons = await load()
  expect(decodeURIComponent(resolve(name, icons) ?? '')).toContain(`>${icons[resolvedName]?.body}<`)
})

test.each(['Shopping Cart', 'constructor', ''])('returns null for the unknown icon name “%s”', async (name) => {
  expect(resolve(name, await load())).toBeNull()
})
