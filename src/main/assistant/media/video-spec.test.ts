import { expect, test } from 'vitest'
import { DesignError } from '#shared/design-error'
import { checkVideoSpec } from './video-spec'

const REQUEST = { headline: 'Fresh beans', bg: '#1A1A2E', text: '#ffffff', accent: '#f59e0b' }

test('fills in the default settings of a video banner, and keeps its duration between 3 and 10 seconds', () => {
  expect(checkVideoSpec({ ...REQUEST, headline: ' Fresh\n  beans ' }, 1)).toEqual({
    headline: 'Fresh beans',
    subtitle: '',
    colors: { bg: '#1A1A2E', text: '#ffffff', accent: '#f59e0b' },
    seconds: 6,
    style: 'photo-right',
  })
  const secondsOf = (seconds: number) => checkVideoSpec({ ...REQUEST, seconds }, 1).seconds
  expect([2.4, 6.5, 12, Number.NaN].map(secondsOf)).toEqual([3, 7, 10, 6])
  const styleOf = (style: string) => checkVideoSpec({ ...REQUEST, style }, 4).style
  expect(['photo-left', 'PHOTO-LEFT', 'left'].map(styleOf)).toEqual(['photo-left', 'photo-right', 'photo-right'])
})

test.each([
  ['an empty headline', { headline: ' \n' }, 1, "The video needs a headline (the merchant's own words)."],
  [
    'a headline that is too long',
    { headline: 'a'.repeat(41) },
    1,
    'The headline is 41 characters; keep it to 40 or fewer.',
  ],
  [
    'a subtitle that is too long',
    { subtitle: 'a'.repeat(71) },
    1,
    'The subtitle is 71 characters; keep it to 70 or fewer.',
  ],
  [
    'an emoji in the headline',
    { headline: 'Sale 🎉', subtitle: '🎁' },
    1,
    'The headline has an emoji (🎉); use words only.',
  ],
  ['a short hex colour', { accent: '#fff' }, 0, 'accent must be a colour like #1a1a2e.'],
  ['no photos', {}, 0, "Give 1 to 4 photos of the shop's own products."],
  ['too many photos', {}, 5, "Give 1 to 4 photos of the shop's own products."],
])('rejects a video with %s', (_name, change, photos, reason) => {
  expect(() => checkVideoSpec({ ...REQUEST, ...change }, photos)).toThrow(new DesignError(reason))
})
