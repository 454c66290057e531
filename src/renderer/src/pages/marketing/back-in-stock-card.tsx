import type { StoreSummary } from '../../../../shared/account'
import type { Known } from '../../reading'
import type { BackInStock } from './marketing-data'

interface BackInStockCardProps {
  store: StoreSummary
  waiting: Known<BackInStock>
  notifyMe: Known<boolean>
}

/** Shoppers who wait for a sold-out product. */
export function BackInStockCard(_: BackInStockCardProps) {
  return null
}
