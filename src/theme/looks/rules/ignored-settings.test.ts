import { expect, test } from 'vitest'
import { setTypography } from '../app/typography'
import { setHeaderSearch } from '../bars/header-search'
import { setTabBar } from '../bars/tab-bar'
import { setCards } from '../cards/card-layout'

const withoutNote = /^[^.]+$/

test.each([
  [
    'names an unknown tab bar setting',
    setTabBar({}, { colour: '#fff', margin: 8 }),
    /Note: The app does not draw tabBar\.colour: it has no such setting\.$/,
  ],
  [
    'names a card radius that is not a number',
    setCards({}, { radius: 'round' }),
    /The app does not draw cards\.radius: it must be a number 0 to 40\.$/,
  ],
  [
    'doesn’t list a number out of range as ignored, since the app clamps it',
    setCards({}, { radius: 90, title: { size: 14 } }),
    withoutNote,
  ],
  [
    'doesn’t list a numeric string as ignored, since the app converts it',
    setTypography({}, { roles: { price: { size: '20', weight: 700 } } }),
    withoutNote,
  ],
  [
    'names a text size that is not a number',
    setTypography({}, { roles: { price: { size: 'big' } } }),
    /typography\.roles\.price\.size: it must be a number 8 to 64/,
  ],
  [
    'names an unknown search bar setting',
    setHeaderSearch({}, { header: { glass: true }, search: { color: '#fff' } }),
    /does not draw search\.color: it has/,
  ],
  [
    "names an unknown setting of a page's own top bar",
    setHeaderSearch({}, { header: { colour: '#fff' }, page: 'cart' }),
    /does not draw header\.colour: it has/,
  ],
])('the summary of a change %s', (_, { summary }, expected) => {
  expect(summary).toMatch(expected)
})
