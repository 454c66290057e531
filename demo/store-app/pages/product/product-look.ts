import { type CSSProperties, useMemo } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp } from '../../app-context'
import { getPlainBackgroundColor } from '../../look/backdrop'
import { ensureReadableColor } from '../../look/palette'
import { getRecordAtPath, mergeSettings, parseChoice, parseColorString, recordOrEmpty } from '../../look/saved-values'
import { createTextStyle, removeUndefinedStyles } from '../../look/typography'

/** Returns the appearance settings of the product page. */
export function useProductLook(): JsonRecord {
  const { design } = useApp()
  return getRecordAtPath(design, 'screens', 'productDetails')
}

/** Returns the appearance settings of the quick view, merged over those of the product page. */
export function useQuickViewLook(): JsonRecord {
  const { design } = useApp()
  return useMemo(
    () =>
      mergeSettings(
        getRecordAtPath(design, 'screens', 'productDetails'),
        getRecordAtPath(design, 'screens', 'productModal'),
      ),
    [design],
  )
}

const TEXT_ROLES = ['heading', 'price', 'label', 'button', 'body'] as const

/**
 * Returns the class name and the style of a text on the product page, such as "title". A colour that is unreadable on
 * `surfaceColor`, by default the page's background, is adjusted.
 */
export function getProductTextProps(
  look: JsonRecord,
  name: string,
  { defaultClass = '', surfaceColor = look.background }: { defaultClass?: string; surfaceColor?: unknown } = {},
): { className: string; style: CSSProperties } {
  const text = recordOrEmpty(recordOrEmpty(look.text)[name])
  const role = parseChoice(text.role, TEXT_ROLES)
  const style = createTextStyle(text)
  const color = style.color && ensureReadableColor(style.color, parseColorString(surfaceColor))
  return { className: role ? `type-${role}` : defaultClass, style: removeUndefinedStyles({ ...style, color }) }
}

/** Returns the background colour of a part of the product page; undefined if the page's background is visible there. */
export const getPartBackgroundColor = (look: JsonRecord, part: string): string | undefined =>
  getPlainBackgroundColor(getRecordAtPath(look, 'sections', part, 'style').background)
