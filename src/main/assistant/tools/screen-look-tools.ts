/*
 * Defines the tools with which the agent restyles the built-in screens: buttons, order statuses,
 * loading placeholders, profile tiles, sign-in, cart, order cards and empty states. Each entry
 * joins a description for the model, the input fields and a setter from the theme code that does
 * the actual change. Much of the description text is generated from the shared look rules when the
 * module loads, so the limits told to the model follow those rules. The empty-state tool is wired
 * up separately, because its setter must know which pictures were made for the store in question.
 */
import { z } from 'zod'
import { BACKGROUND_RULES } from '#shared/looks/background'
import { BUTTON_RULE, BUTTONS_RULE } from '#shared/looks/buttons'
import {
  CART_DEALS_RULE,
  CART_LOOK,
  CART_RECOMMENDATIONS_RULE,
  CART_SECTIONS_RULE,
  CART_WISHLIST_RULE,
  ITEM_CARD_RULE,
} from '#shared/looks/cart'
import { summarizeGroupRule } from '#shared/looks/describe'
import { EMPTY_PAGES, EMPTY_RULE } from '#shared/looks/empty-state'
import { SKELETON_RULE } from '#shared/looks/loading'
import { COMMON_STATUSES, MAX_ORDER_STATUSES, ORDER_CARD_RULE, STATUS_ONE } from '#shared/looks/orders'
import { PROFILE_TILES, TILES_RULE } from '#shared/looks/profile'
import { AUTH_RULE, PRODUCT_WALL_RULE, SIGN_IN_HERO_RULE, STAGE_RULE } from '#shared/looks/sign-in'
import { setButtons } from '#theme/looks/app/buttons'
import { setSkeleton } from '#theme/looks/app/loading'
import { setCartItemCard, setCartSections } from '#theme/looks/built-in-pages/cart'
import { setEmptyState } from '#theme/looks/built-in-pages/empty-state'
import { setOrderCard, setOrderStatusLook } from '#theme/looks/built-in-pages/orders'
import { setProfileTiles } from '#theme/looks/built-in-pages/profile'
import { setAuthScreens } from '#theme/looks/built-in-pages/sign-in'
import { designTool, settingsField, storeTool } from './agent-tool'
import { madePicture } from './made-pictures'

/**
 * The keys described for both the deals and the recommended rail; the wishlist rail names just
 * show and title. The list is inferred as string[], so the compiler doesn't compare these names
 * with the rules, and a misspelt or renamed key has to be noticed by hand.
 */
const RAIL_KEYS = ['show', 'title', 'source', 'limit']

/**
 * Shared by the descriptions of tools that take colours, so the model reads the same accepted
 * forms everywhere. It is text for the model and checks nothing: a change here does not change
 * which colours the setters accept.
 */
const COLOURS = 'Colours: #hex, rgba(), transparent, or { light, dark } (picked by the theme tone).'

const clearField = z.boolean().optional().describe("true: back to the app's own look")
/**
 * Both fields are optional, so a call with neither passes the schema and is left to the setter to
 * refuse. set_buttons with {} answers that patch must be given, or clear: true. When both are
 * sent, clear wins and the patch is not saved.
 */
const changeFields = { patch: settingsField.optional().describe('Keys to change; null clears one'), clear: clearField }
/**
 * Builds the same two fields, but with the key guide in the description of `patch`. The new patch
 * must come after the spread, otherwise the general one would replace it; `clear` is carried over
 * unchanged. This leaves the tool description for general advice and puts the long list of keys
 * next to the field it belongs to.
 */
const fieldsFor = (keys: string) => ({
  ...changeFields,
  patch: settingsField.optional().describe(`Keys to change; null clears one. ${keys}`),
})

/**
 * The tool description for the sign-in screens. The key names passed to summarizeGroupRule choose
 * what is described, so a new key of AUTH_RULE stays unknown to the model until it is named here
 * or in AUTH_KEYS_GUIDE. Ranges and choices come from the rule, while the remarks in brackets are
 * written by hand and must be kept in step with it.
 */
const AUTH_GUIDE = [
  `The Login and Register screens (design.screens.login / register): ${summarizeGroupRule(AUTH_RULE, 'logo', 'align', 'headingSize', 'inputRadius', 'buttonRadius', 'social')} (align moves the heading and form; apple is the Sign in with Apple button, auto follows the theme).`,
  COLOURS,
  'Text stays readable automatically; check the result with see_preview page login.',
  "page login (default; register follows it key by key) or register (its own keys over login's).",
  "The buttons' colours are set_buttons. Sign in with Apple is never hidden. null clears; clear: true resets that page.",
].join(' ')

