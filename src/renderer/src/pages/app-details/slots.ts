import { message, type TranslatableMessage } from '#i18n/translate'
import type { AppImageType } from '#shared/app-details'

/** The shape in which a phone shows the image. */
type ImageShape = 'icon' | 'circle' | 'notif' | 'logo' | 'phone'

interface ImageSlotContent {
  title: TranslatableMessage
  /** The required size and format of the file. */
  desc: TranslatableMessage
  hint: TranslatableMessage
  /** The request for the assistant to make the image. */
  ask: TranslatableMessage
  shape: ImageShape
}

export const IMAGE_SLOT_CONTENT: Readonly<Record<AppImageType, ImageSlotContent>> = {
  appIcon: {
    title: message('App Icon (Light)'),
    desc: message('1024x1024 PNG · Transparent areas become white'),
    hint: message('Default icon shown on home screen'),
    ask: message('Make me an app icon from my logo'),
    shape: 'icon',
  },
  appIconDark: {
    title: message('App Icon (Dark)'),
    desc: message('1024x1024 PNG · Transparency allowed'),
    hint: message('Shown in iOS 18+ dark mode'),
    ask: message('Make a dark-mode version of my app icon'),
    shape: 'icon',
  },
  adaptiveIcon: {
    title: message('Adaptive Icon (Android layer)'),
    desc: message('1024x1024 PNG · Transparency allowed'),
    hint: message('Foreground layer for Android adaptive icons'),
    ask: message('Make an Android adaptive icon from my app icon'),
    shape: 'circle',
  },
  monochromeIcon: {
    title: message('Monochrome Icon (Android layer)'),
    desc: message('1024x1024 PNG · Transparency allowed'),
    hint: message('Android 13+ themed icon (single color)'),
    ask: message('Make a monochrome Android icon from my app icon'),
    shape: 'circle',
  },
  notificationIcon: {
    title: message('Android Notification Bar Icon'),
    desc: message('96x96+ PNG · White silhouette on transparent background'),
    hint: message('Must be a solid white shape on a transparent background'),
    ask: message('Make a notification icon from my logo'),
    shape: 'notif',
  },
  splashScreen: {
    title: message('Splash Screen'),
    desc: message('PNG or JPEG'),
    hint: message('Shown on app launch'),
    ask: message('Make a splash screen with my logo'),
    shape: 'logo',
  },
  fullScreenSplash: {
    title: message('Full Screen Splash'),
    desc: message('1284×2778 PNG or JPEG · Portrait'),
    hint: message(
      'Fills the whole screen on launch, edge to edge. Keep your logo and any text in the middle of the frame — the edges are cropped on shorter screens.',
    ),
    ask: message('Make a full-screen splash picture for my app'),
    shape: 'phone',
  },
}
