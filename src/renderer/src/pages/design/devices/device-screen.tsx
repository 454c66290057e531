import { useEffect, useEffectEvent, useState } from 'react'
import { t } from '#i18n/translate'
import type { DeviceBezel, DeviceInput, DevicePlatform, StartedDevice } from '#shared/devices'
import { IconButton, Notice } from '#window/controls'
import { deviceShown } from '../../../phone/device-on-show'
import type { Spot } from '../preview/spotlight/spot'
import { Spotlight } from '../preview/spotlight/spotlight'
import { streamDeviceScreen } from './device-frames'
import { DevicePicker } from './device-picker'
import styles from './device-screen.module.css'
import type { DeviceSession } from './device-session'
import { DeviceToolbar, type FlashMessage } from './device-toolbar'
import { type DeviceRotation, type Size, screenFor, toDevice, turnOf } from './device-turn'
import type { HardwareMenuItem } from './hardware-actions'
import { PhoneShell } from './phone-shell'
import { TouchScreen } from './touch-screen'

interface DeviceScreenProps {
  session: DeviceSession
  target: DevicePlatform
  device: StartedDevice
  /** Why the store's app couldn't be installed; null if it was. */
  note: string | null
  /** Id of the device that the merchant picked; null for the default device. */
  chosen: string | null
  spot: Spot | null
}

/** A running device: its live screen in a phone frame, with the controls. */
export function DeviceScreen({ session, target, device, note, chosen, spot }: DeviceScreenProps) {
  const { id, name } = device
  // Not rendered by React, so that the canvas is kept when the phone frame is replaced by the device's own bezel.
  const [canvas] = useState(() => createCanvas(name))
  const [size, setSize] = useState<Size | null>(null)
  const [isNoteClosed, setNoteClosed] = useState(false)
  const [flash, showFlash] = useFlash()
  const bezel = useBezel(target, id)
  // A foldable has several displays. `bezel` itself belongs to that of the folded phone, `bezel.others` to the
  // unfolded.
  const display = screenFor(bezel, size)
  const isFoldable = Boolean(bezel?.others?.length)
  const isUnfolded = isFoldable && display !== bezel
  const turn = turnOf(display)

  const handleLost = useEffectEvent(() => session.lost(t('The device stopped showing its screen.')))
  useEffect(
    () => streamDeviceScreen(canvas, target, id, { onSize: setSize, onLost: () => handleLost() }),
    [canvas, target, id],
  )

  useShareWithAssistant(canvas, turn, target)

  const screen = isUnfolded ? (display?.screenID ?? 0) : 0
  const sendInput = (input: DeviceInput) => window.tessly.emulator.input(target, id, toDevice(input, { turn, screen }))

  async function performAction({ action, done }: Pick<HardwareMenuItem, 'action' | 'done'>) {
    const result = await window.tessly.emulator.input(target, id, { type: 'action', action, screen })
    if (!result.ok) showFlash({ text: result.error, isError: true })
    else if (done) showFlash({ text: done })
  }

  async function stop() {
    const result = await window.tessly.emulator.stop(target, id)
    session.stopped(id, result.ok ? null : result)
  }

  return (
    <PhoneShell
      live
      chrome={display}
      turn={turn}
      notice={
        note !== null &&
        !isNoteClosed && (
          <div className={styles.note}>
            <Notice
              action={<IconButton icon="close" size="small" label={t('Close')} onClick={() => setNoteClosed(true)} />}
            >
              {note}
            </Notice>
          </div>
        )
      }
      header={<DevicePicker target={target} current={chosen ?? (target === 'ios' ? id : null)} onPick={session.pick} />}
      footer={<DeviceToolbar {...{ target, isFoldable, isUnfolded, flash, sendInput, performAction, stop }} />}
    >
      <TouchScreen target={target} canvas={canvas} isOn={size !== null} onInput={sendInput} />
      {size && !bezel && (
        <div className={styles.spotlight}>
          <Spotlight spot={spot} />
        </div>
      )}
    </PhoneShell>
  )
}

/** Creates the canvas for a device's screen, with the device's name as its accessible name. */
function createCanvas(deviceName: string): HTMLCanvasElement {
  const canvas = document.createElement('canvas')
  canvas.id = 'device-screen'
  canvas.setAttribute('role', 'img')
  canvas.setAttribute('aria-label', deviceName)
  return canvas
}

/** Lets the assistant take screenshots of the device that the merchant is viewing. */
function useShareWithAssistant(canvas: HTMLCanvasElement, turn: DeviceRotation, target: DevicePlatform): void {
  useEffect(() => {
    Object.assign(deviceShown, { canvas, turn, target })
  }, [canvas, turn, target])
  useEffect(
    () => () => {
      if (deviceShown.canvas === canvas) deviceShown.canvas = null
    },
    [canvas],
  )
}

/** Returns Xcode's bezel for a simulator; null while the bezel is loading, and for devices without one. */
function useBezel(target: DevicePlatform, id: string): DeviceBezel | null {
  const [bezel, setBezel] = useState<DeviceBezel | null>(null)
  useEffect(() => {
    let isCurrent = true
    void window.tessly.emulator.chrome(target, id).then((loadedBezel) => {
      if (isCurrent) setBezel(loadedBezel)
    })
    return () => {
      isCurrent = false
    }
  }, [target, id])
  return bezel
}

const FLASH_MS = 2_200
const ERROR_MS = 5_000

/** Returns a short status message, which disappears after a few seconds, and its setter. */
function useFlash(): [FlashMessage | null, (flash: FlashMessage) => void] {
  const [flash, setFlash] = useState<FlashMessage | null>(null)
  useEffect(() => {
    if (!flash) return
    const timer = setTimeout(setFlash, flash.isError ? ERROR_MS : FLASH_MS, null)
    return () => clearTimeout(timer)
  }, [flash])
  return [flash, setFlash]
}
