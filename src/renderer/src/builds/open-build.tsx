import { t } from '#i18n/translate'
import { Button } from '#window/controls'
import { sendWindowEvent } from '../window-events'

/** A button that opens the Build page. `isMain` makes it the primary button. */
export function OpenBuildPageButton({ isMain = false }: { isMain?: boolean }) {
  return (
    <Button
      variant={isMain ? 'primary' : 'plain'}
      size={isMain ? 'medium' : 'small'}
      onClick={() => sendWindowEvent('tsl-open-builds')}
    >
      {t('Open Build')}
    </Button>
  )
}
