import type { DeviceTab } from '../preview/device-tabs'
import { OtaGlow } from './ota-glow'
import { TestingDetails } from './testing-details'
import styles from './testing-details.module.css'

/** Floats over the side of the preview: the phone never moves for it. */
export function PhoneSide({ storeId, tab }: { storeId: string; tab: DeviceTab }) {
  return (
    <div className={styles.side}>
      <TestingDetails storeId={storeId} tab={tab} />
      <OtaGlow storeId={storeId} />
    </div>
  )
}
