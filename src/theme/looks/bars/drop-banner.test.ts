import { expect, test } from 'vitest'
import { checkDropBanner, setDropBanner } from './drop-banner'

const createText = (length: number) => 'x'.repeat(length)

const ACCEPTED: [string, object][] = [
  ['a long scrolling text', { text: createText(140), marquee: { speed: 'fast' } }],
  ['no text while it is off', { text: undefined, enabled: false }],
  ['one appearance per session', { repeatEveryMs: 0 }],
  ['repeated appearances', { repeatEveryMs: 15_000, speed: 120 }],
  ['a numeric font weight', { fontWeight: 700 }],
  ['an icon name', { icon: 'gift' }],
  ['a link to the product with id 0', { action: { type: 'product', id: 0 } }],
  ['no link', { action: null }],
]
test.each(ACCEPTED)('accepts a drop banner with %s', (_, settings) => {
  expect(() => checkDropBanner({ text: 'Sale', ...settings })).not.toThrow()
})

const TEXT_ERROR = "header.dropBanner.text must be the merchant's own words, 1 to"
const REFUSED: [object, string][] = [
  [{ text: createText(61) }, `${TEXT_ERROR} 60 characters (140 with marquee). Never invent an offer.`],
  [{ text: `${createText(59)}  ` }, `${TEXT_ERROR} 60`],
  [{ text: '  ' }, `${TEXT_ERROR} 60`],
  [{ text: createText(141), marquee: true }, `${TEXT_ERROR} 140 characters. Never invent an offer.`],
  [{ label: 1, constructor: 2 }, 'header.dropBanner has no setting label, constructor. Settings: enabled, text,'],
  [{ enabled: null }, 'header.dropBanner.enabled must be true or false (false turns it off).'],
  [{ visibleMs: 1_999 }, 'header.dropBanner.visibleMs must be between 2000 and 15000 ms.'],
  [{ repeatEveryMs: 14_999 }, 'header.dropBanner.repeatEveryMs must be 0 (once per app session) or between'],
  [{ speed: 100 }, 'header.dropBanner.speed (how fast it opens and closes) must be slow, normal, fast or 120 to'],
  [{ marquee: { speed: 201 } }, 'header.dropBanner.marquee.speed must be slow, normal, fast or 10 to 200 px'],
  [{ marquee: { pace: 1 } }, 'header.dropBanner.marquee must be true, false or { speed }.'],
  [{ gradient: { colors: ['#fff'] } }, 'header.dropBanner.gradient must be { colors: 2 to 4 colours, direction:'],
  [{ letterSpacing: -2 }, 'header.dropBanner.letterSpacing must be between -1 and 4.'],
  [{ fontWeight: 350 }, 'header.dropBanner.fontWeight must be one of 400, 500, 600, 700, 800, 900.'],
  [{ icon: 'bell' }, 'header.dropBanner.icon must be one of flash, gift, pricetag,'],
  [{ icon: { name: 'gift', label: 'x' } }, 'header.dropBanner.icon has no setting label (name, size, color,'],
  [{ shadow: { opacity: 2 } }, 'header.dropBanner.shadow.opacity must be between 0 and 1.'],
  [{ action: { type: 'product', id: ' ' } }, 'header.dropBanner.action must be { type: category|product, id }'],
  [{ action: { type: 'screen', screen: 'Checkout' } }, 'header.dropBanner.action must be'],
  [{ action: { type: 'url', url: 'http://a.example' } }, 'header.dropBanner.action must be'],
]
test.each(REFUSED)('rejects the drop banner settings %j', (settings, message) => {
  expect(() => checkDropBanner({ text: 'Sale', ...settings })).toThrow(message)
})

test('a new drop banner replaces the old one entirely, and null or enabled: false removes it', () => {
  const header = { height: 50, dropBanner: { text: 'Old', edge: 'zigzag' } }
  const { theme, summary } = setDropBanner({ design: { header } }, { text: ' Free gift ', icon: 'gift' })
  expect(theme.design).toEqual({ header: { height: 50, dropBanner: { text: 'Free gift', icon: 'gift' } } })
  expect(summary).toBe('Set the offer drop banner on the home page')
  for (const off of [null, { enabled: false }])
    expect(setDropBanner(theme, off).theme.design?.header).toEqual({ height: 50 })
  expect(setDropBanner({}, null).theme).toEqual({ design: {} })
})
