import type { ThingName } from '../pictures/things'

/** One product as a catalogue lists it; ids, addresses and dates are worked out from it. */
export interface ProductRow {
  name: string
  thing: ThingName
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
}

export interface CategoryRow {
  name: string
  /** The product whose picture stands for the category. */
  cover: string
}

export interface Catalog {
  categories: CategoryRow[]
  products: ProductRow[]
  /** What a shopper chooses, by kind of thing. */
  options: Partial<Record<ThingName, Record<string, string[]>>>
}

type Extra = Partial<Pick<ProductRow, 'was' | 'soldOut'>>

/** Colours are written as `ground accent`, categories as a list of names. */
export function product(
  name: string,
  thing: ThingName,
  colors: string,
  price: number,
  categories: string,
  [stars, reviews]: readonly [number, number],
  text: string,
  extra: Extra = {},
): ProductRow {
  const [color = '#d9c7ae', accent = '#7d8f78'] = colors.split(' ').map((value) => `#${value}`)
  return { name, thing, color, accent, price, categories: categories.split(', '), stars, reviews, text, ...extra }
}
