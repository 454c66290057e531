import { COMMON_STATUSES } from '#shared/looks/orders'
import { COLOUR_CAPTURE, getHexCode } from './colour-names'
import type { Intent } from './intent'

const STATUS_CAPTURE = `(${COMMON_STATUSES.map((status) => status.replaceAll('-', '[ -]')).join('|')})`

/** Intents for the app's own screens, such as sign-in, cart and orders, and for the buttons that they share. */
export const screenIntents: Intent[] = [
  {
    examples: ['Outlined buttons', 'Make the buttons filled again'],
    requiredPatterns: ['(outlined?|hollow|empty)|filled|solid', 'buttons'],
    beside: 'all|everywhere|again|instead|not|filled|with|only',
    call: 'set_buttons',
    with: (outline) => ({ patch: { primary: { style: outline ? 'outline' : 'filled' } } }),
    reply: (outline) => `Your main buttons are ${outline ? 'outlined' : 'filled'} now.`,
    updated: (outline) => `${outline ? 'Outlined' : 'Filled'} buttons`,
  },
  {
    examples: ['Colour delivered orders green', 'Show pending orders in orange'],
    requiredPatterns: [STATUS_CAPTURE, COLOUR_CAPTURE, 'orders?|status'],
    beside: 'colou?r|show|paint',
    call: 'set_order_status_look',
    with: (status, colour) => ({
      statuses: { [status.toLowerCase().replace(' ', '-')]: { color: getHexCode(colour) } },
    }),
    reply: (status) => `Shoppers see at a glance which orders are ${status.toLowerCase()}.`,
    updated: 'Colour of an order status',
  },
  {
    examples: ['Warmer loading placeholders', 'Make the loading placeholders warm'],
    requiredPatterns: ['warm(?:er)?', 'loading( placeholders?)?|placeholders?'],
    beside: 'loading|placeholders?',
    call: 'set_skeleton',
    with: {
      patch: {
        baseColor: { light: '#efe6dc', dark: '#33302c' },
        highlightColor: { light: '#f8f2ea', dark: '#403c37' },
      },
    },
    reply: 'While a page loads, its placeholders have a warm tone.',
    updated: 'Loading placeholders',
  },
  {
    examples: ['Profile tiles in one column', 'Show the profile tiles as a list'],
    requiredPatterns: ['profile tiles|tiles on the profile( page)?', 'list|rows?|one column'],
    beside: 'show',
    call: 'set_profile_tiles',
    with: { patch: { columns: 1, layout: 'row' } },
    reply: 'The tiles on the profile page stand below each other.',
    updated: 'Profile tiles',
  },
  {
    examples: [
      'Redesign my login and create account screens: a gliding wall of my own products behind the form, the form on a glass panel in my brand colours, and a big heading that fades in.',
      'A wall of my products behind the sign-in form',
    ],
    requiredPatterns: ['wall of(?: my)?(?: own)? products', 'behind the (?:sign-in |login )?form'],
    beside: 'redesign|login|create|account|screens|gliding|form|glass|panel|brand colou?rs|big|heading|fades|sign-in',
    call: 'set_auth_screens',
    with: {
      patch: {
        stage: {
          hero: { kind: 'wall', position: 'behind', wall: { rows: 4, tilt: -8, speed: 'slow' } },
          panel: { style: 'glass', radius: 24 },
          heading: { size: 32, animation: 'fade' },
          formPosition: 'bottom',
        },
      },
    },
    reply: 'Your own products glide behind the sign-in form, which stands on frosted glass.',
    updated: 'Sign-in screens',
  },
  {
    examples: ['Rounder cart items', 'Bigger pictures in the cart'],
    requiredPatterns: ['round(?:er)?|big(?:ger)?|larger?', 'cart items|pictures in the cart'],
    call: 'set_cart_item_card',
    with: { patch: { radius: 18, imageSize: 88, imageRadius: 14 } },
    reply: 'The things in the cart have larger pictures and rounder corners.',
    updated: 'Cart items',
  },
  {
    examples: ['Call the suggestions in the cart "Complete the look"'],
    requiredPatterns: [/\bsuggestions in the cart ["“]([^"”]{2,40})["”]/i],
    beside: 'call',
    call: 'set_cart_sections',
    with: (title) => ({ patch: { recommended: { show: true, title } } }),
    reply: (title) => `The suggestions in the cart are called “${title}”.`,
    updated: 'Suggestions in the cart',
  },
  {
    examples: ['Turn off the suggestions in the cart', 'Show the suggestions in the cart again'],
    requiredPatterns: ['turn off|hide|remove|(show|turn on|bring)', 'suggestions in the cart'],
    beside: 'back',
    call: 'set_cart_sections',
    with: (shown) => ({ patch: { recommended: { show: Boolean(shown) } } }),
    reply: (shown) => `The cart shows ${shown ? 'suggestions again' : 'no more suggestions'}.`,
    updated: 'Suggestions in the cart',
  },
  {
    examples: ['A soft shadow under the order cards', 'Order cards with a shadow'],
    requiredPatterns: ['shadows?', 'order cards|orders'],
    beside: 'soft|under|below',
    call: 'set_order_card',
    with: { patch: { shadow: true, radius: 18 } },
    reply: 'Each order stands on a card of its own, with a soft shadow.',
    updated: 'Order cards',
  },
  {
    examples: ['Friendlier words for the empty cart', 'Make the empty wishlist friendlier'],
    requiredPatterns: ['friend(?:ly|lier)', 'empty (cart|wishlist)'],
    beside: 'words|page',
    call: 'set_empty_state',
    with: (page) => ({
      page: page.toLowerCase(),
      patch: EMPTY_PAGE_TEXTS[page.toLowerCase() as keyof typeof EMPTY_PAGE_TEXTS],
    }),
    reply: (page) => `Who opens an empty ${page.toLowerCase()} is invited to look around.`,
    updated: (page) => `Empty ${page.toLowerCase()}`,
  },
]

const EMPTY_PAGE_TEXTS = {
  cart: { title: 'So much room in here', body: 'Have a look around and bring something nice.' },
  wishlist: { title: 'Nothing on your mind yet?', body: 'Tap the heart on whatever you like. It waits here.' },
}
