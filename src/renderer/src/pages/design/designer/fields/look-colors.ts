import { textOr } from '#shared/records'
import type { FieldContext } from './control-props'

/**
 * Returns a context for colour fields that default to the colours of a look, not to those of the theme. `look` maps the
 * name of a theme colour to the colour that replaces it.
 */
export function withLookColors(context: FieldContext, look: Record<string, unknown>): FieldContext {
  const themeColors = { ...context.themeColors }
  for (const [name, color] of Object.entries(look)) if (textOr(color)) themeColors[name] = textOr(color)
  return { ...context, themeColors }
}
