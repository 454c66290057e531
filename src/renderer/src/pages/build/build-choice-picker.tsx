import { message, t, tr } from '#i18n/translate'
import { handleRadioKeys, Icon, type MobilePlatform, PlatformIcon } from '#window/controls'
import type { StoreApp } from '#window/status'
import { MISSING_IDENTIFIER_MESSAGES } from '../../builds/identifiers'
import { getPlatformLabel } from '../../platform-names'
import styles from './build-choice-picker.module.css'
import { getAppPlatforms } from './build-data'
import { getAppSettingsLink, openActionLink } from './steps'

const CHOICES = [
  { id: 'android', label: message('Android app'), hint: message('For the Play Store'), platform: 'ANDROID' },
  { id: 'ios', label: 'iPhone', hint: message('For the App Store'), platform: 'IOS' },
  { id: 'all', label: message('Both'), hint: 'Android + iPhone', platform: 'ALL' },
] as const

export type BuildChoice = (typeof CHOICES)[number] & {
  /** Whether there are no builds left for this platform this month. */
  isUsedUp: boolean
}

/** Returns the platforms that the app can be built for. Both at once are only offered while each has a build left. */
export function getBuildChoices(app: StoreApp, usedUpPlatforms: readonly MobilePlatform[]): BuildChoice[] {
  const platforms = getAppPlatforms(app)
  const canBuildBoth = platforms.length === 2 && usedUpPlatforms.length === 0
  const choices = CHOICES.filter(({ platform }) => (platform === 'ALL' ? canBuildBoth : platforms.includes(platform)))
  return choices.map((choice) => {
    return { ...choice, isUsedUp: choice.platform !== 'ALL' && usedUpPlatforms.includes(choice.platform) }
  })
}

interface BuildChoicePickerProps {
  app: StoreApp
  choices: BuildChoice[]
  choice: BuildChoice
  isDisabled: boolean
  onPick: (id: BuildChoice['id']) => void
}

export function BuildChoicePicker({ app, choices, choice, isDisabled, onPick }: BuildChoicePickerProps) {
  const platforms = getAppPlatforms(app)
  const missingPlatforms = (['ANDROID', 'IOS'] as const).filter((platform) => !platforms.includes(platform))
  return (
    <div className={styles.choices}>
      <div role="radiogroup" aria-label={t('What to build')} onKeyDown={handleRadioKeys}>
        {choices.map(({ id, platform, label, hint, isUsedUp }) => (
          // biome-ignore lint/a11y/useSemanticElements: a button can contain the icon and the hint
          <button
            key={id}
            type="button"
            role="radio"
            aria-checked={id === choice.id}
            disabled={isDisabled || isUsedUp}
            onClick={() => onPick(id)}
          >
            <PlatformIcon platform={platform} size={18} />
            <strong>{tr(label)}</strong>
            <span>{isUsedUp ? t('No builds left this month') : tr(hint)}</span>
          </button>
        ))}
      </div>
      {missingPlatforms.map((platform) => (
        <button key={platform} type="button" onClick={() => openActionLink(getAppSettingsLink(app.appId))}>
          <PlatformIcon platform={platform} size={18} />
          <strong>{getPlatformLabel(platform)}</strong>
          <span>{tr(MISSING_IDENTIFIER_MESSAGES[platform].title)}</span>
          <Icon name="external" size={15} />
        </button>
      ))}
    </div>
  )
}
