import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { checkSponsorData, describeSponsor, TAG_OFF } from './sponsor-banner'

const uri = 'https://brand.example/banner.png'
const banner = { sponsor: 'Acme', creative: { uri }, height: 160, radius: 12, frequency: { dismissible: true } }

for (const change of [
  {},
  { creative: { type: 'video', uri, poster: uri, backgroundColor: ' rgba(0, 0, 0, 50%) ' } },
  { subtitle: 'x'.repeat(140), textAnimation: 'anything' },
  { action: null },
  { action: { type: 'link', url: 'HTTPS://brand.example' } },
  { action: { type: 'product', id: 0 } },
  { startAt: '2026-11-01T00:00:00+05:30', endAt: Date.UTC(2026, 10, 2) },
  { frequency: { maxPerDay: 2.5 } },
] as JsonRecord[]) {
  test(`accepts a sponsor banner with ${JSON.stringify(change)}`, () => {
    expect(() => checkSponsorData({ ...banner, ...change })).not.toThrow()
  })
}

for (const [change, problem] of [
  [{ link: 1 }, 'SponsorBanner has no setting link. Settings: campaignId, sponsor, creative,'],
  [{ title: null }, 'SponsorBanner.title must be text of 1 to 80 characters.'],
  [{ subtitle: '   ' }, 'SponsorBanner.subtitle must be text of 1 to 140 characters.'],
  [{ height: 59 }, 'SponsorBanner.height must be between 60 and 480.'],
  [{ creative: { uri: '' } }, "SponsorBanner.creative.uri must be the sponsor's own image at an https address"],
  [{ creative: { type: 'video' } }, "SponsorBanner.creative.uri must be the sponsor's own video at"],
  [{ creative: { type: 'gradient', uri: null } }, 'SponsorBanner.creative.uri is only for'],
  [{ creative: { uri, colors: ['#fff'] } }, 'SponsorBanner.creative.colors must be 2 to 4 colours.'],
  [{ tag: false }, TAG_OFF],
  [{ tag: { hidden: true } }, `${TAG_OFF} (no setting hidden)`],
  [{ action: { type: 'product', id: ' ' } }, 'SponsorBanner.action must be { type: product|category, id }'],
  [{ action: { type: 'screen', screen: 'Checkout' } }, 'SponsorBanner.action must be'],
  [{ startAt: 5, endAt: 5 }, 'SponsorBanner.endAt must be after startAt.'],
  [{ endAt: 'soon' }, 'SponsorBanner.endAt must be a date with a time zone'],
  [{ pages: [] }, 'SponsorBanner.pages must be a list of pages (leave it out for every page it is placed on): home,'],
  [
    { pages: ['home', 'checkout'] },
    'SponsorBanner.pages has checkout, which a sponsor cannot target (checkout never shows a sponsor). Pages: home,',
  ],
  [{ pages: ['toString'] }, 'SponsorBanner.pages has toString, which a sponsor cannot target. Pages: home,'],
  [{ frequency: { maxPerDay: 1001 } }, 'SponsorBanner.frequency.maxPerDay must be between 1 and 1000.'],
  // If there are two problems, the first rule determines which is reported.
  [{ align: 'top', tag: null }, 'SponsorBanner.align must be one of left, center, right.'],
] as [JsonRecord, string][]) {
  test(`rejects a sponsor banner with ${JSON.stringify(change)}: ${problem}`, () => {
    expect(() => checkSponsorData({ ...banner, ...change })).toThrow(problem)
  })
}

test('rejects a sponsor banner without an image unless it has a title', () => {
  const withoutImage = { ...banner, creative: undefined }
  expect(() => checkSponsorData(withoutImage)).toThrow('A gradient SponsorBanner needs')
  expect(() => checkSponsorData({ ...withoutImage, title: 'Fresh coffee' })).not.toThrow()
})

test('describes a sponsor banner with its tag, end date and pages', () => {
  expect(describeSponsor({ sponsor: 'Acme', title: 'Hi' })).toBe(
    'a gradient sponsor banner for Acme, tagged "Sponsored · Acme" (top-left)',
  )
  const tag = { text: 'Ad', position: 'bottom-right' }
  expect(describeSponsor({ ...banner, tag, endAt: 5, pages: ['home', 'cart'] })).toBe(
    'a image sponsor banner for Acme, tagged "Ad · Acme" (bottom-right), until 5, only on home, cart',
  )
})
