import type { CSSProperties, ReactNode } from 'react'
import type { DeviceBezel } from '#shared/devices'
import { IslandAndHomeIndicator, PHONE_SIZE_PX, PhoneFrame, ScaledPhoneArea } from '../../../phone/phone-frame'
import type { DeviceRotation, Size } from './device-turn'
import styles from './phone-shell.module.css'

interface PhoneShellProps {
  /** Whether the screen shows a running device, which has its own Dynamic Island and home indicator. */
  live?: boolean
  header?: ReactNode
  footer?: ReactNode
  notice?: ReactNode
  /** Xcode's image of the device. Without one, the standard phone frame is shown. */
  chrome?: DeviceBezel | null
  turn?: DeviceRotation
  children: ReactNode
}

/** The phone frame of the iOS and Android tabs, scaled to fit, with a header and a footer. */
export function PhoneShell(props: PhoneShellProps) {
  const { live = false, header, footer, notice, chrome = null, turn = 0, children } = props
  const { width, height } = getRotatedSize(chrome ?? PHONE_SIZE_PX, turn)
  // In a narrow pane, the phone is scaled down to its width.
  const heightInPane = `min(${height}px, (100cqw - 24px) * ${height / width})`
  return (
    <div className={styles.shell}>
      {notice}
      {header}
      <div className={styles.phone} style={{ flexBasis: heightInPane }}>
        {chrome ? (
          <BezelPhone bezel={chrome} turn={turn}>
            {children}
          </BezelPhone>
        ) : (
          <PhoneFrame idle={!live}>
            {children}
            {!live && <IslandAndHomeIndicator />}
          </PhoneFrame>
        )}
      </div>
      {footer}
    </div>
  )
}

function BezelPhone({ bezel, turn, children }: { bezel: DeviceBezel; turn: DeviceRotation; children: ReactNode }) {
  const { width, height, screen, frame, mask } = bezel
  const { x, y, ...screenSize } = screen
  return (
    <ScaledPhoneArea {...getRotatedSize(bezel, turn)}>
      <div
        className={styles.bezel}
        style={{ width, height, transform: `scale(var(--scale)) ${getRotationTransform(bezel, turn)}` }}
      >
        <img src={frame} alt="" draggable={false} />
        <div
          className={styles.screen}
          style={{ left: x, top: y, ...screenSize, '--mask': `url("${mask}")` } as CSSProperties}
        >
          {children}
        </div>
      </div>
    </ScaledPhoneArea>
  )
}

const getRotatedSize = ({ width, height }: Size, turn: DeviceRotation): Size =>
  turn === 90 || turn === 270 ? { width: height, height: width } : { width, height }

/** Returns the CSS transform that rotates the phone about its top left corner and moves it back into place. */
function getRotationTransform({ width, height }: Size, turn: DeviceRotation): string {
  if (turn === 90) return `translate(${height}px) rotate(90deg)`
  if (turn === 180) return `translate(${width}px, ${height}px) rotate(180deg)`
  return turn === 270 ? `translate(0, ${width}px) rotate(-90deg)` : ''
}
