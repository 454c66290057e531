import { useEffect } from 'react'
import { t } from '#i18n/translate'
import type { TabId } from '#shared/tabs'
import { Notice } from '#window/controls'
import { setOutcomeNoticeLocation, useUnconfirmedChangeReason } from '#window/data'
import { useCurrentStoreId } from '../stores/store-context'
import styles from './pending-outcome-notice.module.css'

/** A notice that explains why the outcome of a change is still unknown. */
export function PendingOutcomeNotice({ tab }: { tab: TabId }) {
  const [storeId] = useCurrentStoreId()
  // The notice only appears on the page, and for the store, where the change was made.
  useEffect(() => setOutcomeNoticeLocation(`${tab} ${storeId}`), [tab, storeId])
  const reason = useUnconfirmedChangeReason()
  return (
    <div className={styles.place} role="status">
      {reason !== null && (
        <Notice tone="warn">
          {reason === 'unreachable'
            ? t(
                'Tessaly can’t be reached right now. When the connection is back, we’ll check whether your last action went through. You can keep working in the meantime.',
              )
            : t(
                'Tessaly is taking longer than usual. We’re checking whether your last action went through. You can keep working in the meantime.',
              )}
        </Notice>
      )}
    </div>
  )
}
