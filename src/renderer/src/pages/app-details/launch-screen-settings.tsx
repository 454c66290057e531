import { useState } from 'react'
import { t } from '#i18n/translate'
import { groupHasContent, nextSplashDuration, SETTING_DELIVERY, SPLASH_DURATION_OPTIONS } from '#shared/app-details'
import { handleRadioKeys, Notice } from '#window/controls'
import { RemoteImg } from '../../remote-image/remote-image'
import { BackgroundColour } from './background-colour'
import { DeliveryTag } from './delivery-tag'
import { ImageSlot } from './image-slot'
import styles from './launch-screen-settings.module.css'
import { LaunchStylePicker } from './launch-style-picker'
import { Section } from './section'
import type { AppDetailsEditor } from './use-app-details-editor'
import { useSplashMode } from './use-splash-mode'

/** Settings for the screen that customers see while the app starts. */
export function LaunchScreenSettings({ editor }: { editor: AppDetailsEditor }) {
  const { app } = editor
  const { images } = app
  const { intent, style, isChanging, choose, afterUpload, afterRemoval } = useSplashMode(editor)
  return (
    <Section
      title={t('Launch screen')}
      badge={t('Optional')}
      note={t(
        'What people see while your app starts. Pick one style — your image for the other is kept, so you can switch back any time.',
      )}
      optIn={{
        label: t('Customise the launch screen'),
        whenOff: t(
          'Left off, your app icon is shown on a plain background while the app starts — never a Tessaly logo.',
        ),
        hasContent: groupHasContent(app, 'launch', intent),
      }}
    >
      <LaunchStylePicker app={app} value={style} isBusy={isChanging} onChange={choose} />
      {style === 'logo' && images.fullScreenSplash && (
        <Notice tone="warn">
          {t(
            'If your installed app was built with the full-screen image, an update removes that image but cannot bring the logo back — the logo splash lives inside the app itself. Until you make a new build, the app will start on a plain colour with no logo.',
          )}
        </Notice>
      )}
      {style === 'logo' ? (
        <>
          {images.splashScreen ? (
            <ImageSlot
              type="splashScreen"
              editor={editor}
              note={t(
                'This image is used instead of your app icon. Delete it to go back to using the app icon on launch.',
              )}
            />
          ) : (
            <AppIconOnLaunch icon={images.appIcon} />
          )}
          <BackgroundColour editor={editor} />
        </>
      ) : (
        <>
          <ImageSlot
            type="fullScreenSplash"
            editor={editor}
            note={
              images.fullScreenSplash
                ? t(
                    'Applies fully from your next build. An over-the-air update can change the image, but only a build can remove the logo splash underneath it.',
                  )
                : t(
                    'Upload an image to switch. Until then your logo splash stays live — turning this on without one would leave a blank launch screen.',
                  )
            }
            afterUpload={afterUpload}
            afterRemoval={afterRemoval}
          />
          {images.fullScreenSplash && <MinimumDuration editor={editor} />}
        </>
      )}
    </Section>
  )
}

function AppIconOnLaunch({ icon }: { icon: string | null }) {
  return (
    <div className={styles.panel} data-row="">
      <span className={styles.icon}>
        <RemoteImg url={icon} maxEdge={128} />
      </span>
      <div>
        <h3>{t('Your app icon is shown on launch')}</h3>
        <p>
          {icon
            ? t('Centred on your background colour. Change it under App Icon (Light) — never a Tessaly logo.')
            : t('Upload an App Icon (Light) above and it will be used on launch too.')}
        </p>
      </div>
    </div>
  )
}

/** Sets the minimum time for which the full-screen image is shown. */
function MinimumDuration({ editor }: { editor: AppDetailsEditor }) {
  const { app, save } = editor
  const [isSaving, setSaving] = useState(false)
  const currentMs = app.fullScreenSplashMinDurationMs

  async function pick(selectedMs: number) {
    setSaving(true)
    await save('fullScreenSplashMinDurationMs', nextSplashDuration(currentMs, selectedMs))
    setSaving(false)
  }

  return (
    <div className={styles.panel}>
      <div className={styles.title}>
        <h3>{t('How long it stays on screen')}</h3>
        <DeliveryTag via={SETTING_DELIVERY.fullScreenSplashMinDurationMs} />
      </div>
      <p>
        {t(
          'This is a minimum — your app waits this long before opening even when it loaded sooner. Longer means every launch feels slower. Leave it on the default unless you have a reason.',
        )}
      </p>
      <div
        role="radiogroup"
        aria-label={t('How long it stays on screen')}
        className={styles.times}
        onKeyDown={handleRadioKeys}
      >
        {SPLASH_DURATION_OPTIONS.map((ms) => (
          // biome-ignore lint/a11y/useSemanticElements: clicking the selected option clears it
          <button
            key={ms}
            type="button"
            role="radio"
            aria-checked={ms === currentMs}
            disabled={!app.canEdit || isSaving}
            onClick={() => pick(ms)}
          >
            {t('{n}s', { n: ms / 1_000 })}
          </button>
        ))}
      </div>
      <p>
        {currentMs === null
          ? t('Currently using the default, 0.9s.')
          : t('Tap the selected option again to go back to the default, 0.9s.')}
      </p>
    </div>
  )
}
