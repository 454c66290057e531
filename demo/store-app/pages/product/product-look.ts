import { type CSSProperties, useMemo } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { plainColor } from '../../look/backdrop'
import { keptReadable } from '../../look/palette'
import { choiceOf, colorOf, laidOver, recordAt, recordOr } from '../../look/saved-values'
import { onlySet, textStyle } from '../../look/typography'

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

/**
 * How one of the page's texts is written. It may begin with a text role of the whole app. A colour that can't be read on
 * the page's own, or on the given ground, gives way.
 */
export function textLook(
  look: JsonRecord,
  name: string,
  { usual = '', ground = look.background }: { usual?: string; ground?: unknown } = {},
): { className: string; style: CSSProperties } {
  const text = recordOr(recordOr(look.text)[name])
  const role = choiceOf(text.role, ROLES)
  const style = textStyle(text)
  const color = style.color && keptReadable(style.color, colorOf(ground))
  return { className: role ? `type-${role}` : usual, style: onlySet({ ...style, color }) }
}

/** The colour behind a part of the page that has a box of its own; undefined leaves it to the page. */
export const groundOf = (look: JsonRecord, part: string): string | undefined =>
  plainColor(recordAt(look, 'sections', part, 'style').background)
