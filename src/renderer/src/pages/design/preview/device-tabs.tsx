import { t } from '#i18n/translate'
import type { DevicePlatform } from '#shared/devices'
import { Icon } from '#window/controls'
import { IS_MAC } from '../../../computer'
import styles from './device-tabs.module.css'

export type DeviceTabId = 'web' | DevicePlatform

interface DeviceTabsProps {
  value: DeviceTabId
  onChange: (tab: DeviceTabId) => void
}

/** Tabs that select where the store's app runs: as a web build, on an iOS simulator or on an Android emulator. */
export function DeviceTabs({ value, onChange }: DeviceTabsProps) {
  const renderTab = (id: DeviceTabId, label: string, lockedReason?: string) => (
    <button
      type="button"
      role="tab"
      aria-selected={id === value}
      disabled={lockedReason !== undefined}
      title={lockedReason}
      onClick={() => onChange(id)}
    >
      {lockedReason !== undefined && <Icon name="lock" size={12} />}
      {label}
    </button>
  )
  return (
    <div role="tablist" aria-label={t('Preview')} className={styles.tabs}>
      {renderTab('web', t('Web'))}
      {renderTab('ios', t('iOS'), IS_MAC ? undefined : t('The iOS Simulator needs a Mac with Xcode'))}
      {renderTab('android', t('Android'))}
    </div>
  )
}
