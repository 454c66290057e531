import { Notice } from '../controls'
import { t } from '../i18n/translate'
import { useMayChange } from '../stores/store-context'

/** Tells who may only look at the current store why its controls rest. */
export function ViewOnly() {
  return useMayChange() ? null : <Notice>{t('You can view this store, not change it.')}</Notice>
}
