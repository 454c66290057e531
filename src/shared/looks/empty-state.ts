import { bool, https, num, obj, type Rule, text } from './rules'

/** The pages that have an empty state. */
export const EMPTY_PAGES = ['wishlist', 'cart', 'orders', 'search', 'category']

/** Allowed settings for the empty state of a page. */
export const EMPTY_RULE = obj<Rule>({
  image: https('an https picture (from create_poster, the Media library or the merchant) instead of the icon'),
  imageSize: num(48, 280, '160 for a picture when unset'),
  title: text(60),
  body: text(160),
  button: obj<Rule>({
    label: text(30),
    show: bool('false hides it; true brings a button a page hides by default'),
  }),
})
