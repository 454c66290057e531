/** The kinds of phone that the App Store and Google Play require screenshots of. */
export const SCREENSHOT_DEVICES = ['ios', 'android'] as const
export type ScreenshotDeviceId = (typeof SCREENSHOT_DEVICES)[number]

/** `marketing`: the screenshot in a phone frame, below a headline. `plain`: only the screenshot. */
export const SCREENSHOT_STYLES = ['marketing', 'plain'] as const
export type ScreenshotStyle = (typeof SCREENSHOT_STYLES)[number]

/** A single screenshot in a set. */
export interface ShotFile {
  device: ScreenshotDeviceId
  style: ScreenshotStyle
  /** File name in the folder of the set. */
  file: string
  /** Position of the screenshot's page in the set, starting at 1. */
  index: number
  label: string
  width: number
  height: number
  bytes: number
}

/** A finished set of screenshots for the store listings, stored on this computer. */
export interface ShotRun {
  /** Ids sort chronologically. */
  id: string
  storeId: string
  createdAt: string
  storeName: string
  /** Whether Claude wrote the headlines, or the application created them from the store's own texts. */
  captions: 'claude' | 'template'
  files: ShotFile[]
}

export type ScreenshotProgressStep = { phase: 'step'; storeId: string; label: string; done: number; total: number }

export type ShotProgress =
  | ScreenshotProgressStep
  | { phase: 'done'; storeId: string; run: ShotRun }
  | { phase: 'error'; storeId: string; message: string }
