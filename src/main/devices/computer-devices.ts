import type { DeviceSummary } from '#shared/devices'
import { filterRecords, recordOrEmpty, stringOrEmpty, tryParseJson } from '#shared/records'
import { isMac } from '../base/computer'
import { runProgram } from '../base/programs'
import { isEmulatorSerial, parseAdbDevices } from './android-tools'
import { runXcodeTool } from './tools'

const LIMITS = { timeoutMs: 10_000, maxBytes: 8 * 1024 * 1024 }

/** Lists this computer's simulators, emulators and connected phones, except those whose tools fail. */
export async function list(): Promise<DeviceSummary[]> {
  const [simulators, androidDevices] = await Promise.all([isMac ? listSimulators() : [], listAndroid()])
  return [...simulators, ...androidDevices]
}

async function listSimulators(): Promise<DeviceSummary[]> {
  const { stdout } = await runXcodeTool(['simctl', 'list', 'devices', 'available', '-j'], LIMITS)
  return parseSimulators(stdout)
}

export function parseSimulators(json: string): DeviceSummary[] {
  const runtimes = Object.entries(recordOrEmpty(recordOrEmpty(tryParseJson(json)).devices))
  return runtimes.flatMap(([runtime, devices]) =>
    filterRecords(devices).map(({ udid, name, state }) => ({
      id: stringOrEmpty(udid),
      name: stringOrEmpty(name),
      kind: 'ios-simulator' as const,
      state: state === 'Booted' ? ('booted' as const) : ('shutdown' as const),
      runtime: runtimeName(runtime),
    })),
  )
}

async function listAndroid(): Promise<DeviceSummary[]> {
  const { stdout } = await runProgram('adb', ['devices'], LIMITS)
  return parseAdbDevices(stdout).map(({ serial, state }) => ({
    id: serial,
    name: serial,
    kind: isEmulatorSerial(serial) ? 'android-emulator' : 'android-device',
    state: state === 'device' ? 'connected' : 'offline',
    runtime: null,
  }))
}

/** Returns the readable name of a runtime: "iOS 17.5" for `com.apple.CoreSimulator.SimRuntime.iOS-17-5`. */
const runtimeName = (identifier: string): string =>
  identifier
    .replace(/^com\.apple\.CoreSimulator\.SimRuntime\./, '')
    .replace(/(?<=\d)-(?=\d)/g, '.')
    .replaceAll('-', ' ')
