import type { FieldContext } from './control-props'

/**
 * Returns a context in which the given colours replace the theme's as defaults of colour fields. `colors` maps names
 * of theme colours to their replacements.
 */
export function overrideThemeColors(context: FieldContext, colors: Record<string, unknown>): FieldContext {
  const themeColors = { ...context.themeColors }
  for (const [name, color] of Object.entries(colors)) {
    if (typeof color === 'string' && color !== '') themeColors[name] = color
  }
  return { ...context, themeColors }
}
