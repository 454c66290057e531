import { shopOf } from '../shops/catalogue'
import type { CatalogName } from '../stores'
import { BANNERS } from './banner-rows'
import type { BannerPlan } from './scenes'

export function bannerOf(catalog: CatalogName, number: number): BannerPlan | undefined {
  const row = BANNERS[catalog][number - 1]
  const { products } = shopOf({ catalog })
  return (
    row && { ...row, products: row.products.flatMap((name) => products.filter((product) => product.name === name)) }
  )
}
