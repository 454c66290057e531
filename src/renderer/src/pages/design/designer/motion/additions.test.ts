import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { additions, fileName } from './additions'
import { addAnimation, patchIcon, removeIcon } from './festive-band'

const withBand = (festive: JsonRecord, design: JsonRecord) => ({ header: { festive }, ...design })
const summarize = (design: JsonRecord) =>
  additions(design).map(({ group, label, detail, url, about }) => [
    group,
    label.key,
    detail || fileName(url ?? ''),
    about,
  ])

test('lists each animation, picture and video with a name for the merchant and one for the assistant', () => {
  const icons = [
    { lottie: ' EMBERS:#FF8A1F ', art: 'holi.cloud' },
    {},
    null,
    { lottie: 'https://a.example/b.json' },
    { art: 'holi.splash:#ec4899' },
    { image: 'https://a.example/100%25/star%20on%20a%20very%20long%20way%20home.png?v=1' },
    { glyph: '🎈' },
  ]
  const band = { preset: 'holi', title: 'Happy Holi', icons, backgroundVideo: 'https://a.example/50%.mp4' }
  const background = { type: 'image', uri: 'https://a.example/clip.MP4?v=2' }
  expect(summarize(withBand(band, { background }))).toEqual([
    ['header', 'Festive top bar', 'Happy Holi · holi', 'the festive top bar'],
    ['animation', 'Embers', '', 'icon 1 of the festive top bar'],
    ['animation', 'Animation file', '', 'icon 4 of the festive top bar'],
    ['picture', 'Drawing', 'holi · splash', 'icon 5 of the festive top bar'],
    ['picture', 'Picture', ' on a very long way home.png', 'icon 6 of the festive top bar'],
    ['picture', 'Picture', '', 'icon 7 of the festive top bar'],
    ['video', 'Header video', '50%.mp4', 'the video behind the festive top bar'],
    ['video', 'App background video', 'clip.MP4', 'the background of the app'],
  ])
  expect(summarize(withBand({ ...band, preset: '' }, { background: { type: 'color', uri: background.uri } }))).toEqual(
    [],
  )
})

test('changing, adding or removing an icon of the festive top bar keeps the others, including those without settings', () => {
  const band = { preset: 'holi', burst: true, icons: [{ glyph: '🎈' }, null, { lottie: 'snow', x: 1 }] }
  const [balloon, emptyIcon, snow] = [{ glyph: '🎈' }, {}, { lottie: 'snow', x: 1 }]
  expect(patchIcon(band, 2, { size: 20 })).toEqual({ ...band, icons: [balloon, emptyIcon, { ...snow, size: 20 }] })
  expect(removeIcon(band, 0)).toEqual({ ...band, icons: [emptyIcon, snow] })
  expect(removeIcon({ preset: 'holi', icons: [snow] }, 0)).toEqual({ preset: 'holi' })
  expect(addAnimation(band, 'glow')).toEqual({
    ...band,
    icons: [balloon, emptyIcon, snow, { lottie: 'glow:#ffb347', x: 0.8, y: 0.5, size: 100, motion: 'none' }],
  })
  expect(addAnimation({ ...band, icons: Array(12).fill(snow) }, 'glow')).toBe(null)
})
