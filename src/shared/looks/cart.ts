import { bool, en, num, obj, type Rule, tcol, text } from './rules'
import { FONT_WEIGHTS } from './text'

/** Allowed settings for the rows that show the items in the cart. */
export const ITEM_CARD_RULE = obj<Rule>({
  radius: num(0, 28),
  imageSize: num(44, 120),
  imageRadius: num(0, 24),
  borderWidth: num(0, 3),
  borderColor: tcol(),
  backgroundColor: tcol(),
  spacing: num(0, 24, 'the gap between items'),
})

/** Allowed settings for the product carousels below the cart's items. */
export const CART_LOOK = obj<Rule>(
  {
    background: tcol('a panel behind the rail (unset: none)'),
    padding: num(0, 24),
    radius: num(0, 32, 'the panel corners'),
    heading: obj<Rule>({
      color: tcol(),
      size: num(12, 26),
      weight: en(FONT_WEIGHTS),
      font: text(60, 'a font the app has (get_design_options)'),
      align: en(['left', 'center']),
      icon: bool('false hides the small icon'),
    }),
    card: obj<Rule>({
      width: num(110, 220),
      radius: num(0, 28),
      backgroundColor: tcol(),
      borderColor: tcol(),
      borderWidth: num(0, 3),
      shadow: bool(),
      imageHeight: num(70, 200),
      imageFit: en(['cover', 'contain']),
    }),
    name: obj<Rule>({ color: tcol(), size: num(10, 16), weight: en(FONT_WEIGHTS.slice(0, 5)) }),
    price: obj<Rule>({ color: tcol(), size: num(10, 20) }),
    badge: obj({ backgroundColor: tcol(), textColor: tcol() }, 'the "Save ₹…" pill on deals'),
    button: obj<Rule>({
      style: en(['filled', 'outline', 'soft']),
      color: tcol(),
      textColor: tcol(),
      radius: num(0, 24),
      show: bool('false hides the Add button'),
    }),
  },
  "a rail's look: unset keys keep the app's own",
)

export const CART_DEALS_RULE = carouselRule(
  ['offers', 'sale'],
  "offers: products of the store's own discount offers (Shopify), falling back to products on sale when there are none; sale: products on sale",
)

export const CART_RECOMMENDATIONS_RULE = carouselRule(
  ['auto', 'linked'],
  "auto: the merchant's linked cross-sells and upsells, then products from the same categories as the cart (never empty); linked: only the linked ones",
)

export const CART_WISHLIST_RULE = obj<Rule>({ show: bool(), title: text(40), look: CART_LOOK })

/** Allowed settings for the offers and product carousels below the cart's items. */
export const CART_SECTIONS_RULE = obj<Rule>(
  {
    offers: bool('the store\'s discount offers panel ("2 offers available") and See all offers'),
    offerProgress: bool('"Add ₹500 more to unlock…" above the offers'),
    deals: CART_DEALS_RULE,
    recommended: CART_RECOMMENDATIONS_RULE,
    wishlist: CART_WISHLIST_RULE,
    look: CART_LOOK,
  },
  "the cart's selling sections; every one is ON unless switched off; look applies to every rail and each rail's own look wins",
)

function carouselRule(sources: string[], note: string) {
  return obj<Rule>(
    {
      show: bool(),
      title: text(40, "the rail's heading; unset: the app's own words"),
      source: en(sources),
      limit: num(2, 12, 'products in the rail (10 when unset)'),
      look: CART_LOOK,
    },
    note,
  )
}
