import { isRecord } from './records'

/** How much of the account's space for pictures is used, as the service counts it. */
export interface PictureSpace {
  bytes: number
  files: number
  quota: number
  /** The service stopped counting early: there are at least so many bytes. */
  truncated: boolean
  /** The service can't tell it now. */
  unavailable: boolean
}

interface SpaceLevel {
  /** Whole, from 0 to 100. */
  pct: number
  level: 'ok' | 'warm' | 'hot'
}

const GIB = 1024 ** 3
const MIB = 1024 ** 2

/** Null for an answer that is none. */
export function readImageStorage(answer: unknown): PictureSpace | null {
  const data = isRecord(answer) ? answer.data : null
  if (!isRecord(data)) return null
  return {
    bytes: amount(data.bytes),
    files: amount(data.files),
    quota: amount(data.quota) || GIB,
    truncated: data.truncated === true,
    unavailable: data.unavailable === true,
  }
}

export function storageLevel(bytes: number, quota: number): SpaceLevel {
  const pct = Math.min(100, Math.round((Math.max(0, bytes) / Math.max(1, quota)) * 100))
  return { pct, level: pct === 100 ? 'hot' : pct >= 80 ? 'warm' : 'ok' }
}

/** The size as the service's web site writes it, so that both show the same figures: `formatBytes` rounds otherwise. */
export function formatStorage(bytes: number): string {
  const size = Math.max(0, bytes)
  return size >= GIB ? `${(size / GIB).toFixed(2)} GB` : `${Math.round(size / MIB)} MB`
}

function amount(value: unknown): number {
  return typeof value === 'number' && Number.isFinite(value) && value >= 0 ? value : 0
}
