import type { JsonRecord } from '#shared/records'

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
export function getTapTarget({ linkType, type, ...link }: JsonRecord): TapTarget | null {
  const savedType = linkType || type
  const kind =
    typeof savedType === 'string' &&
    Object.hasOwn(TARGET_KINDS, savedType) &&
    TARGET_KINDS[savedType as keyof typeof TARGET_KINDS]
  if (!kind) return null
  const { linkValue, target, productId, categoryId, screen, url, id } = link
  const to = [linkValue, target, productId, categoryId, screen, url, id].find((value) => (value ?? '') !== '')
  return typeof to === 'string' || typeof to === 'number' ? { kind, to: String(to) } : null
}
