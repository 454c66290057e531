import { FONT_FAMILIES } from '../designer/fonts'
import { bool, col, en, https, int, json, num, obj, type Rule, tcol } from './rules'
import { FONT_WEIGHT_RULE, TEXT_ANIMATIONS } from './text'

const font = {
  ...en(FONT_FAMILIES),
  doc: `a font the app has (get_design_options fonts: ${FONT_FAMILIES.join(', ')})`,
  brief: '(get_design_options)',
}

/** Allowed settings for a continuously scrolling wall of product images. */
export const PRODUCT_WALL_RULE = obj<Rule>({
  rows: int(2, 6),
  tilt: num(-25, 25, 'degrees'),
  size: num(44, 120, 'tile size'),
  gap: num(4, 24),
  radius: num(0, 40),
  speed: en(['slow', 'normal', 'fast']),
  opacity: num(0.2, 1),
  twinkle: bool('tiles fade in and out (default true)'),
  categoryId: json('a category id from get_catalog (only its products)'),
})

export const SIGN_IN_HERO_RULE = obj<Rule>({
  kind: en(
    ['media', 'wall'],
    "media (default): one picture, GIF or video from uri; wall: the shop's own product pictures as small tiles in tilted rows gliding for ever and fading in and out (no uri needed)",
  ),
  wall: PRODUCT_WALL_RULE,
  uri: https('a picture, GIF/WebP or a short muted .mp4 (create_poster, list_media, the shop photos)'),
  type: en(['image', 'video']),
  position: en(['top', 'behind'], 'top: a band above the form; behind: full screen under it, darkened'),
  height: num(120, 520),
  fit: en(['cover', 'contain']),
  radius: num(0, 40),
  fade: bool('the band melts into the page (default true)'),
  overlayColor: col(),
  overlayOpacity: num(0, 1),
})

/** Allowed settings for a sign-in screen with a hero image, a panel for the form, and large text. */
export const STAGE_RULE = obj<Rule>(
  {
    background: json(
      'a page background { type color|gradient|image|gif|video, color, gradient { angle, stops [{ color, at }] }, uri (https), poster, fit cover|contain|fill, overlayColor, overlayOpacity 0-1 }',
    ),
    hero: SIGN_IN_HERO_RULE,
    formPosition: en(['top', 'center', 'bottom']),
    panel: obj<Rule>({
      style: en(
        ['none', 'card', 'glass', 'sheet'],
        'card: a rounded panel; glass: frosted over the background; sheet: a bottom sheet edge to edge; none: effects only',
      ),
      backgroundColor: tcol(),
      borderColor: tcol(),
      radius: num(0, 40),
      padding: num(12, 36),
      borderWidth: num(0, 3),
      shadow: bool(),
      marginX: num(0, 32),
      glassTone: en(['light', 'dark']),
    }),
    heading: obj<Rule>({
      color: tcol('kept readable on what is behind it'),
      size: num(18, 56),
      weight: FONT_WEIGHT_RULE,
      font,
      letterSpacing: num(-1, 6),
      animation: en(TEXT_ANIMATIONS),
    }),
    subtitle: obj<Rule>({ color: tcol(), size: num(12, 22), weight: FONT_WEIGHT_RULE, font }),
    inputs: obj<Rule>({
      style: en(['filled', 'outline', 'underline', 'glass']),
      backgroundColor: tcol(),
      borderColor: tcol(),
      textColor: tcol(),
      placeholderColor: tcol(),
      height: num(40, 64),
      radius: num(0, 28),
      borderWidth: num(0, 3),
    }),
    effects: json('motion graphics on the panel, exactly as set_section_style effects'),
  },
  'the whole sign-in screen as a designed stage',
)

/** Allowed settings for the login and registration screens. `stage` replaces their plain layout with a designed one. */
export const AUTH_RULE = obj<Rule>({
  logo: obj<Rule>({ width: num(40, 320), height: num(24, 160), align: en(['left', 'center', 'right']) }),
  align: en(['left', 'center'], 'the heading and form'),
  headingSize: num(18, 40),
  inputRadius: num(0, 28),
  buttonRadius: num(0, 32),
  social: obj<Rule>({
    style: en(['filled', 'outline']),
    radius: num(0, 32),
    apple: en(
      ['black', 'white', 'whiteOutline', 'auto'],
      "Sign in with Apple: black, white, whiteOutline or auto (follows the theme); Apple's own button, never hidden",
    ),
  }),
  stage: STAGE_RULE,
})
/** The names of all settings for a sign-in screen. */
export const AUTH_KEYS = Object.keys(AUTH_RULE.keys)
