import { isRecord, type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { Store } from '../stores'

/** The push that a shopper gets when the status of their order changes. */
interface Template {
  enabled: boolean
  title: string
  body: string
}

const createTemplate = (title: string, body: string, enabled = true): Template => ({ enabled, title, body })

/** Default templates by order status. Each platform has its own names for the statuses. */
export const DEFAULT_ORDER_TEMPLATES: Record<Store['platform'], Record<string, Template>> = {
  SHOPIFY: {
    paid: createTemplate('Thank you for your order', 'We have your payment and start packing.'),
    partially_fulfilled: createTemplate('Part of your order is on its way', 'The rest follows soon.'),
    fulfilled: createTemplate('Your order is on its way', 'Tap to see where it is.'),
    cancelled: createTemplate('Your order was cancelled', 'Your money is on its way back to you.', false),
    refunded: createTemplate('Your refund is on its way', 'It takes your bank a few days.', false),
  },
  WOOCOMMERCE: {
    pending: createTemplate('Your order waits for its payment', 'Tap to finish it.', false),
    processing: createTemplate('Thank you for your order', 'We have your payment and start packing.'),
    'on-hold': createTemplate('Your order is on hold', 'We write to you as soon as it goes on.', false),
    shipped: createTemplate('Your order is on its way', 'Tap to see where it is.'),
    completed: createTemplate('Your order is complete', 'We hope you like it.'),
    failed: createTemplate('Your payment did not go through', 'Tap to try it again.'),
    cancelled: createTemplate('Your order was cancelled', 'Your money is on its way back to you.', false),
    refunded: createTemplate('Your refund is on its way', 'It takes your bank a few days.', false),
  },
}

/** Parses the templates that a merchant saves, which replace all earlier ones. */
export function parseOrderTemplates(json: unknown): JsonRecord {
  const templates = Object.entries(recordOrEmpty(json)).filter(([, template]) => isRecord(template)) as [
    string,
    JsonRecord,
  ][]
  return Object.fromEntries(
    templates.map(([status, { enabled, title, body }]) => [
      status,
      { enabled: enabled === true, title: stringOrEmpty(title), body: stringOrEmpty(body) },
    ]),
  )
}
