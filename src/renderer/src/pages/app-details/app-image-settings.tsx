import { t } from '#i18n/translate'
import { groupHasContent } from '#shared/app-details'
import { ImageSlot } from './image-slot'
import { Section } from './section'
import type { AppDetailsEditor } from './use-app-details-editor'

/** The sections for the app's icons: home screen, notifications and Android. */
export function AppImageSettings({ editor }: { editor: AppDetailsEditor }) {
  const { app } = editor
  return (
    <>
      <Section
        title={t('App Icons')}
        note={t(
          'This is the icon shown on the home screen. The Light icon is the one a build requires — the Android icons further down do not replace it.',
        )}
      >
        <ImageSlot type="appIcon" editor={editor} />
        <ImageSlot type="appIconDark" editor={editor} />
      </Section>
      <Section
        title={t('Notification Icon')}
        badge={t('Recommended')}
        note={t(
          'This icon appears in the Android status bar and notification shade every time your app sends a push notification.',
        )}
        optIn={{
          label: t('Upload a custom notification icon'),
          whenOff: t('Left off, Android shows a default bell icon. Nothing breaks and no build is blocked.'),
          hasContent: groupHasContent(app, 'notification'),
        }}
      >
        <ImageSlot
          type="notificationIcon"
          editor={editor}
          text={
            app.images.notificationIcon === null
              ? t('A default bell icon will be used. Upload your own for a branded notification experience.')
              : undefined
          }
        />
      </Section>
      <Section
        title={t('Android Icons')}
        badge={t('Optional')}
        note={t(
          'Android-only extra layers. These are not the App Icon — uploading one will not clear the “App icon is required” warning.',
        )}
        optIn={{
          label: t('Add Android-specific icon layers'),
          whenOff: t('Left off, Android uses your App Icon for everything. Most apps never need these.'),
          hasContent: groupHasContent(app, 'android'),
        }}
      >
        <ImageSlot type="adaptiveIcon" editor={editor} />
        <ImageSlot type="monochromeIcon" editor={editor} />
      </Section>
    </>
  )
}
