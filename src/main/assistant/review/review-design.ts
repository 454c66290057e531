import { contrast, lightness } from '#shared/colors'
import { isFiniteNumber } from '#shared/designer/values'
import { recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { festiveLayoutFindings } from '#theme/looks/bars/festive-layout'
import { formatContrastRatio } from '#theme/looks/rules/colors'
import { createErrorFinding, createWarningFinding, type ReviewFinding } from '#theme/looks/rules/finding'
import { modeFindings } from './mode-findings'
import { motionFindings } from './motion-findings'
import { pageTitleFindings } from './page-title-findings'
import { paletteLeftoverFindings } from './palette-findings'
import { type GetImageComposition, repeatedLayoutFindings, repeatedShowcaseFindings } from './repetition-findings'
import { blockTitleFindings, sectionFindings } from './section-findings'
import { tallSectionFindings } from './tall-section-findings'
import { getThemeColors, getTopBarColor } from './theme-colors'

/**
 * Returns every measurable problem of a saved design, errors first. Repeated banner layouts are only found if
 * `compositionOf` is passed.
 */
export function reviewDesign(
  theme: StoreTheme,
  { compositionOf }: { compositionOf?: GetImageComposition } = {},
): ReviewFinding[] {
  return sortErrorsFirst([
    ...motionFindings(theme),
    ...(compositionOf ? repeatedLayoutFindings(theme, compositionOf) : []),
    ...repeatedShowcaseFindings(theme),
    ...festiveLayoutFindings(theme),
    ...themeFindings(theme),
    ...modeFindings(theme),
    ...paletteLeftoverFindings(theme),
    ...blockTitleFindings(theme),
    ...pageTitleFindings(theme),
    ...tallSectionFindings(theme),
    ...cardLayoutFindings(theme),
    ...sectionFindings(theme),
  ])
}

/** Sorts errors before warnings, and otherwise keeps the order. */
export function sortErrorsFirst(findings: readonly ReviewFinding[]): ReviewFinding[] {
  const isError = ({ severity }: ReviewFinding) => severity === 'error'
  return [...findings.filter(isError), ...findings.filter((finding) => !isError(finding))]
}

/** Checks the contrast of the theme's text and of the top bar, and that a dark theme has an app-wide background. */
function themeFindings(theme: StoreTheme): ReviewFinding[] {
  const { background, text, muted } = getThemeColors(theme)
  const design = recordOrEmpty(theme.design)
  const header = recordOrEmpty(design.header)
  const barText = header.textColor || header.iconColor
  const findings: ReviewFinding[] = []
  const textRatio = contrast(text, background)
  if (textRatio !== null && textRatio < 4.5) {
    findings.push(
      createErrorFinding(
        'theme',
        `The theme text colour ${text} on the page colour ${background}: contrast ${formatContrastRatio(textRatio)} to 1.`,
        'set_app_theme with a text colour that reads on the page (near-white on dark, near-black on light).',
      ),
    )
  }
  const mutedRatio = contrast(muted, background)
  if (mutedRatio !== null && mutedRatio < 3) {
    findings.push(
      createWarningFinding(
        'theme',
        `Muted text ${muted} on ${background} is only ${formatContrastRatio(mutedRatio)} to 1.`,
        'Lighten the muted colour on a dark theme (or darken it on a light one) to at least 3 to 1.',
      ),
    )
  }
  const barColor = header.backgroundColor && getTopBarColor(header)
  const barRatio = contrast(barText, barColor)
  if (barRatio !== null && barRatio < 4.5) {
    findings.push(
      createErrorFinding(
        'all',
        `Top bar text ${barText} on ${barColor}: ${formatContrastRatio(barRatio)} to 1.`,
        'set_header_search header textColor and iconColor that read on the top bar colour.',
      ),
    )
  }
  if ((lightness(background) ?? 1) < 0.2 && !design.background) {
    findings.push(
      createErrorFinding(
        'all',
        'The theme is dark but there is no app-wide background, so pages other than home can stay white.',
        "set_background scope 'app' with the page colour (or a very soft two-colour gradient).",
      ),
    )
  }
  return findings
}

function cardLayoutFindings(theme: StoreTheme): ReviewFinding[] {
  const { layout, columns } = recordOrEmpty(recordOrEmpty(theme.design).cards)
  const isTall = layout === 'overlay' || layout === 'bold'
  if (!isTall || (isFiniteNumber(columns) && columns < 2)) return []
  return [
    createWarningFinding(
      'all',
      `Cards use the ${layout} layout with a tall image (about 270 points) in a 2-column grid: each card is taller than half the screen.`,
      'set_cards layout minimal (or classic), so more than one row shows at once.',
    ),
  ]
}
