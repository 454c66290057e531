import { DesignError } from '#shared/design-error'
import { isColor } from '#shared/designer/values'
import { isRecord, type JsonRecord, recordOr } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import { mergeRecords } from '../../design/operations/blocks'
import { copyWithDesign, done, recordIn } from '../writer'
import type { ThemeColors } from './new-mode'
import { sweepSurfaces } from './surface-sweep'

/** Where the parts that keep colours of their own take them from. */
const PARTS = {
  header: {
    backgroundColor: 'background',
    textColor: 'text',
    iconColor: 'text',
    borderColor: 'border',
  },
  tabBar: { activeColor: 'primary', inactiveColor: 'muted' },
  cards: { backgroundColor: 'card', borderColor: 'border' },
}

/**
 * Gives the whole app a new set of colours, the top bar, tab bar and cards included. Then, unless `sweep` is false,
 * every surface that still shows the old light or dark mode follows.
 */
export function setAppTheme(
  theme: StoreTheme,
  { colors, sweep = true }: { colors: unknown; sweep?: boolean },
): DesignResult {
  checkColors(colors)
  const next = copyWithDesign(theme)
  const saved = recordIn(next, 'theme')
  const textBefore = recordOr(saved.colors).text
  saved.colors = mergeRecords(recordOr(saved.colors), colors)
  for (const [part, keys] of Object.entries(PARTS)) {
    const look = recordIn(next.design, part)
    for (const [key, name] of Object.entries(keys)) {
      if (colors[name] !== undefined) look[key] = colors[name]
    }
  }
  const flipped = sweep ? sweepSurfaces(next, colors, { textBefore }) : []
  const summary = "Changed the app's colour mode (colours, top bar, tabs and cards)"
  const more = flipped.length > 0 ? `; also flipped to match: ${flipped.join(', ')}` : ''
  return done(next, 'App colours', summary + more)
}

function checkColors(colors: unknown): asserts colors is ThemeColors {
  if (!isRecord(colors)) {
    throw new DesignError(
      'colors must be an object: background, text, and optionally card, muted, border, primary, accent.',
    )
  }
  if (!colors.background || !colors.text) {
    throw new DesignError('colors needs at least a background and a text colour.')
  }
  const wrong = Object.entries(colors as JsonRecord).find(([, color]) => !isColor(color))
  if (wrong) throw new DesignError(`colors.${wrong[0]} is not a colour (use #rrggbb or rgba()).`)
}
