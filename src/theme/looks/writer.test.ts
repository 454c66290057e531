import { expect, test } from 'vitest'
import type { StoreTheme } from '#shared/theme'
import { newId } from '../operations/new-id'
import { assertCustomizablePage, design, mixHex } from './writer'

test('design returns a copy of the theme that always has a design object', () => {
  const theme = { design: [], screens: { home: { blocks: [] } } } as unknown as StoreTheme
  const copy = design(theme)
  copy.design.background = '#fff'
  Object.assign(copy.screens?.home ?? {}, { blocks: 'changed' })
  expect(theme).toEqual({ design: [], screens: { home: { blocks: [] } } })
  expect(design(undefined)).toEqual({ design: {} })
})

test('assertCustomizablePage rejects unknown pages and the locked checkout page', () => {
  expect(() => assertCustomizablePage('search')).not.toThrow()
  expect(() => assertCustomizablePage('checkout')).toThrow('The checkout page is locked')
  expect(() => assertCustomizablePage('__proto__')).toThrow(
    'Unknown page "__proto__". Pages: home, category, productDetails, cart, wishlist, profile, login, register, contactUs, aboutCompany, saleBanner, orders, orderDetail, categories, search, custom.',
  )
})

test('mixes colours channel by channel', () => {
  expect(mixHex('#ffffff', '#000000', 0.5)).toBe('#808080')
  expect(mixHex('#abc', '#000', 0.5)).toBe('#555e66')
  expect(mixHex('#FFFFFF', '#fbbf24', 0.16)).toBe('#fef5dc')
})

test('newId returns a different id for each new block of the same type', () => {
  const [first, second] = [newId('LayoutBlock'), newId('LayoutBlock')]
  expect(first).toMatch(/^layout-block-[a-z\d]+$/)
  expect(second).not.toBe(first)
})
