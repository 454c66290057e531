import { type ReactNode, useState } from 'react'
import { t } from '#i18n/translate'
import { ComparePhone } from '../../../phone/compare-phone'
import type { GuestViewHandle } from '../../../phone/guest-view'
import { WebPreviewPhone } from '../../../phone/web-preview-phone'
import { DeviceView } from '../devices/device-view'
import { PreviewOverlays } from '../testing-details/preview-overlays'
import type { DeviceTabId } from './device-tabs'
import styles from './preview.module.css'
import { PreviewBar, type PreviewControlProps } from './preview-bar'
import type { Spot } from './spotlight/spot'
import { Spotlight } from './spotlight/spotlight'

interface PreviewProps extends PreviewControlProps {
  onView: (view: GuestViewHandle | null) => void
  spot: Spot | null
  /** The history sidebar, if it is open. */
  history: ReactNode
}

/** The preview of the store's app with its toolbar. The app runs as a web build, on a simulator or on an emulator. */
export function Preview(props: PreviewProps) {
  const { store, url, view, onView, spot, isComparing, history } = props
  const [tab, setTab] = useState<DeviceTabId>('web')
  const isWeb = tab === 'web'
  const showsOverlays = store && !history && !isComparing
  const idleText = store ? undefined : t('Pick a store, or ask the assistant to add one, and your app appears here.')

  return (
    <section className={styles.pane} aria-label={t('Preview')}>
      <PreviewBar {...props} tab={tab} onTab={setTab} isHistoryOpen={Boolean(history)} />
      <div className={styles.row}>
        {!isWeb && <DeviceView key={tab} target={tab} spot={spot} />}
        {isWeb && isComparing && <ComparePane url={url} />}
        {/* Hidden instead of unmounted: the chat and the assistant still use this page. */}
        <div className={styles.web} hidden={!isWeb || isComparing}>
          <WebPreviewPhone url={url} title={t('Live preview')} idleText={idleText} view={view} onView={onView}>
            <Spotlight spot={spot} />
          </WebPreviewPhone>
        </div>
        {showsOverlays && <PreviewOverlays key={store.id} storeId={store.id} tab={tab} />}
        {history}
      </div>
    </section>
  )
}

/** The draft next to the published app. */
function ComparePane({ url }: { url: string | null }) {
  return (
    <div className={styles.compare}>
      <ComparePhone label={t('Draft')} hint={t('What you are designing')} url={url} />
      <ComparePhone label={t('Live app')} hint={t('What shoppers see now')} url={url && `${url}&version=live`} />
    </div>
  )
}
