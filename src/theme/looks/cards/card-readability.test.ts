/*
 * Checks which card colours are reported as unreadable, which ones pass, and which colour counts
 * as the surface behind the text. The two tables pass looks straight to `cardLookProblems`. The
 * last group goes through `setCardLook`, so it also covers the text colour that is filled in for a
 * new badge colour.
 */
import { describe, expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { setCardLook } from './card-look'
import { cardLookProblems, cardSurface } from './card-readability'

/**
 * Without a `design`, the card surface is the theme's card colour #ffffff. `primary` is behind the
 * label of a filled button that has no background, and `text` is the colour tested on a sale price
 * pill that has none of its own.
 */
const THEME = { theme: { colors: { card: '#ffffff', primary: '#4f46e5', text: '#111111' } } }

describe('readability of a card look', () => {
  // #777777 on white is about 4.48 to 1, so it fails although the rounded message says 4.5. A 14
  // point title at scale 1.2 is 16.8 points, which is under 18 and still needs 4.5.
  test.each<[JsonRecord, string]>([
    [
      { title: { color: '#777777' } },
      'cards.title.color #777777 on #ffffff is 4.5 to 1 (needs 4.5): the card colour is behind it; pick a colour that reads.',
    ],
    [{ title: { color: '#888888', size: 14 }, textScale: 1.2 }, 'cards.title.color'],
    [
      { discountBadge: { background: '#e53935' } },
      'cards.discountBadge.background (white badge text) #ffffff on #e53935 is 4.2 to 1 (needs 4.5): set discountBadge.color too, or a deeper background.',
    ],
    [{ salePrice: { background: '#222222', style: 'pill' } }, 'cards.salePrice.background (the theme text on it)'],
    [
      { salePrice: { background: '#222222', style: 'pill', color: '#333333' } },
      'the sale price sits on its pill colour.',
    ],
    [{ badges: { outOfStock: { background: '#ffee00' } } }, 'cards.badges.outOfStock.color #ffffff on #ffee00'],
    [{ button: { textColor: '#4f46e5' } }, 'cards.button.textColor #4f46e5 on #4f46e5 is 1 to 1 (needs 4.5)'],
    [
      { buttonStyle: 'soft', button: { background: '#ffee00' } },
      "cards.button.textColor #ffee00 on #ffffff is 1.2 to 1 (needs 3): an soft button's label sits on the card.",
    ],
    [{ wishlist: { activeColor: '#eeeeee' } }, 'cards.wishlist.activeColor #eeeeee on #ffffff'],
    [{ addButton: { glass: true, fill: '#000000', iconColor: '#eeeeee' } }, 'a glass button is near white.'],
    [{ addButton: { fill: '#ffee00' } }, 'the white icon would not show on that fill: set iconColor too.'],
    [
      { placeholder: { background: '#222222' } },
      'cards.placeholder.background #222222 is dark on light cards: use a soft tint of the card colour.',
    ],
  ])('finds the card look %j unreadable: %s', (cards, problem) => {
    // The array has one element, so a look that is reported twice, for its text and again for its
    // fill, fails the test.
    expect(cardLookProblems(cards, THEME)).toEqual([expect.stringContaining(problem)])
  })

  // #767676 reaches about 4.54 on white and just passes. #888888, at about 3.5, passes as the
  // regular price, which needs 3. A bold sale price has no panel and a wishlist of shape "none"
  // has no backdrop, so their colours are not checked. In the last row, values of the wrong type
  // count as unset and must not throw.
  test.each<JsonRecord>([
    { title: { color: '#767676' } },
    // Large text needs less contrast: 14 points at a scale of 1.3 are over 18.
    { title: { color: '#888888', size: 14 }, textScale: 1.3 },
    { regularPrice: { color: '#888888' } },
    // A badge without its own background has the app's colour, which is not checked.
    { discountBadge: { color: '#ffffff' } },
    { salePrice: { background: '#222222', style: 'bold' } },
    { wishlist: { iconColor: '#eeeeee', shape: 'none' } },
    { addButton: 'icon' },
    { title: 7, badges: [], button: null, placeholder: { background: {} } },
  ])('finds the card look %j readable', (cards) => {
    expect(cardLookProblems(cards, THEME)).toEqual([])
  })
})

test('cardSurface returns the first solid colour behind card text, or white if there is none', () => {
  const design = { cards: { backgroundColor: 'transparent' }, background: { type: 'color', color: '#222222' } }
  // "transparent" is not a solid colour, so the search moves on to the theme's card colour, which
  // comes before the page background #222222.
  expect(cardSurface({ ...THEME, design })).toBe('#ffffff')
  expect(cardSurface({ design })).toBe('#222222')
  const gradient = { background: { type: 'gradient', colors: ['#000000', '#111111'] } }
  expect(cardSurface({ design: gradient, theme: { colors: { background: '#fafafa' } } })).toBe('#fafafa')
  expect(cardSurface({ design: gradient })).toBe('#ffffff')
})

describe('a badge without a text colour', () => {
  const yellow = { discountBadge: { background: '#ff9900' } }
  test('a badge with a new background gets dark text if white text would be unreadable on it', () => {
    const { theme, summary } = setCardLook(THEME, { patch: yellow })
    // White on #ff9900 is about 2.1 to 1 and #1a1a1a about 8.1, so the dark ink is added to the
    // patch.
    expect(theme.design?.cards).toEqual({ discountBadge: { background: '#ff9900', color: '#1a1a1a' } })
    expect(summary).toContain('Note: picked the discount badge text dark so it reads on its colour.')
  })

  test('uses dark text only if white is unreadable and the merchant hasn’t set or removed the text colour', () => {
    const dark = { discountBadge: { background: '#222222' } }
    expect(setCardLook(THEME, { patch: dark }).theme.design?.cards).toEqual(dark)
    const saved = { ...THEME, design: { cards: { discountBadge: { color: '#000000' } } } }
    expect(setCardLook(saved, { patch: yellow }).theme.design?.cards).toEqual({
      discountBadge: { background: '#ff9900', color: '#000000' },
    })
    // A `color` key in the patch counts as a choice even when it is null. No ink is added, the
    // text stays white, and the look is rejected.
    expect(() => setCardLook(THEME, { patch: { discountBadge: { background: '#ff9900', color: null } } })).toThrow(
      'cards.discountBadge.background (white badge text) #ffffff on #ff9900',
    )
  })
})
