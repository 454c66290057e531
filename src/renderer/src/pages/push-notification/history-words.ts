import { own } from '#shared/records'
import { type Message, message, tr } from '../../i18n/translate'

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

/** Whom a push was for. A word that is new at the service stands as it is. */
export const audienceLabel = (target: string): string => wordFor(AUDIENCES, target)

/** What sent it. */
export const sourceLabel = (source: string): string => wordFor(SOURCES, source)

function wordFor(words: Record<string, Message>, name: string): string {
  const word = own(words, name)
  return word ? tr(word) : name
}
