import { type CSSProperties, useMemo } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { plainColor } from '../../look/backdrop'
import { keptReadable } from '../../look/palette'
import { choiceOf, colorOf, mergeSettings, recordAt, recordOr } from '../../look/saved-values'
import { textStyle, withoutUndefined } from '../../look/typography'

/** Returns the appearance settings of the product page. */
export function useProductLook(): JsonRecord {
  const { design } = useApp()
  return recordAt(design, 'screens', 'productDetails')
}

/** Returns the appearance settings of the quick view, merged over those of the product page. */
export function useQuickViewLook(): JsonRecord {
  const { design } = useApp()
  return useMemo(
    () => mergeSettings(recordAt(design, 'screens', 'productDetails'), recordAt(design, 'screens', 'productModal')),
    [design],
  )
}

const TEXT_ROLES = ['heading', 'price', 'label', 'button', 'body'] as const

/**
 * Returns the class name and the style of a text on the product page, such as "title". A colour that is unreadable on
 * `surfaceColor`, by default the page's background, is adjusted.
 */
export function textLook(
  look: JsonRecord,
  name: string,
  { defaultClass = '', surfaceColor = look.background }: { defaultClass?: string; surfaceColor?: unknown } = {},
): { className: string; style: CSSProperties } {
  const text = recordOr(recordOr(look.text)[name])
  const role = choiceOf(text.role, TEXT_ROLES)
  const style = textStyle(text)
  const color = style.color && keptReadable(style.color, colorOf(surfaceColor))
  return { className: role ? `type-${role}` : defaultClass, style: withoutUndefined({ ...style, color }) }
}

/** Returns the background colour of a part of the product page; undefined if the page's background is visible there. */
export const groundOf = (look: JsonRecord, part: string): string | undefined =>
  plainColor(recordAt(look, 'sections', part, 'style').background)
