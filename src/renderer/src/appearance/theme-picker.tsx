import type { KeyboardEvent } from 'react'
import { type Message, message, t, tr } from '../i18n/translate'
import { THEME_OPTIONS, type ThemeChoice } from './theme'
import styles from './theme-picker.module.css'

const LABELS: Record<ThemeChoice, Message> = {
  light: message('Light'),
  dark: message('Dark'),
  system: message('System'),
}

const LEFT_TO_RIGHT = ['ArrowLeft', 'ArrowRight'] as const
const RIGHT_TO_LEFT = ['ArrowRight', 'ArrowLeft'] as const

interface ThemePickerProps {
  value: ThemeChoice
  onChange: (choice: ThemeChoice) => void
}

/** Three small windows, each in the colours that it stands for. */
export function ThemePicker({ value, onChange }: ThemePickerProps) {
  // The arrow keys move the choice, as in any radio group. In the tour they would also leave its last screen.
  function onKeyDown(event: KeyboardEvent<HTMLElement>) {
    const [back, on] = document.documentElement.dir === 'rtl' ? RIGHT_TO_LEFT : LEFT_TO_RIGHT
    const step = { ArrowUp: -1, [back]: -1, ArrowDown: 1, [on]: 1 }[event.key]
    if (!step) return
    event.preventDefault()
    event.stopPropagation()
    const buttons = [...event.currentTarget.querySelectorAll('button')]
    const next = buttons.at((buttons.indexOf(event.target as HTMLButtonElement) + step) % buttons.length)
    next?.focus()
    next?.click()
  }

  return (
    <div role="radiogroup" aria-label={t('Appearance')} className={styles.picker} onKeyDown={onKeyDown}>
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
