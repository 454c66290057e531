import type { CatalogName, Store } from '../stores'
import { COFFEE } from './coffee'
import { HOME } from './home'
import { KIDS } from './kids'
import type { Catalog, ProductRow } from './product'

export interface Product extends ProductRow {
  id: string
  slug: string
  /** Which product of its kind it is: the second vase looks unlike the first. */
  form: number
}

export interface Category {
  id: string
  name: string
  slug: string
  cover: Product
  count: number
}

export interface Shop {
  products: Product[]
  categories: Category[]
  options: Catalog['options']
}

const ROWS = { home: HOME, coffee: COFFEE, kids: KIDS } satisfies Record<CatalogName, Catalog>
const FIRST_ID = { home: 8412006100, coffee: 2100, kids: 9120034700 } satisfies Record<CatalogName, number>

const shops = new Map<CatalogName, Shop>()

export function shopOf({ catalog }: Pick<Store, 'catalog'>): Shop {
  const shop = shops.get(catalog) ?? build(catalog)
  shops.set(catalog, shop)
  return shop
}

function build(name: CatalogName): Shop {
  const { products: rows, categories, options } = ROWS[name]
  const seen = new Map<string, number>()
  const products = rows.map((row, index): Product => {
    const form = seen.get(row.thing) ?? 0
    seen.set(row.thing, form + 1)
    return { ...row, id: String(FIRST_ID[name] + 100 + index), slug: slugOf(row.name), form }
  })
  return {
    products,
    options,
    categories: categories.map((category, index) => ({
      id: String(FIRST_ID[name] + 10 + index),
      name: category.name,
      slug: slugOf(category.name),
      cover: products.find((product) => product.name === category.cover) ?? (products[0] as Product),
      count: products.filter((product) => product.categories.includes(category.name)).length,
    })),
  }
}

const slugOf = (name: string) =>
  name
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^a-z\d]+/g, '-')
    .replace(/^-|-$/g, '')
