import { t } from '#i18n/translate'
import { Notice } from '#window/controls'
import { useCanEditStore } from '../stores/store-context'

/** Explains the disabled controls to merchants who can only view the current store. */
export function ViewOnlyNotice() {
  if (useCanEditStore()) return null
  return (
    <Notice>
      <p>{t('You can view this store, not change it.')}</p>
      <p>{t('The store’s owner can give you more access in Store settings.')}</p>
    </Notice>
  )
}
