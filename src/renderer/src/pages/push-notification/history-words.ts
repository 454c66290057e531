import { message, type TranslatableMessage, tr } from '#i18n/translate'
import { getOwn } from '#shared/records'

const AUDIENCE_LABELS: Record<string, TranslatableMessage> = {
  all: message('Everyone'),
  specific: message('Targeted'),
  group: message('Group'),
}

const SOURCE_LABELS: Record<string, TranslatableMessage> = {
  dashboard: message('Dashboard'),
  order: message('Order update'),
  'back-in-stock': message('Back in stock'),
  'abandoned-cart': message('Cart reminder'),
  lifecycle: message('Automation'),
  scheduled: message('Scheduled'),
  assistant: message('Assistant'),
}

/** Returns the translated audience of a push, or the service's own name for an unknown one. */
export const audienceLabel = (target: string): string => translateLabel(AUDIENCE_LABELS, target)

/** Returns the translated source of a push, such as "Cart reminder". */
export const sourceLabel = (source: string): string => translateLabel(SOURCE_LABELS, source)

function translateLabel(labels: Record<string, TranslatableMessage>, name: string): string {
  const label = getOwn(labels, name)
  return label ? tr(label) : name
}
