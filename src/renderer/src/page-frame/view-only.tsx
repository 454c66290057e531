import { Notice } from '../controls'
import { t } from '../i18n/translate'
import { useMayChange } from '../stores/store-context'

/** Explains why the controls are disabled to merchants who can only view the current store. */
export function ViewOnly() {
  if (useMayChange()) return null
  return (
    <Notice>
      <p>{t('You can view this store, not change it.')}</p>
      <p>{t('Its owner can give you more access in Store settings.')}</p>
    </Notice>
  )
}
