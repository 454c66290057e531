import type { DeviceInput, PickerDevice, StartedDevice, StillFrame } from '../../shared/devices'
import { DeviceError } from './device-error'

const noSimulator = () => new DeviceError('There is no iPhone simulator yet. Set it up first.')

export async function startIos(_link?: string, _deviceId?: string): Promise<StartedDevice> {
  throw noSimulator()
}

export async function frameIos(_udid: string): Promise<StillFrame> {
  throw noSimulator()
}

export async function inputIos(_udid: string, _input: DeviceInput): Promise<void> {
  throw noSimulator()
}

export async function openUrlIos(_udid: string, _link: string): Promise<void> {
  throw noSimulator()
}

export async function listIos(): Promise<PickerDevice[]> {
  return []
}

export async function stopIos(_udid: string): Promise<void> {
  throw noSimulator()
}

/** Ends the helper of every simulator; the simulators go on running. */
export function closeAll(): void {}