/**
 * Describes the nested part of the sign-in patch: stage, hero and the form around them. The hero
 * rule is summarised in two pieces so that the handwritten explanation of `position` can stand
 * between them, and the bracket opened after `hero` closes after the second piece. The background
 * types are joined from BACKGROUND_RULES, so a type added there appears without an edit here.
 */
const AUTH_KEYS_GUIDE = [
  `stage: the WHOLE screen redesigned like a campaign page: background, full-screen, as set_background (type ${BACKGROUND_RULES.type.values.join('|')}).`,
  `hero { kind media (default) or wall (the shop's own product pictures as small tiles in tilted rows that glide for ever and fade in and out, a lively catalogue wall: wall { ${summarizeGroupRule(PRODUCT_WALL_RULE)} }, twinkle true by default); uri, for media, an https picture, GIF or short muted video (the shop's own photos, create_poster or list_media); ${summarizeGroupRule(SIGN_IN_HERO_RULE, 'type')}; position top (a band above the form that melts into the page) or behind (full screen under the form, darkened); ${summarizeGroupRule(SIGN_IN_HERO_RULE, 'height', 'fit', 'radius', 'fade', 'overlayColor', 'overlayOpacity')} }; fade, the band melting into the page, is true by default.`,
  `${summarizeGroupRule(STAGE_RULE, 'formPosition', 'panel', 'heading', 'subtitle', 'inputs')}, effects (motion graphics on the panel, as set_section_style effects). A card panel is rounded, glass is frosted over the background, sheet is a bottom sheet edge to edge, none shows effects only.`,
].join(' ')

/**
 * The tool description for the cart sections. As sections are on by default, switching one off is
 * what gets saved: { offers: false } is stored as just that flag, and clear: true removes it
 * again, which leaves an empty design. The guide also sends the model to other tools for the rest
 * of the cart, so a renamed tool has to be renamed here too.
 */
const CART_GUIDE = [
  "The cart's selling sections (design.screens.cart.sections), every one ON unless switched off.",
  "offers true|false: the store's discount offers panel; offerProgress true|false: how far the cart is from the next offer, above it.",
  COLOURS,
  "For the rest of the Cart screen, use set_header_search page 'cart' (top bar), set_page_colors, set_background, set_cart_item_card (item rows), set_buttons and set_page_slot (blocks).",
  'The prices, savings and products are always read live: never type a price or discount into a title.',
  'Titles are short headings in the store\'s voice ("Complete the look", "Festive deals").',
  "null clears a key; clear: true turns everything back on with the app's own words.",
].join(' ')

/**
 * Describes the rails inside the cart patch. A look can be set once for every rail or on a single
 * rail, where the single one wins. The allowed range of `limit` comes from the rules, but the
 * default of 10 products is written out by hand, so a change of that default needs an edit here as
 * well.
 */
const CART_KEYS_GUIDE = [
  `deals { ${summarizeGroupRule(CART_DEALS_RULE, ...RAIL_KEYS)}, look }: source offers shows the products of the store's own discount offers (products on sale when there are none), sale the products on sale.`,
  `recommended { ${summarizeGroupRule(CART_RECOMMENDATIONS_RULE, ...RAIL_KEYS)}, look } (You may also like): source auto takes the merchant's linked products, then products of the same categories, so it is never empty; linked only the linked ones. Both show 10 products when limit is unset.`,
  `wishlist { ${summarizeGroupRule(CART_WISHLIST_RULE, 'show', 'title')}, look }: quick add from the wishlist.`,
  `look is for every rail (deals.look / recommended.look / wishlist.look win for one rail): { ${summarizeGroupRule(CART_LOOK)} }. background is a panel behind the rail, heading.icon false hides the small icon, button.show false the Add button; weights are strings here, such as "700".`,
].join(' ')

/**
 * The keys of `settings` are names of input fields: `patch` for most tools, `statuses` for the
 * order statuses. Values are judged beyond the loose input schema, and a refusal saves nothing: 4
 * profile columns are turned down because the rule allows 1 to 3. The status examples show at most
 * the first eight common names, while the real maximum comes from MAX_ORDER_STATUSES.
 */
