import { textOr } from '#shared/records'
import type { FieldContext } from './control-props'

/**
 * For colours that, left empty, are those of a look and not of the theme: `look` has them by the name of the theme's
 * colour in whose place they stand.
 */
export function withLookColors(context: FieldContext, look: Record<string, unknown>): FieldContext {
  const themeColors = { ...context.themeColors }
  for (const [name, color] of Object.entries(look)) if (textOr(color)) themeColors[name] = textOr(color)
  return { ...context, themeColors }
}
