/*
 * Runs review_design through a connected test agent against a test store, once with a theme built
 * to trigger known findings and once with the starter designs of the demo stores. Each case first
 * puts a theme in the shared store with `begin`, then calls the tool and compares the problem
 * texts. The recorded requests show when the categories are loaded.
 */
import { expect, test } from 'vitest'
import type { ReviewFinding } from '#theme/looks/rules/finding'
import { createStarterDesigns } from '../../../../demo/service/shops/designs/starter-designs'
import { STARTER_STORES } from '../../../../demo/service/stores'
import { startTestStore } from '../design/test-store'
import { rememberPicture } from './made-pictures'
import { connectAgent } from './test-agent'

const store = await startTestStore()
const CATEGORIES = 'GET /stores/s1/wc/categories?per_page=50'

/**
 * Reduces each finding to its problem text but keeps the order and the other result fields, so the
 * tests can compare sorting and counts together.
 */
async function review() {
  const { call } = await connectAgent()
  const { findings, ...rest } = (await call('review_design')).value
  return { ...rest, problems: (findings as ReviewFinding[]).map(({ problem }) => problem) }
}

test('review_design lists errors before warnings, and includes repeated layouts and missing category pictures', async () => {
  const url = 'https://media.test/1.png'
  const picture = {
    kind: 'banner',
    source: 'ai',
    width: 2,
    height: 1,
    bytes: 9,
    composition: 'split-diagonal',
  } as const
  rememberPicture('s1', url, picture)
  const banner = { type: 'BannerCarousel', data: { images: [url] } }
  // Both banners contain the remembered picture, the second one behind an address that was not
  // remembered under that exact text. The repeated layout is still expected to count 2 banners.
  const theme = {
    theme: { colors: { background: '#ffffff', text: '#111111', primary: '#9db8ff' } },
    screens: { home: { blocks: [banner, { ...banner, data: { images: [`${url}?2`, url] } }] } },
    design: { cards: { textScale: 0.75 } },
  }
  store.begin(theme)
  const [button, repeated, selector, ...others] = [
    /^The main buttons .* on the primary #9db8ff/,
    /^Repeated layout: 2 banners .* "split-diagonal"/,
    /^The category selector is still the app's old default/,
    /^Order status chips/,
    /^The empty states/,
    /^Card textScale 0\.75/,
  ].map((start) => expect.stringMatching(start))
  const problems = [button, repeated, selector, ...others]
  // Six findings are expected: the unreadable button is the error and the other five are warnings.
  // toEqual also compares the order, so the error has to come first.
  expect(await review()).toEqual({ store: 'Fern', ok: false, errors: 1, warnings: 5, problems })
  expect(store.calls()).not.toContain(CATEGORIES)

  // A saved selector design removes the finding about the old default and makes the tool request
  // the categories.
  store.begin({ ...theme, design: { ...theme.design, categoryNav: { style: 'grid', animation: 'fade' } } })
  expect((await review()).problems).toEqual([button, repeated, ...others])
  expect(store.calls()).toContain(CATEGORIES)
  store.overrides[CATEGORIES] = { json: { categories: [{ id: 1 }] } }
  expect((await review()).problems).toContainEqual(expect.stringMatching(/1 of 1 categories have no picture/))
})

test('review_design finds only the one known problem in the demo designs', async () => {
  // The position in the list picks the store: the first one expects a single problem, the next two
  // none.
  for (const [index, problems] of [['Product cards shrink when pressed.'], [], []].entries()) {
    const shop = STARTER_STORES[index] as (typeof STARTER_STORES)[0]
    store.begin(createStarterDesigns(shop, 'https://demo.example', Date.now()).at(-1) ?? {})
    // toMatchObject compares arrays with their length, so [] really demands no findings. `ok:
    // true` holds for the first store too, as its problem is a warning.
    expect(await review()).toMatchObject({ ok: true, problems })
  }
})
