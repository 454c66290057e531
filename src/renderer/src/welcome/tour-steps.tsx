import { t } from '#i18n/translate'
import { ClaudeSignIn } from '#window/account'
import { Icon } from '#window/controls'
import { AutoUpdateOption } from '#window/self-update'
import type { ThemeChoice } from '../appearance/theme'
import { ThemePicker } from '../appearance/theme-picker'
import { LogoMark } from './logo-mark'
import { TOUR_ILLUSTRATIONS, type TourIllustrationName } from './showcase'
import styles from './steps.module.css'

/** Splits the sentence at `{faster}`, so that the emphasised word appears where the translation places it. */
export function WelcomeTourStep() {
  const [before, after = ''] = t('Introducing AI that helps you do everything way {faster}.').split('{faster}', 2)
  return (
    <>
      <LogoMark size={64} />
      <h1 className={styles.welcome}>
        {before}
        <em>{t('faster')}</em>
        {after}
      </h1>
    </>
  )
}

export const DesignTourStep = () => (
  <IllustratedStep
    illustration="designer"
    title={t('Design it')}
    text={t('Describe the look you want and watch your screens and images take shape.')}
  />
)

export const TestingTourStep = () => (
  <IllustratedStep
    illustration="live-preview"
    title={t('Test it and push updates')}
    text={t('See your app running on a device as it changes, then send updates straight to your customers’ phones.')}
  />
)

export const GoLiveTourStep = () => (
  <IllustratedStep
    illustration="preview"
    title={t('Go live in the stores')}
    text={t('Take it all the way to the App Store and Google Play.')}
  />
)

interface IllustratedStepProps {
  illustration: TourIllustrationName
  title: string
  text: string
}

function IllustratedStep({ illustration, title, text }: IllustratedStepProps) {
  const Illustration = TOUR_ILLUSTRATIONS[illustration]
  return (
    <>
      <div className={styles.picture}>
        <Illustration />
      </div>
      <h1>{title}</h1>
      <p>{text}</p>
    </>
  )
}

export function ClaudeStep({ isConnected }: { isConnected: boolean }) {
  return (
    <>
      <span className={styles.mark} data-done={isConnected || undefined}>
        <Icon name={isConnected ? 'check' : 'link'} size={24} />
      </span>
      <h1>{t('Connect Claude Code')}</h1>
      <p>{t('Tessaly-AI uses the Claude Code on this computer to make the changes you ask for.')}</p>
      <div className={styles.claude}>
        <ClaudeSignIn size="large" />
      </div>
    </>
  )
}

export function AppearanceTourStep({ theme, onTheme }: { theme: ThemeChoice; onTheme: (choice: ThemeChoice) => void }) {
  return (
    <>
      <h1>{t('How should Tessaly-AI look?')}</h1>
      <p>{t('You can change this any time in Settings.')}</p>
      <ThemePicker value={theme} onChange={onTheme} />
      <AutoUpdateOption style={{ marginBlockStart: 12 }} />
    </>
  )
}
