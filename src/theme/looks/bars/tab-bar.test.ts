import { expect, test } from 'vitest'
import { filterRecords, type JsonRecord, recordOrEmpty } from '#shared/records'
import { setTabBar } from './tab-bar'

const withTab = (settings: JsonRecord) => ({ tabs: [{ id: 'a' }, settings] })

const REFUSED: [JsonRecord, string][] = [
  [{}, 'patch must be an object of tab bar settings.'],
  [{ style: 'round' }, 'tabBar.style must be one of classic, floating, glass, native.'],
  [{ style: 'native', glassTint: 'red' }, 'tabBar.glassTint is not a colour.'],
  [{ selectedTint: 'both' }, 'tabBar.selectedTint must be same or accent.'],
  [{ blurEffect: 'thick', radius: 99 }, 'tabBar.blurEffect must be one of none, systemDefault, extraLight, light,'],
  [{ activeColor: '#f00', radius: 99 }, 'tabBar.radius'],
  [{ tabs: null }, 'tabBar.tabs must be a list.'],
  [{ tabs: Array(6).fill(null) }, 'A tab bar can have at most 5 tabs.'],
  [{ tabs: [null] }, 'tabBar.tabs[0] must be an object.'],
  [
    withTab({ activeIconImageUrl: 'http://a.example/b.png' }),
    'tabBar.tabs[1].activeIconImageUrl must be an https URL.',
  ],
  [withTab({ sfSymbol: 'bag..fill' }), 'tabBar.tabs[1].sfSymbol must be an SF Symbol name such as "bag.fill".'],
  [withTab({ sfSymbolActive: 'x'.repeat(61) }), 'tabBar.tabs[1].sfSymbolActive must be an SF Symbol'],
  [withTab({ badge: 'Fresh' }), 'tabBar.tabs[1].badge must be a short word of at most 4 characters, such as "New".'],
  [withTab({ badge: '  ' }), 'tabBar.tabs[1].badge must be a short word'],
  [{ keepOnPages: ['checkout'] }, 'tabBar.keepOnPages: checkout is locked'],
]
test.each(REFUSED)('rejects the tab bar settings %j', (patch, message) => {
  expect(() => setTabBar({}, patch)).toThrow(message)
})

test('changing the tab bar removes settings that the patch sets to null, and turns on a disabled tab bar', () => {
  const tabs = [{ id: 'home', label: 'Home' }]
  const saved = {
    style: 'glass',
    activeColor: '#b91c1c',
    radius: 8,
    keepOnPages: ['cart'],
    margin: { x: 4, y: 4 },
    tabs,
  }
  const navigation = { bottomTabBar: { enabled: false, style: 'old' }, stackHeader: {} }
  const patch = {
    activeColor: null,
    radius: null,
    keepOnPages: null,
    margin: { x: 8 },
    shadow: { color: null, opacity: 0.2 },
  }
  const { theme, target } = setTabBar({ design: { tabBar: saved }, navigation }, patch)
  expect(theme.design?.tabBar).toEqual({ style: 'glass', margin: { x: 8, y: 4 }, tabs, shadow: { opacity: 0.2 } })
  expect(theme.navigation).toEqual({ bottomTabBar: { enabled: true, style: 'old' }, stackHeader: {} })
  expect(target).toEqual({ screen: 'home', area: 'tabs', label: 'Bottom tabs' })
})

test('changing one setting of the tab bar neither adds nor removes others', () => {
  const saved = { position: 'floating', glassTint: '#b91c1c', minimizeBehavior: 'never', tabs: [{ id: 'home' }] }
  const patch = { style: 'native', backgroundColor: '#ffffff', minimizeOnScroll: true, activeColor: '#b91c1c' }
  expect(setTabBar({ design: { tabBar: saved } }, patch).theme.design?.tabBar).toEqual({ ...saved, ...patch })
})

test('a new tab colour isn’t checked against a background that the same patch removes', () => {
  const theme = { theme: { colors: { background: '#ffffff' } }, design: { tabBar: { backgroundColor: '#fde68a' } } }
  expect(() => setTabBar(theme, { activeColor: '#d97706' })).toThrow('The selected tab')
  expect(() => setTabBar(theme, { activeColor: '#d97706', backgroundColor: null })).not.toThrow()
})

test('setting an empty tab list saves the five default tabs if the store has no saved tabs', () => {
  const tabsAfter = (patch: JsonRecord, navigation?: JsonRecord) =>
    filterRecords(recordOrEmpty(setTabBar({ navigation }, patch).theme.design?.tabBar).tabs).map(({ id }) => id)
  expect(tabsAfter({ tabs: [] })).toEqual(['home', 'categories', 'search', 'cart', 'account'])
  expect(tabsAfter({ tabs: [] }, { bottomTabBar: { tabs: [{ id: 'old' }] } })).toEqual([])
  expect(tabsAfter(withTab({ id: 'b', badge: ' Sale ' }))).toEqual(['a', 'b'])
})

test('new tab bar colours also replace or remove those in navigation.bottomTabBar, which take priority in the app', () => {
  const style = { activeColor: '#111111', backgroundColor: '#eeeeee', borderColor: '#dddddd', inactiveColor: '#666666' }
  const backgroundColor = { light: '#ffffff', dark: '#000000' }
  const patch = { activeColor: '#b91c1c', inactiveColor: null, backgroundColor }
  const { theme } = setTabBar({ navigation: { bottomTabBar: { style } } }, patch)
  expect(theme.navigation?.bottomTabBar).toMatchObject({ style: { activeColor: '#b91c1c', borderColor: '#dddddd' } })
  expect(theme.navigation).not.toHaveProperty('bottomTabBar.style.backgroundColor')
  expect(theme.navigation).not.toHaveProperty('bottomTabBar.style.inactiveColor')
})
