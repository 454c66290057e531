import { type KeyboardEvent, useState, useSyncExternalStore } from 'react'
import { t } from '#i18n/translate'
import type { DevicePlatform, StartedDevice } from '#shared/devices'
import { Button, Icon, IconButton, restoreLostFocus } from '#window/controls'
import { getStoredValue, setStoredValue } from '../../../storage'
import { appLink, onDevicesChange, runningDevice } from '../devices/device-session'
import type { DeviceTabId } from '../preview/device-tabs'
import { useDeviceQr } from './phone-link'
import { TestLoginSettings } from './test-login'
import styles from './testing-details.module.css'
import { Value } from './value'

const OPEN_KEY = 'tsl_ai_testing_details_open'

interface TestingDetailsProps {
  storeId: string
  tab: DeviceTabId
  /** Whether the open card covers the phone. The card then starts closed. */
  isNarrow: boolean
}

/** A collapsible card with everything for trying the app on a phone: the store ID, a QR code and a test login. */
export function TestingDetails({ storeId, tab, isNarrow }: TestingDetailsProps) {
  const [isOpenWide, setOpenWide] = useState(() => getStoredValue(OPEN_KEY) !== '0')
  const [isOpenNarrow, setOpenNarrow] = useState(false)
  const [wasToggled, setToggled] = useState(false)
  const { image } = useDeviceQr(storeId)
  const isOpen = isNarrow ? isOpenNarrow : isOpenWide

  function toggle() {
    setToggled(true)
    if (isNarrow) return setOpenNarrow(!isOpenNarrow)
    setStoredValue(OPEN_KEY, isOpenWide ? '0' : '1')
    setOpenWide(!isOpenWide)
  }
  function closeOnEscape(event: KeyboardEvent) {
    if (event.key !== 'Escape' || !isOpen) return
    event.preventDefault()
    toggle()
  }

  // The pressed button disappears, so the button that replaces it takes the focus.
  const focusRef = wasToggled ? restoreLostFocus : null

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys bubble up from the card's controls
    <div className={styles.details} onKeyDown={closeOnEscape}>
      {isOpen ? (
        <section className={styles.card} aria-label={t('Testing Details')}>
          <header>
            <Icon name="key" size={15} />
            <h2>{t('Testing Details')}</h2>
            <IconButton ref={focusRef} icon="close" size="small" label={t('Hide')} onClick={toggle} />
          </header>
          <Value label={t('Store ID')} value={storeId} />
          <section>
            <h3>{t('On your phone')}</h3>
            <div className={styles.qr}>
              <div>{image && <img src={image} alt={t('Preview QR code')} />}</div>
              <p>{t('Scan with your phone camera to open this store in the Tessaly app.')}</p>
            </div>
          </section>
          {tab !== 'web' && <OpenOnDevice key={tab} target={tab} storeId={storeId} />}
          <TestLoginSettings storeId={storeId} />
        </section>
      ) : (
        <button
          ref={focusRef}
          type="button"
          className={styles.pill}
          title={t('Store ID, Open app and a test login')}
          aria-label={t('Testing Details')}
          onClick={toggle}
        >
          <Icon name="key" size={15} />
          {!isNarrow && <span>{t('Testing Details')}</span>}
        </button>
      )}
    </div>
  )
}

function OpenOnDevice({ target, storeId }: { target: DevicePlatform; storeId: string }) {
  const device = useRunningDevice(target)
  const [isOpening, setOpening] = useState(false)
  const [note, setNote] = useState<{ device: StartedDevice; text: string } | null>(null)
  // A restarted device is a new object, so the note about its last run is dropped.
  const noteText = note?.device === device ? note.text : null

  async function open(device: StartedDevice) {
    setOpening(true)
    setNote(null)
    const result = await window.tessly.emulator.openUrl(target, device.id, appLink(storeId))
    setOpening(false)
    setNote({ device, text: result.ok ? t('Opened on {device}.', { device: device.name }) : result.error })
  }

  return (
    <section>
      <Button size="small" busy={isOpening} disabled={!device} onClick={() => device && open(device)}>
        {isOpening ? t('Opening…') : t('Open app')}
      </Button>
      <p role="status">
        {device
          ? (noteText ?? t('Opens the Tessaly app on this store.'))
          : t('Start the {device} first.', { device: target === 'ios' ? t('Simulator') : t('Emulator') })}
      </p>
    </section>
  )
}

function useRunningDevice(target: DevicePlatform): StartedDevice | null {
  return useSyncExternalStore(onDevicesChange, () => runningDevice(target))
}
