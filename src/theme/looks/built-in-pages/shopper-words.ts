import { PLACEHOLDER_IMAGE_HOST } from '../rules/placeholder-content'

/** Matches promises to shoppers, such as an offer, a price, a delivery date or a guarantee. */
const PROMISES = [
  /free\s+(ship|deliver)/,
  /\b\d+\s*%/,
  /%\s*off/,
  /\b(off|code|sale)\b/,
  /discount|coupon|promo|return|refund|guarantee|warrant|genuine|authentic|certified|hallmark|offer|deal|lowest/,
  /cash\s*back/,
  /deliver(y|ed)?\s+(in|within|by)/,
  /(same|next)[-\s]day/,
  /[₹$€£]\s*\d/,
  /\d\s*(rs|inr|usd)\b/,
  /limited\s+time/,
  /today only/,
  /best\s+price/,
]

/** Whether a text makes a promise to shoppers, for which only the merchant's own words may be used. */
export function hasMarketingClaim(text: string): boolean {
  const lowerCase = text.toLowerCase()
  return PROMISES.some((promise) => promise.test(lowerCase))
}

const PLACEHOLDERS = ['placeholder', 'lorem ipsum', PLACEHOLDER_IMAGE_HOST, 'picsum.photos', 'dummyimage.com']

export function isPlaceholderImageUrl(url: string): boolean {
  const text = url.toLowerCase()
  return PLACEHOLDERS.some((name) => text.includes(name))
}
