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
  const saved = mergeSettings(designLook, look)
  // A banner that sets only the fill of its button keeps the pill shape of the app's buttons.
  const isRound = designLook.style === 'pill' && look?.style === 'filled' && parseNumber(look.radius) === undefined
  const chosen = isRound ? 'pill' : saved.style === 'solid' ? 'filled' : parseChoice(saved.style, STYLES)
  return (
    <button
      type="button"
      {...rest}
      className={`type-button ${css.button} ${className}`}
      data-style={chosen ?? DEFAULT_STYLES[kind]}
      data-accent={chosen === 'outline' || undefined}
      style={{
        ...(ignoresDesign && DEFAULT_CORNER_STYLE),
        ...buttonStyle(saved, isDark, chosen ?? 'filled'),
        ...style,
      }}
    >
      {icon && <Icon name={icon} size={18} />}
      {children}
    </button>
  )
}

function buttonStyle(saved: JsonRecord, isDark: boolean, style: string): CSSProperties {
  const fill = resolveThemedColor(saved.backgroundColor, isDark)
  const textColor = resolveThemedColor(saved.textColor, isDark)
  const isFilled = style === 'filled' || style === 'pill'
  const size = {
    height: parseNumber(saved.height),
    borderRadius: style === 'pill' ? undefined : parseNumber(saved.radius),
    borderWidth: parseNumber(saved.borderWidth),
    borderColor: resolveThemedColor(saved.borderColor, isDark),
    fontSize: toRem(parseNumber(saved.fontSize)),
    fontWeight: parseFontWeight(saved.fontWeight),
    letterSpacing: parseNumber(saved.letterSpacing),
    textTransform: saved.uppercase === true ? ('uppercase' as const) : undefined,
  }
  if (!fill) return { ...size, color: textColor }
  if (isFilled)
    return { ...size, backgroundColor: fill, color: ensureReadableColor(textColor, fill, 4.5) ?? readableOn(fill) }
  return { ...size, '--button-accent': fill, color: textColor } as CSSProperties
}

/** Wraps the click handler of a button inside another clickable element, so that only the button reacts. */
export const withoutPropagation = (onClick: () => void) => (event: MouseEvent) => {
  event.stopPropagation()
  onClick()
}
