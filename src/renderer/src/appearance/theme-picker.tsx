import { message, type TranslatableMessage, t, tr } from '#i18n/translate'
import { handleRadioKeys } from '#window/controls'
import { THEME_OPTIONS, type ThemeChoice } from './theme'
import styles from './theme-picker.module.css'

const LABELS: Record<ThemeChoice, TranslatableMessage> = {
  light: message('Light'),
  dark: message('Dark'),
  system: message('System'),
}

interface ThemePickerProps {
  value: ThemeChoice
  onChange: (choice: ThemeChoice) => void
}

/** A radio group for the theme. Each option is a small preview of the window. */
export function ThemePicker({ value, onChange }: ThemePickerProps) {
  return (
    <div role="radiogroup" aria-label={t('Appearance')} className={styles.picker} onKeyDown={handleRadioKeys}>
      {THEME_OPTIONS.map((choice) => (
        // biome-ignore lint/a11y/useSemanticElements: a button can hold the drawing and keeps its own look
        <button
          key={choice}
          type="button"
          role="radio"
          className={styles.option}
          aria-checked={choice === value}
          onClick={() => onChange(choice)}
        >
          <span className={styles.picture} aria-hidden="true">
            {choice !== 'dark' && <SmallWindow theme="light" />}
            {choice !== 'light' && <SmallWindow theme="dark" />}
          </span>
          {tr(LABELS[choice])}
        </button>
      ))}
    </div>
  )
}

function SmallWindow({ theme }: { theme: 'light' | 'dark' }) {
  return (
    <span className={styles.window} data-theme={theme}>
      <span className={styles.side} />
      <span className={styles.lines}>
        <i />
        <i />
        <i />
      </span>
    </span>
  )
}
