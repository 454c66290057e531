import { isRecord, listOrEmpty, recordOrEmpty, toComparableText } from '#shared/records'
import { createWarningFinding, type FindingLocation, type ReviewFinding } from '#theme/looks/rules/finding'
import { type ColorModeContext, checkSurfaceColorMode, textOn } from './mode-surfaces'
import type { SavedSection } from './saved-sections'
import { getColorBehindText, isTextOnImage } from './theme-colors'

/** Finds colours of a section that are in the wrong colour mode, and text that can't be read. */
export function sectionColorModeFindings(
  context: ColorModeContext,
  page: string,
  { id, type, data }: SavedSection,
  suffix: string,
): ReviewFinding[] {
  const { mode, other, colors } = context
  const location = { page, blockId: id }
  const { background, borderColor, glass, titleStyle } = recordOrEmpty(data.sectionStyle)
  const { backgroundColor, textColor } = data
  const behindText = getColorBehindText(data, colors.background)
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
      createWarningFinding(
        location,
        `The ${type} glass panel (${toComparableText(glass)})${suffix} is ${other} on a ${mode} theme.`,
        `set_section_style glass ${mode}.`,
      ),
    )
  }
  if (typeof backgroundColor === 'string') {
    const name = `The ${type} background${suffix} (${backgroundColor})`
    const fix = `update_block backgroundColor to a soft ${mode} tint.`
    findings.push(...checkSurfaceColorMode(context, 'error', location, backgroundColor, { name, fix }))
  }
  const textFix = 'update_block textColor to the theme text colour (or remove it).'
  findings.push(...textOn(location, `The ${type} text${suffix}`, textColor, behindText, textFix))
  // `panelFindings` checks the heading on a panel.
  if (!background) {
    const headingColor = recordOrEmpty(titleStyle).color
    const headingFix = 'set_section_style titleStyle.color to the theme text colour.'
    const behindHeading = isTextOnImage(data) ? null : colors.background
    findings.push(...textOn(location, `The ${type} heading${suffix}`, headingColor, behindHeading, headingFix))
  }
  if (type === 'LayoutBlock') findings.push(...walkMode(context, location, data.root))
  return findings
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
