import { contrast, parseColor } from '#shared/colors'
import { BADGE_KINDS, type CardTextElement, DEFAULT_SIZE, TEXT_ELEMENTS } from '#shared/looks/card-look'
import { isRecord, type JsonRecord, nonEmptyStringOrNull, numberOr, recordOrEmpty } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { backgroundTone, formatContrastRatio, mismatchesMode, themeMode } from '../rules/colors'
import { getThemeColor } from '../rules/readability'

/**
 * Checks whether text and icons on a product card are readable on the colours that the store app renders behind them.
 * Invalid colours are ignored.
 */

/** A foreground and a background colour, with the contrast that they need. */
interface ContrastCheck {
  label: string
  front: unknown
  back: unknown
  /** The minimum contrast ratio. */
  needs: 3 | 4.5
  fix: string
}

const WHITE = '#ffffff'
const DARK_INK = '#1a1a1a'

/** Returns error messages about unreadable text and icons on product cards. Messages start with the path `where`. */
export function cardLookProblems(cards: unknown, theme: StoreTheme, where = 'cards'): string[] {
  if (!isRecord(cards)) return []
  const surface = cardSurface(theme)
  const checks = [
    ...TEXT_ELEMENTS.flatMap((element) => getTextChecks(element, cards, surface)),
    ...getFillChecks(cards, theme),
    ...getButtonChecks(cards, surface, theme),
    ...getWishlistChecks(cards.wishlist),
    ...getAddButtonChecks(cards.addButton, theme),
  ]
  return [
    ...checks.flatMap((check) => contrastProblem(check, where)),
    ...placeholderProblem(cards.placeholder, surface, where),
  ]
}

/** Returns the colour behind the text of a product card. */
export function cardSurface(theme: StoreTheme): string {
  const design = recordOrEmpty(theme.design)
  const settings = [
    recordOrEmpty(design.cards).backgroundColor,
    getThemeColor(theme, 'card'),
    design.background,
    getThemeColor(theme, 'background'),
  ]
  return settings.map(solidColor).find((color) => color !== null) ?? WHITE
}

/** Returns white or near-black, whichever has more contrast with the fill; null when both are unreadable. */
function readableInk(fill: unknown): string | null {
  if (typeof fill !== 'string') return null
  const [white, dark] = [WHITE, DARK_INK].map((ink) => contrast(ink, fill) ?? 0) as [number, number]
  if (Math.max(white, dark) < 4.5) return null
  return dark > white ? DARK_INK : WHITE
}

/**
 * Adds dark text colours to a validated patch, in place, where white text would be unreadable on a new fill. Returns a
 * note for each added colour. `saved` are the settings that the patch will be merged into.
 */
export function autoInk(patch: JsonRecord, saved: unknown): string[] {
  const notes: string[] = []
  for (const { path, fill, ink, label, isDrawn } of FILLS) {
    const settings = memberAt(patch, path)
    if (!isRecord(settings)) continue
    const hasNewFill = fill in settings && isDrawn?.(settings) !== false
    const hasNewInk = ink in settings
    if (!hasNewFill || hasNewInk) continue

    const savedInk = recordOrEmpty(memberAt(saved, path))[ink]
    if (nonEmptyStringOrNull(savedInk) !== null || readableInk(settings[fill]) !== DARK_INK) continue
    settings[ink] = DARK_INK
    notes.push(`${label} text dark so it reads on its colour`)
  }
  return notes
}

/** A filled part of the card. `ink` is the colour of the text or icon on the fill. */
interface Fill {
  /** Path of the part's record in the card settings. */
  path: readonly string[]
  /** Names of the settings for the two colours. */
  fill: string
  ink: string
  /** The name of the part in a note to the assistant. */
  label: string
  /** Whether the fill is rendered behind the text, which depends on the style. */
  isDrawn?: (look: JsonRecord) => boolean
}

const FILLS: readonly Fill[] = [
  { path: ['discountBadge'], fill: 'background', ink: 'color', label: 'discount badge' },
  { path: ['salePrice'], fill: 'background', ink: 'color', label: 'sale price', isDrawn: hasPricePanel },
  ...BADGE_KINDS.map((kind) => ({ path: ['badges', kind], fill: 'background', ink: 'color', label: `${kind} badge` })),
  { path: ['addButton'], fill: 'fill', ink: 'iconColor', label: 'add button icon' },
  {
    path: ['button'],
    fill: 'background',
    ink: 'textColor',
    label: 'card button',
    isDrawn: ({ style }) => (style ?? 'filled') === 'filled',
  },
]

/** Returns the check for a text with its own colour. Text in the default colour has none. */
function getTextChecks(element: CardTextElement, cards: JsonRecord, surface: string): ContrastCheck[] {
  const settings = recordOrEmpty(cards[element])
  const color = nonEmptyStringOrNull(settings.color)
  if (color === null) return []
  const background = nonEmptyStringOrNull(settings.background)
  const check = { label: `${element}.color`, front: color, needs: 4.5 } as const
  if (element === 'discountBadge') {
    if (background === null) return []
    return [{ ...check, back: background, fix: 'pick a badge text colour that reads on the badge' }]
  }
  if (element === 'salePrice' && background !== null && hasPricePanel(settings)) {
    return [{ ...check, back: background, fix: `the sale price sits on its ${settings.style} colour` }]
  }
  const size = numberOr(settings.size, DEFAULT_SIZE[element]) * numberOr(cards.textScale, 1)
  const needs = element === 'regularPrice' || size >= 18 ? 3 : 4.5
  return [{ ...check, back: surface, needs, fix: 'the card colour is behind it; pick a colour that reads' }]
}

