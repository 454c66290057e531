import { expect, test } from 'vitest'
import { setTypography } from '../app/typography'
import { setHeaderSearch } from '../bars/header-search'
import { setTabBar } from '../bars/tab-bar'
import { setCards } from '../cards/card-layout'

const drawn = /^[^.]+$/

test.each([
  [
    setTabBar({}, { colour: '#fff', margin: 8 }),
    /Note: The app does not draw tabBar\.colour: it has no such setting\.$/,
  ],
  [setCards({}, { radius: 'round' }), /The app does not draw cards\.radius: it must be a number 0 to 40\.$/],
  [setCards({}, { radius: 90, title: { size: 14 } }), drawn],
  [setTypography({}, { roles: { price: { size: '20', weight: 700 } } }), drawn],
  [
    setTypography({}, { roles: { price: { size: 'big' } } }),
    /typography\.roles\.price\.size: it must be a number 8 to 64/,
  ],
  [setHeaderSearch({}, { header: { glass: true }, search: { color: '#fff' } }), /does not draw search\.color: it has/],
  [setHeaderSearch({}, { header: { colour: '#fff' }, page: 'cart' }), /does not draw header\.colour: it has/],
])('the summary names settings that the app ignores (%#)', ({ summary }, told) => {
  expect(summary).toMatch(told)
})
