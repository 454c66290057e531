import { filterRecords, type JsonRecord, recordOrEmpty, stringOrEmpty, tryParseJson } from '#shared/records'
import type { ProcessResult } from '../base/programs'
import { compareVersionsNewestFirst, parseIosVersion } from './simulator-runtime'
import { getLastLine, runXcodeTool } from './tools'

/** An iPhone simulator on this Mac. */
interface IosDevice {
  id: string
  name: string
  booted: boolean
  version: number[]
}

/** An installed iOS version for simulators. */
interface IosRuntime {
  identifier: string
  version: number[]
}

export interface SimulatorDeviceType {
  identifier: string
  name: string
}

const TIMEOUT_MS = 20_000

export const SIMULATOR_COMMAND_ERROR = 'The simulator did not take that.'

/** Runs `simctl`, Xcode's command-line tool for simulators. Never rejects: check the `code`. */
export const runSimctl = (args: readonly string[], timeoutMs = TIMEOUT_MS): Promise<ProcessResult> =>
  runXcodeTool(['simctl', ...args], { timeoutMs })

/** The response to a command for a simulator: `ok` is true, or `error` says why the command failed. */
export type SimulatorResponse = JsonRecord

/** Runs `simctl`, and returns the tool's own error message if it fails. */
export async function simctl(args: readonly string[]): Promise<SimulatorResponse> {
  const { code, stderr } = await runSimctl(args)
  return code === 0 ? { ok: true } : { error: getLastLine(stderr) || SIMULATOR_COMMAND_ERROR }
}

/** Posts a system notification in the simulator. Apple's Simulator uses them to simulate a shake or a fingerprint. */
export const notify = (udid: string, name: string): Promise<SimulatorResponse> =>
  simctl(['spawn', udid, 'notifyutil', '-p', name])

/** Returns the JSON output of `simctl list`, such as `readSimctlList('devices')`; an empty string on failure. */
export async function readSimctlList(...filters: readonly string[]): Promise<string> {
  const { code, stdout } = await runSimctl(['list', '-j', ...filters])
  return code === 0 ? stdout : ''
}

/** Returns the available iPhone simulators: running ones first, then those with the newest iOS version. */
export async function iosDevices(): Promise<IosDevice[]> {
  return parseIosDevices(await readSimctlList('devices', 'available'))
}

export function parseIosDevices(json: string): IosDevice[] {
  const runtimes = Object.entries(recordOrEmpty(recordOrEmpty(tryParseJson(json)).devices))
  const phones = runtimes.flatMap(([runtime, devices]) => {
    const version = parseIosVersion(runtime)
    if (!version) return []
    return filterRecords(devices)
      .filter(({ isAvailable, name }) => isAvailable !== false && stringOrEmpty(name).startsWith('iPhone'))
      .map(({ udid, name, state }) => ({
        id: stringOrEmpty(udid),
        name: stringOrEmpty(name),
        booted: state === 'Booted',
        version,
      }))
  })
  return phones.sort(
    (a, b) =>
      Number(b.booted) - Number(a.booted) ||
      compareVersionsNewestFirst(a.version, b.version) ||
      a.name.localeCompare(b.name),
  )
}

/** Returns the installed iOS versions, newest first. */
export async function iosRuntimes(): Promise<IosRuntime[]> {
  return parseIosRuntimes(await readSimctlList('runtimes'))
}

export function parseIosRuntimes(json: string): IosRuntime[] {
  return parseRuntimesWithModels(json).map(({ identifier, version }) => {
    return { identifier, version: parseVersionNumbers(version) }
  })
}

interface RuntimeWithModels {
  identifier: string
  /** The iOS version, such as "18.2"; empty if unknown. */
  version: string
  models: SimulatorDeviceType[]
}

/** Parses the installed iOS versions, newest first, with the models that they support. */
export function parseRuntimesWithModels(json: string): RuntimeWithModels[] {
  const runtimes = filterRecords(recordOrEmpty(tryParseJson(json)).runtimes).flatMap((runtime) => {
    const identifier = stringOrEmpty(runtime.identifier)
    if (!identifier.includes('SimRuntime.iOS-') || runtime.isAvailable === false) return []
    const version = stringOrEmpty(runtime.version) || (parseIosVersion(identifier) ?? []).join('.')
    return [{ identifier, version, models: parseSimulatorDeviceTypes(runtime.supportedDeviceTypes) }]
  })
  return runtimes.sort((a, b) =>
    compareVersionsNewestFirst(parseVersionNumbers(a.version), parseVersionNumbers(b.version)),
  )
}

const parseVersionNumbers = (version: string): number[] => (version || '0').split('.').map(Number)

/** Parses Xcode's list of device types. Skips entries without an identifier or a name. */
export function parseSimulatorDeviceTypes(list: unknown): (SimulatorDeviceType & { productFamily: unknown })[] {
  return filterRecords(list)
    .map(({ identifier, name, productFamily }) => ({
      identifier: stringOrEmpty(identifier),
      name: stringOrEmpty(name),
      productFamily,
    }))
    .filter(({ identifier, name }) => identifier && name)
}
