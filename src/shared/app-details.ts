/** The pictures that a store's app carries, always in this order. */
export type AppImageType =
  | 'appIcon'
  | 'appIconDark'
  | 'adaptiveIcon'
  | 'monochromeIcon'
  | 'notificationIcon'
  | 'splashScreen'
  | 'fullScreenSplash'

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

/** What became of an uploaded picture: `small` is its width when an icon came out smaller than the phones want. */
export interface AppImageResult {
  size?: string
  cropped?: boolean
  small?: number
}
