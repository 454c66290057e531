import { useCallback, useRef, useState } from 'react'
import { t, tr, type UiText } from '#i18n/translate'
import type { DeviceInput, DevicePlatform } from '#shared/devices'
import { Button, IconButton, Menu, type PanelPlacement } from '#window/controls'
import { getDeviceNoun } from './device-names'
import styles from './device-toolbar.module.css'
import { HARDWARE_MENU_GROUPS, type HardwareMenuItem } from './hardware-actions'

export interface FlashMessage {
  text: UiText
  isError?: boolean
}

interface DeviceToolbarProps {
  target: DevicePlatform
  isFoldable: boolean
  /** Whether a foldable phone is unfolded. */
  isUnfolded: boolean
  flash: FlashMessage | null
  sendInput: (input: DeviceInput) => void
  performAction: (item: Pick<HardwareMenuItem, 'action' | 'done'>) => void
  /** Resolves once the device has stopped or stopping has failed. */
  stop: () => Promise<void>
}

/** Toolbar below the phone: Home, Back, hardware actions, Stop and Lock. */
export function DeviceToolbar({
  target,
  isFoldable,
  isUnfolded,
  flash,
  sendInput,
  performAction,
  stop,
}: DeviceToolbarProps) {
  return (
    <div className={styles.footer}>
      <p role={flash?.isError ? 'alert' : 'status'} className={styles.flash} data-error={flash?.isError || undefined}>
        {flash && tr(flash.text)}
      </p>
      <div role="toolbar" aria-label={getDeviceNoun(target)} className={styles.bar}>
        <IconButton icon="home" label={t('Home')} onClick={() => sendInput({ type: 'key', key: 'home' })} />
        {target === 'android' && (
          <IconButton
            icon="back"
            label={t('Back')}
            data-repeats=""
            onClick={() => sendInput({ type: 'key', key: 'back' })}
          />
        )}
        {isFoldable && (
          <IconButton
            icon={isUnfolded ? 'fold' : 'unfold'}
            label={isUnfolded ? t('Fold') : t('Unfold')}
            onClick={() => performAction({ action: isUnfolded ? 'fold' : 'unfold' })}
          />
        )}
        {target === 'ios' && <HardwareMenu isFoldable={isFoldable} performAction={performAction} />}
        <i className={styles.line} />
        <StopButton target={target} stop={stop} />
        <IconButton icon="lock" label={t('Lock')} onClick={() => sendInput({ type: 'key', key: 'lock' })} />
      </div>
    </div>
  )
}

function StopButton({ target, stop }: Pick<DeviceToolbarProps, 'target' | 'stop'>) {
  const [state, setState] = useState<'idle' | 'confirming' | 'stopping'>('idle')
  if (state === 'idle') return <IconButton icon="stop" label={t('Stop')} onClick={() => setState('confirming')} />

  async function stopNow() {
    setState('stopping')
    await stop()
    setState('idle')
  }
  const isStopping = state === 'stopping'
  return (
    <span className={styles.question}>
      {t('Stop the {device}?', { device: getDeviceNoun(target) })}
      <Button size="small" variant="danger" autoFocus disabled={isStopping} onClick={stopNow}>
        {isStopping ? '…' : t('Stop')}
      </Button>
      <Button size="small" disabled={isStopping} onClick={() => setState('idle')}>
        {t('Cancel')}
      </Button>
    </span>
  )
}

const MENU_PLACEMENT: PanelPlacement = { side: 'above', align: 'start', gap: 8 }

function HardwareMenu({ isFoldable, performAction }: Pick<DeviceToolbarProps, 'isFoldable' | 'performAction'>) {
  const [isOpen, setOpen] = useState(false)
  const button = useRef<HTMLButtonElement>(null)
  const close = useCallback(() => setOpen(false), [])
  return (
    <>
      <IconButton
        ref={button}
        icon="sliders"
        label={t('Hardware')}
        aria-haspopup="menu"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      />
      {isOpen && (
        <Menu anchor={button} placement={MENU_PLACEMENT} label={t('Hardware')} className={styles.menu} onClose={close}>
          {HARDWARE_MENU_GROUPS.filter(({ onlyFoldable }) => isFoldable || !onlyFoldable).map(({ title, items }) => (
            <fieldset key={title.key} aria-label={tr(title)}>
              <strong>{tr(title)}</strong>
              {items.map((item) => (
                <button
                  key={item.action}
                  type="button"
                  role="menuitem"
                  onClick={() => {
                    close()
                    performAction(item)
                  }}
                >
                  {tr(item.label)}
                </button>
              ))}
            </fieldset>
          ))}
        </Menu>
      )}
    </>
  )
}
