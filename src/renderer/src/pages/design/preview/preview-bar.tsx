import { t } from '#i18n/translate'
import type { StoreSummary } from '#shared/account'
import type { GuestViewHandle } from '../../../phone/guest-view'
import { type DeviceTabId, DeviceTabs } from './device-tabs'
import styles from './preview-bar.module.css'
import { PreviewBarButton } from './preview-bar-button'
import { ShowInPreview } from './show-in-preview'

export interface PreviewControlProps {
  store: StoreSummary | null
  /** URL of the preview; null until it has loaded. */
  url: string | null
  view: GuestViewHandle | null
  canCompare: boolean
  isComparing: boolean
  onToggleCompare: () => void
  historyDisabled: boolean
  onToggleHistory: () => void
}

interface PreviewBarProps extends PreviewControlProps {
  tab: DeviceTabId
  onTab: (tab: DeviceTabId) => void
  isHistoryOpen: boolean
}

export function PreviewBar(props: PreviewBarProps) {
  const { store, url, view, tab, onTab, canCompare, isComparing, onToggleCompare } = props
  const { isHistoryOpen, historyDisabled, onToggleHistory } = props
  const isWeb = tab === 'web'
  return (
    <header className={styles.bar}>
      <div className={styles.start}>
        {isWeb && (
          <span className={styles.live} title={t('Live preview')}>
            <span className={styles.words}>{t('Live preview')}</span>
          </span>
        )}
      </div>
      <DeviceTabs value={tab} onChange={onTab} />
      <div className={styles.end}>
        {store && (
          <PreviewBarButton
            icon="clock"
            label={t('History')}
            title={t('Every design change, with a way back')}
            aria-pressed={isHistoryOpen}
            disabled={historyDisabled && !isHistoryOpen}
            onClick={onToggleHistory}
          />
        )}
        {store && isWeb && canCompare && (
          <PreviewBarButton
            icon="columns"
            label={t('Compare')}
            title={t('Show the published app beside your draft')}
            aria-pressed={isComparing}
            onClick={onToggleCompare}
          />
        )}
        {store && !isComparing && <ShowInPreview key={store.id} storeId={store.id} />}
        {isWeb && !isComparing && (
          <PreviewBarButton
            icon="refresh"
            label={t('Reload')}
            aria-label={t('Reload preview')}
            disabled={url === null}
            onClick={() => view?.reload()}
          />
        )}
      </div>
    </header>
  )
}
