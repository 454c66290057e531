export type DevicePlatform = 'ios' | 'android'

/** A simulator, an emulator or a phone that is connected to this computer. */
export interface DeviceSummary {
  id: string
  name: string
  kind: 'ios-simulator' | 'android-emulator' | 'android-device'
  state: 'booted' | 'shutdown' | 'connected' | 'offline'
  runtime: string | null
}

export interface DeviceSetupPlan {
  target: DevicePlatform
  action: 'unsupported' | 'app-store' | 'select-xcode' | 'download-page' | 'finish-studio' | 'install' | 'ready'
  title: string
  summary: string
  items: { label: string; sizeGb: number }[]
  steps: string[]
  totalGb: number
  command: string | null
}

export interface StartableDevice {
  /** The simulator's id or, on Android, the virtual device's name, since it has a serial number only while it runs. */
  id: string
  name: string
  running: boolean
}

export interface StartedDevice {
  /** The simulator's id, or the serial number of the running emulator. */
  id: string
  name: string
  /** Screen size in pixels; 0 if unknown. */
  width: number
  height: number
}

export interface DeviceModel {
  id: string
  name: string
  runtime: string
  version: string
}

export interface DeviceBezel {
  width: number
  height: number
  screen: { x: number; y: number; width: number; height: number }
  frame: string
  mask: string
  screenID?: number
  pixels?: { width: number; height: number }
  rotation?: number
  others?: DeviceBezel[]
}

export interface DeviceScreenshot {
  image: string
  width: number
  height: number
}

export interface DeviceVideoFrame {
  id: string
  /**
   * For `video/h264`, `data` is a complete frame from a simulator, or an arbitrary chunk of the stream from an
   * emulator.
   */
  mime: 'video/h264' | 'image/jpeg' | 'image/png'
  width: number
  height: number
  /** Empty if the screen has not changed: empty video data only shows that the stream is still alive. */
  data: Uint8Array
}

/**
 * Input for a device. Coordinates are fractions of the device's own image, from its top left corner, even if the window
 * rotates the image. `screen` is the display of a foldable phone; the main display is 0.
 */
export type DeviceInput =
  | { type: 'tap'; x: number; y: number; screen?: number }
  | { type: 'swipe'; x1: number; y1: number; x2: number; y2: number; ms: number; screen?: number }
  | { type: 'touch'; phase: 'down' | 'move' | 'up'; x: number; y: number; screen?: number }
  | { type: 'text'; text: string }
  | { type: 'key'; key: DeviceKey }
  | { type: 'action'; action: HardwareAction; screen?: number }

export type DeviceKey = 'enter' | 'backspace' | 'home' | 'back' | 'lock'

/** The actions of a simulator's hardware menu. */
export type HardwareAction =
  | 'fold'
  | 'halfOpen'
  | 'unfold'
  | 'volumeUp'
  | 'volumeDown'
  | 'siri'
  | 'shake'
  | 'touchIdEnroll'
  | 'touchIdMatch'
  | 'touchIdNoMatch'
  | 'appearance'
  | 'contrast'
  | 'textBigger'
  | 'textSmaller'
  | 'locationClear'
  | 'locationMumbai'
  | 'locationApplePark'
  | 'locationLondon'
  | 'screenshot'

export type DeviceSetupEvent =
  { type: 'step'; target: DevicePlatform; index: number } | { type: 'log'; target: DevicePlatform; line: string }
