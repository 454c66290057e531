import { getShop } from '../shops/catalogue'
import type { CatalogName } from '../stores'
import { BANNERS } from './banner-rows'
import type { BannerPlan } from './scenes'

export function getBannerPlan(catalog: CatalogName, number: number): BannerPlan | undefined {
  const row = BANNERS[catalog][number - 1]
  const { products } = getShop({ catalog })
  return (
    row && { ...row, products: row.products.flatMap((name) => products.filter((product) => product.name === name)) }
  )
}
