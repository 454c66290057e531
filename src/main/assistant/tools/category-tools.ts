import { z } from 'zod'
import { CATEGORY_NAV_RULE, NAV_COLOR_KEYS } from '#shared/looks/category-nav'
import { summarizeGroupRule } from '#shared/looks/describe'
import { scopeOf, setCategoryNav } from '#theme/looks/category-selector/category-nav'
import { NAV_PRESETS } from '#theme/looks/category-selector/category-nav-design'
import { describeCategoryNav, summarizeCategoryNav } from '#theme/looks/category-selector/category-nav-report'
import { rememberBefore } from '#theme/looks/category-selector/nav-before-change'
import { INLINE_TYPES, placeCategoryBlock } from '#theme/looks/slots/category-blocks'
import { INLINE_LIMITS } from '#theme/looks/slots/inline-placement'
import { loadTheme } from '../design/saved-theme'
import { catalogItemIdField, designTool, settingsField, storeTool } from './agent-tool'

const PRESET_NAMES = Object.keys(NAV_PRESETS)
const describeKeys = (...names: string[]) => summarizeGroupRule(CATEGORY_NAV_RULE, ...names)

const SET_CATEGORY_NAV_DESCRIPTION = [
  "Redesign the category selector (the row or grid of categories on the Categories tab, on one category's page between sibling categories, and the home CategoryGrid section).",
  'scope: global (every page, design.categoryNav) or one of home, categories, category (that page only, merged over global key by key).',
  `patch is merged into what is saved; null clears a key. preset (${PRESET_NAMES.join(' | ')}) starts that scope from a ready look and then applies patch. clear: true removes the scope's design. enabled: false keeps that page on the old selector.`,
  `Keys: ${describeKeys('enabled', 'style', 'shape', 'size', 'gap', 'indicator')}, showImages, showLabels, showAll, ${describeKeys('sticky', 'position')} (sidebar only 700+ wide), ${describeKeys('columns')} (grid), ${describeKeys('sidebarWidth', 'animation')}, colors {${NAV_COLOR_KEYS.join(', ')}}.`,
  "Every value is checked like the app; colours must read (labels 4.5:1, indicator 3:1) and match the page's mode (no dark strip on a light page): otherwise nothing is saved. A change that leaves the selector looking the same is refused.",
  'Pick the style by catalog size and pictures (shop-redesign skill). Checkout is locked.',
].join(' ')

const { minAfter, maxAfter, minEvery, maxEvery, minMax, maxMax, defaultMax } = INLINE_LIMITS

const PLACE_CATEGORY_BLOCK_DESCRIPTION = [
  'Put a banner, countdown, offer strip, words or a custom section BETWEEN the product rows of the category pages: without categoryId on every category page (and the Categories tab), with categoryId on that one category only.',
  `A new block is a type (${INLINE_TYPES.join(', ')}) and data (checked like add_block); or give the blockId of a block already on that list.`,
  `inline { afterProducts ${minAfter}-${maxAfter} } shows it once after that many products (moved to the end of the row), { every ${minEvery}-${maxEvery}, max ${minMax}-${maxMax} (default ${defaultMax}) } repeats it; inline null moves an existing block back above the products.`,
  'Offers, codes, prices and end dates come ONLY from the merchant: ask them, then pass merchantWords: true (never invent an offer; a countdown needs their real end date; banners need real pictures, e.g. from create_poster).',
].join(' ')

export const categoryNavTools = [
  storeTool({
    name: 'get_category_nav',
    description:
      'The category selector as saved (app-wide and per page), what each page draws (resolved with the style defaults, or the old selector), saved values the app drops, the blocks placed between category products, the presets and every key with its range.',
    input: {},
    run: async ({ id, name }) => ({
      store: name,
      ...summarizeCategoryNav(await loadTheme(id)),
      options: describeCategoryNav(),
    }),
  }),
  storeTool({
    name: 'set_category_nav',
    description: SET_CATEGORY_NAV_DESCRIPTION,
    input: {
      scope: z.string().optional().describe('global (default), home, categories or category'),
      patch: settingsField.optional().describe('Keys to change; null clears one'),
      preset: z
        .string()
        .optional()
        .describe(`A ready look to start from: ${PRESET_NAMES.join(', ')}`),
      clear: z.boolean().optional().describe('true: remove the design of this scope'),
    },
    settings: { patch: CATEGORY_NAV_RULE },
    run: ({ id }, change, { applyDesign }) => {
      const scope = scopeOf(change.scope)
      return applyDesign(id, (theme) => {
        const result = setCategoryNav(theme, change)
        rememberBefore(id, theme, scope)
        return result
      })
    },
  }),
  designTool({
    name: 'place_category_block',
    description: PLACE_CATEGORY_BLOCK_DESCRIPTION,
    input: {
      categoryId: catalogItemIdField
        .optional()
        .describe('A category id (get_catalog): only that category. Leave out for every category page.'),
      blockId: z.string().optional().describe('An existing block on that list to place'),
      type: z.string().optional(),
      data: settingsField.optional(),
      inline: z
        .looseObject({
          afterProducts: z.number().optional(),
          every: z.number().optional(),
          max: z.number().optional(),
        })
        .nullable()
        .describe('{ afterProducts } or { every, max }; null: back above the products'),
      merchantWords: z
        .boolean()
        .optional()
        .describe("true: the block's words (offer, code, date) are the merchant's own from this conversation"),
    },
    run: (theme, change) => placeCategoryBlock(theme, change),
  }),
]
