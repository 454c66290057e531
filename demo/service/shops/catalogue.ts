import type { CatalogName, Store } from '../stores'
import { COFFEE_CATALOG } from './coffee'
import { HOME_CATALOG } from './home'
import { KIDS_CATALOG } from './kids'
import type { Catalog, OfferRow, ProductKind, ProductRow } from './product'
import { SAMPLE_CATALOG } from './samples'

export interface Product extends ProductRow {
  id: string
  slug: string
  /** Selects the product's shape: counts earlier products of the same kind, so that two vases look different. */
  form: number
  kind: ProductKind
}

export interface Category {
  id: string
  name: string
  slug: string
  cover: Product
  count: number
}

interface Shop {
  products: Product[]
  categories: Category[]
  offers: OfferRow[]
  story: string
}

const CATALOGS = {
  home: HOME_CATALOG,
  coffee: COFFEE_CATALOG,
  kids: KIDS_CATALOG,
  samples: SAMPLE_CATALOG,
} satisfies Record<CatalogName, Catalog>
const FIRST_ID = { home: 8412006100, coffee: 2100, kids: 9120034700, samples: 500 } satisfies Record<
  CatalogName,
  number
>
const MAX_UPSELLS = 4

const shops = new Map<CatalogName, Shop>()

export function getShop({ catalog }: Pick<Store, 'catalog'>): Shop {
  const shop = shops.get(catalog) ?? createShop(catalog)
  shops.set(catalog, shop)
  return shop
}

/** Returns the products with these names, in the given order. Skips names that the store doesn't have. */
export const findProductsByName = ({ products }: Shop, names: readonly string[]): Product[] =>
  names.flatMap((name) => products.find((product) => product.name === name) ?? [])

/** Returns products for an upsell: the next more expensive ones in the product's first category. */
export function getUpsells(product: Product, { products }: Shop): Product[] {
  return products
    .filter(
      ({ categories, price, soldOut }) =>
        categories.includes(product.categories[0] ?? '') && !soldOut && price > product.price,
    )
    .sort((one, other) => one.price - other.price)
    .slice(0, MAX_UPSELLS)
}

function createShop(name: CatalogName): Shop {
  const { products: rows, categories, kinds, offers, story } = CATALOGS[name]
  // Product sets and online-only products get the last IDs. Adding one then doesn't change the other IDs, which saved
  // designs refer to.
  const sets = rows.filter(({ set }) => set)
  const onlineOnly = rows.filter((row) => row.online)
  const rowsInIdOrder = [...rows.filter((row) => !row.set && !row.online), ...sets, ...onlineOnly]
  // Counts the products of each kind so far, which gives each of them another shape.
  const thingCounts = new Map<string, number>()
  const products = rows.map((row): Product => {
    const form = thingCounts.get(row.thing) ?? 0
    thingCounts.set(row.thing, form + 1)
    const kind = kinds[row.thing]
    if (!kind) throw new Error(`Unknown kind of product: ${row.thing} (${row.name}).`)
    const price = row.set ? sumPrices(row.set, rows) : row.price
    return {
      ...row,
      price,
      kind,
      id: String(FIRST_ID[name] + 100 + rowsInIdOrder.indexOf(row)),
      slug: slugOf(row.name),
      form,
    }
  })
  return {
    products,
    offers,
    story,
    categories: categories.map((category, index) => ({
      id: String(FIRST_ID[name] + 10 + index),
      name: category.name,
      slug: slugOf(category.name),
      cover: products.find((product) => product.name === category.cover) ?? (products[0] as Product),
      count: products.filter((product) => product.categories.includes(category.name)).length,
    })),
  }
}

const sumPrices = (set: readonly string[], rows: readonly ProductRow[]) =>
  rows.filter(({ name }) => set.includes(name)).reduce((sum, { price }) => sum + price, 0)

export const slugOf = (name: string) =>
  name
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^a-z\d]+/g, '-')
    .replace(/^-|-$/g, '')
