import { message, t, tr } from '#i18n/translate'
import type { AppDetails, SplashMode } from '#shared/app-details'
import { handleRadioKeys, Icon } from '#window/controls'
import { RemoteImg } from '../../remote-image/remote-image'
import styles from './launch-style-picker.module.css'

const STYLES = {
  logo: {
    title: message('Logo on a background'),
    text: message('Your logo, centred on a plain colour. Works on iPhone and Android.'),
  },
  fullscreen: {
    title: message('Full-screen image'),
    text: message('Your artwork edge to edge, filling the whole screen.'),
  },
}

interface LaunchStylePickerProps {
  app: AppDetails
  value: SplashMode
  isBusy: boolean
  onChange: (style: SplashMode) => void
}

/** Selects the style of the launch screen, with a small preview of each. */
export function LaunchStylePicker({ app, value, isBusy, onChange }: LaunchStylePickerProps) {
  return (
    <div role="radiogroup" aria-label={t('Launch screen')} className={styles.cards} onKeyDown={handleRadioKeys}>
      {(Object.keys(STYLES) as SplashMode[]).map((style) => (
        // biome-ignore lint/a11y/useSemanticElements: a button can contain the preview
        <button
          key={style}
          type="button"
          role="radio"
          aria-checked={style === value}
          disabled={!app.canEdit || isBusy}
          onClick={() => onChange(style)}
        >
          <LaunchScreenPreview app={app} style={style} />
          <span>
            <strong>{tr(STYLES[style].title)}</strong>
            <span>{tr(STYLES[style].text)}</span>
          </span>
          <i aria-hidden="true">{style === value && <Icon name="check" size={12} />}</i>
        </button>
      ))}
    </div>
  )
}

function LaunchScreenPreview({ app: { images, primaryColor }, style }: { app: AppDetails; style: SplashMode }) {
  if (style === 'fullscreen') {
    return (
      <span className={styles.phone} data-full="">
        <RemoteImg url={images.fullScreenSplash} maxEdge={160} />
      </span>
    )
  }
  return (
    <span className={styles.phone} style={{ background: primaryColor ?? '#ffffff' }}>
      <RemoteImg url={images.splashScreen ?? images.appIcon} maxEdge={96} />
    </span>
  )
}
