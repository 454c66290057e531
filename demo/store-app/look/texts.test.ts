import { expect, test } from 'vitest'
import type { StoreTheme } from '#shared/theme'
import { getVisibleTabs } from '../around/tabs'
import { GERMAN_TEXTS } from './german'
import { type AppTextKey, createTextLookup } from './texts'

const inLanguage = (appLanguage: string, copy: object = {}): StoreTheme => ({ meta: { appLanguage }, design: { copy } })

test('each German text has the same placeholders as the English one', () => {
  const [english, german] = [createTextLookup(inLanguage('en')), createTextLookup(inLanguage('de'))]
  const findPlaceholders = (text: string) => [...new Set(text.match(/\{\{\w+\}\}/g))].sort()
  const mismatchedKeys = (Object.keys(GERMAN_TEXTS) as AppTextKey[]).filter(
    (key) => findPlaceholders(english(key)).join() !== findPlaceholders(german(key)).join(),
  )
  expect(mismatchedKeys).toEqual([])
})

test('a design can override the app’s default texts, except those of the checkout', () => {
  const texts = createTextLookup(
    inLanguage('de', { 'cart.title': { en: 'Bag', de: 'Tasche' }, 'checkout.title': 'Pay here' }),
  )
  expect([texts('cart.title'), texts('checkout.title'), texts('cart.empty')]).toEqual([
    'Tasche',
    'Kasse',
    'Dein Warenkorb ist leer',
  ])
})

test('default tab labels use the app’s custom texts and language', () => {
  const tabs = [
    { id: 'home', screen: 'Home', label: 'Home' },
    { id: 'shop', screen: 'Categories', label: 'Shop' },
    { id: 'saved', screen: 'Wishlist', label: 'Saved' },
    { id: 'cart', screen: 'Cart', label: 'Cart' },
    { id: 'me', screen: 'Profile', label: '' },
  ]
  const labelsOf = (theme: StoreTheme) => {
    const themeWithTabs = { ...theme, design: { ...theme.design, tabBar: { tabs } } }
    return getVisibleTabs(themeWithTabs, createTextLookup(themeWithTabs)).map(({ label }) => label)
  }
  expect(labelsOf(inLanguage('en'))).toEqual(['Home', 'Shop', 'Saved', 'Cart', ''])
  expect(labelsOf(inLanguage('en', { 'tabs.cart': 'Basket', 'tabs.categories': 'Browse', 'tabs.wishlist': 'Wishes' })))
    // The merchant's own label stays.
    .toEqual(['Home', 'Browse', 'Saved', 'Basket', ''])
  expect(labelsOf(inLanguage('de'))).toEqual(['Start', 'Shop', 'Saved', 'Warenkorb', ''])
  expect(getVisibleTabs(inLanguage('de'), createTextLookup(inLanguage('de'))).map(({ label }) => label)).toContain(
    'Warenkorb',
  )
})
