import { type CSSProperties, useCallback } from 'react'
import { parseColor } from '../../../src/main/assistant/looks/rules/colors'
import { useApp } from '../app-context'
import { appPalette, keptReadable } from './palette'
import { colorOf, recordAt } from './saved-values'

/**
 * The style of a surface with its own colour. Text takes the section's own colour, else that of the app, and is changed
 * to white or ink where neither can be read there: a tint from a light design stays usable in a dark one.
 */
export function useSurface(): (background: unknown, text?: unknown) => CSSProperties {
  const { theme } = useApp()
  const colors = recordAt(theme, 'theme').colors
  return useCallback(
    (background, text) => {
      const surface = colorOf(background)
      const own = colorOf(text)
      if (!surface || (parseColor(surface)?.alpha ?? 0) < 0.5) return { backgroundColor: surface, color: own }
      const usual = (appPalette(colors) as Record<string, string>)['--text']
      const color = keptReadable(own ?? usual, surface, 4) as string
      const muted = `color-mix(in srgb, ${color} 68%, ${surface})`
      // What stands on the surface reads these names, so it follows without knowing of it.
      const isUsual = color === usual
      return {
        backgroundColor: surface,
        color,
        ...(!isUsual && { '--text': color, '--muted': muted }),
      } as CSSProperties
    },
    [colors],
  )
}
