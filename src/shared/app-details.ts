/** The icons and launch images of a store's app. */
export type AppImageType =
  | 'appIcon'
  | 'appIconDark'
  | 'adaptiveIcon'
  | 'monochromeIcon'
  | 'notificationIcon'
  | 'splashScreen'
  | 'fullScreenSplash'

/** How a change reaches customers: with a new build through the app stores, or with an over-the-air update. */
export type ChangeDelivery = 'build' | 'ota'

/** The service's requirements for one of the app's images. */
interface AppImageRule {
  types: readonly string[]
  maxBytes: number
  minWidth?: number
  minHeight?: number
  /** The image is cropped to a centred square. */
  square?: true
  delivery: ChangeDelivery
  required?: true
  optional?: true
}

const MB = 1_048_576

const ICON_RULE = {
  types: ['image/png'],
  maxBytes: 5 * MB,
  minWidth: 1024,
  minHeight: 1024,
  square: true,
  delivery: 'build',
} as const

export const APP_IMAGE_RULES: Readonly<Record<AppImageType, AppImageRule>> = {
  /** The icon on the phone's home screen. */
  appIcon: { ...ICON_RULE, required: true },
  /** The icon shown in iOS 18+ dark mode. */
  appIconDark: { ...ICON_RULE, optional: true },
  /** The foreground layer of Android adaptive icons. */
  adaptiveIcon: { ...ICON_RULE, optional: true },
  /** The Android 13+ themed icon, in one colour. */
  monochromeIcon: { ...ICON_RULE, optional: true },
  /** The icon in Android's status bar and notification shade. */
  notificationIcon: { ...ICON_RULE, maxBytes: 2 * MB, minWidth: 96, minHeight: 96, optional: true },
  /** The logo centred on the launch screen, used instead of the app icon. */
  splashScreen: { types: ['image/png', 'image/jpeg'], maxBytes: 10 * MB, delivery: 'build' },
  /** The launch image that fills the whole screen. */
  fullScreenSplash: {
    types: ['image/png', 'image/jpeg'],
    maxBytes: 10 * MB,
    minWidth: 1080,
    minHeight: 1920,
    delivery: 'ota',
    optional: true,
  },
}

export const APP_IMAGE_TYPES = Object.keys(APP_IMAGE_RULES) as AppImageType[]

export interface AppDetails {
  appId: string
  appName: string
  iosBundleIdentifier: string | null
  androidPackageName: string | null
  primaryColor: string | null
  supportsTablet: boolean | null
  fullScreenSplashEnabled: boolean
  fullScreenSplashMinDurationMs: number | null
  images: Record<AppImageType, string | null>
  language: string | null
  hasBuild: boolean
  canEdit: boolean
}

export type AppSettingsPatch = Partial<
  Pick<AppDetails, 'appName' | 'primaryColor' | 'fullScreenSplashEnabled' | 'fullScreenSplashMinDurationMs'>
>

/**
 * The result of an upload. `cropped`: the image was not square. `small`: the icon's width, if phones need a larger
 * icon.
 */
export interface AppImageUploadResult {
  size?: string
  cropped?: boolean
  small?: number
}

/** How a change to each app setting reaches customers. */
export const SETTING_DELIVERY = {
  appName: 'build',
  primaryColor: 'build',
  fullScreenSplashEnabled: 'ota',
  fullScreenSplashMinDurationMs: 'ota',
} as const satisfies Record<keyof AppSettingsPatch, ChangeDelivery>

/** Properties of an image that can be checked before the upload. */
export interface AppImageProperties {
  mime: string
  bytes: number
  width: number
  height: number
}

/** Whether an image can be uploaded. `need` is the requirement that was not met, such as "5 MB" or "1024×1024". */
export type AppImageCheckResult =
  { ok: true; note?: 'cropped' } | { ok: false; error: 'type' | 'size' | 'small'; need: string }

export function checkAppImage(
  type: AppImageType,
  { mime, bytes, width, height }: AppImageProperties,
): AppImageCheckResult {
  const { types, maxBytes, minWidth = 0, minHeight = 0, square } = APP_IMAGE_RULES[type]
  if (!types.includes(mime)) {
    const need = types.map((accepted) => accepted.replace('image/', '').toUpperCase()).join(' or ')
    return { ok: false, error: 'type', need }
  }
  if (bytes > maxBytes) return { ok: false, error: 'size', need: `${Math.round(maxBytes / MB)} MB` }
  if (width < minWidth || height < minHeight) return { ok: false, error: 'small', need: `${minWidth}×${minHeight}` }
  return square && width !== height ? { ok: true, note: 'cropped' } : { ok: true }
}

export type SplashMode = 'logo' | 'fullscreen'

/**
 * Returns the launch style to show as selected. `intent` is the merchant's latest choice, which may not be saved yet:
 * the full-screen style is only switched on once its image is uploaded, since customers would otherwise see an empty
 * screen.
 */
export function splashModeOf(details: AppDetails, intent: SplashMode | null): SplashMode {
  return intent ?? (details.fullScreenSplashEnabled ? 'fullscreen' : 'logo')
}

/** Minimum display times for the full-screen splash, in milliseconds. If none is selected, the app uses its default. */
export const SPLASH_DURATION_OPTIONS = [3_000, 6_000, 10_000] as const

/** Returns the display time to save after a click on `picked`. Clicking the selected time again clears it. */
export function nextSplashDuration(current: number | null, picked: number): number | null {
  return picked === current ? null : picked
}

/**
 * Whether an optional section of the App details page has content. Sections with content are never collapsed. For the
 * launch screen, a launch style that is chosen but not saved yet (`intent`, see `splashModeOf`) also counts.
 */
export function groupHasContent(
  { images, fullScreenSplashEnabled }: AppDetails,
  group: 'notification' | 'android' | 'launch',
  intent: SplashMode | null = null,
): boolean {
  if (group === 'notification') return images.notificationIcon !== null
  if (group === 'android') return images.adaptiveIcon !== null || images.monochromeIcon !== null
  return images.splashScreen !== null || images.fullScreenSplash !== null || fullScreenSplashEnabled || intent !== null
}
