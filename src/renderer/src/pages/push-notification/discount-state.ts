import { type Message, message, tr } from '#i18n/translate'
import { own } from '#shared/records'
import type { Discount } from './push-notification-data'

const STATES: Record<string, Message> = {
  LIVE: message('Live'),
  PAUSED: message('Paused'),
  EXPIRED: message('Ended'),
  SCHEDULED: message('Scheduled'),
}

/** The state that the service reports. Older entries have none, and only say whether the merchant paused them. */
export function stateOf({ scheduleState, status }: Pick<Discount, 'scheduleState' | 'status'>): string {
  return scheduleState ?? (status === 'PAUSED' ? 'PAUSED' : 'LIVE')
}

/** The label of a state. One that is unknown here is shown as the service sends it. */
export function stateLabel(state: string): string {
  const words = own(STATES, state)
  return words ? tr(words) : state
}
