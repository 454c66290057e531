import type { Discount } from './marketing-data'

export type DiscountState = 'LIVE' | 'PAUSED' | 'EXPIRED' | 'SCHEDULED'

/** The service's own word where it has one; older entries only say whether the merchant paused them. */
export function stateOf({ scheduleState, status }: Pick<Discount, 'scheduleState' | 'status'>): string {
  return scheduleState ?? (status === 'PAUSED' ? 'PAUSED' : 'LIVE')
}
