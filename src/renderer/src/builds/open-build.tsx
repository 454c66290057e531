import { t } from '#i18n/translate'
import { Button } from '#window/controls'
import { sendWindowEvent } from '../window-events'

/** A button that opens the Build page. */
export function OpenBuildPageButton({ variant = 'plain' }: { variant?: 'plain' | 'primary' | 'link' }) {
  return (
    <Button
      variant={variant}
      size={variant === 'primary' ? 'medium' : 'small'}
      onClick={() => sendWindowEvent('tsl-open-builds')}
    >
      {t('Open Build')}
    </Button>
  )
}
