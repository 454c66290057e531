import { describe, expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { setCategoryNav } from './category-nav'
import { checkNav, resolveNav } from './category-nav-design'

const colors = { background: '#ffffff', text: '#111111', primary: '#0f766e', card: '#fafafa' }
const withGrid = { home: { blocks: [{ id: 'g', type: 'CategoryGrid', data: {} }] } }
const createTheme = (design: JsonRecord = {}): StoreTheme => ({ theme: { colors }, screens: withGrid, design })

describe('the saved category selector', () => {
  test('resolves the saved category selector as the store app does: page settings override app-wide ones', () => {
    const saved = {
      categoryNav: { style: 'chips', gap: 40, columns: 2.5, shadow: 1, colors: { text: ' #111 ', border: 'red' } },
      pages: { home: { categoryNav: { enabled: false } }, category: { categoryNav: { style: 'tabs', colors: null } } },
    }
    expect(resolveNav(saved, 'categories')).toEqual({
      style: 'pills',
      size: 'medium',
      gap: 32,
      showAll: true,
      showLabels: true,
      sticky: true,
      position: 'aboveProducts',
      columns: 3,
      sidebarWidth: 112,
      animation: 'spring',
      colors: { text: '#111' },
      indicator: 'filled',
      showImages: false,
      shape: 'circle',
      enabled: true,
    })
    expect(resolveNav(saved, 'category')).toMatchObject({
      style: 'tabs',
      indicator: 'underline',
      colors: { text: '#111' },
    })
    expect(resolveNav(saved, 'home')).toBeNull()
    expect(resolveNav({ categoryNav: { style: 'constructor' }, pages: [] }, 'home')).toBeNull()
  })
})

test('reports every problem of a category selector patch, and normalises its valid settings', () => {
  const { value, problems } = checkNav(
    {
      style: 'chips',
      position: 'left',
      sidebarWidth: 99.6,
      gap: null,
      columns: 2.5,
      sticky: 'yes',
      size: 'constructor',
      paymentBar: 1,
      glow: 1,
      colors: { text: ' #111 ', border: null, shadow: '#000', indicator: 'red' },
    },
    { path: 'patch' },
  )
  expect(value).toEqual({
    style: 'pills',
    position: 'sidebar',
    sidebarWidth: 100,
    gap: null,
    colors: { text: '#111', border: null },
  })
  const keys =
    'enabled, style, shape, size, gap, indicator, showImages, showAll, showLabels, sticky, position, columns, sidebarWidth, animation, colors'
  expect(problems).toEqual([
    'patch.columns must be a whole number 2 to 5.',
    'patch.sticky must be true or false.',
    'patch.size must be one of small, medium, large.',
    'patch.paymentBar: checkout and payment are locked; the category selector never touches them.',
    `patch.glow is not a category selector setting. Settings: ${keys}.`,
    'patch.colors.shadow is not a selector colour. Colours: background, text, selectedText, selectedBackground, indicator, border, imageBackground.',
    'patch.colors.indicator is not a colour (use #rrggbb, rgba() or transparent).',
  ])
  expect(checkNav({ gap: null }, { patch: false }).problems).toEqual(['categoryNav.gap is null.'])
})

describe('changes to the category selector', () => {
  test('merges a patch into the saved category selector, and null removes a setting', () => {
    const saved = createTheme({
      categoryNav: { style: 'grid', gap: 4, colors: { text: '#222222', border: '#eeeeee' } },
    })
    const patch = { gap: null, size: 'large', colors: { border: null } }
    const { theme, summary, target } = setCategoryNav(saved, { patch })
    expect(theme.design?.categoryNav).toEqual({ style: 'grid', size: 'large', colors: { text: '#222222' } })
    expect(summary).toBe(
      'Updated the category selector on every page (home: grid with pictures, outline; categories: grid with pictures, outline; category: grid with pictures, outline)',
    )
    expect(target).toEqual({ screen: 'category', area: 'screen', label: 'Category selector' })
  })

  test('setting or clearing a page’s own category selector keeps the page’s other settings', () => {
    const pages = { category: { padding: 8 }, categories: { categoryNav: { style: 'tabs' } } }
    const { theme } = setCategoryNav(createTheme({ pages }), {
      scope: 'categoryPage',
      preset: 'atelier',
      patch: { gap: 4 },
    })
    expect(theme.design?.pages).toMatchObject({ category: { padding: 8, categoryNav: { gap: 4, size: 'large' } } })
    const cleared = setCategoryNav(setCategoryNav(theme, { scope: 'category', clear: true }).theme, {
      scope: 'categories',
      clear: true,
    })
    expect(cleared.theme.design?.pages).toEqual({ category: { padding: 8 } })
    expect(cleared.summary).toBe('Removed the categories category selector design (categories: the old selector)')
    expect(setCategoryNav({}, { scope: 'home', clear: true }).theme.design).toEqual({})
  })

  test('a change for all pages keeps the pages’ own settings', () => {
    const saved = createTheme({ pages: { categories: { categoryNav: { style: 'tabs', gap: 4 } } } })
    const patch = { style: 'cards' }
    expect(setCategoryNav(saved, { patch }).theme.design).toEqual({
      categoryNav: patch,
      pages: saved.design?.pages,
    })
  })

  test('the summary lists the category selector settings that the app won’t display as saved', () => {
    const { summary } = setCategoryNav({ theme: { colors } }, { scope: 'home', patch: { position: 'sidebar' } })
    expect(summary).toMatch(
      / \(home: pills, filled\)\. Notes: sidebar shows .* top\. home draws .* there\. on home the /,
    )
  })

  const unreadable = { colors: { selectedBackground: '#ffffff', background: '#ffffff', selectedText: '#111111' } }
  const keys = Array.from({ length: 14 }, (_, index) => [`key${index}`, 1])
  test.each<[string, Parameters<typeof setCategoryNav>[1], string]>([
    [
      'the locked checkout page as its scope',
      { scope: 'Checkout', preset: 'neon' },
      'Checkout and payment are locked: the category selector',
    ],
    ['an unknown scope', { scope: 'constructor' }, 'category (one category\'s page), not "constructor".'],
    ['neither settings nor a preset', { patch: [], preset: '' }, 'Give a patch of enabled, style, shape,'],
    [
      'an unknown preset',
      { preset: '__proto__', patch: { glow: 1 } },
      'Unknown preset "__proto__". Presets: atelier (light: ',
    ],
    ['more problems than the error can list', { patch: Object.fromEntries(keys), clear: true }, ' (+2 more)'],
    [
      'a dark preset for a light page',
      { scope: 'home', preset: 'noirTabs' },
      "home: colors.background #0f0f10 is dark on a light page (the home page is #ffffff): use a light colour (the page colour, the card colour or a soft tint of the accent). Fix the colours in patch.colors (null on a colour falls back to the theme), or pick a preset that fits the page's mode.",
    ],
    [
      'a selected pill that does not stand out',
      { scope: 'category', patch: unreadable },
      'category: The chosen pill #ffffff on #ffffff is 1 to 1 (needs 1.1). Fix the colours in patch.colors (null on a colour falls back to the theme).',
    ],
    [
      'an outline that is too pale',
      { scope: 'home', patch: { style: 'grid', colors: { indicator: '#eeeeee' } } },
      'Nothing saved: the selector would not read. home: The outline #eeeeee on #fafafa is 1.1 to 1 (needs 3). Fix',
    ],
    [
      'settings that are already saved',
      { scope: 'categories', patch: { style: 'tab' } },
      'Nothing would change: the categories page selector already looks like that (categories: tabs).',
    ],
  ])('rejects a category selector change with %s', (_, change, error) => {
    const saved = createTheme({ pages: { categories: { categoryNav: { style: 'tabs' } } } })
    expect(() => setCategoryNav(saved, change)).toThrow(error)
  })

  test('saves a category selector change despite an invalid hex colour, or low contrast in the app’s colours', () => {
    const poor = { ...createTheme(), theme: { colors: { ...colors, text: '#eeeeee', primary: '#ffffff' } } }
    expect(() => setCategoryNav(poor, { patch: { style: 'tabs' } })).not.toThrow()
    expect(() => setCategoryNav(createTheme(), { patch: { colors: { text: '#12345' } } })).not.toThrow()
  })

  test('rejects any change that leaves unreadable colours, even if they were saved before', () => {
    const saved = createTheme({ categoryNav: { style: 'tabs', colors: { text: '#eeeeee' } } })
    for (const change of [{ patch: { gap: 8 } }, { scope: 'home', clear: true }]) {
      expect(() => setCategoryNav(saved, change)).toThrow('home: The category names #eeeeee on #fafafa')
    }
  })
})
