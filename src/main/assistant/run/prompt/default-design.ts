interface DefaultPart {
  name: string
  /** Id of the part's section on the home page. Parts without a section are settings. */
  blockId?: string
  has: string
  change: string
}

const DEFAULT_PARTS: readonly DefaultPart[] = [
  {
    name: 'Look',
    has: 'a page background that fades from light grey to white, a top bar and buttons in glass, product cards with a 16 px corner radius and a light shadow',
    change: "set_background, set_header_search (the header's glass), set_cards",
  },
  {
    name: 'Top message',
    blockId: 'marquee-top',
    has: 'one slim line of moving text at the top edge of the Home page',
    change: 'update_block of marquee-top (its text and speed), or remove_block',
  },
  {
    name: 'Search bar',
    has: 'a search field in glass, with an animated voice-input microphone in a separate round button next to it',
    change: 'set_header_search search.voiceIcon with enabled, animated and placement (inside or beside)',
  },
  {
    name: 'Banner',
    blockId: 'banner-1',
    has: 'a sliding set of banners below the search field',
    change: 'update_block of banner-1; create_poster for new pictures',
  },
  {
    name: 'Trust row',
    blockId: 'trust-1',
    has: 'below the banner, a light panel with three outline icons, each with a short line that makes no promise ("Secure checkout", "Easy ordering", "Quality you can trust")',
    change:
      "add_layout_block or update_block of trust-1; its lines change only to the store's own promises, when the merchant gives them (never invent return or shipping terms); icons from search_icons and use_icon",
  },
  {
    name: 'Categories',
    blockId: 'categories-1',
    has: 'a category grid',
    change: 'update_block of categories-1, set_category_nav',
  },
  {
    name: 'Featured products',
    blockId: 'featured-1',
    has: 'a product carousel',
    change: 'update_block of featured-1',
  },
  {
    name: 'All products',
    blockId: 'products-1',
    has: 'a grid of all products with 2 cards in each row',
    change: 'update_block of products-1 (its column count is its own setting), set_cards for all grids',
  },
  {
    name: 'Bottom bar',
    has: "the platform's own tab bar, which gets smaller while scrolling (Liquid Glass on iPhone, a pill of glass on Android and the web), with the latest-order strip just above it",
    change: 'set_tab_bar (style, minimizeOnScroll, recentOrderStrip with enabled)',
  },
  {
    name: 'Latest-order strip',
    has: "only on the Home tab, just above the bottom bar (on Cart and other pages it would hide content): the shopper's orders that are still open, one at a time with page dots and a small close mark; an order that is delivered, completed or cancelled is never shown; coloured by order status",
    change:
      'set_tab_bar recentOrderStrip.enabled; its colours through set_order_status_look, the same colours as the Orders screen',
  },
  {
    name: 'Account tab',
    has: 'a signed-out shopper who taps it lands on Login, like the profile button of the top bar',
    change: 'not a design setting',
  },
]

/** Describes the default design of every new store, so that the assistant edits its parts and adds no duplicates. */
export function defaultDesignGuide(): string {
  return [
    'These parts belong to the default design that every new store gets. As long as the store still has one of them, edit or remove that part and never add a duplicate, and tell the merchant plainly that it was part of the app from the start:',
    ...DEFAULT_PARTS.map(
      ({ name, blockId, has, change }) => `  - ${name}${blockId ? ` (${blockId})` : ''}: ${has}. Change: ${change}.`,
    ),
    'Once the merchant has changed a part, it is theirs: check get_app_design first and keep their settings unless they ask you to change them.',
  ].join('\n')
}
