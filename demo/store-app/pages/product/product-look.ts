import { type CSSProperties, useMemo } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { choiceOf, laidOver, recordAt, recordOr } from '../../look/saved-values'
import { textStyle } from '../../look/typography'

/** The design of the product page. */
export function useProductLook(): JsonRecord {
  const { design } = useApp()
  return recordAt(design, 'screens', 'productDetails')
}

/** The quick view begins with the design of the page, and its own settings win part by part. */
export function useQuickViewLook(): JsonRecord {
  const { design } = useApp()
  return useMemo(
    () => laidOver(recordAt(design, 'screens', 'productDetails'), recordAt(design, 'screens', 'productModal')),
    [design],
  )
}

const ROLES = ['heading', 'price', 'label', 'button', 'body'] as const

/** How one of the page's texts is written. It may begin with a text role of the whole app. */
export function textLook(look: JsonRecord, name: string, usual = ''): { className: string; style: CSSProperties } {
  const text = recordOr(recordOr(look.text)[name])
  const role = choiceOf(text.role, ROLES)
  return { className: role ? `type-${role}` : usual, style: textStyle(text) }
}
