import { useNarrow } from '#window/controls'
import type { DeviceTabId } from '../preview/device-tabs'
import { OtaGlow } from './ota-glow'
import { TestingDetails } from './testing-details'
import styles from './testing-details.module.css'

/** Minimum width of the preview at which the card starts open. */
const NARROW = 620

/** The testing details and the Push OTA badge, which float over the side of the preview. */
export function PreviewOverlays({ storeId, tab }: { storeId: string; tab: DeviceTabId }) {
  const [isNarrow, side] = useNarrow<HTMLDivElement>(NARROW)
  return (
    <div ref={side} className={styles.side}>
      <TestingDetails storeId={storeId} tab={tab} isNarrow={isNarrow} />
      <OtaGlow storeId={storeId} />
    </div>
  )
}
