/** The phones whose pictures the App Store and Google Play ask for. */
export const SHOT_DEVICES = ['ios', 'android'] as const
export type ShotDeviceId = (typeof SHOT_DEVICES)[number]

/** `marketing`: the screen in a phone under a headline; `plain`: the screen alone. */
export const SHOT_STYLES = ['marketing', 'plain'] as const
export type ShotStyle = (typeof SHOT_STYLES)[number]

/** One picture of a set. */
export interface ShotFile {
  device: ShotDeviceId
  style: ShotStyle
  /** Its name in the folder of the set. */
  file: string
  /** The place of its screen in the set, from 1. */
  index: number
  label: string
  width: number
  height: number
  bytes: number
}

/** A finished set of pictures for the store listings, kept on this computer. */
export interface ShotRun {
  /** Sorts by time. */
  id: string
  storeId: string
  createdAt: string
  storeName: string
  /** Who wrote the headlines: Claude, or the application from the store's own words. */
  captions: 'claude' | 'template'
  files: ShotFile[]
  /** The screens of which not all came in time, so that there is no picture of them. */
  missing?: MissingShot[]
  /** What the first pictures in them are called that did not come, as far as that is known. */
  lost?: string[]
}

export type MissingShot = Pick<ShotFile, 'device' | 'label'>

export type ShotStep = { phase: 'step'; storeId: string; label: string; done: number; total: number }

export type ShotProgress =
  ShotStep | { phase: 'done'; storeId: string; run: ShotRun } | { phase: 'error'; storeId: string; message: string }
