import type { JsonRecord } from '#shared/records'

const KINDS = { category: 'category', product: 'product', screen: 'screen', url: 'address', link: 'address' } as const

interface Tap {
  kind: (typeof KINDS)[keyof typeof KINDS]
  to: string
}

/**
 * Where a tap on a part of the app leads; null for a record without taps. Sections store it as `linkType` and
 * `linkValue`, tiles and buttons as `type` and `target`, banners and tabs as `type` with an id, a screen or a URL.
 */
export function tapOf({ linkType, type, ...link }: JsonRecord): Tap | null {
  const written = linkType || type
  const kind = typeof written === 'string' && Object.hasOwn(KINDS, written) && KINDS[written as keyof typeof KINDS]
  if (!kind) return null
  const { linkValue, target, productId, categoryId, screen, url, id } = link
  const to = [linkValue, target, productId, categoryId, screen, url, id].find((value) => (value ?? '') !== '')
  return typeof to === 'string' || typeof to === 'number' ? { kind, to: String(to) } : null
}
