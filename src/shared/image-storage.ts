import { isRecord } from './records'

/** The account's storage for images: how much is used, as counted by the service, and the quota. */
export interface ImageStorageUsage {
  bytes: number
  files: number
  quota: number
  /** The service stopped counting early, so `bytes` is a minimum. */
  truncated: boolean
  /** The service can't report the usage at the moment. */
  unavailable: boolean
}

interface SpaceLevel {
  /** Percentage of the quota that is used, as a whole number from 0 to 100. */
  pct: number
  level: 'ok' | 'warm' | 'hot'
}

const GIB = 1024 ** 3
const MIB = 1024 ** 2

/** Parses the service's response; returns null if the response is invalid. */
export function readImageStorage(response: unknown): ImageStorageUsage | null {
  const data = isRecord(response) ? response.data : null
  if (!isRecord(data)) return null
  return {
    bytes: nonNegativeOrZero(data.bytes),
    files: nonNegativeOrZero(data.files),
    quota: nonNegativeOrZero(data.quota) || GIB,
    truncated: data.truncated === true,
    unavailable: data.unavailable === true,
  }
}

export function storageLevel(bytes: number, quota: number): SpaceLevel {
  const pct = Math.min(100, Math.round((Math.max(0, bytes) / Math.max(1, quota)) * 100))
  return { pct, level: pct === 100 ? 'hot' : pct >= 80 ? 'warm' : 'ok' }
}

/** Formats a size like the service's website, so that both show the same figures. `formatBytes` rounds differently. */
export function formatStorage(bytes: number): string {
  const size = Math.max(0, bytes)
  return size >= GIB ? `${(size / GIB).toFixed(2)} GB` : `${Math.round(size / MIB)} MB`
}

function nonNegativeOrZero(value: unknown): number {
  return typeof value === 'number' && Number.isFinite(value) && value >= 0 ? value : 0
}
