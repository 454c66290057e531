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
  section: SavedSection,
  suffix: string,
): ReviewFinding[] {
  const { mode, other, colors } = context
  const { id, type, data } = section
  const location = { page, blockId: id }
  const { background, borderColor, glass } = recordOrEmpty(data.sectionStyle)
  const modeFix = `Make it ${mode}: set_app_theme again sweeps every surface, or set this one to the page colour ${colors.background} or a soft tint of the accent.`
  const findings = [
    ...checkSurfaceColorMode(context, 'error', location, background, {
      name: `The ${type} section panel${suffix}`,
      fix: `set_background {blockId} with a soft ${mode} tint, or remove it. ${modeFix}`,
    }),
    ...checkSurfaceColorMode(context, 'warn', location, borderColor, {
      name: `The ${type} section border (${toComparableText(borderColor)})${suffix}`,
      fix: `set_section_style borderColor to a soft ${mode} tint of the accent.`,
    }),
  ]
  if (glass && glass !== mode) {
    findings.push(
      createFinding(
        'warn',
        location,
        `The ${type} glass panel (${toComparableText(glass)})${suffix} is ${other} on a ${mode} theme.`,
        `set_section_style glass ${mode}.`,
      ),
    )
  }
  for (const key of getBackgroundColorKeys(type)) {
    const fill = getPath(data, key)
    if (typeof fill !== 'string') continue
    const name = `The ${type} ${key === 'backgroundColor' ? 'background' : key}${suffix} (${fill})`
    const fix = `update_block ${key} to a soft ${mode} tint.`
    findings.push(...checkSurfaceColorMode(context, 'error', location, fill, { name, fix }))
  }
  findings.push(...textFindings(context, location, section, suffix))
  if (type === 'LayoutBlock') findings.push(...walkMode(context, location, data.root))
  return findings
}

/** Finds text that can't be read, except where `panelFindings` and `blockTitleFindings` already check it. */
function textFindings(
  { colors }: ColorModeContext,
  location: FindingLocation,
  { type, data }: SavedSection,
  suffix: string,
): ReviewFinding[] {
  return findColoredTexts(type, data, colors).flatMap(({ key, color, behind }) => {
    if (key === 'titleColor' || key === 'blockTitleColor') return []
    if (key === HEADING_COLOR_PATH) {
      const isOnPanel = behind === getPanelColor(data)
      const fix = 'set_section_style titleStyle.color to the theme text colour.'
      return isOnPanel ? [] : textOn(location, `The ${type} heading${suffix}`, color, behind, fix)
    }
    const name = key.replace(/^.+\.|Color$/g, '')
    const fix = `update_block ${key} to the theme text colour (or remove it).`
    return textOn(location, `The ${type} ${name}${suffix}`, color, behind, fix)
  })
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
  const findings: ReviewFinding[] = []
  if (type === 'Container') {
    const fill = backgroundColor ?? (isRecord(gradient) ? { type: 'gradient', colors: gradient.colors } : null)
    findings.push(
      ...checkSurfaceColorMode(context, 'error', location, fill, {
        name: `A custom section box (${path})`,
        fix: `Rebuild the section with a ${context.mode} box (a soft tint of the accent) and the theme text colour.`,
      }),
    )
  }
  for (const [index, child] of listOrEmpty(children).entries()) {
    findings.push(...walkMode(context, location, child, `${path}/${toComparableText(type)}[${index}]`, depth + 1))
  }
  return findings
}
