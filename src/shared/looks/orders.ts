import { bool, json, num, obj, type Rule, tcol, text } from './rules'

/** Common order statuses. Stores can add their own. */
export const COMMON_STATUSES = [
  'pending',
  'processing',
  'on-hold',
  'completed',
  'cancelled',
  'refunded',
  'failed',
  'shipped',
  'delivered',
  'out-for-delivery',
  'ready-to-ship',
  'pending-payment',
]
export const MAX_ORDER_STATUSES = 40

/** Allowed settings for a single order status. */
export const STATUS_ONE = obj<Rule>({
  color: tcol('the chip / banner colour; the app keeps the hue and darkens or lightens it to 3:1 on the card'),
  icon: {
    ...text(40),
    pattern: /^[a-z\d]+(?:-[a-z\d]+)*$/,
    doc: 'an Ionicons name such as checkmark-circle-outline (lower case words joined by -, up to 40)',
    brief: '(Ionicons name)',
  },
})

/** Allowed colours and icons of order statuses, by status. */
export const ORDER_STATUSES_RULE = json(
  `{ <status>: { color, icon } } (up to ${MAX_ORDER_STATUSES}; keys like the store's statuses: ${COMMON_STATUSES.join(', ')}; "On Hold", "wc-on-hold" and "on_hold" all mean on-hold; null clears one)`,
)

/** Allowed settings for the cards on the Orders page, and on the page of a single order. */
export const ORDER_CARD_RULE = obj<Rule>(
  { radius: num(0, 28), shadow: bool(), borderWidth: num(0, 3), borderColor: tcol(), backgroundColor: tcol() },
  'the order cards on Orders and the cards on Order detail',
)
