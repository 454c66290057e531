import { message, type TranslatableMessage, tr } from '#i18n/translate'
import { getOwn } from '#shared/records'
import type { Discount } from './push-notification-data'

const STATE_LABELS: Record<string, TranslatableMessage> = {
  LIVE: message('Live'),
  PAUSED: message('Paused'),
  EXPIRED: message('Ended'),
  SCHEDULED: message('Scheduled'),
}

/** Returns the state reported by the service. Older discounts have none, so their `status` is used. */
export function stateOf({ scheduleState, status }: Pick<Discount, 'scheduleState' | 'status'>): string {
  return scheduleState ?? (status === 'PAUSED' ? 'PAUSED' : 'LIVE')
}

/** Returns the translated label of a state, or the state itself if it is unknown. */
export function stateLabel(state: string): string {
  const label = getOwn(STATE_LABELS, state)
  return label ? tr(label) : state
}
