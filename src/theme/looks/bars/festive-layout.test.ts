/*
 * Pins how a festive band's layout is judged: how many characters its headline may have, which
 * settings are refused and in what words, and when a composition counts as repeated. `band` and
 * `split` build the bands passed to `checkFestiveLayout`, with null as the previous band wherever
 * repetition is not under test. The last test goes through `festiveLayoutFindings`, which reports
 * on a saved theme instead of throwing.
 */
import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { checkFestiveLayout, festiveLayoutFindings, festiveTitleRoom } from './festive-layout'

/**
 * The banner-strip rows differ in the countdown's position: at the end, its default place, it
 * takes 112 points off the line and leaves 18 characters, while beside the text it takes none and
 * leaves 29. `constructor` is a key that objects inherit, so the own-key lookup misses it and
 * text-left's room of 24 applies.
 */
const ROOM: [string, JsonRecord | undefined, boolean, number][] = [
  ['text-left', undefined, false, 24],
  ['center-over-art', undefined, false, 30],
  ['split', undefined, false, 22],
  ['full-art', undefined, false, 26],
  ['ribbon', undefined, false, 24],
  ['text-left', { textWidth: 100, title: { size: 20 } }, false, 68],
  ['banner-strip', undefined, true, 18],
  ['banner-strip', { countdown: { position: 'with-text' } }, true, 29],
  ['constructor', undefined, false, 24],
]
test.each(ROOM)(
  'the festive header “%s” with the layout %j and countdown %s fits a headline of %i characters',
  (name, layout, countdown, room) => {
    expect(festiveTitleRoom(name, layout, countdown)).toBe(room)
  },
)

const band = (layout: unknown, rest: JsonRecord = {}) => ({ preset: 'diwali', tone: 'dark', layout, ...rest })
const split = (settings: JsonRecord) => band({ composition: 'split', ...settings })

/**
 * Title settings such as font and weight get past `partProblem`, which looks at show, size and
 * color, and are caught by the closing check of the whole layout. The headline row has 25
 * characters against text-left's 24, so it fails by one.
 */
const REFUSED: [JsonRecord, string][] = [
  [band('split'), 'festive.layout must be an object { composition: text-left|text-right|center-stack|'],
  [split({ shadow: 1 }), 'festive.layout has no setting shadow. Settings: composition, textAlign, textWidth,'],
  [band({}), 'festive.layout.composition is required, one of: text-left (headline left, art right (the default every'],
  [split({ textAlign: null }), 'festive.layout.textAlign must be left, center or right.'],
  [split({ height: 79 }), 'festive.layout.height (the band) must be between 80 and 320 points.'],
  [split({ title: { font: 'Lato' } }), 'festive.layout.title has no setting font. Settings: show, size, weight, case,'],
  [split({ kicker: { size: 17 } }), 'festive.layout.kicker.size must be between 8 and 16 points.'],
  [split({ title: { color: 'white' } }), 'festive.layout.title.color must be #rrggbb.'],
  [
    split({ title: { color: '#222' } }),
    'festive.layout.title.color #222 is dark on a dark festive scene: it would not read. Give a light',
  ],
  [{ ...split({ title: { color: '#ffffff' } }), tone: 'light' }, '#ffffff is light on a light festive scene'],
  [split({ title: { weight: 350 } }), 'festive.layout.title.weight must be one of 400, 500, 600, 700, 800, 900.'],
  [split({ countdown: { position: 'left' } }), 'festive.layout.countdown.position must be one of with-text, top-left,'],
  [
    band({ composition: 'text-left' }, { title: 'A headline of 25 letters.' }),
    'does not fit text-left (about 24 characters at this size). Pick a composition with more room (text-right, center-stack, split, center-over-art), a smaller',
  ],
]
test.each(REFUSED)('rejects the layout of the festive header %j', (festive, message) => {
  expect(() => checkFestiveLayout(festive, null)).toThrow(message)
})

test('accepts a festive headline of any length if it is hidden', () => {
  // The hidden title ends the headline check before anything is measured; shown, 40 characters
  // would exceed the ribbon's 24.
  const layout = { composition: 'ribbon', title: { show: false } }
  expect(checkFestiveLayout(band(layout, { title: 'x'.repeat(40) }), null)).toEqual({ layout, notes: [] })
})

test('accepts a mid-tone headline colour on light and dark festive scenes', () => {
  // This grey has a luma of about 0.47 (119 / 255), inside the overlap of the two limits: at most
  // 0.55 on a light scene, at least 0.45 on a dark one.
  const layout = { composition: 'ribbon', title: { color: '#777777', weight: 700 } }
  for (const tone of ['light', 'dark']) {
    expect(checkFestiveLayout(band(layout, { tone }), null)).toEqual({ layout, notes: [] })
  }
})

test('a festive header for a new festival or headline can’t reuse the previous header’s composition', () => {
  const layout = { composition: 'center-stack' }
  const error =
    'The store\'s festive band already uses the "center-stack" composition. Pick a different one that suits this festival and headline: text-right, center-over-art, split, banner-strip, full-art, ribbon.'
  // The second previous band names no composition, so its centred text counts as center-stack.
  for (const previous of [{ layout }, { layout: { textAlign: 'center' } }]) {
    expect(() => checkFestiveLayout(band(layout), { preset: 'holi', ...previous })).toThrow(error)
    expect(() => checkFestiveLayout(band(layout), { preset: 'diwali', title: 'Sale', ...previous })).toThrow(error)
  }
  // Headlines are trimmed before they are compared, so "Sale " is still the same band and may keep
  // its composition.
  expect(() =>
    checkFestiveLayout(band(layout, { title: 'Sale ' }), { preset: 'diwali', title: 'Sale', layout }),
  ).not.toThrow()
})

test('the design review warns about a festive header without a chosen composition', () => {
  const countFindings = (festive: unknown) => festiveLayoutFindings({ design: { header: { festive } } }).length
  expect([{}, { layout: null }, { layout: {} }].map(countFindings)).toEqual([1, 1, 1])
  // A band with `hero: false` is not on the home page, and any string counts as a chosen
  // composition here, even an unknown name.
  expect([null, 'on', { hero: false }, { layout: { composition: 'any' } }].map(countFindings)).toEqual([0, 0, 0, 0])
})
