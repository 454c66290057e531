import { expect, test } from 'vitest'
import { contrast } from '#shared/colors'
import { FONT_FAMILIES } from '#shared/designer/fonts'
import { FESTIVE_ART_NAMES } from '#shared/looks/festive-art'
import { SECTION_EFFECT_RULES } from '#shared/looks/section-effects'
import { FESTIVALS, findFestival } from './festival-guide'

for (const [text, id] of [
  ['Festival of Colours', 'holi'],
  ['Happy Holi sale', 'holi'],
  ['rakhi offers', 'raksha-bandhan'],
  ['raksha-bandhan', 'raksha-bandhan'],
  ['X-mas sale!', 'christmas'],
  ['holiday season', 'christmas'],
  ['Eid al-Fitr', 'eid'],
  ['Diwali and Black Friday', 'diwali'],
  ['Diwali big sale', 'diwali'],
  ['Chinese New Year', 'new-year'],
  ["Valentine's Day", 'valentines'],
  ['Valentine’s sale', 'valentines'],
  ['holistic care', undefined],
  ['Halloween', undefined],
  ['…', undefined],
] as const) {
  test(`finds ${id ? `the festival “${id}”` : 'no festival'} in “${text}”`, () =>
    expect(findFestival(text)?.id).toBe(id))
}

test('the festival guides use legible colours, and only effects, artwork and fonts that the store app supports', () => {
  const supported = {
    art: FESTIVE_ART_NAMES,
    frame: SECTION_EFFECT_RULES.frame.style.values,
    border: SECTION_EFFECT_RULES.border.style.values,
    particles: SECTION_EFFECT_RULES.particles.kind.values,
    placement: SECTION_EFFECT_RULES.ornaments.placement.values,
  }
  for (const { id, motifs, motion, typography, palettes } of FESTIVALS) {
    const effects = motion.find((line) => line.startsWith('section effects')) ?? ''
    const findNames = (kind: string) =>
      [...effects.matchAll(new RegExp(`${kind} ([a-z-]+)`, 'g'))].map(([, name]) => name)
    const art = [...motifs, ...motion].flatMap((line) => line.match(/\b[a-z]+\.[a-z]+\b/g) ?? [])
    for (const name of art) expect(supported.art, id).toContain(name)
    for (const kind of ['frame', 'border', 'particles', 'placement'] as const) {
      for (const name of findNames(kind)) expect(supported[kind], id).toContain(name)
    }
    for (const line of typography) {
      const [, font] = /: ([A-Z].*)$/.exec(line) ?? []
      if (font) expect(FONT_FAMILIES, id).toContain(font)
    }
    for (const { background, surface, text, muted } of palettes) {
      for (const ground of [background, surface]) {
        expect(Math.min(contrast(text, ground) ?? 0, contrast(muted, ground) ?? 0), id).toBeGreaterThan(4.5)
      }
    }
  }
})
