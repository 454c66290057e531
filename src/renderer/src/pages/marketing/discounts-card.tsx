import type { Known } from '../../reading'
import type { Discount } from './marketing-data'

interface DiscountsCardProps {
  storeId: string
  canChange: boolean
  discounts: Known<Discount[]>
}

/** Offers that work only in the app. */
export function DiscountsCard(_: DiscountsCardProps) {
  return null
}
