import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { writeFileAtomically } from '../../../src/main/base/atomic-file'

/** The state of the fake Xcode and its simulators, saved as JSON. */
export interface XcodeState {
  /** Whether this Xcode is selected with `xcode-select`. */
  selected: boolean
  devicetypes: DeviceType[]
  runtimes: Runtime[]
  /** The simulators, keyed by the identifier of their runtime. */
  devices: Record<string, Simulator[]>
  /** The iOS runtime that `xcodebuild` downloads, and the duration of the download. */
  download: { runtime: Runtime; ms: number }
  /**
   * Fake responses to use instead of running a command, keyed by the beginning of the command. The simulator helper
   * returns the output as an error; if the output is empty, the helper exits.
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
  /** For example its appearance, its location, the link that it has opened, and the last input. */
  settings: Record<string, string>
}

/** The displays of each model, in points of three pixels. A foldable has one on the outside and one on the inside. */
export const SIMULATOR_MODELS: Readonly<Record<string, readonly Display[]>> = {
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

/** Returns the state of Xcode after an installation from the App Store: without any iOS runtime. */
export function createXcodeState(folder: string): XcodeState {
  const devicetypes = Object.keys(SIMULATOR_MODELS).map((name) => ({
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

const getStatePath = (folder: string) => join(folder, 'xcode.json')

export const readXcodeState = (folder: string): XcodeState => JSON.parse(readFileSync(getStatePath(folder), 'utf8'))

/** Writes atomically with retries, because Windows can't replace a file while another program reads it. */
export const writeXcodeState = (folder: string, xcode: XcodeState): void =>
  writeFileAtomically(getStatePath(folder), JSON.stringify(xcode))

export function findSimulator({ devices }: XcodeState, udid: string | undefined): Simulator | undefined {
  return Object.values(devices)
    .flat()
    .find((simulator) => simulator.udid === udid)
}
