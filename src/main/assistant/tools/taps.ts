import { getOwn, type JsonRecord, stringOrEmpty } from '#shared/records'

const TARGET_KINDS = {
  category: 'category',
  product: 'product',
  screen: 'screen',
  url: 'address',
  link: 'address',
} as const

interface TapTarget {
  kind: (typeof TARGET_KINDS)[keyof typeof TARGET_KINDS]
  to: string
}

/**
 * Returns the target of a tap on an element of the app; null if the element can't be tapped. Sections save the target
 * as `linkType` and `linkValue`, tiles and buttons as `type` and `target`, banners and tabs as `type` with an id, a
 * screen or a URL.
 */
export function getTapTarget(element: JsonRecord): TapTarget | null {
  const kind = getOwn<TapTarget['kind']>(TARGET_KINDS, stringOrEmpty(element.linkType || element.type))
  if (!kind) return null
  const { linkValue, target, productId, categoryId, screen, url, id } = element
  const to = [linkValue, target, productId, categoryId, screen, url, id].find((value) => (value ?? '') !== '')
  return typeof to === 'string' || typeof to === 'number' ? { kind, to: String(to) } : null
}
