// @vitest-environment happy-dom
import { fireEvent } from '@testing-library/react'
import { afterEach, expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { PAGE_ELEMENTS, PAGE_SECTIONS, PAGE_SLOTS, SLOT_ALIASES } from '#theme/looks/built-in-pages/pages'
import { eventually } from '../../tests/support/eventually'
import { FERN_AND_LOOM } from '../service/stores'
import { openPreview, type TestPreview } from './testing'

let preview: TestPreview
afterEach(() => preview.end())

const withPage = (theme: StoreTheme, page: string, settings: object): StoreTheme => ({
  ...theme,
  screens: { ...theme.screens, [page]: { ...(theme.screens?.[page] as JsonRecord), ...settings } },
})

/** A product with a discount, colours, reviews and a purchase note. */
const PRODUCT = 'Plain linen cushion'

/**
 * Runs the checks in `look` for a new visitor and for a customer: most pages show more to a customer, but some parts,
 * such as the hint on an empty cart, only to a visitor. The customer searches for cushions, the visitor for `words`.
 */
async function asNobodyAndAsCustomer(words: string, look: (goTo: (page: string) => Promise<void>) => Promise<void>) {
  preview = await openPreview()
  const { products } = await preview.call('GET', `/preview/${FERN_AND_LOOM}/products?per_page=100`)
  const idOf = (name: string): string => products.find((product: { name: string }) => product.name === name).id
  const open = (query: string) => async (page: string) => {
    window.__tslGoTo?.(page, { productId: idOf(PRODUCT) })
    await eventually(() => expect(window.__tslRoute?.page).toBe(page))
    const field = page === 'search' && document.querySelector('search input')
    if (field) fireEvent.change(field, { target: { value: query } })
    await settled()
  }
  await look(open(words))
  await preview.end()

  preview = await openPreview({
    shopper: {
      account: { email: 'ada@example.com', firstName: 'Ada' },
      cart: [{ productId: idOf('Pasta bowl'), quantity: 1 }],
      wishlist: [idOf('Sand dune vase'), idOf('Rose garden candle')],
    },
  })
  await look(open('cushion'))
}

const settled = () => eventually(() => expect(document.querySelector('main [aria-busy=true]')).toBeNull())

test('each element that a design can hide is rendered, and disappears when it is hidden', async () => {
  const staying = new Set(Object.entries(PAGE_ELEMENTS).flatMap(([page, ids]) => ids.map((id) => `${page}: ${id}`)))
  await asNobodyAndAsCustomer('', async (goTo) => {
    const theme = await preview.savedDesign()
    const countWithout = async (page: string, hide: string[]) => {
      await preview.saveDesign(withPage(theme, page, { hide }))
      await settled()
      return document.querySelectorAll('main *').length
    }
    for (const [page, elements] of Object.entries(PAGE_ELEMENTS)) {
      await goTo(page)
      const all = await countWithout(page, [])
      for (const element of elements.filter((id) => staying.has(`${page}: ${id}`))) {
        if ((await countWithout(page, [element])) < all) staying.delete(`${page}: ${element}`)
      }
    }
  })
  expect([...staying]).toEqual([])
})

test('renders sections in every slot of the built-in pages', async () => {
  const placesOf = (page: string) => [
    ...(PAGE_SLOTS[page] ?? []).map((slot) => SLOT_ALIASES[page]?.[slot] ?? slot),
    ...(PAGE_SECTIONS[page] ?? []).flatMap((part) => [`before:${part}`, `after:${part}`]),
  ]
  const missing = new Set(Object.keys(PAGE_SLOTS).flatMap((page) => placesOf(page).map((slot) => `${page}: ${slot}`)))
  const withoutEnds = new Set<string>()
  await asNobodyAndAsCustomer('submarine', async (goTo) => {
    let theme = await preview.savedDesign()
    for (const page of Object.keys(PAGE_SLOTS)) {
      const block = (id: string) => ({ id, type: 'TextBlock', data: { heading: id }, inline: { every: 2, max: 1 } })
      const slots = placesOf(page).map((slot) => [slot, { blocks: [block(`${page}: ${slot}`)] }])
      theme = withPage(theme, page, { slots: Object.fromEntries(slots) })
    }
    await preview.saveDesign(theme)
    for (const page of Object.keys(PAGE_SLOTS)) {
      await goTo(page)
      const drawn = [...document.querySelectorAll<HTMLElement>('main [data-testid]')].map(
        ({ dataset }) => dataset.testid?.replace('tsl-block-', '') ?? '',
      )
      for (const place of drawn) missing.delete(place)
      // Every page has slots at the top and at the bottom, even when it has nothing to list.
      if (!['top', 'bottom'].every((end) => drawn.includes(`${page}: ${end}`))) withoutEnds.add(page)
    }
  })
  expect([...missing, ...withoutEnds]).toEqual([])
})
