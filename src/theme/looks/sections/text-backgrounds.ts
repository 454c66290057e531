import { parseColor } from '#shared/colors'
import { isFiniteNumber } from '#shared/designer/values'
import { isRecord, type JsonRecord, nonEmptyStringOrNull, recordOrEmpty } from '#shared/records'
import { photoTint } from '../rules/colors'

/** Finds the colours behind the text of a section, for the design review. */

/** Returns the colour behind the children of a container in a custom section. `surface` is behind the container. */
export function getColorBehindChildren(box: JsonRecord, surface: string | null): string | null {
  const { type, backgroundImage, gradient, backgroundColor } = box
  if (type !== 'Container') return surface
  if (isRecord(backgroundImage)) return photoTint(backgroundImage)
  // A gradient has no single colour to measure.
  if (isRecord(gradient)) return null
  return (parseColor(backgroundColor)?.alpha ?? 0) > 0.6 ? (backgroundColor as string) : surface
}

/** Returns the minimum contrast ratio for text in a custom section, which is lower for large text. */
export const getMinTextContrast = ({ size }: JsonRecord): number => (isFiniteNumber(size) && size >= 20 ? 3 : 4.5)

/** Returns the colour of the panel behind a section; null without a plain-coloured panel. */
export function getPanelColor(data: JsonRecord): string | null {
  const { background } = recordOrEmpty(data.sectionStyle)
  return isRecord(background) && background.type === 'color' ? nonEmptyStringOrNull(background.color) : null
}
