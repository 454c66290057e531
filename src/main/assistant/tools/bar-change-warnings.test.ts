import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { setDropBanner } from '#theme/looks/bars/drop-banner'
import { setFestiveHeader } from '#theme/looks/bars/festive-header'
import { setTabBar } from '#theme/looks/bars/tab-bar'
import { updateBottomTabs } from '#theme/operations/bottom-tabs'
import { getBarChangeWarnings } from './bar-change-warnings'

const tab = (id: string) => ({ id, type: 'screen', screen: id, label: id })
const festive = { preset: 'diwali', title: 'Happy Diwali', layout: { composition: 'center-over-art', height: 160 } }
const THEME = {
  theme: { colors: { background: '#fbf8f3' } },
  design: {
    header: { dropBanner: { text: 'Free gift', edge: 'wave' }, festive: { ...festive, subtitle: 'Lights for all' } },
  },
  navigation: { bottomTabBar: { tabs: ['home', 'search', 'cart'].map(tab), style: { activeColor: '#c22' } } },
}
const changeFestiveHeader = (change: JsonRecord) => setFestiveHeader(THEME, { ...festive, ...change })

test.each([
  [
    'reports tabs that a new list of tabs leaves out',
    setTabBar(THEME, { tabs: [tab('cart')] }),
    [/^tabs had 3 .*search/, /shows only one tab/],
  ],
  [
    'reports a tab bar without visible tabs',
    updateBottomTabs(THEME, { tabs: ['home', 'search', 'cart'].map((id) => ({ id, visible: false })) }),
    [/shows no tab/],
  ],
  [
    'reports settings lost by choosing a tab bar style by name',
    updateBottomTabs(THEME, { style: 'floating' }),
    [/so \{"activeColor":"#c22"\} is gone/],
  ],
  [
    'reports settings lost by replacing the offer banner',
    setDropBanner(THEME, { text: 'Free gift' }),
    [/so \{"edge":"wave"\} is gone/],
  ],
  [
    'reports settings lost by replacing the festive header',
    changeFestiveHeader({ layout: { composition: 'center-over-art' } }),
    [/so \{.*"height":160.*"subtitle":"Lights/],
  ],
  [
    'reports no lost settings if the new festive header is for another festival',
    changeFestiveHeader({ preset: 'holi', layout: { composition: 'split' } }),
    [],
  ],
  [
    'points out that the “sparkle” preset makes the header and home page blue',
    changeFestiveHeader({ preset: 'sparkle', layout: { composition: 'split' } }),
    [/cool blue/],
  ],
  [
    'points out that the “sparkle” preset makes the home page blue despite a green header',
    changeFestiveHeader({ preset: 'sparkle', colors: ['#d1fae5'], layout: { composition: 'split' } }),
    [/home background a cool blue/],
  ],
  ['reports no lost settings if the festive header is removed', setFestiveHeader(THEME, null), []],
  [
    'reports no lost settings if a setting of the festive header is added or changed',
    changeFestiveHeader({ subtitle: 'New', hero: true }),
    [],
  ],
])('%s', (_, { theme }, notes) => {
  expect(getBarChangeWarnings(THEME, theme)).toEqual(notes.map((note) => expect.stringMatching(note)))
})
