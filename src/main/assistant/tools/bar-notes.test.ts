import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { setDropBanner } from '#theme/looks/bars/drop-banner'
import { setFestiveHeader } from '#theme/looks/bars/festive-header'
import { setTabBar } from '#theme/looks/bars/tab-bar'
import { updateBottomTabs } from '#theme/operations/bottom-tabs'
import { getBarNotes } from './bar-notes'

const tab = (id: string) => ({ id, type: 'screen', screen: id, label: id })
const festive = { preset: 'diwali', title: 'Happy Diwali', layout: { composition: 'center-over-art', height: 160 } }
const THEME = {
  theme: { colors: { background: '#fbf8f3' } },
  design: {
    header: { dropBanner: { text: 'Free gift', edge: 'wave' }, festive: { ...festive, subtitle: 'Lights for all' } },
  },
  navigation: { bottomTabBar: { tabs: ['home', 'search', 'cart'].map(tab), style: { activeColor: '#c22' } } },
}
const band = (change: JsonRecord) => setFestiveHeader(THEME, { ...festive, ...change })

test.each([
  ['tabs', setTabBar(THEME, { tabs: [tab('cart')] }), [/^tabs had 3 .*search/, /shows only one tab/]],
  [
    'hidden tabs',
    updateBottomTabs(THEME, { tabs: ['home', 'search', 'cart'].map((id) => ({ id, visible: false })) }),
    [/shows no tab/],
  ],
  ['a style by its name', updateBottomTabs(THEME, { style: 'floating' }), [/lost \{"activeColor":"#c22"\}/]],
  ['an offer banner', setDropBanner(THEME, { text: 'Free gift' }), [/lost \{"edge":"wave"\}/]],
  ['a band', band({ layout: { composition: 'center-over-art' } }), [/lost \{.*"height":160.*"subtitle":"Lights/]],
  ['another festival', band({ preset: 'holi', layout: { composition: 'split' } }), []],
  ['a blue band', band({ preset: 'sparkle', layout: { composition: 'split' } }), [/cool blue/]],
  [
    'a green band on a blue page',
    band({ preset: 'sparkle', colors: ['#d1fae5'], layout: { composition: 'split' } }),
    [/home background a cool blue/],
  ],
  ['no band', setFestiveHeader(THEME, null), []],
  ['one more setting', band({ subtitle: 'New', hero: true }), []],
])('tells the assistant about side effects of %s', (_, { theme }, notes) => {
  expect(getBarNotes(THEME, theme)).toEqual(notes.map((note) => expect.stringMatching(note)))
})
