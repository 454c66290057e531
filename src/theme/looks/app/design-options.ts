import { FONT_FAMILIES } from '#shared/designer/fonts'
import { BACKGROUND_RULES } from '#shared/looks/background'
import { FESTIVE_ART_NAMES } from '#shared/looks/festive-art'
import { SECTION_EFFECT_RULES } from '#shared/looks/section-effects'
import { TAB_BAR_RULES } from '#shared/looks/tab-bar'
import { SEARCH_BAR_RULES } from '#shared/looks/top-bar'
import type { JsonRecord } from '#shared/records'
import { LIMITS } from '../rules/limits'
import { LAYOUT_TYPES } from '../sections/layout'

const { border, strip, frame, particles, ornaments } = SECTION_EFFECT_RULES

/** Visual effects that every section can have, described for the assistant. */
export const BLOCK_EFFECT_DESCRIPTIONS = {
  how: 'set_section_style { effects } on ANY block on any page: live motion graphics drawn over the block (Reduce Motion holds them still). See the motion-design skill, section 3b, for which block gets what.',
  border: {
    styles: border.style.values,
    note: 'beam: a short comet of light running round the edge; trail: a slow comet with a long glowing tail (the premium light-trail look); glow: a breathing halo; pulse: the edge colour beats',
  },
  strip: {
    edges: strip.edge.values,
    note: 'a light streak gliding along the edge from start to end, then resting',
  },
  frame: {
    styles: frame.style.values,
    motions: frame.motion.values,
    note: "lights: string lights round the block, chasing; mughal: a Taj Mahal style arch with a dome, jali and gold border; ornate: gold filigree corners; deco: art-deco corners. Drawn to the block's exact size and animated (motion trail: a light runs along the frame, glow: it breathes, shimmer: corner glints). Give the block padding (paddingTop ~40 for mughal)",
  },
  behind:
    'true draws particles, sparkles and shine BEHIND the content (a living banner or panel background); frames, borders, strips and ornaments stay in front',
  shine: 'a light sweep across the block every few seconds',
  sparkles: 'twinkling four-point stars',
  particles: { kinds: particles.kind.values },
  ornaments: {
    art: FESTIVE_ART_NAMES,
    placements: ornaments.placement.values,
    motions: ornaments.motion.values,
  },
  float: 'the block bobs gently',
} satisfies JsonRecord

/** Returns the options and limits of app-wide appearance settings, for the assistant to read before it changes any. */
export function describeOptions() {
  return {
    fonts: FONT_FAMILIES,
    limits: { ...LIMITS },
    background: {
      types: BACKGROUND_RULES.type.values,
      mediaMustBe: 'https; video up to 15 MB and 30 s, GIF/WebP 8 MB, image 5 MB; give a poster for video and GIF',
    },
    tabBar: {
      styles: TAB_BAR_RULES.style.values,
      positions: TAB_BAR_RULES.position.values,
      tabTypes: ['screen', 'custom', 'product', 'category'],
    },
    search: {
      styles: SEARCH_BAR_RULES.style.values,
      voiceIcon:
        'an animated mic drawing only; it does not listen (tapping it opens search). placement: inside (in the bar) or beside (its own round button next to the bar)',
    },
    layoutNodes: LAYOUT_TYPES,
    blockEffects: BLOCK_EFFECT_DESCRIPTIONS,
    glass:
      'Glass is real Liquid Glass on iOS 26 and newer; older iPhones and Android fall back to a blur, then to a translucent colour. Always choose colours that read well on both.',
    needsNewBuild:
      'Designs using these show in apps built with Tessaly 2.0 (app code 17.0.0 or newer); an older build ignores them and keeps its current look.',
  }
}
