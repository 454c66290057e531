import type { Known } from '../../reading'
import type { CartStats, LiveCarts } from './marketing-data'

interface CartsCardProps {
  stats: Known<CartStats>
  live: Known<LiveCarts>
}

/** Shoppers who left a full cart behind, and what their reminders brought. */
export function CartsCard(_: CartsCardProps) {
  return null
}
