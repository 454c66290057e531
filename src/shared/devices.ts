export type DeviceTarget = 'ios' | 'android'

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
  id: string
  name: string
  running: boolean
}

export interface StartedDevice {
  id: string
  name: string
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
  mime: 'video/h264' | 'image/jpeg' | 'image/png'
  width: number
  height: number
  data: Uint8Array
}

export type EmulatorEvent =
  { type: 'step'; target: DeviceTarget; index: number } | { type: 'log'; target: DeviceTarget; line: string }
