import { getPath } from '#shared/designer/schema'
import { isRecord, listOrEmpty, recordOrEmpty, toComparableText } from '#shared/records'
import { createFinding, type FindingLocation, type ReviewFinding } from '#theme/looks/rules/finding'
import {
  findColoredTexts,
  getBackgroundColorKeys,
  getPanelColor,
  HEADING_COLOR_PATH,
} from '#theme/looks/sections/text-backgrounds'
import { type ColorModeContext, checkSurfaceColorMode, textOn } from './mode-surfaces'
import type { SavedSection } from './saved-sections'

/** Finds colours of a section that are in the wrong colour mode, and text that can't be read. */
export function sectionColorModeFindings(
  context: ColorModeContext,
  page: string,
  { id, type, data }: SavedSection,
  suffix: string,
): ReviewFinding[] {
  const { mode, other, colors } = context
  const location = { page, blockId: id }
  const { background, borderColor, glass } = recordOrEmpty(data.sectionStyle)
  const modeFix = `Make it ${mode}: set_app_theme again sweeps every surface, or set this one to the page colour ${colors.background} or a soft tint of the accent.`
  return [
    ...checkSurfaceColorMode(context, 'error', location, background, {
      name: `The ${type} section panel${suffix}`,
      fix: `set_background {blockId} with a soft ${mode} tint, or remove it. ${modeFix}`,
    }),
    ...checkSurfaceColorMode(context, 'warn', location, borderColor, {
      name: `The ${type} section border (${toComparableText(borderColor)})${suffix}`,
      fix: `set_section_style borderColor to a soft ${mode} tint of the accent.`,
    }),
    ...(glass && glass !== mode
      ? [
          createFinding(
            'warn',
            location,
            `The ${type} glass panel (${toComparableText(glass)})${suffix} is ${other} on a ${mode} theme.`,
            `set_section_style glass ${mode}.`,
          ),
        ]
      : []),
    ...getBackgroundColorKeys(type).flatMap((key) => {
      const fill = getPath(data, key)
      if (typeof fill !== 'string') return []
      const name = key === 'backgroundColor' ? 'background' : key
      return checkSurfaceColorMode(context, 'error', location, fill, {
        name: `The ${type} ${name}${suffix} (${fill})`,
        fix: `update_block ${key} to a soft ${mode} tint.`,
      })
    }),
    ...findColoredTexts(type, data, colors).flatMap(({ key, color, behind }) => {
      if (key === HEADING_COLOR_PATH) {
        // `panelFindings` already checks headings on panels.
        if (behind === getPanelColor(data)) return []
        const fix = 'set_section_style titleStyle.color to the theme text colour.'
        return textOn(location, `The ${type} heading${suffix}`, color, behind, fix)
      }
      // `blockTitleFindings` already checks these two colours.
      if (key === 'titleColor' || key === 'blockTitleColor') return []
      const name = key.replace(/^.+\.|Color$/g, '')
      const fix = `update_block ${key} to the theme text colour (or remove it).`
      return textOn(location, `The ${type} ${name}${suffix}`, color, behind, fix)
    }),
    ...(type === 'LayoutBlock' ? walkMode(context, location, data.root) : []),
  ]
}

const MAX_DEPTH = 6

/** Finds boxes of a custom section that are in the wrong colour mode, up to seven levels deep. */
function walkMode(
  context: ColorModeContext,
  location: FindingLocation,
  node: unknown,
  path = 'root',
  depth = 0,
): ReviewFinding[] {
  if (!isRecord(node) || depth > MAX_DEPTH) return []
  const { type, backgroundColor, gradient, children } = node
  const fill = backgroundColor ?? (isRecord(gradient) ? { type: 'gradient', colors: gradient.colors } : null)
  const boxFill = type === 'Container' ? fill : null
  return [
    ...checkSurfaceColorMode(context, 'error', location, boxFill, {
      name: `A custom section box (${path})`,
      fix: `Rebuild the section with a ${context.mode} box (a soft tint of the accent) and the theme text colour.`,
    }),
    ...listOrEmpty(children).flatMap((child, index) =>
      walkMode(context, location, child, `${path}/${toComparableText(type)}[${index}]`, depth + 1),
    ),
  ]
}
