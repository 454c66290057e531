import { t } from '#i18n/translate'
import { Button } from '#window/controls'
import { FullWindowLayout } from '../welcome/full-window-layout'
import { LogoMark } from '../welcome/logo-mark'
import styles from '../welcome/steps.module.css'

/** Replaces the application after its page has crashed twice in a row. */
export function CrashScreen() {
  return (
    <FullWindowLayout>
      <div className={styles.step} role="alert">
        <LogoMark size={56} />
        <h1>{t('This window has crashed twice')}</h1>
        <p>{t('Your computer may be low on memory. Close other programs, then try again.')}</p>
        <Button variant="primary" size="large" autoFocus onClick={() => location.reload()}>
          {t('Try again')}
        </Button>
      </div>
    </FullWindowLayout>
  )
}
