import { readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { basename, join } from 'node:path'
import type { DeviceInput, DeviceScreenshot, StartableDevice, StartedDevice } from '#shared/devices'
import { nonEmptyStringOrNull } from '#shared/records'
import { createNamedQueues } from '../base/queues'
import type { Screenshot } from './android'
import { DeviceError } from './device-error'
import { actionIos } from './hardware-actions'
import { iosDevices, runSimctl, SIMULATOR_COMMAND_ERROR, type SimulatorResponse } from './simctl'
import { helperCall, stopSimulatorHelper } from './simulator-helper'
import { formatSimulatorName } from './simulator-runtime'
import { getFailureReason } from './tools'

const BOOT_TIMEOUT_MS = 60_000
const READY_TIMEOUT_MS = 120_000
const STOP_TIMEOUT_MS = 60_000
const LINK_TIMEOUT_MS = 15_000
const CAPTURE_TIMEOUT_MS = 10_000
const INPUT_TIMEOUT_MS = 15_000
const TAP_MS = 80

/** Takes one screenshot of a simulator at a time, because they share a temporary file. */
const queueCapture = createNamedQueues()

/** Starts a simulator without Apple's Simulator window, because our own window shows the screen. */
export async function startIos(link?: string, deviceId?: string): Promise<StartedDevice> {
  const simulators = await iosDevices()
  const simulator = simulators.find(({ id }) => id === deviceId) ?? simulators[0]
  if (!simulator) throw new DeviceError('There is no iPhone simulator yet. Set it up first.')
  const { id, name, booted } = simulator
  if (!booted) await boot(id)
  if (link !== undefined) await openUrlOnIos(id, link).catch(() => {})
  const screen = await captureIosScreen(id)
  return { id, name, width: screen?.width ?? 0, height: screen?.height ?? 0 }
}

/** Takes a screenshot of a simulator as a data URL. */
export async function frameIos(udid: string): Promise<DeviceScreenshot> {
  const screen = await captureIosScreen(udid)
  if (!screen) throw new DeviceError('The simulator is not showing its screen. It may still be starting.')
  const { data, width, height } = screen
  return { image: `data:image/jpeg;base64,${data.toString('base64')}`, width, height }
}

/** Takes a screenshot as JPEG; null if that fails, for example because the simulator is still starting. */
export function captureIosScreen(udid: string): Promise<Screenshot | null> {
  const file = join(tmpdir(), `tsl-ios-${basename(udid)}.jpg`)
  return queueCapture(file, async () => {
    try {
      const { code } = await runSimctl(['io', udid, 'screenshot', '--type=jpeg', file], CAPTURE_TIMEOUT_MS)
      if (code !== 0) return null
      const data = await readFile(file)
      return { data, ...jpegSize(data) }
    } catch {
      return null // The tool reported success, but wrote no file.
    } finally {
      await rm(file, { force: true })
    }
  })
}

/** Sends a touch, a key, text or a hardware action to a simulator. */
export async function inputIos(udid: string, input: DeviceInput): Promise<void> {
  const { ok, error } = await sendInput(udid, input)
  if (ok !== true) throw new DeviceError(nonEmptyStringOrNull(error) ?? SIMULATOR_COMMAND_ERROR)
}

async function sendInput(udid: string, input: DeviceInput): Promise<SimulatorResponse> {
  const screen = 'screen' in input ? (input.screen ?? 0) : 0
  switch (input.type) {
    case 'tap':
      return helperCall(udid, { op: 'tap', x: input.x, y: input.y, ms: TAP_MS, target: screen })
    case 'swipe': {
      const { x1, y1, x2, y2, ms } = input
      const points = [[x1, y1], [x2, y2]] // biome-ignore format: start and end on one line
      return helperCall(udid, { op: 'swipe', points, ms, target: screen }, INPUT_TIMEOUT_MS + ms)
    }
    case 'touch':
      return helperCall(udid, { op: 'touch', phase: input.phase, x: input.x, y: input.y, target: screen })
    case 'text':
      return helperCall(udid, { op: 'text', text: input.text })
    case 'key':
      return pressKey(udid, input.key)
    case 'action':
      return actionIos(udid, input.action, screen)
    default:
      return { error: SIMULATOR_COMMAND_ERROR }
  }
}

export async function openUrlOnIos(udid: string, link: string): Promise<void> {
  const result = await runSimctl(['openurl', udid, link], LINK_TIMEOUT_MS)
  if (result.code !== 0) throw new DeviceError(`The Simulator could not open the link: ${getFailureReason(result)}`)
}

export async function listIosSimulators(): Promise<StartableDevice[]> {
  const simulators = await iosDevices()
  return simulators.map(({ id, name, booted, version }) => {
    return { id, name: formatSimulatorName(name, version.join('.')), running: booted }
  })
}

export async function stopIos(udid: string): Promise<void> {
  stopSimulatorHelper(udid)
  const result = await runSimctl(['shutdown', udid], STOP_TIMEOUT_MS)
  if (result.code !== 0 && !/current state: shutdown/i.test(result.stderr)) {
    throw new DeviceError(`The simulator would not stop: ${getFailureReason(result)}`)
  }
}

async function boot(udid: string): Promise<void> {
  const result = await runSimctl(['boot', udid], BOOT_TIMEOUT_MS)
  if (result.code !== 0 && !/current state: boot(ed|ing)/i.test(result.stderr)) {
    throw new DeviceError(`The iPhone simulator did not start: ${getFailureReason(result)}`)
  }
  if ((await runSimctl(['bootstatus', udid, '-b'], READY_TIMEOUT_MS)).code !== 0) {
    throw new DeviceError('The iPhone simulator is taking too long to start. Try again in a minute.')
  }
}

async function pressKey(udid: string, key: string): Promise<SimulatorResponse> {
  // Ignored: an iPhone has no back button.
  if (key === 'back') return { ok: true }
  if (key === 'home' || key === 'lock') return helperCall(udid, { op: 'button', name: key })
  return helperCall(udid, { op: 'key', key: key === 'enter' ? 'enter' : 'backspace' })
}

/** Reads the size from a JPEG's start-of-frame segment; 0 × 0 if there is none. */
export function jpegSize(bytes: Buffer): { width: number; height: number } {
  let offset = 2
  while (offset + 9 < bytes.length && bytes[offset] === 0xff) {
    const marker = bytes[offset + 1] ?? 0
    // The markers 0xC0 to 0xCF start a frame, except for these three.
    if (marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker)) {
      return { width: bytes.readUInt16BE(offset + 7), height: bytes.readUInt16BE(offset + 5) }
    }
    offset += 2 + bytes.readUInt16BE(offset + 2)
  }
  return { width: 0, height: 0 }
}
