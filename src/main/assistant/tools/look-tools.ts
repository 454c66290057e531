import { z } from 'zod'
import { BACKGROUND_RULE } from '#shared/looks/background'
import { PAGE_PADDING_VALUE_RULE, SCOPE_COLOR_KEYS } from '#shared/looks/page'
import { setAppTheme } from '#theme/looks/app/app-theme'
import { setBackground, setPageColors, setPagePadding } from '#theme/looks/app/backgrounds'
import { describeOptions } from '#theme/looks/app/design-options'
import { BLOCK_PAGES } from '#theme/operations/theme-keys'
import { agentTool, designTool, settingsField, storeIdField } from './agent-tool'

const THEME_GUIDE = [
  "Change the app's whole colour mode in one call, e.g. dark or light mode: colours {background, text, card, muted, border, primary, accent}.",
  'background and text are required. It also colours the top bar, tab bar and product cards, which set_colors leaves alone where they have colours of their own, and sweeps every surface still in the old mode (on by default): app and page backgrounds on every page, per-page top bars, the search bar, the legacy tab bar colour, the page-header text that drives the status bar, the offer drop banner, the festive band colours, section panels, block backgrounds and unreadable headings on every page and category page.',
  "Its summary lists what it flipped. Pictures and videos are not judged: check them with review_design and see_preview. Use this for any 'make it dark / light / change the colour scheme' request.",
].join(' ')

export const lookTools = [
  agentTool({
    name: 'get_design_options',
    description:
      'What the app 2.0 design can do and its limits: fonts, tab bar styles, background types, layout nodes and how glass falls back. Call this before using the set_* design tools.',
    input: { storeId: storeIdField },
    run: () => describeOptions(),
  }),
  designTool({
    name: 'set_app_theme',
    description: THEME_GUIDE,
    input: {
      colors: z
        .record(z.string(), z.string())
        .describe(
          "Also success (the cart's Checkout button, with white text; otherwise the old colour stays), danger and notification.",
        ),
      sweep: z.boolean().optional().describe('false: only the theme colours, top bar, tabs and cards (default true)'),
    },
    run: (theme, { colors, sweep }) => setAppTheme(theme, { colors, sweep }),
  }),
  designTool({
    name: 'set_background',
    description:
      "Set a background: the whole app (scope 'app'), one page ({page}) or one section ({blockId}). Types: color, gradient (angle, stops), image, gif, video (https only; give a poster for video and GIF). Optional overlayColor and overlayOpacity, and syncColor.",
    input: {
      scope: z.union([z.literal('app'), z.object({ page: z.string() }), z.object({ blockId: z.string() })]),
      background: settingsField.describe(
        'type with color, with colors (2 or more) and angle for a gradient, or with uri for an image, gif or video. To remove a picture, set type color with the colour of the app or the page.',
      ),
    },
    settings: { background: BACKGROUND_RULE },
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
    description: `Space around the content of one page (design.pages.<page>.padding, ${PAGE_PADDING_VALUE_RULE.min}-${PAGE_PADDING_VALUE_RULE.max} points): pages ${BLOCK_PAGES.join(', ')} (checkout is locked). null removes it.`,
    input: { page: z.string(), padding: z.number().nullable() },
    run: (theme, { page, padding }) => setPagePadding(theme, page, padding),
  }),
]
