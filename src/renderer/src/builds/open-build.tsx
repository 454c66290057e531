import { t } from '#i18n/translate'
import { Button } from '#window/controls'
import { sendWindowEvent } from '../window-events'

/** Opens the Build page. `isMain`: it is the only thing to do here. */
export function OpenBuild({ isMain = false }: { isMain?: boolean }) {
  return (
    <Button
      look={isMain ? 'primary' : 'plain'}
      size={isMain ? 'medium' : 'small'}
      onClick={() => sendWindowEvent('tsl-open-builds')}
    >
      {t('Open Build')}
    </Button>
  )
}
