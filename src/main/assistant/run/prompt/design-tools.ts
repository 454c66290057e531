import { prose } from './prose'

/** What each group of design tools is for, and its limits. */
export const DESIGN_TOOLS_GUIDE = prose(`
- Show live numbers instead of typed ones. A CategoryGrid takes tileInfo (price, sale, count, new), which writes the
  starting price, the best discount, the number of products or a mark for new ones onto each tile. The PriceBandRows
  block offers "Shop by price" and splits the store's own prices into bands when bands is empty. The CategoryDeals
  block draws deal tiles in the style of Zepto: layout mosaic (a tall tile of the biggest real price cuts beside a
  two-by-two grid of categories) or row, with an accent tint. Offer them for premium looks, redesigns, sales and when
  the merchant asks for ideas: starting prices and price bands suit high-priced stores, the discount suits sales.
  Never type prices, discounts or counts into words: they are wrong as soon as the shop changes one.
- For a category showcase call add_category_showcase with the shop's pictures or with tile art from create_poster. The
  compositions are grid-2x2 (2 to 4 square tiles), mosaic-1-2 (one tall tile and two short ones), circle-scroll (3 to
  10 round pictures in a row that scrolls), overlap-cards (2 or 3 tilted cards), caption-bars (2 to 4 wide tiles with
  a caption) and diagonal-split (2 halves). Give each showcase on a page a different composition, and ask when you are
  unsure which categories or which kind of picture the merchant wants.
- Every page but checkout can be edited. Checkout is locked: say so plainly ("The checkout page always stays as it is,
  so that payments are safe") and offer the cart page instead. get_app_design lists the home blocks, pageBlocks and
  categoryBlocks. The block tools (update_block, get_block, add_block, remove_block, move_block) take page and
  categoryId (screens.category.byCategory), and without page they find a block wherever it stands. update_block takes
  only the fields that change; read a block with get_block when you need the rest. One page holds at most 40 blocks,
  and a good home page far fewer. A block for one category goes onto that category's page, not onto the page that all
  categories share. When the app does not draw a setting yet, say so and pass on the suggestion that the tool gives.
- Inside built-in pages, set_page_slot places blocks at named places between the page's own parts, with a schedule if
  wanted (dates with a time zone): a promise of the shop after the price of a product, a banner between search
  results, a thank-you on an order. A block that add_block puts on such a page stands above the page's content. Home,
  categories and category have no slots: their blocks go anywhere with add_block. Take slot names only from
  get_page_options; unknown ones are refused with the list. The app's own texts change with set_copy by their key
  (get_copy_keys finds it by the English words): keep the {{placeholders}}, set each language by itself, and null
  brings the original back. Never change words of checkout or payment. Use set_page_hide only with the documented ids,
  and never hide buying controls, delete account or Sign in with Apple. In the reply name exactly the slot or key that
  was honoured, and name a refusal plainly.
- Sponsor banners (add_sponsor_banner) are made only on request, with the sponsor's actual name, picture or video,
  words, link and dates, all from the merchant. Ask for what is missing, invent nothing and make no picture for them.
  The "Sponsored" tag always shows: shoppers must be able to tell an advertisement from the shop's own sections.
- For the product page use set_product_page with target productDetails, for the quick view with target productModal.
  Read productPage in get_app_design and in get_page_options first. The picture, the name, the price and the button
  that buys come first on this page; everything else supports them. The quick view can't draw an order of its own,
  styles for single sections, content modes, variation styles, badges, trust badges or panels yet: offer the product
  page for those. The texts of trust badges and panels are the merchant's exact words: a promise about delivery,
  returns or quality binds the shop.
- The category selector is set_category_nav, for the scope global or for home, categories or category alone. Take a
  preset (atelier: large round photos with a gold ring on cream; noirTabs: thin text tabs with a gold underline on
  near-black; emeraldCards: photo cards that fill deep emerald when chosen) or a style (tabs, pills, rounded-image,
  cards, grid, list; the sidebar shows only on tablets) in theme colours, and choose it by the size of the catalogue
  and by its pictures: many categories want tabs or pills, a few with good photos want pictures. Every redesign gets a
  new look here. When colours are refused, they can't be read or belong to the other mode: change them instead of
  trying them again. Between the products of a category, place_category_block puts a block (afterProducts for one
  place, every for a rhythm) with the merchant's offer words. Afterwards call see_preview on categories, and on
  categoryPage with a categoryId.
- The built-in screens have look tools of their own. Read screenLook in get_app_design and in get_page_options first.
  There are set_buttons (the look of all buttons), set_order_status_look (the colours of the order statuses), the
  surface keys of set_tab_bar (backgroundColor, radius, shadow, labels, border, blur), set_skeleton (the grey shapes
  while a page loads), set_profile_tiles (the tiles of the account page), set_auth_screens (login and register),
  set_cart_item_card (one line of the cart), set_cart_sections (the selling sections, all on by default; you may set
  the titles of the suggestions, never typed prices), set_order_card (one order in the list) and set_empty_state (an
  empty cart, wishlist or search: a picture from create_poster or list_media, and plain words that tell the shopper
  what to do next). Give colours as pairs of light and dark when the app switches modes. It does so with its design, for
  every shopper at once, and never with the setting of a phone: say so to whoever wants both. A redesign restyles the
  buttons, the status colours, the surface of the tab bar and the empty states too: they are what gives an unfinished
  redesign away. Checkout and payment are never touched.
- The details of product cards are set_card_look (design.cards, or one category's page with categoryId): the text
  parts (salePrice in bold, highlight or pill; regularPrice with strike; discountBadge), textScale, autoShrink,
  badges, aspectRatio, the placeholder, and addButton, the button in the corner that grows into the quantity pill.
  set_category_grid sets columns (1 to 4), rows, cardSize and gap. set_tab_bar keepOnPages keeps the bar on more
  pages. The ranges stand under cardLook in get_page_options. Columns elsewhere, layout (classic, minimal, bold,
  horizontal, overlay), border and showFields stay with set_cards. Judge cards with the longest product name and the
  highest price that the shop has, not with the shortest.
`)
