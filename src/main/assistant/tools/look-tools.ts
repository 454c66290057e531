import { z } from 'zod'
import { SCOPE_COLOR_KEYS, setBackground, setPageColors, setPagePadding } from '../looks/app/backgrounds'
import { EFFECTS_SHAPE } from '../looks/sections/section-effects'
import { setSectionStyle, setTextAnimation } from '../looks/sections/section-style'
import { designTool, settingsField } from './agent-tool'

const STYLE_GUIDE = [
  'Style ANY block on any page with these settings (all optional): padding, paddingX, paddingY, paddingTop, paddingRight, paddingBottom, paddingLeft 0-80; margin 0-80; marginX, marginY, marginTop, marginRight, marginBottom, marginLeft -80 to 80 (a negative margin pulls the section over its neighbour); radius 0-80 or radii {topLeft, topRight, bottomRight, bottomLeft}; borderWidth, borderTopWidth, borderBottomWidth 0-8, borderColor, borderStyle solid|dashed|dotted; shadow true or {color, opacity 0-1, radius 0-40, offsetX and offsetY -30 to 30}; opacity 0-1; minHeight 0-600; width 20-100 (percent) with alignSelf start|center|end; aspectRatio 0.4-4; rotate -20 to 20 degrees; scale 0.8-1.2; glass light|dark (a real glass panel behind the content).',
  "titleStyle {color, fontSize 10-48, fontWeight 400-900, textAlign, letterSpacing, textTransform, animation {style, durationMs, delayMs}} is for the block's own heading. animation {type fade|slide-up|slide-left|zoom, durationMs 100-1500, delayMs 0-1500} brings the section in.",
  "effects are motion graphics drawn round the block (null removes them): border is a light on the edge (beam a short comet, about 4200 ms a round; trail a slow comet with a long tail, about 7000 ms; glow a breathing halo; pulse a beating colour), strip a streak gliding along the top or bottom, frame string lights, a palace arch (mughal), filigree (ornate) or art-deco corners with gold as the first colour, shine a sweep of light, sparkles twinkling stars, particles drifting embers, confetti, petals, snow, light spots or stars, ornaments hanging or floating festive drawings (the names of the festive header's art), float a gentle bob; behind true moves particles, sparkles and shine behind the content.",
  EFFECTS_SHAPE,
  "For frames: the frame is drawn to the block's exact size; give the block padding 12 to 24 (and paddingTop about 40 for mughal) so the frame never sits on the content. Use effects with taste (motion-design skill, 'Motion round blocks'): the hero banner and one offer block get the richest, product grids at most a subtle shine or border, never more than 3 animated blocks on screen at once, colours from the theme.",
  `colors is the section's own palette (null removes it): ${SCOPE_COLOR_KEYS.join(', ')}; every word, border, card and button inside the section reads it instead of the app theme.`,
  'Use set_background with {blockId} for its background. Keep panels subtle (see the shop-redesign skill).',
].join(' ')

/** The look of the app, of a page and of a section, beyond plain colours. */
export const lookTools = [
  designTool({
    name: 'set_background',
    description:
      "Set a background: the whole app (scope 'app'), one page ({page}) or one section ({blockId}). Types: color, gradient (angle, stops), image, gif, video (https only; give a poster for video and GIF). Optional overlayColor and overlayOpacity, and syncColor.",
    input: {
      scope: z.union([z.literal('app'), z.object({ page: z.string() }), z.object({ blockId: z.string() })]),
      background: settingsField,
    },
    run: (theme, { scope, background }) => setBackground(theme, { scope, background }),
  }),
  designTool({
    name: 'set_page_colors',
    description: `One page's own colours (design.pages.<page>.colors): ${SCOPE_COLOR_KEYS.join(', ')}. Every block and part of that page reads them instead of the app theme (text, muted words, borders, cards, buttons and accents), so a page can have a different palette from the rest of the app. Pages as set_page_padding (checkout is locked). Words must read on the page's card or background colour. null removes them. For one section use set_section_style colors.`,
    input: { page: z.string(), colors: settingsField.nullable() },
    run: (theme, { page, colors }) => setPageColors(theme, page, colors),
  }),
  designTool({
    name: 'set_page_padding',
    description:
      'Space around the content of one page (design.pages.<page>.padding, 0-32 points): pages home, categories, category, search, productDetails, cart, wishlist, profile, orders, orderDetail, login, register, contactUs, aboutCompany, custom (checkout is locked). null removes it.',
    input: { page: z.string(), padding: z.number().nullable() },
    run: (theme, { page, padding }) => setPagePadding(theme, page, padding),
  }),
  designTool({
    name: 'set_section_style',
    description: STYLE_GUIDE,
    input: { blockId: z.string(), style: settingsField },
    run: (theme, { blockId, style }) => setSectionStyle(theme, blockId, style),
  }),
  designTool({
    name: 'set_text_animation',
    description:
      'Animate the section titles across the app: style fade|slide-up|typewriter|shimmer|pulse (or "none" to remove), durationMs 100-2000, delayMs 0-2000. A TextBlock can have its own data.textAnimation via update_block.',
    input: { animation: settingsField },
    run: (theme, { animation }) => setTextAnimation(theme, animation),
  }),
]
