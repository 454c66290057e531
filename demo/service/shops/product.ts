import type { DrawnObjectName } from '../pictures/things'

/** A product in a catalogue. Its ID, URLs and dates are derived from these fields. */
export interface ProductRow {
  name: string
  thing: DrawnObjectName
  color: string
  accent: string
  price: number
  /** The price before a discount. */
  was?: number
  categories: string[]
  stars: number
  reviews: number
  text: string
  soldOut?: true
  /** Colour variants by name. Each value has a main and an accent colour, like the `colors` of `product`. */
  colors?: Record<string, string>
  /** Names of the products in this set, whose price is the sum of their prices. */
  set?: string[]
  /** Set if the product is only sold on the store's website. */
  online?: true
}

interface CategoryRow {
  name: string
  /** Name of the product whose picture represents the category. */
  cover: string
}

/** Data that is shared by all products of one kind, such as all mugs. */
export interface ProductKind {
  material: string
  kilograms: number
  size: string
  tags: string
  care: string
  /** A note to the customer after the purchase. */
  note?: string
  /** Names of products to offer along with these, in the cart and on product pages. */
  goesWith: string[]
  /** Options that a shopper chooses from, such as sizes. */
  options?: Record<string, string[]>
}

/** A discount that applies automatically once the cart contains enough. */
export interface OfferRow {
  code: string
  percent: number
  /** Name of the only category whose products are discounted. */
  category?: string
  /** Minimum number of products, or minimum total, for the discount. */
  items?: number
  amount?: number
}

export interface Catalog {
  categories: CategoryRow[]
  products: ProductRow[]
  /** A long text that is shown on all product pages. */
  story: string
  kinds: Partial<Record<DrawnObjectName, ProductKind>>
  offers: OfferRow[]
}

type ExtraDetails = Pick<ProductRow, 'text' | 'was' | 'soldOut' | 'colors' | 'set' | 'online'>

/**
 * Creates a product. `colors` contains the main and the accent colour, such as "2f5a63 f0c27b", and `categories` is a
 * comma-separated list of names.
 */
export function product(
  name: string,
  thing: DrawnObjectName,
  colors: string,
  price: number,
  categories: string,
  [stars, reviews]: readonly [number, number],
  details: ExtraDetails,
): ProductRow {
  return {
    name,
    thing,
    ...parseProductColors(colors),
    price,
    categories: categories.split(', '),
    stars,
    reviews,
    ...details,
  }
}

export function parseProductColors(text: string): { color: string; accent: string } {
  const [color = '#d9c7ae', accent = '#7d8f78'] = text.split(' ').map((value) => `#${value}`)
  return { color, accent }
}
