import { type Message, message, tr } from '#i18n/translate'
import { own } from '#shared/records'

const AUDIENCES: Record<string, Message> = {
  all: message('Everyone'),
  specific: message('Targeted'),
  group: message('Group'),
}

const SOURCES: Record<string, Message> = {
  dashboard: message('Dashboard'),
  order: message('Order update'),
  'back-in-stock': message('Back in stock'),
  'abandoned-cart': message('Cart reminder'),
  lifecycle: message('Automation'),
  scheduled: message('Scheduled'),
  assistant: message('Assistant'),
}

/** Returns the translated audience of a push, or the service's own name for an unknown one. */
export const audienceLabel = (target: string): string => wordFor(AUDIENCES, target)

/** Returns the translated source of a push, such as "Cart reminder". */
export const sourceLabel = (source: string): string => wordFor(SOURCES, source)

function wordFor(words: Record<string, Message>, name: string): string {
  const word = own(words, name)
  return word ? tr(word) : name
}
