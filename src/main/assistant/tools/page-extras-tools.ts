import { z } from 'zod'
import { DesignError } from '#shared/design-error'
import { APP_LANGUAGES } from '#shared/languages'
import { summarizeGroupRule } from '#shared/looks/describe'
import { obj, type Rule } from '#shared/looks/rules'
import {
  SPONSOR_BANNER_RULES,
  SPONSOR_CREATIVE_RULES,
  SPONSOR_FREQUENCY_RULES,
  SPONSOR_TAG_RULES,
} from '#shared/looks/sponsor-banner'
import { type JsonRecord, listOrEmpty, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { COPY_LIMITS, getCopyKeys, setCopy } from '#theme/looks/built-in-pages/app-texts'
import { describePageExtras } from '#theme/looks/built-in-pages/extras-report'
import { setPageHide } from '#theme/looks/built-in-pages/hidden-elements'
import { describeScreenLook } from '#theme/looks/built-in-pages/look-reports'
import { PAGE_ELEMENTS, PAGE_SLOTS } from '#theme/looks/built-in-pages/pages'
import { describeCardLook } from '#theme/looks/cards/card-reports'
import { describeCategoryNav } from '#theme/looks/category-selector/category-nav-report'
import { describeProductPage } from '#theme/looks/product/manual'
import { checkBlockPatch } from '#theme/looks/rules/saved-data'
import { DROP_SCREENS } from '#theme/looks/rules/tap-action'
import { describeSponsor, SPONSOR_PAGES } from '#theme/looks/sections/sponsor-banner'
import { SLOT_ACTIONS, setPageSlot } from '#theme/looks/slots/page-slots'
import { addBlock, newBlockData } from '#theme/operations/blocks'
import { loadTheme } from '../design/saved-theme'
import { agentTool, categoryIdField, designTool, settingsField, storeIdField, storeTool } from './agent-tool'
import { madePicture } from './made-pictures'

const describeSponsorKeys = (...keys: (keyof typeof SPONSOR_BANNER_RULES)[]) =>
  summarizeGroupRule(obj<Rule>(SPONSOR_BANNER_RULES), ...keys)

const SPONSOR_GUIDE = [
  "Add a paid placement for ANOTHER brand (a SponsorBanner). It always shows a visible Sponsored tag with the sponsor's name, which cannot be turned off. Use it ONLY with the sponsor's real details from the merchant: the sponsor's name, their creative (an https image or video link they gave or attached; upload_attachment for a file) or their exact words, the link it opens and the dates; never invent a sponsor, a creative, an offer or terms, and never use a picture you made with create_poster as a sponsor's creative. If anything is missing, ask the merchant for it first. merchantProvided must be true (you confirm the merchant gave these details).",
  `data: ${describeSponsorKeys('sponsor', 'campaignId')}, creative {${summarizeGroupRule(obj<Rule>(SPONSOR_CREATIVE_RULES))}}, ${describeSponsorKeys('title', 'subtitle', 'cta', 'textColor', 'align', 'height', 'radius', 'marginHorizontal', 'marginVertical')}, tag {${summarizeGroupRule(obj<Rule>(SPONSOR_TAG_RULES))}},`,
  `action {type product|category, id}, {type screen, screen ${DROP_SCREENS.join('|')}} or {type url, url (https)}, startAt and endAt (dates with a time zone), pages (only show on: ${SPONSOR_PAGES.join(', ')}), frequency {${summarizeGroupRule(obj<Rule>(SPONSOR_FREQUENCY_RULES))}}.`,
  'Place it with page (+ position or categoryId) as a page block, or with page + slot (+ inline for betweenProducts) in a slot. Checkout never shows a sponsor.',
].join(' ')

const inlineField = z
  .looseObject({ every: z.int().optional(), max: z.int().optional(), afterProducts: z.int().optional() })
  .optional()

/** Accepts additional fields: `setPageSlot` uses the `id` of a saved block, and rejects unknown fields. */
const slotBlock = z.looseObject({
  type: z.string(),
  data: settingsField.optional(),
  startAt: z.string().optional().describe('Show from this date (with a time zone, e.g. 2026-11-01T00:00:00+05:30)'),
  endAt: z.string().optional().describe('Show until this date (with a time zone)'),
  inline: inlineField.describe('betweenProducts (search) only'),
})

/** Tools for parts of a page that aren't sections: slots, the app's texts, hidden elements and sponsor banners. */
export const pageExtrasTools = [
  agentTool({
    name: 'get_page_options',
    description:
      "The documented lists for page extras: each page's named slots (and its sections for before:/after: slots), the built-in elements each page can hide and the ones it cannot (with why), and the rules for app text; productPage (every set_product_page key with its range and default, the section ids and what the quick view ignores), categoryNav (every set_category_nav key with its range and default, the presets and the inline placement rules of place_category_block), screenLook (every key and range of the nine screen-look tools and the set_tab_bar surface) and cardLook (every key and range of set_card_look, set_category_grid and set_tab_bar keepOnPages). Read it before set_page_slot, set_page_hide or set_product_page when unsure; only these names exist.",
    input: {},
    // Returned as a string, since other values are cut after 30,000 characters, which would drop the last lists.
    run: () =>
      JSON.stringify({
        ...describePageExtras(),
        productPage: describeProductPage(),
        categoryNav: describeCategoryNav(),
        screenLook: describeScreenLook(),
        cardLook: describeCardLook(),
      }),
  }),
  designTool({
    name: 'set_page_slot',
    description: `Put blocks at a named place INSIDE a page that is not built from blocks (between its own built-in parts): ${listNamesByPage(PAGE_SLOTS)}. productDetails and orderDetail also take before:<section> / after:<section> (sections in get_page_options), e.g. after:price. action add (append, or at position), replace (the slot's whole list), remove (blockIds), clear. Each block is {type (from list_block_types, or LayoutBlock with data.root), data (checked like add_block), startAt?, endAt? (a schedule: dates with a time zone)}; in the search page's betweenProducts slot also inline { every 1-50, max 1-20 } (repeat every N products, at most M times; default every 6, 3 times) or { afterProducts 1-500 } (once). At most 20 blocks per slot. Home, categories and category pages have no slots: their blocks go anywhere with add_block. Checkout is locked. A sponsor banner goes in with add_sponsor_banner (slot option).`,
    input: {
      page: z.string(),
      slot: z.string(),
      action: z.enum(SLOT_ACTIONS),
      blocks: z.array(slotBlock).optional(),
      blockIds: z.array(z.string()).optional(),
      position: z.int().optional(),
    },
    run: (theme, change) => setPageSlot(theme, change),
  }),
  storeTool({
    name: 'get_copy_keys',
    description:
      "The app's own texts (every button, title, label and message drawn in the app), as keys with their English text, any override already set (override), and keys that cannot change (locked). search matches the key or the English text (e.g. 'add to cart', 'empty'); prefix narrows to a group (cart., product., orders., auth., common.…). Use it to find the key before set_copy.",
    input: { search: z.string().optional(), prefix: z.string().optional(), limit: z.int().optional() },
    run: async ({ id }, request) => {
      const theme = await loadTheme(id)
      return { appLanguage: theme.meta?.appLanguage || 'en', ...getCopyKeys(theme, request) }
    },
  }),
  designTool({
    name: 'set_copy',
    description: `Reword ANY text the app draws, app-wide, by its key from get_copy_keys (design.copy): entries { "<key>": "text" } for every language, { "<key>": { ${APP_LANGUAGES.join(', ')}, default } } with a text per language, or { "<key>": null } to restore the app's own text. Up to ${COPY_LIMITS.maxLength} characters; keep the {{placeholders}} the English text has (get_copy_keys shows them). It wins over the Designer's labels. checkout.* and payment.* keys and the Sponsored disclosure (blocks.sponsored) cannot change, and the checkout, payment and order confirmation screens always keep the app's text. The reply says what the app will show in its language.`,
    input: { entries: z.record(z.string(), z.union([z.string(), z.record(z.string(), z.string()), z.null()])) },
    run: (theme, { entries }) => setCopy(theme, entries),
  }),
  designTool({
    name: 'set_page_hide',
    description: `Hide (hidden true) or show again (hidden false) built-in elements of a page (screens.<page>.hide). Only these ids exist: ${listNamesByPage(PAGE_ELEMENTS)}. Buying controls (add to cart, buy now, the variation picker, cart totals, the checkout button), delete account and Sign in with Apple can never be hidden, and checkout is locked. Blocks are hidden with update_block visible false instead.`,
    input: { page: z.string(), ids: z.array(z.string()).min(1), hidden: z.boolean() },
    run: (theme, change) => setPageHide(theme, change),
  }),
  agentTool({
    name: 'add_sponsor_banner',
    description: SPONSOR_GUIDE,
    input: {
      storeId: storeIdField,
      merchantProvided: z
        .literal(true)
        .describe("true: the merchant gave you this sponsor's name, creative and terms in this conversation"),
      data: settingsField,
      page: z.string(),
      slot: z.string().optional(),
      position: z.int().optional(),
      categoryId: categoryIdField,
      inline: inlineField,
    },
    run: async ({ storeId, merchantProvided: _, ...request }, { resolveStore, applyDesign }) => {
      const { id } = await resolveStore(storeId)
      checkSponsor(id, request)
      return applyDesign(id, (theme) => {
        const { summary, ...result } = placeSponsor(theme, request)
        const trackingNote =
          'Clicks, impressions and closes are counted as sponsor_click, sponsor_impression and sponsor_dismiss'
        return { ...result, summary: `${summary}: ${describeSponsor(request.data)}. ${trackingNote}` }
      })
    },
  }),
]

interface SponsorRequest {
  data: JsonRecord
  page: string
  slot?: string
  position?: number
  categoryId?: string | number
  inline?: JsonRecord
}

/** Throws if a sponsor banner can't be right, for example if the assistant drew its image. */
function checkSponsor(storeId: string, { data, page }: SponsorRequest): void {
  const { uri, poster } = recordOrEmpty(data.creative)
  if ([uri, poster].some((url) => madePicture(storeId, stringOrEmpty(url))?.source === 'ai')) {
    throw new DesignError(
      "That creative is a picture you made, not the sponsor's. A sponsor banner shows the sponsor's own creative: ask the merchant for it (a link, or a file to attach).",
    )
  }
  if (stringOrEmpty(data.sponsor).trim() === '') {
    throw new DesignError(
      "Give data.sponsor: the sponsor's real name, as the merchant gave it (it is shown in the Sponsored tag). Ask the merchant if you do not have it.",
    )
  }
  const pages = listOrEmpty(data.pages)
  if (Array.isArray(data.pages) && !pages.includes(page)) {
    throw new DesignError(
      `data.pages (${pages.join(', ')}) does not include ${page}, where you are placing it, so the app would never show it there. Add ${page} to pages or leave pages out.`,
    )
  }
}

function placeSponsor(theme: StoreTheme, request: SponsorRequest): DesignResult {
  const { data, page, slot, position, categoryId, inline } = request
  const type = 'SponsorBanner'
  if (slot !== undefined) {
    if (categoryId !== undefined) throw new DesignError('categoryId is for a block on one category page, not a slot.')
    const blocks = [{ type, data, ...(inline && { inline }) }]
    return setPageSlot(theme, { page, slot, action: 'add', position, blocks }, { allowSponsor: true })
  }
  if (inline) {
    throw new DesignError(
      'inline is only for the search page\'s betweenProducts slot: pass slot "betweenProducts" with page search.',
    )
  }
  const block = newBlockData(type, data)
  checkBlockPatch(type, block.data)
  return addBlock(theme, { ...block, position, page, categoryId })
}

function listNamesByPage(table: Readonly<Record<string, readonly string[]>>): string {
  return Object.entries(table)
    .map(([page, names]) => `${page}: ${names.join(', ')}`)
    .join('; ')
}
