/*
 * Runs one saved design with several faults through the summary and the review findings. Both
 * tests read `SAVED`, so a value changed there can shift the expected lists of both, including
 * their order.
 */
import { expect, test } from 'vitest'
import { cardLookFindings, summarizeCardLook } from './card-reports'

/**
 * Category 5 has neither cards nor a grid of its own, 7 has only cards and 8 only a grid. Size 30
 * is above the limit of 24, and scale 0.65 is below 0.7.
 */
const SAVED = {
  design: {
    cards: { columns: 2, title: { size: 30, color: null }, textScale: 0.65 },
    tabBar: { keepOnPages: ['checkout'] },
    screens: {
      category: {
        grid: { columns: 4, cardSize: 'normal' },
        byCategory: {
          5: { blocks: [] },
          7: { cards: { radius: 4, discountBadge: { color: '#333333', background: '#222222' } } },
          8: { grid: { columns: 4 } },
        },
      },
    },
  },
}

test('reports nothing for a design without card look settings', () => {
  expect(summarizeCardLook({})).toBeUndefined()
  // `columns` is not part of the card look and a null grid counts as unset, so nothing is left to
  // summarise.
  expect(
    summarizeCardLook({ design: { cards: { columns: 3 }, screens: { category: { grid: null } } } }),
  ).toBeUndefined()
  expect(cardLookFindings({})).toEqual([])
})

test('summarises the card look as saved, and lists settings that the app ignores', () => {
  // Invalid values are still listed as saved. `columns` and category 5 are left out.
  expect(summarizeCardLook(SAVED)).toEqual({
    cards: { title: { size: 30, color: null }, textScale: 0.65 },
    categoryGrid: { columns: 4, cardSize: 'normal' },
    byCategory: {
      7: { cards: { radius: 4, discountBadge: { color: '#333333', background: '#222222' } } },
      8: { grid: { columns: 4 } },
    },
    keepOnPages: ['checkout'],
    ignoredByApp: [
      'cards.title.size must be a number 8 to 24 (in half steps).',
      'cards.title.color is null.',
      'cards.textScale must be a number 0.7 to 1.3.',
      expect.stringContaining('byCategory.7.cards.radius is not a setting the app draws here.'),
      'tabBar.keepOnPages: checkout is locked: the tab bar is never added to it.',
    ],
  })
})

test('the review of the card look reports unreadable colours, cramped grids, small text and ignored values', () => {
  const findings = cardLookFindings(SAVED)
  // The five dropped values at the end are the five `ignoredByApp` messages of the summary test.
  expect(findings.map(({ severity, page, problem }) => `${severity} ${page}: ${problem}`)).toEqual([
    expect.stringMatching(/^error category: Category 7 cards: byCategory\.7\.cards\.discountBadge\.color #333333 on/),
    'warn category: The category grid draws normal cards 4 across: titles and prices are cut on a phone.',
    // Categories 5 and 7 use the shared grid; category 8 has its own columns.
    expect.stringContaining('The category grid of category 5 draws normal cards 4 across'),
    expect.stringContaining('The category grid of category 7 draws normal cards 4 across'),
    'warn all: Card textScale 0.65 makes every card text small.',
    ...Array.from({ length: 5 }, () => expect.stringMatching(/^warn all: Saved but dropped by the app: /)),
  ])
  expect(findings[2]?.fix).toBe('set_category_grid categoryId 5 cardSize compact (or 3 columns).')
})
