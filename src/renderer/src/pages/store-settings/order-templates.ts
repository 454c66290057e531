import { getOwn, recordOrEmpty, stringOrEmpty } from '#shared/records'

/** The push notification for an order status. An empty title or body stands for the standard text. */
export interface OrderNotificationTemplate {
  enabled: boolean
  title: string
  body: string
}

export interface OrderStatusNotification {
  id: string
  template: OrderNotificationTemplate
  standard: Pick<OrderNotificationTemplate, 'title' | 'body'>
}

/** Parses the service's order statuses, each with its standard text and the store's own template. */
export function parseOrderStatusNotifications(response: unknown): OrderStatusNotification[] {
  const { defaults, templates } = recordOrEmpty(response)
  return Object.entries(recordOrEmpty(defaults)).map(([id, value]) => {
    const defaultTemplate = recordOrEmpty(value)
    const saved = recordOrEmpty(getOwn(recordOrEmpty(templates), id))
    const standard = { title: stringOrEmpty(defaultTemplate.title), body: stringOrEmpty(defaultTemplate.body) }
    const template = {
      enabled: typeof saved.enabled === 'boolean' ? saved.enabled : defaultTemplate.enabled === true,
      title: stringOrEmpty(saved.title),
      body: stringOrEmpty(saved.body),
    }
    return { id, standard, template: withoutStandardTexts(template, standard) }
  })
}

/** Whether shoppers would get the same notifications with both lists. */
export function areOrderNotificationsEqual(
  a: readonly OrderStatusNotification[],
  b: readonly OrderStatusNotification[],
): boolean {
  const serialize = (statuses: readonly OrderStatusNotification[]) =>
    JSON.stringify(statuses.map(({ id, template, standard }) => [id, withoutStandardTexts(template, standard)]))
  return serialize(a) === serialize(b)
}

function withoutStandardTexts(
  template: OrderNotificationTemplate,
  standard: OrderStatusNotification['standard'],
): OrderNotificationTemplate {
  const { enabled, title, body } = template
  return { enabled, title: title === standard.title ? '' : title, body: body === standard.body ? '' : body }
}
