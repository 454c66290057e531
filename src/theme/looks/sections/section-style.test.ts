import { expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { findAnywhere } from '../../operations/places'
import { EFFECTS_SHAPE } from './section-effects'
import { checkSectionStyle, checkTextAnimation, setSectionStyle, setTextAnimation } from './section-style'

for (const style of [
  { marginTop: -80, margin: 80, radii: { topLeft: 24 }, shadow: false, width: 20 },
  { titleStyle: { fontWeight: '700', animation: { style: 'typewriter', durationMs: 2000 } } },
  { effects: null, colors: null },
]) {
  test(`accepts the section style ${JSON.stringify(style)}`, () => {
    expect(() => checkSectionStyle(style)).not.toThrow()
  })
}

for (const [style, problem] of [
  [{}, 'style must be an object of padding, paddingX,'],
  [{ foo: 1 }, /^sectionStyle\.foo is not a section setting\. Settings: padding, .*, colors\.$/],
  [{ FX: 1 }, `colors. Motion graphics go in "effects": ${EFFECTS_SHAPE}`],
  [{ padding: null }, 'sectionStyle.padding must be between 0 and 80.'],
  [{ margin: -10 }, 'sectionStyle.margin must be between 0 and 80 (use marginTop,'],
  [{ marginTop: -81 }, 'sectionStyle.marginTop must be between -80 and 80.'],
  [
    { radii: { top: 4 } },
    'sectionStyle.radii.top must be topLeft, topRight, bottomRight or bottomLeft, between 0 and 80.',
  ],
  [{ borderStyle: 'double' }, 'sectionStyle.borderStyle must be solid, dashed or dotted.'],
  [{ shadow: { offsetY: 31 } }, 'sectionStyle.shadow.offsetY must be between -30 and 30.'],
  [{ titleStyle: { fontWeight: 650 } }, 'sectionStyle.titleStyle.fontWeight must be 400 to 900.'],
  [
    { titleStyle: { animation: { style: 'none' } } },
    'sectionStyle.titleStyle.animation.style must be one of fade, slide-up, typewriter, shimmer, pulse (or "none" to remove it).',
  ],
  [{ animation: { type: 'spin' } }, 'sectionStyle.animation.type must be one of fade, slide-up, slide-left, zoom.'],
  [{ background: null }, 'sectionStyle.background must be an object.'],
  [{ effects: { strip: false } }, 'sectionStyle.effects.strip must be true, null (off) or an object. The full shape:'],
  [
    { colors: { text: '#777777', card: '#ffffff' } },
    'sectionStyle.colors.text #777777 on #ffffff is 4.5 to 1 (needs 4.5)',
  ],
  // Two problems: the heading is checked before the opacity.
  [{ opacity: 2, titleStyle: 1 }, 'sectionStyle.titleStyle must be an object of color,'],
] as const) {
  test(`rejects the section style ${JSON.stringify(style)}`, () => {
    expect(() => checkSectionStyle(style)).toThrow(problem)
  })
}

test('a new setting of a section’s style replaces the saved one whole, and the others stay', () => {
  const sectionStyle = { radius: 8, glass: 'dark', shadow: { radius: 8 }, titleStyle: { color: '#111', fontSize: 20 } }
  const theme = { screens: { cart: { slots: { top: { blocks: [{ id: 'a', data: { height: 2, sectionStyle } }] } } } } }
  const before = structuredClone(theme)
  const patch = { padding: 12, effects: null, shadow: { opacity: 1 }, titleStyle: { color: '#222' } }
  const result = setSectionStyle(theme, 'a', patch)
  const styled = { radius: 8, glass: 'dark', ...patch }
  expect(findAnywhere(result.theme, 'a').block.data).toEqual({ height: 2, sectionStyle: styled })
  expect(result.target).toEqual({ screen: 'cart', blockId: 'a', area: 'block', label: 'Section style' })
  expect(theme).toEqual(before)
  expect(() => setSectionStyle(theme, 'a', { glass: null })).toThrow('sectionStyle.glass must be light or dark.')
})

test('a new background and border colour change nothing else in the section', () => {
  const data = { text: 'New', backgroundColor: '#fde68a' }
  const theme = { screens: { home: { blocks: [{ id: 'a', type: 'AnnouncementBar', data }] } } }
  const style = { background: { type: 'color', color: '#f97316' }, borderColor: '#166534' }
  const { block } = findAnywhere(setSectionStyle(theme, 'a', style).theme, 'a')
  expect(block.data).toEqual({ ...data, sectionStyle: style })
})

test('stores only text animation settings that the app supports, and the style "none" removes the animation', () => {
  const { theme } = setTextAnimation({}, { style: 'pulse', speed: 3 })
  expect(theme.design).toEqual({ textAnimation: { style: 'pulse' } })
  const removed = setTextAnimation(theme, { style: 'none' })
  expect([removed.theme.design, removed.summary]).toEqual([{}, 'Removed the text animation'])
  expect(() => checkTextAnimation({ style: 'fade', delayMs: 2001 } as JsonRecord)).toThrow(
    'textAnimation.delayMs must be between 0 and 2000.',
  )
})
