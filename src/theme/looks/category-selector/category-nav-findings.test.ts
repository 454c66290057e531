/*
 * Tests what is reported about a store's category selector: the summary of each page, and the
 * findings about old selectors, unreadable colours, missing pictures, crowded layouts and
 * redesigns that change too little. Each case builds a small theme around a `design` and compares
 * the reported pages, severities and messages. The last test also depends on state that
 * `rememberBefore` keeps between calls under an id, so the order of its calls matters.
 */
import { describe, expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { categoryNavFindings } from './category-nav-findings'
import { summarizeCategoryNav } from './category-nav-report'
import { navBefore, rememberBefore } from './nav-before-change'

/**
 * Has a CategoryGrid section on home, so that home can show a selector, and a white background,
 * against which the colours are measured.
 */
const createTheme = (design: JsonRecord): StoreTheme => ({
  theme: { colors: { background: '#ffffff', card: '#ffffff', text: '#111111', primary: '#0f766e' } },
  screens: { home: { blocks: [{ id: 'g', type: 'CategoryGrid', data: {} }] } },
  design,
})
/**
 * The categories without a picture come first: `categories(4, 2)` gives two null images, then two
 * with an address.
 */
const categories = (count: number, missingCount = 0) =>
  Array.from({ length: count }, (_, index) => ({ image: index < missingCount ? null : 'https://shop.example/a.png' }))
/**
 * A page's own `enabled: false` overrides the shared design, so `resolveNav` returns null for home
 * and category. Only the categories page is left to report on.
 */
const onlyCategoriesTab = { home: { categoryNav: { enabled: false } }, category: { categoryNav: { enabled: false } } }

test('the summary names pages that still show the old category selector, and values that the app ignores', () => {
  expect(summarizeCategoryNav({})).toEqual({
    saved: 'nothing: every page draws the old selector',
    pages: {
      home: 'the old selector (no design)',
      categories: 'the old selector (no design)',
      category: 'the old selector (no design)',
    },
    homeNote: 'home has no CategoryGrid section, so the home selector design is not seen',
  })
  const nav = { style: 'chips', gap: 40 }
  // The page's style 'chips' isn't a stored style, so the page falls back to 'pills', and the gap
  // of 40 is clamped to 32. The null designs check that such values neither break the summary nor
  // count as a design.
  const odd = createTheme({ categoryNav: null, pages: { category: { categoryNav: nav }, home: null } })
  expect(summarizeCategoryNav(odd)).toMatchObject({
    saved: { global: null, category: nav },
    pages: { categories: 'the old selector (no design)', category: { style: 'pills', gap: 32 } },
    ignoredByApp: [
      expect.stringMatching(/^categoryNav must be an object of enabled, /),
      'pages.category.categoryNav.gap must be a number 0 to 32.',
    ],
  })
})

describe('the category selector review', () => {
  test('warns if a redesigned store still has the old category selector', () => {
    expect(categoryNavFindings(createTheme({ cards: {} }))).toMatchObject([{ severity: 'warn', page: 'categories' }])
    expect(categoryNavFindings(createTheme({ pages: { cart: { background: '#fff' } } }))).toHaveLength(1)
    // Neither a theme without a design nor a design with a `categoryNav` key gives the warning,
    // even if that key holds null.
    expect([categoryNavFindings({}), categoryNavFindings(createTheme({ cards: {}, categoryNav: null }))]).toEqual([
      [],
      [],
    ])
  })

  test('reports unreadable colours of the category selector for every page that shows them', () => {
    // Of the contrast rules, only the one for category names fails here. The indicator is dark
    // enough on white for its minimum of 3, and the selected name is skipped because the design
    // sets neither its colour nor the background.
    const colors = { indicator: '#0f766e', border: '#0f766e', text: '#dddddd' }
    const findings = categoryNavFindings(createTheme({ categoryNav: { style: 'grid', colors } }))
    expect(findings.map(({ severity, page }) => `${severity} ${page}`)).toEqual(
      ['home', 'home', 'categories', 'categories', 'category', 'category'].map((page) => `error ${page}`),
    )
    expect(findings[0]).toMatchObject({
      problem: 'Category selector: The category names #dddddd on #ffffff is 1.4 to 1 (needs 4.5).',
      fix: "set_category_nav scope home with colours that read (labels 4.5:1, the indicator 3:1) in the page's mode.",
    })
  })

  // Each row has the settings, the number of categories, how many lack a picture, and the expected
  // problems. Rows come in pairs around a limit. The "All" entry counts as a tile unless `showAll`
  // is false: 12 categories make 13 tiles and a warning, while 11 make 12 and none. In a grid of 4
  // columns, 13 tiles need 4 rows but 12 need only 3. Missing pictures are an error at 6 of 12,
  // but pass at 5 of 11. Pills show no pictures by default, so 12 missing ones go unmentioned.
  test.each<[JsonRecord, number, number, string[]]>([
    [
      { style: 'rounded-image' },
      12,
      6,
      ['error: pictures are on (rounded-image) but 6 of 12', 'warn: 13 picture tiles'],
    ],
    [{ style: 'rounded-image' }, 11, 5, []],
    [
      { style: 'pills', showImages: true },
      4,
      2,
      ['warn: pictures are on (pills) but 2 of 4 categories have no picture'],
    ],
    [{ style: 'pills' }, 12, 12, ['warn: 13 pills in one sideways strip']],
    [{ style: 'pills', showAll: false }, 12, 0, []],
    [{ style: 'grid' }, 12, 0, ['warn: a 4-column grid of 13 categories is 4 rows tall']],
    [{ style: 'grid' }, 11, 0, []],
    [{ style: 'grid', columns: 5 }, 40, 0, ['warn: a 5-column grid of 41 categories is 9 rows tall']],
    [{ style: 'rounded-image' }, 40, 0, ['warn: 41 picture tiles in a sideways strip']],
    [{ style: 'list' }, 6, 0, ['warn: list stacks all 7 categories above the products (about 392 points).']],
  ])(
    'for the category selector %j with %i categories (%i without a picture), the review reports %j',
    (nav, count, missingCount, problems) => {
      const theme = createTheme({ categoryNav: nav, pages: onlyCategoriesTab })
      const findings = categoryNavFindings(theme, { categories: categories(count, missingCount) })
      // Putting the severity in place of the common prefix lets one string check both. Comparing
      // whole arrays also fixes the number and order of findings, so an empty list means that
      // nothing may be reported.
      expect(findings.map(({ severity, problem }) => problem.replace('Category selector', severity))).toEqual(
        problems.map((problem) => expect.stringContaining(problem)),
      )
    },
  )

  test('reports pages where a redesign changed only the spacing of the category selector', () => {
    // Only this first theme has the tabs that the expected message names, so the second
    // `rememberBefore` call must add its page without replacing the remembered theme.
    const first = createTheme({ categoryNav: { style: 'tabs', gap: 4 } })
    rememberBefore('s1', first, 'category')
    rememberBefore('s1', createTheme({ categoryNav: { style: 'grid' } }), 'categories')
    expect(navBefore('s1').touched).toEqual(['category', 'categories'])
    const pages = { categories: { categoryNav: { style: 'cards' } } }
    // The gap goes from 4 to 8 on home as well, but home isn't among the touched pages and gets no
    // finding. The categories page changes to cards, which is a visible difference.
    const findings = categoryNavFindings(
      createTheme({ categoryNav: { style: 'tabs', gap: 8 }, pages }),
      navBefore('s1'),
    )
    expect(findings.map(({ page, problem }) => [page, problem])).toEqual([
      [
        'category',
        'Category selector: the category selector looks the same as before this redesign (tabs, underline): only spacing or motion changed.',
      ],
    ])
    // Nothing was remembered under this id, which shows that ids don't share their state.
    expect(navBefore('s2')).toEqual({ before: null, touched: [] })
  })
})
