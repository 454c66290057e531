import type { ButtonHTMLAttributes, CSSProperties, MouseEvent } from 'react'
import type { JsonRecord } from '#shared/records'
import { useApp, useRoute } from '../app-context'
import { ensureReadableColor, readableOn, resolveThemedColor } from '../look/palette'
import { getRecordAtPath, mergeSettings, parseChoice, parseFontWeight, parseNumber } from '../look/saved-values'
import { toRem } from '../look/typography'
import css from './button.module.css'
import { Icon } from './icon'

interface ButtonProps extends ButtonHTMLAttributes<HTMLButtonElement> {
  kind?: 'primary' | 'secondary' | 'plain'
  /** Appearance settings of this button, which override the app's settings for all buttons. */
  look?: JsonRecord
  icon?: string
  /** Whether the button keeps its default appearance, whatever the design sets. */
  isLocked?: boolean
}

/** The default corner radius of buttons and fields, as a CSS variable. */
export const DEFAULT_CORNER_STYLE = { '--control-radius': '14px' } as CSSProperties

const DEFAULT_STYLES = { primary: 'filled', secondary: 'outline', plain: 'plain' } as const
const STYLES = ['filled', 'outline', 'soft', 'pill'] as const

export function Button({
  kind = 'primary',
  look,
  icon,
  isLocked,
  className = '',
  style,
  children,
  ...rest
}: ButtonProps) {
  const { design, isDark } = useApp()
  // Designs can't restyle the buttons of the checkout.
  const ignoresDesign = useRoute().page === 'checkout' || isLocked
  const designLook = ignoresDesign ? {} : getRecordAtPath(design, 'buttons', kind)
  const settings = mergeSettings(designLook, look)
  const buttonStyle = parseButtonStyle(designLook, look)
  return (
    <button
      type="button"
      {...rest}
      className={`type-button ${css.button} ${className}`}
      data-style={buttonStyle ?? DEFAULT_STYLES[kind]}
      data-accent={buttonStyle === 'outline' || undefined}
      style={{
        ...(ignoresDesign && DEFAULT_CORNER_STYLE),
        ...createButtonStyle(settings, isDark, buttonStyle ?? 'filled'),
        ...style,
      }}
    >
      {icon && <Icon name={icon} size={18} />}
      {children}
    </button>
  )
}

/** Returns the style set for this button, else the one for all buttons; undefined if neither is set. */
function parseButtonStyle(designLook: JsonRecord, look: JsonRecord = {}) {
  // A banner that sets only the fill of its button keeps the pill shape of the app's buttons.
  if (designLook.style === 'pill' && look.style === 'filled' && parseNumber(look.radius) === undefined) return 'pill'
  const style = look.style ?? designLook.style
  return style === 'solid' ? 'filled' : parseChoice(style, STYLES)
}

function createButtonStyle(settings: JsonRecord, isDark: boolean, style: string): CSSProperties {
  const fill = resolveThemedColor(settings.backgroundColor, isDark)
  const textColor = resolveThemedColor(settings.textColor, isDark)
  const isFilled = style === 'filled' || style === 'pill'
  const baseStyle = {
    height: parseNumber(settings.height),
    borderRadius: style === 'pill' ? undefined : parseNumber(settings.radius),
    borderWidth: parseNumber(settings.borderWidth),
    borderColor: resolveThemedColor(settings.borderColor, isDark),
    fontSize: toRem(parseNumber(settings.fontSize)),
    fontWeight: parseFontWeight(settings.fontWeight),
    letterSpacing: parseNumber(settings.letterSpacing),
    textTransform: settings.uppercase === true ? ('uppercase' as const) : undefined,
  }
  if (!fill) return { ...baseStyle, color: textColor }
  if (isFilled)
    return { ...baseStyle, backgroundColor: fill, color: ensureReadableColor(textColor, fill, 4.5) ?? readableOn(fill) }
  return { ...baseStyle, '--button-accent': fill, color: textColor } as CSSProperties
}

/** Wraps the click handler of a button inside another clickable element, so that only the button reacts. */
export const withoutPropagation = (onClick: () => void) => (event: MouseEvent) => {
  event.stopPropagation()
  onClick()
}
