import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { describeScreenLook, screenLookFindings, summarizeScreenLook } from './look-reports'

const light = { background: '#ffffff', primary: '#1d4ed8', text: '#111111' }
const problemsOf = (design: JsonRecord, colors: Record<string, string> = light) =>
  screenLookFindings({ theme: { colors }, design }).map(
    ({ severity, page, problem }) => `${severity} ${page}: ${problem}`,
  )

test('summarises the saved settings of buttons and built-in pages, and lists those that the app ignores', () => {
  expect(summarizeScreenLook({ design: { tabBar: { margin: 8 }, screens: { cart: { slots: {} } } } })).toBeUndefined()
  const background = { type: 'gradient', colors: ['#ffffff', '#eeeeee'] }
  const design = {
    buttons: { primary: { radius: 8 } },
    orderStatus: { shipped: { color: null } },
    tabBar: { margin: 8, radius: 60 },
    screens: {
      profile: { tiles: { columns: 5 }, hide: [] },
      login: { headingSize: 20, slots: {}, stage: { background } },
      cart: { sections: { offers: false } },
    },
  }
  const before = structuredClone(design)
  expect(summarizeScreenLook({ design })).toEqual({
    buttons: { primary: { radius: 8 } },
    orderStatus: { shipped: { color: null } },
    screens: { profile: { tiles: { columns: 5 } }, login: { headingSize: 20, stage: { background } } },
    tabBarSurface: { radius: 60 },
    ignoredByApp: [
      'screens.profile.tiles.columns must be a number 1 to 3 (whole).',
      'orderStatus.shipped.color is null.',
      'orderStatus.shipped needs color and/or icon.',
      'tabBar.radius must be a number 0 to 40.',
    ],
  })
  expect(design).toEqual(before)
})

test('the summary and the design review each report at most 20 settings that the app ignores', () => {
  const orderStatus = Object.fromEntries(Array.from({ length: 25 }, (_, index) => [`s${index}`, null]))
  expect(summarizeScreenLook({ design: { orderStatus } })?.ignoredByApp).toHaveLength(20)
  expect(problemsOf({ orderStatus })).toHaveLength(20)
})

test('the design review finds colours that are unreadable, too similar or wrong for the colour mode', () => {
  expect(problemsOf({})).toEqual([])
  expect(problemsOf({}, { primary: '#fbbf24' })).toEqual([
    'error all: The main buttons (Save, Sign in, Retry, empty-state buttons) draw #ffffff on the primary #fbbf24: 1.7 to 1.',
  ])
  expect(problemsOf({ buttons: { primary: { textColor: '#1d4ed8' } } })).toEqual([
    'error all: The main button: the label (on the theme primary) #1d4ed8 on #1d4ed8 is 1 to 1 (needs 4.5).',
  ])
  const itemCard = { backgroundColor: { light: '#1f0a2e', dark: '#111111' } }
  expect(problemsOf({ screens: { cart: { itemCard } } })).toEqual([
    'error cart: The cart item card backgroundColor.light #1f0a2e is dark: the light side of the pair must be a light colour.',
  ])
  expect(problemsOf({ orderStatus: { processing: { color: '#93c5fd' }, shipped: { color: '#60a5fa' } } })).toEqual([
    'warn orders: Order statuses processing and shipped are the same colour family, so a shopper cannot tell them apart.',
    expect.stringMatching(/^warn orders: orderStatus\.processing\.color #93c5fd on its chip/),
    expect.stringMatching(/^warn orders: orderStatus\.shipped\.color #60a5fa on its chip/),
  ])
})

test('the review of a redesigned store warns about order statuses and empty states that still have the default look', () => {
  const empty = { title: 'Nothing here' }
  const designed = { cart: { empty }, wishlist: { empty }, search: { empty }, category: { empty } }
  const statuses = 'warn orders: Order status chips still use'
  const bare = 'warn orders: The empty states of orders are still'
  for (const look of [{ cards: {} }, { background: '#fff' }, { pages: { cart: { background: '#fff' } } }]) {
    expect(problemsOf({ ...look, screens: designed })).toEqual([
      expect.stringContaining(statuses),
      expect.stringContaining(bare),
    ])
  }
  const orderStatus = { shipped: { icon: 'car' } }
  expect(problemsOf({ cards: {}, orderStatus, screens: { ...designed, orders: { empty } } })).toEqual([])
})

test.each<[string, unknown]>([
  ['no settings', undefined],
  [
    'strings instead of objects',
    { buttons: 'x', orderStatus: 'x', tabBar: 'x', screens: 'x', header: 'x', pages: 'x' },
  ],
  [
    'lists instead of objects',
    { buttons: [], orderStatus: [1], tabBar: [], screens: { cart: [], login: [] }, pages: [] },
  ],
  [
    'null instead of objects',
    { buttons: { primary: null }, orderStatus: { shipped: null }, screens: { orders: null, profile: null } },
  ],
])('a design that contains %s can be summarised and reviewed', (_, design) => {
  const theme = { theme: { colors: null }, design } as never
  expect(() => [summarizeScreenLook(theme), screenLookFindings(theme)]).not.toThrow()
})

test('the assistant’s documentation lists the allowed values of each built-in page setting', () => {
  expect(describeScreenLook()).toMatchObject({
    profileTiles: { keys: { columns: 'a number 1 to 3 (whole): 2 today' } },
    authScreens: {
      keys: {
        stage: { _: 'the whole sign-in screen as a designed stage', formPosition: 'one of top, center, bottom' },
      },
    },
  })
})
