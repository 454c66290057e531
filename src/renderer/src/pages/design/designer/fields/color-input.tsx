import { useRef } from 'react'
import { t } from '#i18n/translate'
import { formatHexColor, parseColor } from '#shared/colors'
import styles from './color-input.module.css'
import type { ControlProps } from './control-props'
import { useLabelProps, useShowRowError } from './row'
import { useDraftInputProps } from './text-input'

/** Matches the hex notations that themes use, such as "#fff" and "#ff9900cc". */
export const HEX_COLOR_PATTERN = /^#(?:[\da-f]{3,4}|[\da-f]{6}|[\da-f]{8})$/i

/** How long the error is shown. The rejected text disappears at once, so the error would soon be confusing. */
const ERROR_MS = 8_000

interface ColorInputProps extends ControlProps<string> {
  /** The colour that applies while the value is empty. If set, even to "", a button resets the value to this colour. */
  themeColor?: string
}

export function ColorInput({ value, onChange, themeColor, disabled, label }: ColorInputProps) {
  const labelProps = useLabelProps(label)
  const showError = useShowRowError()
  const errorTimer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const inputProps = useDraftInputProps(value, (text) => {
    if (text === '' || isColorText(text)) return onChange(text)
    showError(t('That isn’t a valid colour. Enter a colour code such as #ff9900.'))
    errorTimer.current = setTimeout(clearError, ERROR_MS)
  })
  function clearError() {
    clearTimeout(errorTimer.current)
    showError(null)
  }
  const displayedColor = value === '' ? (themeColor ?? '') : value

  return (
    <span className={styles.color}>
      <input
        type="color"
        title={t('Pick a colour')}
        aria-label={t('Pick a colour')}
        className={styles.swatch}
        data-blank={value === '' || undefined}
        data-clear={value === 'transparent' || undefined}
        value={toPickerHex(displayedColor)}
        disabled={disabled}
        onChange={(event) => onChange(event.target.value)}
        onFocus={clearError}
      />
      <input
        {...labelProps}
        {...inputProps}
        onFocus={clearError}
        type="text"
        dir="ltr"
        className={styles.colorText}
        spellCheck={false}
        placeholder={themeColor ? t('Theme') : '#000000'}
        disabled={disabled}
      />
      {value !== '' && themeColor !== undefined && (
        <button
          type="button"
          className={styles.themeButton}
          title={t('Use the theme colour')}
          disabled={disabled}
          onClick={() => onChange('')}
        >
          {t('Theme')}
        </button>
      )}
    </span>
  )
}

const RGB_COLOR_PATTERN = /^rgba?\(\s*[\d.]+%?(?:[\s,]+[\d.]+%?){2,3}\s*\)$/

const isColorText = (text: string) =>
  HEX_COLOR_PATTERN.test(text) || RGB_COLOR_PATTERN.test(text) || text === 'transparent'

/** Converts a colour to the format of the system's colour picker: six hex digits, without transparency. */
export function toPickerHex(color: string, fallback = '#ffffff'): string {
  const parsed = parseColor(color)
  return parsed ? formatHexColor([parsed.red, parsed.green, parsed.blue]) : fallback
}
