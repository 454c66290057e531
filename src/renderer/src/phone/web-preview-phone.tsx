import { type ReactNode, useEffect, useState } from 'react'
import { t } from '#i18n/translate'
import { sendWindowEvent } from '../window-events'
import { GuestView, type GuestViewHandle, type GuestViewState } from './guest-view'
import { IslandAndHomeIndicator, PhoneFrame } from './phone-frame'
import { statusTextFor, useAppTopColor } from './top-color'
import styles from './web-preview-phone.module.css'

interface WebPreviewPhoneProps {
  /** The URL of the store's app; null while there is none to show. */
  url: string | null
  /** The accessible name of the preview. */
  title: string
  /** Shown on the screen while `url` is null. */
  idleText?: string
  view: GuestViewHandle | null
  /** Must be a stable function, such as a state setter. */
  onView: (view: GuestViewHandle | null) => void
  /** Overlays on top of the app. */
  children?: ReactNode
}

/** A phone that shows the web version of the store's app. */
export function WebPreviewPhone({
  url,
  title,
  idleText = t('Opening preview…'),
  view,
  onView,
  children,
}: WebPreviewPhoneProps) {
  const topColor = useAppTopColor(view)
  const [state, setState] = useState<GuestViewState>('opening')
  useEffect(() => {
    // Whether the app loads also shows whether the service can be reached.
    if (state !== 'opening') sendWindowEvent('tsl-service-heard', state === 'open')
  }, [state])
  const isIdle = url === null || state !== 'open'
  return (
    <PhoneFrame idle={isIdle}>
      <div className={styles.app}>
        {isIdle && (
          <p role="status" className={styles.text}>
            {url === null ? idleText : describeState(state)}
          </p>
        )}
        {url !== null && <GuestView ref={onView} url={url} title={title} onState={setState} />}
        {children}
      </div>
      <div className={styles.status} style={{ color: statusTextFor(topColor) }} aria-hidden data-in-picture>
        <span>11:11</span>
        <Battery />
      </div>
      <IslandAndHomeIndicator />
    </PhoneFrame>
  )
}

const describeState = (state: GuestViewState) =>
  state === 'away' ? t('We can’t load the preview right now. Trying again…') : t('Opening preview…')

function Battery() {
  return (
    <svg width="27" height="13" viewBox="0 0 27 13" fill="none" aria-hidden="true">
      <rect x="0.5" y="0.5" width="23" height="12" rx="3.8" stroke="currentColor" opacity="0.4" />
      <path d="M25 4.5v4a2.2 2.2 0 0 0 0-4Z" fill="currentColor" opacity="0.45" />
      <rect x="2" y="2" width="20" height="9" rx="2.4" fill="currentColor" />
    </svg>
  )
}
