import { parseJson, recordOr, recordsIn, textOr } from '#shared/records'
import type { ProcessResult } from '../base/programs'
import { DeviceError } from './device-error'
import { iosVersion, newerFirst } from './simulator-runtime'
import { lastLine, runXcodeTool } from './tools'

/** An iPhone simulator on this Mac. */
interface IosDevice {
  id: string
  name: string
  booted: boolean
  version: number[]
}

/** An installed iOS version for simulators, with the models that it supports. */
interface IosRuntime {
  identifier: string
  version: number[]
  models: DeviceType[]
}

export interface DeviceType {
  identifier: string
  name: string
}

const TIMEOUT_MS = 20_000

export const NOT_TAKEN = 'The simulator did not take that.'

/** Runs `simctl`, Xcode's command-line tool for simulators. Never rejects: check the `code`. */
export const runSimctl = (args: readonly string[], timeoutMs = TIMEOUT_MS): Promise<ProcessResult> =>
  runXcodeTool(['simctl', ...args], { timeoutMs })

/** Runs `simctl`, and throws the tool's own error message if it fails. */
export async function simctl(...args: readonly string[]): Promise<void> {
  const { code, stderr } = await runSimctl(args)
  if (code !== 0) throw new DeviceError(lastLine(stderr) || NOT_TAKEN)
}

/** Returns the JSON output of `simctl list`, such as `simctlList('devices')`; an empty string on failure. */
export async function simctlList(...what: readonly string[]): Promise<string> {
  const { code, stdout } = await runSimctl(['list', '-j', ...what])
  return code === 0 ? stdout : ''
}

/** Returns the available iPhone simulators: running ones first, then those with the newest iOS version. */
export async function iosDevices(): Promise<IosDevice[]> {
  return parseIosDevices(await simctlList('devices', 'available'))
}

export function parseIosDevices(json: string): IosDevice[] {
  const runtimes = Object.entries(recordOr(recordOr(parseJson(json)).devices))
  const phones = runtimes.flatMap(([runtime, devices]) => {
    const version = iosVersion(runtime)
    if (!version) return []
    return recordsIn(devices)
      .filter(({ name, isAvailable }) => isAvailable !== false && textOr(name).startsWith('iPhone'))
      .map(({ udid, name, state }) => ({ id: textOr(udid), name: textOr(name), booted: state === 'Booted', version }))
  })
  return phones.sort(
    (a, b) => Number(b.booted) - Number(a.booted) || newerFirst(a.version, b.version) || a.name.localeCompare(b.name),
  )
}

/** Returns the installed iOS versions, newest first. */
export async function iosRuntimes(): Promise<IosRuntime[]> {
  return parseIosRuntimes(await simctlList('runtimes'))
}

export function parseIosRuntimes(json: string): IosRuntime[] {
  const runtimes = recordsIn(recordOr(parseJson(json)).runtimes).flatMap((runtime) => {
    const identifier = textOr(runtime.identifier)
    const version = iosVersion(identifier)
    const models = deviceTypes(runtime.supportedDeviceTypes)
    return version && runtime.isAvailable !== false ? [{ identifier, version, models }] : []
  })
  return runtimes.sort((a, b) => newerFirst(a.version, b.version))
}

/** Parses Xcode's list of device types. Skips entries without an identifier or a name. */
export function deviceTypes(list: unknown): (DeviceType & { productFamily: unknown })[] {
  return recordsIn(list)
    .map(({ identifier, name, productFamily }) => ({
      identifier: textOr(identifier),
      name: textOr(name),
      productFamily,
    }))
    .filter(({ identifier, name }) => identifier && name)
}
