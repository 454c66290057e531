import { FONT_FAMILIES } from '../designer/fonts'
import { BACKGROUND_FORM_RULE } from './background'
import { bool, boolOnByDefault, col, en, https, int, json, num, obj, type Rule, tcol } from './rules'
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
  size: num(44, 120, { tool: 'tile size', form: 'The size of each image' }),
  gap: num(4, 24),
  radius: num(0, 40),
  speed: en(['slow', 'normal', 'fast']),
  opacity: num(0.2, 1),
  twinkle: boolOnByDefault({ tool: 'tiles fade in and out (default true)', form: 'The images fade in and out' }),
  categoryId: {
    ...json({
      tool: 'a category id from get_catalog (only its products)',
      form: '',
    }),
    control: { t: 'category' } as const,
  },
})

export const SIGN_IN_HERO_RULE = obj<Rule>({
  kind: en(['media', 'wall'], {
    tool: "media (default): one picture, GIF or video from uri; wall: the shop's own product pictures as small tiles in tilted rows gliding for ever and fading in and out (no uri needed)",
    form: 'Media: one image, GIF or video. Image wall: scrolling rows of your product images.',
  }),
  wall: PRODUCT_WALL_RULE,
  uri: https({
    tool: 'a picture, GIF/WebP or a short muted .mp4 (create_poster, list_media, the shop photos)',
    form: 'Link to an image, GIF or short silent video',
  }),
  type: en(['image', 'video']),
  position: en(['top', 'behind'], 'top: a band above the form; behind: full screen under it, darkened'),
  height: num(120, 520),
  fit: en(['cover', 'contain']),
  radius: num(0, 40),
  fade: boolOnByDefault({
    tool: 'the band melts into the page (default true)',
    form: 'The bottom of the image fades into the page',
  }),
  overlayColor: col(),
  overlayOpacity: num(0, 1),
})

/** Allowed settings for a sign-in screen with a hero image, a panel for the form, and large text. */
export const STAGE_RULE = obj<Rule>(
  {
    background: {
      ...json({
        tool: 'a page background { type color|gradient|image|gif|video, color, gradient { angle, stops [{ color, at }] }, uri (https), poster, fit cover|contain|fill, overlayColor, overlayOpacity 0-1 }',
        form: 'A background for this screen only',
      }),
      control: BACKGROUND_FORM_RULE,
    },
    hero: SIGN_IN_HERO_RULE,
    formPosition: en(['top', 'center', 'bottom']),
    panel: obj<Rule>({
      style: en(['none', 'card', 'glass', 'sheet'], {
        tool: 'card: a rounded panel; glass: frosted over the background; sheet: a bottom sheet edge to edge; none: effects only',
        form: 'Card: a panel with rounded corners. Glass: a frosted panel. Sheet: a panel across the bottom of the screen. None: no panel.',
      }),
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
      color: tcol({
        tool: 'kept readable on what is behind it',
        form: 'Choose a colour that’s easy to read on the background',
      }),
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
    effects: {
      ...json({
        tool: 'motion graphics on the panel, exactly as set_section_style effects',
        form: 'Animated decorations, such as sparkles. Ask your assistant what’s available.',
      }),
      example: { sparkles: { count: 8 } },
    },
  },
  {
    tool: 'the whole sign-in screen as a designed stage',
    form: 'A full-screen background with a panel and large text',
  },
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
    apple: en(['black', 'white', 'whiteOutline', 'auto'], {
      tool: "Sign in with Apple: black, white, whiteOutline or auto (follows the theme); Apple's own button, never hidden",
      form: 'Apple provides this button, so you can only choose its colour',
    }),
  }),
  stage: STAGE_RULE,
})
/** The names of all settings for a sign-in screen. */
export const AUTH_KEYS = Object.keys(AUTH_RULE.keys)
