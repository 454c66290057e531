import { message, t, tr } from '#i18n/translate'
import { handleRadioKeys, PlatformIcon } from '#window/controls'
import type { StoreApp } from '#window/status'
import styles from './build-choice-picker.module.css'

const CHOICES = [
  { id: 'android', label: message('Android app'), hint: message('For the Play Store'), platform: 'ANDROID' },
  { id: 'ios', label: 'iPhone', hint: message('For the App Store'), platform: 'IOS' },
  { id: 'all', label: message('Both'), hint: 'Android + iPhone', platform: 'ALL' },
] as const

export type BuildChoice = (typeof CHOICES)[number]

/** Returns the platforms that the app can be built for. */
export function getBuildChoices({ android, ios }: StoreApp): BuildChoice[] {
  return CHOICES.filter(({ platform }) => {
    return (platform === 'IOS' || android !== null) && (platform === 'ANDROID' || ios !== null)
  })
}

interface BuildChoicePickerProps {
  choices: BuildChoice[]
  choice: BuildChoice
  isDisabled: boolean
  onPick: (id: BuildChoice['id']) => void
}

export function BuildChoicePicker({ choices, choice, isDisabled, onPick }: BuildChoicePickerProps) {
  return (
    <div role="radiogroup" aria-label={t('What to build')} className={styles.choices} onKeyDown={handleRadioKeys}>
      {choices.map(({ id, platform, label, hint }) => (
        // biome-ignore lint/a11y/useSemanticElements: a button can contain the icon and the hint
        <button
          key={id}
          type="button"
          role="radio"
          aria-checked={id === choice.id}
          disabled={isDisabled}
          onClick={() => onPick(id)}
        >
          <PlatformIcon platform={platform} size={18} />
          <strong>{tr(label)}</strong>
          <span>{tr(hint)}</span>
        </button>
      ))}
    </div>
  )
}