export const screenLookTools = [
  designTool({
    name: 'set_buttons',
    description: `The store's main buttons app-wide (design.buttons): primary (Save, Sign in, Send OTP, Register, Retry, Log in, empty-state buttons, the product page Add to Cart unless set_product_page buyBar.button is set) and secondary (the second button where a screen has two). Each: ${summarizeGroupRule(BUTTON_RULE, 'style', 'backgroundColor', 'textColor', 'borderColor', 'borderWidth', 'radius')} (pill is always round), ${summarizeGroupRule(BUTTON_RULE, 'height', 'fontSize', 'fontWeight')}. patch { primary?, secondary? } is merged; null clears; clear: true resets. ${COLOURS} Refused when a label does not read on its fill (4.5:1), an outline does not show on the page (3:1) or a fill melts into the page. Checkout and payment buttons are never changed.`,
    input: changeFields,
    settings: { patch: BUTTONS_RULE },
    run: setButtons,
  }),
  designTool({
    name: 'set_order_status_look',
    description: `Colours and icons of order statuses (design.orderStatus): the chips on Orders, the status filters, the Order detail banner and tracking states. statuses { <status>: { color, icon (Ionicons name) } | null }, up to ${MAX_ORDER_STATUSES}; names are normalised like the app (lower case, wc- dropped, spaces and _ as -), e.g. ${COMMON_STATUSES.slice(0, 8).join(', ')}. ${COLOURS} A colour that does not read on its chip (3:1 on the order card) is refused with the nearest one that does. clear: true goes back to the app's colours.`,
    input: { statuses: settingsField.optional(), clear: clearField },
    settings: { statuses: STATUS_ONE },
    run: setOrderStatusLook,
  }),
  designTool({
    name: 'set_skeleton',
    description: `The loading placeholder colours (design.skeleton): baseColor (the block) and highlightColor (the moving shine). ${COLOURS} They must fit the page mode (no dark blocks on a light theme). null clears; clear: true resets.`,
    input: changeFields,
    settings: { patch: SKELETON_RULE },
    run: setSkeleton,
  }),
  designTool({
    name: 'set_profile_tiles',
    description: `The quick tiles on the Profile tab (design.screens.profile.tiles): ${summarizeGroupRule(TILES_RULE, 'columns', 'shape', 'iconShape', 'iconSize', 'layout')}, order and hidden (tile ids ${PROFILE_TILES.join(', ')}; never all hidden). null clears; clear: true resets. Profile slots and hidden elements (set_page_slot, set_page_hide) are kept.`,
    input: changeFields,
    settings: { patch: TILES_RULE },
    run: setProfileTiles,
  }),
  designTool({
    name: 'set_auth_screens',
    description: AUTH_GUIDE,
    input: { page: z.string().optional().describe('login (default) or register'), ...fieldsFor(AUTH_KEYS_GUIDE) },
    settings: { patch: AUTH_RULE },
    run: setAuthScreens,
  }),
  designTool({
    name: 'set_cart_item_card',
    description: `The item rows in the cart (design.screens.cart.itemCard): ${summarizeGroupRule(ITEM_CARD_RULE)}. ${COLOURS} The background must fit the page mode and carry the theme text (4.5:1). Totals and the Checkout button are never changed. null clears; clear: true resets.`,
    input: changeFields,
    run: setCartItemCard,
  }),
  designTool({
    name: 'set_cart_sections',
    description: CART_GUIDE,
    input: fieldsFor(CART_KEYS_GUIDE),
    settings: { patch: CART_SECTIONS_RULE },
    run: setCartSections,
  }),
  designTool({
    name: 'set_order_card',
    description: `The order cards on Orders and the cards on Order detail (design.screens.orders.card): ${summarizeGroupRule(ORDER_CARD_RULE)}. ${COLOURS} The background must fit the page mode and carry the theme text (4.5:1); status chips must still read on it. null clears; clear: true resets.`,
    input: changeFields,
    run: setOrderCard,
  }),
  storeTool({
    name: 'set_empty_state',
    description: `What a page shows when it has nothing (design.screens.<page>.empty), page ${EMPTY_PAGES.join('|')}: image (https: a picture from create_poster, from list_media or the merchant's link; instead of the icon), ${summarizeGroupRule(EMPTY_RULE, 'imageSize', 'title', 'body', 'button')}. Plain, friendly words are fine ("Your wishlist is empty"); words that promise an offer, a price, delivery, returns or a guarantee must be the merchant's own (merchantWords: true). Never placeholders. null clears; clear: true resets the page.`,
    input: {
      page: z.string(),
      ...changeFields,
      merchantWords: z.boolean().optional().describe("true: the words are the merchant's own from this conversation"),
    },
    settings: { patch: EMPTY_RULE },
    // `madeHere` tells setEmptyState whether an image address belongs to a picture made for this
    // very store, since the lookup uses the store id too. A picture made for s2 therefore counts
    // as foreign in s1. A foreign image is still accepted, but the summary gets a warning.
    // `madeHere` stands after the spread, so nothing in the agent's input can take its place.
    run: ({ id }, change, { applyDesign }) =>
      applyDesign(id, (theme) => setEmptyState(theme, { ...change, madeHere: (url) => madePicture(id, url) !== null })),
  }),
]
