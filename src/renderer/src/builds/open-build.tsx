import { Button } from '../controls'
import { t } from '../i18n/translate'
import { sendWindowEvent } from '../window-events'

/** Leads to where builds are made. `isMain`: there is nothing else to do here. */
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
