import { own, recordOrEmpty, stringOrEmpty } from '#shared/records'

/** The push notification for an order status. An empty title or body stands for the standard text. */
export interface OrderTemplate {
  enabled: boolean
  title: string
  body: string
}

export interface OrderStatus {
  id: string
  template: OrderTemplate
  standard: Pick<OrderTemplate, 'title' | 'body'>
}

/** The merchant's unsaved changes, keyed by order status. */
export type OrderTemplateEdits = Readonly<Record<string, Partial<OrderTemplate>>>

/** Parses the service's order statuses, each with its standard text and the store's own template. */
export function parseOrderStatuses(response: unknown): OrderStatus[] {
  const { defaults, templates } = recordOrEmpty(response)
  return Object.entries(recordOrEmpty(defaults)).map(([id, value]) => {
    const first = recordOrEmpty(value)
    const saved = recordOrEmpty(own(recordOrEmpty(templates), id))
    const standard = { title: stringOrEmpty(first.title), body: stringOrEmpty(first.body) }
    const template = {
      enabled: typeof saved.enabled === 'boolean' ? saved.enabled : first.enabled === true,
      title: stringOrEmpty(saved.title),
      body: stringOrEmpty(saved.body),
    }
    return { id, standard, template: withoutStandardTexts(template, standard) }
  })
}

export function applyTemplateEdits(statuses: readonly OrderStatus[], edits: OrderTemplateEdits): OrderStatus[] {
  return statuses.map((status) => ({ ...status, template: { ...status.template, ...own(edits, status.id) } }))
}

/** Returns the templates to save, keyed by status: all of them, because the service replaces the saved ones. */
export function getOrderTemplates(statuses: readonly OrderStatus[]): Record<string, OrderTemplate> {
  return Object.fromEntries(statuses.map(({ id, template }) => [id, template]))
}

/** Whether shoppers would get the same notifications with both lists. */
export function hasSameNotifications(a: readonly OrderStatus[], b: readonly OrderStatus[]): boolean {
  const serialize = (statuses: readonly OrderStatus[]) =>
    JSON.stringify(
      statuses.map(({ id, template, standard }) => [id, template.enabled, withoutStandardTexts(template, standard)]),
    )
  return serialize(a) === serialize(b)
}

function withoutStandardTexts(template: OrderTemplate, standard: OrderStatus['standard']): OrderTemplate {
  const { enabled, title, body } = template
  return { enabled, title: title === standard.title ? '' : title, body: body === standard.body ? '' : body }
}
