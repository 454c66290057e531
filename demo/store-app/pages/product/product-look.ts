import { type CSSProperties, useMemo } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { plainColor } from '../../look/backdrop'
import { keptReadable } from '../../look/palette'
import { choiceOf, colorOf, mergeSettings, recordAt, recordOr } from '../../look/saved-values'
import { textStyle, withoutUndefined } from '../../look/typography'

/** The design of the product page. */
export function useProductLook(): JsonRecord {
  const { design } = useApp()
  return recordAt(design, 'screens', 'productDetails')
}

/** The design of the quick view: that of the product page, with the quick view's own settings merged over it. */
export function useQuickViewLook(): JsonRecord {
  const { design } = useApp()
  return useMemo(
    () => mergeSettings(recordAt(design, 'screens', 'productDetails'), recordAt(design, 'screens', 'productModal')),
    [design],
  )
}

const ROLES = ['heading', 'price', 'label', 'button', 'body'] as const

/**
 * The class and the style of one of the page's texts, which may be based on a text role of the app. A colour that is
 * unreadable on the page's background, or on the given one, is replaced.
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
  return { className: role ? `type-${role}` : usual, style: withoutUndefined({ ...style, color }) }
}

/** The background colour of a part that has a box of its own; undefined when it has that of the page. */
export const groundOf = (look: JsonRecord, part: string): string | undefined =>
  plainColor(recordAt(look, 'sections', part, 'style').background)
