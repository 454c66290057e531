import type { JsonRecord } from '#shared/records'

const KINDS = { category: 'category', product: 'product', screen: 'screen', url: 'address', link: 'address' } as const

interface Tap {
  kind: (typeof KINDS)[keyof typeof KINDS]
  to: string
}

/**
 * Returns the target of a tap on an element of the app; null if the element can't be tapped. Sections save the target
 * as `linkType` and `linkValue`, tiles and buttons as `type` and `target`, banners and tabs as `type` with an id, a
 * screen or a URL.
 */
export function tapOf({ linkType, type, ...link }: JsonRecord): Tap | null {
  const written = linkType || type
  const kind = typeof written === 'string' && Object.hasOwn(KINDS, written) && KINDS[written as keyof typeof KINDS]
  if (!kind) return null
  const { linkValue, target, productId, categoryId, screen, url, id } = link
  const to = [linkValue, target, productId, categoryId, screen, url, id].find((value) => (value ?? '') !== '')
  return typeof to === 'string' || typeof to === 'number' ? { kind, to: String(to) } : null
}
