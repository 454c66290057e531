export type DeviceTarget = 'ios' | 'android'

/** A simulator, an emulator or a connected phone of this computer. */
export interface DeviceSummary {
  id: string
  name: string
  kind: 'ios-simulator' | 'android-emulator' | 'android-device'
  state: 'booted' | 'shutdown' | 'connected' | 'offline'
  runtime: string | null
}

export interface SetupPlan {
  target: DeviceTarget
  action: 'unsupported' | 'app-store' | 'select-xcode' | 'download-page' | 'finish-studio' | 'install' | 'ready'
  title: string
  summary: string
  items: { label: string; sizeGb: number }[]
  steps: string[]
  totalGb: number
  command: string | null
}

export interface PickerDevice {
  /** The simulator's own id; on Android the name of the virtual device, which has a serial only while it runs. */
  id: string
  name: string
  running: boolean
}

export interface StartedDevice {
  /** The simulator's own id, or the serial of the running emulator. */
  id: string
  name: string
  /** Screen size in pixels; 0 while unknown. */
  width: number
  height: number
}

export interface DeviceModel {
  id: string
  name: string
  runtime: string
  version: string
}

export interface DeviceChrome {
  width: number
  height: number
  screen: { x: number; y: number; width: number; height: number }
  frame: string
  mask: string
  screenID?: number
  pixels?: { width: number; height: number }
  rotation?: number
  others?: DeviceChrome[]
}

export interface StillFrame {
  image: string
  width: number
  height: number
}

export interface DeviceFrame {
  id: string
  /** From a simulator, each `video/h264` is one whole frame; from an emulator, any part of the stream. */
  mime: 'video/h264' | 'image/jpeg' | 'image/png'
  width: number
  height: number
  /** Empty video only says that the stream is alive: a still screen sends no frames. */
  data: Uint8Array
}

/**
 * The merchant's input to a device. Coordinates are fractions of the device's own image, from its top left corner,
 * however the window rotates it. `screen` is the display of a foldable; the main one is 0.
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

export type EmulatorEvent =
  { type: 'step'; target: DeviceTarget; index: number } | { type: 'log'; target: DeviceTarget; line: string }
