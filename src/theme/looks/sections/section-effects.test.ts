import { expect, test } from 'vitest'
import { checkEffects, EFFECTS_SHAPE } from './section-effects'

for (const effects of [
  null,
  {},
  { strip: true, shine: true, sparkles: null, float: {}, border: null, behind: false },
  { border: { style: 'beam', color: '#fff', durationMs: 1500 } },
  { particles: { kind: 'snow', count: 20 } },
  { ornaments: { art: 'diwali.toran' } },
  { ornaments: { art: ['diwali.lantern:#EF4444', 'holi.petal'], opacity: 0.3 } },
]) {
  test(`accepts the section effects ${JSON.stringify(effects)}`, () => {
    expect(() => checkEffects(effects)).not.toThrow()
  })
}

for (const [effects, problem] of [
  [[], 'fx must be an object of border, strip,'],
  [{ glow: true }, 'fx.glow is not an effect. Effects: border, strip,'],
  [{ border: true }, 'fx.border.style must be beam, trail, glow, pulse.'],
  [{ border: { style: 'beam', colors: [] } }, 'fx.border.colors must be 1 to 4 colours.'],
  [{ border: { style: 'beam', durationMs: 1499 } }, 'fx.border.durationMs must be between 1500 and 12000.'],
  [{ strip: false }, 'fx.strip must be true, null (off) or an object.'],
  [{ frame: { style: 'deco', glow: 1 } }, 'fx.frame.glow must be true or false.'],
  [{ shine: { color: ['#fff', '#000'] } }, 'fx.shine.color must be 1 to 1 colours.'],
  [{ particles: {} }, 'fx.particles.kind must be embers, confetti, petals, snow, bokeh, stars.'],
  [{ ornaments: {} }, 'fx.ornaments.art must be 1 to 4 built-in drawings (holi.pichkari,'],
  [{ ornaments: { art: 'diwali.lantern:#fff' } }, 'fx.ornaments.art must be'],
  // Two problems: `behind` is checked before `shine`.
  [{ shine: 1, behind: 1 }, 'fx.behind must be true or false.'],
] as const) {
  test(`rejects the section effects ${JSON.stringify(effects)} and describes the expected format`, () => {
    expect(() => checkEffects(effects, 'fx')).toThrow(problem)
    expect(() => checkEffects(effects, 'fx')).toThrow(` The full shape: ${EFFECTS_SHAPE}`)
  })
}
