import { FONT_FAMILIES } from '../designer/fonts'
import { bool, boolOnByDefault, en, num, obj, type Rule, type RuleNote, tcol, text } from './rules'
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
    background: tcol({
      tool: 'a panel behind the rail (unset: none)',
      form: 'The colour of the panel behind the products',
    }),
    padding: num(0, 24),
    radius: num(0, 32, { tool: 'the panel corners', form: 'How rounded the panel’s corners are' }),
    heading: obj<Rule>({
      color: tcol(),
      size: num(12, 26),
      weight: en(FONT_WEIGHTS),
      font: { ...text(60, { tool: 'a font the app has (get_design_options)', form: '' }), control: en(FONT_FAMILIES) },
      align: en(['left', 'center']),
      icon: boolOnByDefault({ tool: 'false hides the small icon', form: 'Shows a small icon beside the heading' }),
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
    badge: obj(
      { backgroundColor: tcol(), textColor: tcol() },
      { tool: 'the "Save ₹…" pill on deals', form: 'The label on deals that shows how much shoppers save' },
    ),
    button: obj<Rule>({
      style: en(['filled', 'outline', 'soft']),
      color: tcol(),
      textColor: tcol(),
      radius: num(0, 24),
      show: boolOnByDefault({ tool: 'false hides the Add button', form: '' }),
    }),
  },
  { tool: "a rail's look: unset keys keep the app's own", form: '' },
)

export const CART_DEALS_RULE = carouselRule(['offers', 'sale'], {
  tool: "offers: products of the store's own discount offers (Shopify), falling back to products on sale when there are none; sale: products on sale",
  form: 'Offers: products included in your store’s discounts. Sale: products with a reduced price.',
})

export const CART_RECOMMENDATIONS_RULE = carouselRule(['auto', 'linked'], {
  tool: "auto: the merchant's linked cross-sells and upsells, then products from the same categories as the cart (never empty); linked: only the linked ones",
  form: 'Automatic: products that go with the items in the cart. Handpicked: only your upsells and cross-sells.',
})

export const CART_WISHLIST_RULE = obj<Rule>({ show: boolOnByDefault(), title: text(40), look: CART_LOOK })

/** Allowed settings for the offers and product carousels below the cart's items. */
export const CART_SECTIONS_RULE = obj<Rule>(
  {
    offers: boolOnByDefault({
      tool: 'the store\'s discount offers panel ("2 offers available") and See all offers',
      form: 'Shows your store’s discounts',
    }),
    offerProgress: boolOnByDefault('"Add ₹500 more to unlock…" above the offers'),
    deals: CART_DEALS_RULE,
    recommended: CART_RECOMMENDATIONS_RULE,
    wishlist: CART_WISHLIST_RULE,
    look: CART_LOOK,
  },
  {
    tool: "the cart's selling sections; every one is ON unless switched off; look applies to every rail and each rail's own look wins",
    form: 'Suggestions shown below the items in the cart',
  },
)

function carouselRule(sources: string[], note: RuleNote) {
  return obj<Rule>(
    {
      show: boolOnByDefault(),
      title: text(40, {
        tool: "the rail's heading; unset: the app's own words",
        form: 'The heading above the products. Leave it empty to use the standard heading.',
      }),
      source: en(sources),
      limit: num(2, 12, { tool: 'products in the rail (10 when unset)', form: 'How many products to show' }),
      look: CART_LOOK,
    },
    note,
  )
}
