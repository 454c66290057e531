import { contrast, parseColor } from '#shared/colors'
import { getOwn, isRecord, type JsonRecord, nonEmptyStringOrNull, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { formatContrastRatio, mismatchesMode, modeOfSurface, tone } from '../rules/colors'
import { type CategoryNav, type CategoryNavColorKey, type CategoryNavPage, designOf } from './category-nav-design'

/**
 * The colours of a category selector. `selectedText` is for the selected name on a fill, `activeText` for the selected
 * name without one, such as below an image.
 */
type NavColors = Record<CategoryNavColorKey | 'activeText', string>

/** Returns the category selector's colours, by default the theme's. `pageColor` is behind a transparent selector. */
export function navColors(nav: CategoryNav, themeColors: unknown, pageColor: string | null): NavColors {
  const theme = recordOrEmpty(themeColors)
  const findColor = (...candidates: unknown[]) => candidates.map(nonEmptyStringOrNull).find((color) => color !== null)
  const { colors, indicator } = nav
  const isFilled = indicator === 'filled'
  const primary = findColor(theme.primary) ?? '#111827'
  const background = findColor(colors.background, theme.card, theme.background) ?? '#ffffff'
  const selectedText = colors.selectedText ?? (isFilled ? '#ffffff' : primary)
  const selectedBackground = colors.selectedBackground ?? primary
  return {
    background: isClear(background) ? (pageColor ?? background) : background,
    text: findColor(colors.text, theme.text) ?? '#111827',
    selectedText,
    activeText: isFilled ? (colors.indicator ?? primary) : selectedText,
    selectedBackground,
    indicator: colors.indicator ?? (isFilled ? selectedBackground : primary),
    border: findColor(colors.border, theme.border) ?? '#e5e7eb',
    imageBackground: findColor(colors.imageBackground, theme.background) ?? '#f3f4f6',
  }
}

/** Two colours that need a minimum contrast. */
interface ContrastRule {
  subject: string
  colors: [keyof NavColors, keyof NavColors]
  minContrast: number
  /** The settings that can change these colours, if they have other names. */
  setBy?: CategoryNavColorKey[]
}

/**
 * Returns error messages about unreadable colours, and colours that don't match the page's light or dark mode. Only
 * checks colours of the category selector's own design, since the store app keeps theme colours readable.
 */
export function navColorProblems(nav: CategoryNav | null, theme: StoreTheme, page: CategoryNavPage): string[] {
  if (!nav || Object.keys(nav.colors).length === 0) return []
  const background = pageBackground(theme, page)
  const isPlainColor = isRecord(background) && background.type === 'color'
  const pageColor = nonEmptyStringOrNull(isPlainColor ? background.color : background)
  const shownColors = navColors(nav, theme.theme?.colors, pageColor)
  const unreadable = contrastRules(nav).flatMap(({ subject, colors, minContrast, setBy = colors }) => {
    const areThemeColors = setBy.every((key) => getOwn(nav.colors, key) === undefined)
    if (areThemeColors) return []
    const [front, back] = colors.map((key) => shownColors[key])
    const ratio = contrast(front, back)
    if (ratio === null || ratio >= minContrast) return []
    return [`${subject} ${front} on ${back} is ${formatContrastRatio(ratio)} to 1 (needs ${minContrast}).`]
  })
  return [...unreadable, ...modeProblems(nav, background, pageColor, page)]
}

function contrastRules({ style, indicator }: CategoryNav): ContrastRule[] {
  const name = 'The chosen category name'
  const rules: ContrastRule[] = [{ subject: 'The category names', colors: ['text', 'background'], minContrast: 4.5 }]
  if (indicator !== 'filled') {
    rules.push(
      { subject: name, colors: ['selectedText', 'background'], minContrast: 4.5 },
      { subject: `The ${indicator}`, colors: ['indicator', 'background'], minContrast: 3 },
    )
  } else if (style === 'rounded-image' || style === 'grid') {
    // The fill is only a ring around the selected image, with the name below it.
    rules.push(
      { subject: name, colors: ['activeText', 'background'], minContrast: 4.5, setBy: ['indicator', 'background'] },
      {
        subject: 'The chosen ring',
        colors: ['indicator', 'background'],
        minContrast: 3,
        setBy: ['indicator', 'selectedBackground', 'background'],
      },
    )
  } else {
    rules.push({ subject: name, colors: ['selectedText', 'selectedBackground'], minContrast: 4.5 })
    const isStrip = style === 'tabs' || style === 'pills'
    if (isStrip) {
      rules.push({ subject: 'The chosen pill', colors: ['selectedBackground', 'background'], minContrast: 1.1 })
    }
  }
  return rules
}

function modeProblems(
  { colors }: CategoryNav,
  behind: unknown,
  pageColor: string | null,
  page: CategoryNavPage,
): string[] {
  const mode = modeOfSurface(behind)
  const surface = pageColor ?? `a ${mode} background`
  const opposite = mode === 'light' ? 'dark' : 'light'
  return (['background', 'imageBackground'] as const)
    .filter((key) => mismatchesMode(mode, tone(colors[key])))
    .map(
      (key) =>
        `colors.${key} ${colors[key]} is ${opposite} on a ${mode} page (the ${page} page is ${surface}): use a ${mode} colour (the page colour, the card colour or a soft tint of the accent).`,
    )
}

function pageBackground(theme: StoreTheme, page: CategoryNavPage): unknown {
  const design: JsonRecord = designOf(theme)
  const background = recordOrEmpty(recordOrEmpty(design.pages)[page]).background
  return background ?? design.background ?? recordOrEmpty(recordOrEmpty(theme.theme).colors).background ?? '#ffffff'
}

function isClear(color: string): boolean {
  return color === 'transparent' || (parseColor(color)?.alpha ?? 1) < 0.05
}
