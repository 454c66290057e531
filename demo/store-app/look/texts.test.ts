import { expect, test } from 'vitest'
import type { StoreTheme } from '#shared/theme'
import { tabsOf } from '../around/tabs'
import { GERMAN } from './german'
import { type TextKey, textsOf } from './texts'

const inLanguage = (appLanguage: string, copy: object = {}): StoreTheme => ({ meta: { appLanguage }, design: { copy } })

test('each German text has the same placeholders as the English one', () => {
  const [english, german] = [textsOf(inLanguage('en')), textsOf(inLanguage('de'))]
  const placesIn = (text: string) => [...new Set(text.match(/\{\{\w+\}\}/g))].sort()
  const other = (Object.keys(GERMAN) as TextKey[]).filter(
    (key) => placesIn(english(key)).join() !== placesIn(german(key)).join(),
  )
  expect(other).toEqual([])
})

test('a design can replace the texts of its language, but not those of the checkout', () => {
  const texts = textsOf(inLanguage('de', { 'cart.title': { en: 'Bag', de: 'Tasche' }, 'checkout.title': 'Pay here' }))
  expect([texts('cart.title'), texts('checkout.title'), texts('cart.empty')]).toEqual([
    'Tasche',
    'Kasse',
    'Dein Warenkorb ist leer',
  ])
})

test('tabs with default labels follow the app’s texts and language', () => {
  const tabs = [
    { id: 'home', screen: 'Home', label: 'Home' },
    { id: 'shop', screen: 'Categories', label: 'Shop' },
    { id: 'saved', screen: 'Wishlist', label: 'Saved' },
    { id: 'cart', screen: 'Cart', label: 'Cart' },
    { id: 'me', screen: 'Profile', label: '' },
  ]
  const labelsOf = (theme: StoreTheme) => {
    const own = { ...theme, design: { ...theme.design, tabBar: { tabs } } }
    return tabsOf(own, textsOf(own)).map(({ label }) => label)
  }
  expect(labelsOf(inLanguage('en'))).toEqual(['Home', 'Shop', 'Saved', 'Cart', ''])
  expect(labelsOf(inLanguage('en', { 'tabs.cart': 'Basket', 'tabs.categories': 'Browse', 'tabs.wishlist': 'Wishes' })))
    // The merchant's own label stays.
    .toEqual(['Home', 'Browse', 'Saved', 'Basket', ''])
  expect(labelsOf(inLanguage('de'))).toEqual(['Start', 'Shop', 'Saved', 'Warenkorb', ''])
  expect(tabsOf(inLanguage('de'), textsOf(inLanguage('de'))).map(({ label }) => label)).toContain('Warenkorb')
})
