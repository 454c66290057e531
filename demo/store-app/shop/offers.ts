import type { Offer } from '../service'
import type { Catalogue } from './catalogue'
import { countCartItems, type PricedCartLine } from './shopper'

/** The progress of a cart towards one of the store's discounts. */
export interface OfferProgress {
  offer: Offer
  /** The name of the category to which the discount applies; null for the whole store. */
  category: string | null
  isUnlocked: boolean
  /** The progress, from 0 to 1. */
  share: number
  /** The amount still to spend, or the number of products still to add. */
  missing: number
  saving: number
}

/** Returns the cart's progress towards each of the store's discounts, the most advanced first. */
export function offerProgress(lines: readonly PricedCartLine[], catalogue: Catalogue): OfferProgress[] {
  return catalogue.offers
    .map((offer): OfferProgress => {
      const offerLines = lines.filter(
        ({ product }) => !offer.category || product.categories.some(({ id }) => id === offer.category),
      )
      const subtotal = offerLines.reduce((sum, { price, quantity }) => sum + price * quantity, 0)
      const current = offer.items ? countCartItems(offerLines) : subtotal
      const required = offer.items || offer.amount
      const isUnlocked = current >= required
      return {
        offer,
        category: (offer.category && catalogue.category(offer.category)?.name) || null,
        isUnlocked,
        share: Math.min(current / required, 1),
        missing: Math.max(required - current, 0),
        saving: isUnlocked ? Math.round(subtotal * offer.percent) / 100 : 0,
      }
    })
    .sort((a, b) => b.share - a.share)
}

export const getOfferSavings = (lines: readonly PricedCartLine[], catalogue: Catalogue): number =>
  offerProgress(lines, catalogue).reduce((sum, { saving }) => sum + saving, 0)
