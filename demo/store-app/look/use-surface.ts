import { type CSSProperties, createContext, useCallback, useContext } from 'react'
import type { JsonRecord } from '#shared/records'
import { adaptColorsToSurface, createColorVariables, isMostlyOpaque } from './palette'
import { parseColorString } from './saved-values'

/** The colours that apply to a component: those of the app, overridden by its page and its section. */
export const ColorsContext = createContext<JsonRecord>({})

/**
 * Returns a function that creates the style of an element with its own background. Colours inside the element are
 * adapted to that background. `text` is the preferred text colour, used if it is readable.
 */
export function useSurfaceStyle(): (background: unknown, text?: unknown) => CSSProperties {
  const colors = useContext(ColorsContext)
  return useCallback(
    (background, text) => {
      const textColor = parseColorString(text)
      return {
        color: textColor,
        '--heading-color': textColor,
        ...createSurfaceTextStyle(parseColorString(background), colors, textColor),
        backgroundColor: parseColorString(background),
      } as CSSProperties
    },
    [colors],
  )
}

/** Returns CSS for the colours of text and other content on a surface; empty if the surface is mostly transparent. */
export function createSurfaceTextStyle(surface: string | undefined, colors: JsonRecord, text?: string): CSSProperties {
  if (!isMostlyOpaque(surface)) return {}
  const adapted = adaptColorsToSurface(surface, colors, text)
  const tint = `color-mix(in srgb, ${adapted.text} 6%, transparent)`
  return { ...createColorVariables(adapted), '--tint': tint, color: adapted.bodyColor ?? adapted.text } as CSSProperties
}
