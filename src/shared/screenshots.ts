/** The phones that the App Store and Google Play want screenshots of. */
export const SHOT_DEVICES = ['ios', 'android'] as const
export type ShotDeviceId = (typeof SHOT_DEVICES)[number]

/** `marketing`: the screen in a phone under a headline; `plain`: the screen alone. */
export const SHOT_STYLES = ['marketing', 'plain'] as const
export type ShotStyle = (typeof SHOT_STYLES)[number]

/** One screenshot of a set. */
export interface ShotFile {
  device: ShotDeviceId
  style: ShotStyle
  /** File name in the folder of the set. */
  file: string
  /** Position of its screen in the set, from 1. */
  index: number
  label: string
  width: number
  height: number
  bytes: number
}

/** A finished set of screenshots for the store listings, kept on this computer. */
export interface ShotRun {
  /** Ids sort by time. */
  id: string
  storeId: string
  createdAt: string
  storeName: string
  /** Who wrote the headlines: Claude, or the application from the store's own words. */
  captions: 'claude' | 'template'
  files: ShotFile[]
  /** Screens without a screenshot, since not all of their images loaded in time. */
  missing?: MissingShot[]
  /** Names of the first images that did not load, as far as they are known. */
  lost?: string[]
}

export type MissingShot = Pick<ShotFile, 'device' | 'label'>

export type ShotStep = { phase: 'step'; storeId: string; label: string; done: number; total: number }

export type ShotProgress =
  ShotStep | { phase: 'done'; storeId: string; run: ShotRun } | { phase: 'error'; storeId: string; message: string }