/**
 * Returns checks for the texts on a fill that `getTextChecks` misses: the discount badge and the sale price if they
 * have no text colour of their own, and all other badges.
 */
function getFillChecks(cards: JsonRecord, theme: StoreTheme): ContrastCheck[] {
  const checks: ContrastCheck[] = []
  const discount = recordOrEmpty(cards.discountBadge)
  if (nonEmptyStringOrNull(discount.color) === null) {
    checks.push({
      label: 'discountBadge.background (white badge text)',
      front: WHITE,
      back: discount.background,
      needs: 4.5,
      fix: 'set discountBadge.color too, or a deeper background',
    })
  }
  const sale = recordOrEmpty(cards.salePrice)
  if (nonEmptyStringOrNull(sale.color) === null && hasPricePanel(sale)) {
    checks.push({
      label: 'salePrice.background (the theme text on it)',
      front: getThemeColor(theme, 'text'),
      back: sale.background,
      needs: 4.5,
      fix: 'set salePrice.color too',
    })
  }
  for (const kind of BADGE_KINDS) {
    const { color, background } = recordOrEmpty(recordOrEmpty(cards.badges)[kind])
    checks.push({
      label: `badges.${kind}.color`,
      front: nonEmptyStringOrNull(color) ?? WHITE,
      back: background,
      needs: 4.5,
      fix: 'the badge words must read on the badge',
    })
  }
  return checks
}

function getButtonChecks(cards: JsonRecord, surface: string, theme: StoreTheme): ContrastCheck[] {
  const { background, textColor } = recordOrEmpty(cards.button)
  const buttonStyle = getCardButtonStyle(cards)
  const [fill, text] = [nonEmptyStringOrNull(background), nonEmptyStringOrNull(textColor)]
  if (fill === null && text === null) return []
  const label = 'button.textColor'
  if (buttonStyle === 'filled') {
    const front = text ?? getThemeColor(theme, 'card') ?? WHITE
    return [
      {
        label,
        front,
        back: fill ?? getThemeColor(theme, 'primary'),
        needs: 4.5,
        fix: 'the label sits on the button fill',
      },
    ]
  }
  const front = text ?? fill
  return [{ label, front, back: surface, needs: 3, fix: `an ${buttonStyle} button's label sits on the card` }]
}

/** Returns the style of the wide button on product cards, such as "outline". */
function getCardButtonStyle({ button, buttonStyle }: JsonRecord): string {
  return nonEmptyStringOrNull(recordOrEmpty(button).style) ?? nonEmptyStringOrNull(buttonStyle) ?? 'filled'
}

function getWishlistChecks(wishlist: unknown): ContrastCheck[] {
  const { shape, background, iconColor, activeColor } = recordOrEmpty(wishlist)
  if (shape === 'none') return []
  const backdrop = { back: nonEmptyStringOrNull(background) ?? WHITE, needs: 3 } as const
  return [
    { ...backdrop, label: 'wishlist.iconColor', front: iconColor, fix: 'the heart sits on its round backdrop' },
    {
      ...backdrop,
      label: 'wishlist.activeColor',
      front: activeColor,
      fix: 'the filled heart sits on its round backdrop',
    },
  ]
}

function getAddButtonChecks(addButton: unknown, theme: StoreTheme): ContrastCheck[] {
  const settings = recordOrEmpty(addButton)
  const [fill, icon] = [nonEmptyStringOrNull(settings.fill), nonEmptyStringOrNull(settings.iconColor)]
  const check = { label: 'addButton.iconColor', needs: 3 } as const
  if (settings.glass === true) return [{ ...check, front: icon, back: WHITE, fix: 'a glass button is near white' }]
  if (fill === null && icon === null) return []
  const fix =
    icon === null ? 'the white icon would not show on that fill: set iconColor too' : 'the icon sits on the fill'
  return [{ ...check, front: icon ?? WHITE, back: fill ?? getThemeColor(theme, 'primary') ?? '#111827', fix }]
}

function contrastProblem({ label, front, back, needs, fix }: ContrastCheck, where: string): string[] {
  const ratio = contrast(front, back)
  if (ratio === null || ratio >= needs) return []
  return [`${where}.${label} ${front} on ${back} is ${formatContrastRatio(ratio)} to 1 (needs ${needs}): ${fix}.`]
}

/** Returns an error message if the placeholder for missing images is dark on light cards, or light on dark cards. */
function placeholderProblem(placeholder: unknown, surface: string, where: string): string[] {
  const background = nonEmptyStringOrNull(recordOrEmpty(placeholder).background)
  const mode = themeMode(surface)
  if (!mismatchesMode(mode, backgroundTone(background))) return []
  const tone = mode === 'light' ? 'dark' : 'light'
  return [
    `${where}.placeholder.background ${background} is ${tone} on ${mode} cards: use a soft tint of the card colour.`,
  ]
}

/** Whether the sale price has a coloured panel behind it, which depends on its style. */
function hasPricePanel({ style }: JsonRecord): boolean {
  return style === 'highlight' || style === 'pill'
}

/** Returns the colour of a plain background; null for a gradient or an image. */
function solidColor(setting: unknown): string | null {
  if (isRecord(setting)) return setting.type === 'color' ? nonEmptyStringOrNull(setting.color) : null
  return parseColor(setting) ? (setting as string) : null
}

const memberAt = (record: unknown, names: readonly string[]) =>
  names.reduce<unknown>((group, name) => recordOrEmpty(group)[name], record)
