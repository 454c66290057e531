import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { writeFileAtomically } from '../../../src/main/base/atomic-file'

/** The state of the fake Xcode and its simulators. */
export interface Xcode {
  /** Whether it is the Xcode that `xcode-select` has chosen. */
  selected: boolean
  devicetypes: DeviceType[]
  runtimes: Runtime[]
  /** By the runtime's identifier. */
  devices: Record<string, Simulator[]>
  /** The iOS runtime that `xcodebuild` downloads, and how long that takes. */
  download: { runtime: Runtime; ms: number }
  /**
   * Responses by the beginning of a command, which is not run then. The simulator helper returns the output as an
   * error, and exits when it is empty.
   */
  answers: Record<string, { code: number; output: string } | 'never'>
}

interface DeviceType {
  identifier: string
  name: string
  productFamily: string
  bundlePath: string
}

interface Runtime {
  identifier: string
  version: string
  isAvailable: boolean
  supportedDeviceTypes: DeviceType[]
}

export interface Simulator {
  udid: string
  name: string
  state: 'Booted' | 'Shutdown'
  deviceTypeIdentifier: string
  /** Its appearance, its location, the link that it shows, and the input that it got. */
  settings: Record<string, string>
}

/** The displays of each model, in points of three pixels. A foldable has one on its cover and one inside. */
export const MODELS: Readonly<Record<string, readonly Display[]>> = {
  'iPhone 17 Pro': [{ width: 402, height: 874, rotation: 0 }],
  'iPhone Fold': [
    { width: 474, height: 696, rotation: 0 },
    { width: 696, height: 948, rotation: 270 },
  ],
  'iPad mini': [{ width: 744, height: 1133, rotation: 0 }],
}

export interface Display {
  width: number
  height: number
  rotation: number
}

/** Xcode as the App Store installs it: without any iOS runtime. */
export function newXcode(folder: string): Xcode {
  const devicetypes = Object.keys(MODELS).map((name) => ({
    identifier: `com.apple.CoreSimulator.SimDeviceType.${name.replaceAll(' ', '-')}`,
    name,
    productFamily: name.split(' ')[0] ?? '',
    bundlePath: join(folder, `${name}.simdevicetype`),
  }))
  const runtime = {
    identifier: 'com.apple.CoreSimulator.SimRuntime.iOS-26-2',
    version: '26.2',
    isAvailable: true,
    supportedDeviceTypes: devicetypes,
  }
  return { selected: true, devicetypes, runtimes: [], devices: {}, download: { runtime, ms: 0 }, answers: {} }
}

const fileIn = (folder: string) => join(folder, 'xcode.json')

export const readXcode = (folder: string): Xcode => JSON.parse(readFileSync(fileIn(folder), 'utf8'))

/** Works while another program reads the file: Windows then refuses to replace it for a moment. */
export const writeXcode = (folder: string, xcode: Xcode): void =>
  writeFileAtomically(fileIn(folder), JSON.stringify(xcode))

export function simulatorIn({ devices }: Xcode, udid: string | undefined): Simulator | undefined {
  return Object.values(devices)
    .flat()
    .find((simulator) => simulator.udid === udid)
}
