import type { Offer } from '../service'
import type { Catalogue } from './catalogue'
import type { PricedLine } from './shopper'

/** The progress of a cart towards one of the store's discounts. */
export interface OfferProgress {
  offer: Offer
  /** The name of the category that the discount is for; null when it is for everything. */
  category: string | null
  isUnlocked: boolean
  /** The progress, from 0 to 1. */
  share: number
  /** The amount that is missing, as money or as a number of products. */
  missing: number
  saving: number
}

/** Every discount of the store, those within reach first. */
export function offerProgress(lines: readonly PricedLine[], catalogue: Catalogue): OfferProgress[] {
  return catalogue.offers
    .map((offer): OfferProgress => {
      const counted = lines.filter(
        ({ product }) => !offer.category || product.categories.some(({ id }) => id === offer.category),
      )
      const worth = counted.reduce((sum, { price, quantity }) => sum + price * quantity, 0)
      const [has, needs] = offer.items
        ? [counted.reduce((sum, { quantity }) => sum + quantity, 0), offer.items]
        : [worth, offer.amount]
      const isUnlocked = has >= needs
      return {
        offer,
        category: (offer.category && catalogue.category(offer.category)?.name) || null,
        isUnlocked,
        share: Math.min(has / needs, 1),
        missing: Math.max(needs - has, 0),
        saving: isUnlocked ? Math.round(worth * offer.percent) / 100 : 0,
      }
    })
    .sort((one, other) => other.share - one.share)
}

export const savedByOffers = (lines: readonly PricedLine[], catalogue: Catalogue): number =>
  offerProgress(lines, catalogue).reduce((sum, { saving }) => sum + saving, 0)
