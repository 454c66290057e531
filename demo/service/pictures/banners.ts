import { findProductsByName, getShop } from '../shops/catalogue'
import type { CatalogName } from '../stores'
import { BANNERS } from './banner-rows'
import type { BannerPlan } from './scenes'

export function getBannerPlan(catalog: CatalogName, number: number): BannerPlan | undefined {
  const row = BANNERS[catalog][number - 1]
  return row && { ...row, products: findProductsByName(getShop({ catalog }), row.products) }
}
