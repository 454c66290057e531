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
 * Runs the checks for a new visitor and for a customer: most pages show more to a customer, but some parts, such as the
 * hint on an empty cart, only to a visitor. The customer searches for cushions, the visitor for `visitorQuery`.
 */
async function checkAsVisitorAndCustomer(
  visitorQuery: string,
  runChecks: (goTo: (page: string) => Promise<void>) => Promise<void>,
) {
  preview = await openPreview()
  const { products } = await preview.call('GET', `/preview/${FERN_AND_LOOM}/products?per_page=100`)
  const idOf = (name: string): string => products.find((product: { name: string }) => product.name === name).id
  const createGoTo = (query: string) => async (page: string) => {
    window.__tslGoTo?.(page, { productId: idOf(PRODUCT) })
    await eventually(() => expect(window.__tslRoute?.page).toBe(page))
    const field = page === 'search' && document.querySelector('search input')
    if (field) fireEvent.change(field, { target: { value: query } })
    await waitUntilLoaded()
  }
  await runChecks(createGoTo(visitorQuery))
  await preview.end()

  preview = await openPreview({
    shopper: {
      account: { email: 'ada@example.com', firstName: 'Ada' },
      cart: [{ productId: idOf('Pasta bowl'), quantity: 1 }],
      wishlist: [idOf('Sand dune vase'), idOf('Rose garden candle')],
    },
  })
  await runChecks(createGoTo('cushion'))
}

const waitUntilLoaded = () => eventually(() => expect(document.querySelector('main [aria-busy=true]')).toBeNull())

test('each element that a design can hide is rendered, and disappears when it is hidden', async () => {
  const neverHidden = new Set(Object.entries(PAGE_ELEMENTS).flatMap(([page, ids]) => ids.map((id) => `${page}: ${id}`)))
  await checkAsVisitorAndCustomer('', async (goTo) => {
    const theme = await preview.savedDesign()
    const countElementsWithout = async (page: string, hide: string[]) => {
      await preview.saveDesign(withPage(theme, page, { hide }))
      await waitUntilLoaded()
      return document.querySelectorAll('main *').length
    }
    for (const [page, elements] of Object.entries(PAGE_ELEMENTS)) {
      await goTo(page)
      const fullCount = await countElementsWithout(page, [])
      for (const element of elements.filter((id) => neverHidden.has(`${page}: ${id}`))) {
        if ((await countElementsWithout(page, [element])) < fullCount) neverHidden.delete(`${page}: ${element}`)
      }
    }
  })
  expect([...neverHidden]).toEqual([])
})

test('renders sections in every slot of the built-in pages', async () => {
  const getSlotNames = (page: string) => [
    ...(PAGE_SLOTS[page] ?? []).map((slot) => SLOT_ALIASES[page]?.[slot] ?? slot),
    ...(PAGE_SECTIONS[page] ?? []).flatMap((part) => [`before:${part}`, `after:${part}`]),
  ]
  const missingSlots = new Set(
    Object.keys(PAGE_SLOTS).flatMap((page) => getSlotNames(page).map((slot) => `${page}: ${slot}`)),
  )
  const pagesWithoutEnds = new Set<string>()
  await checkAsVisitorAndCustomer('submarine', async (goTo) => {
    let theme = await preview.savedDesign()
    for (const page of Object.keys(PAGE_SLOTS)) {
      const block = (id: string) => ({ id, type: 'TextBlock', data: { heading: id }, inline: { every: 2, max: 1 } })
      const slots = getSlotNames(page).map((slot) => [slot, { blocks: [block(`${page}: ${slot}`)] }])
      theme = withPage(theme, page, { slots: Object.fromEntries(slots) })
    }
    await preview.saveDesign(theme)
    for (const page of Object.keys(PAGE_SLOTS)) {
      await goTo(page)
      const renderedSlots = [...document.querySelectorAll<HTMLElement>('main [data-testid]')].map(
        ({ dataset }) => dataset.testid?.replace('tsl-block-', '') ?? '',
      )
      for (const slot of renderedSlots) missingSlots.delete(slot)
      // Every page has slots at the top and at the bottom, even when it has nothing to list.
      if (!['top', 'bottom'].every((end) => renderedSlots.includes(`${page}: ${end}`))) pagesWithoutEnds.add(page)
    }
  })
  expect([...missingSlots, ...pagesWithoutEnds]).toEqual([])
})
