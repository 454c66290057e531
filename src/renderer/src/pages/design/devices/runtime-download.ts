import { useSyncExternalStore } from 'react'
import type { Failure } from '#shared/result'
import { createCachedQuery } from '#window/data'
import { createListenerRegistry } from '../../../listeners'

/**
 * The device models that Xcode can simulate. Installing another iOS version adds models. The query's id is always
 * `ios`.
 */
export const simulatorModelsQuery = createCachedQuery(() => window.tessly.emulator.models('ios'))

/** Xcode's download of another iOS version. The core runs it, so it continues while the merchant is on another page. */
interface RuntimeDownload {
  isRunning: boolean
  /** The last line of Xcode's output. */
  line: string
  /** Why the last download failed; null once the merchant has seen the error. */
  failure: Failure | null
}

interface DownloadProgress {
  name: string
  percent: number
  /** Downloaded amount as Xcode prints it, such as "1.2 GB". */
  done: string
  total: string
}

const AMOUNT = String.raw`[\d.]+\s*(?:[KMGT]?B)`
const PROGRESS_PATTERN = new RegExp(
  String.raw`downloading\s+(.+?)(?:\s+\([^)]*\))*:\s*([\d.]+)%\s*\((${AMOUNT})\s+of\s+(${AMOUNT})\)`,
  'i',
)

/** Parses the download progress from a line of Xcode's output; null if the line contains none. */
export function parseDownloadLine(text: string): DownloadProgress | null {
  const [, name = '', digits, done = '', total = ''] = PROGRESS_PATTERN.exec(text) ?? []
  const percent = Number(digits)
  return Number.isNaN(percent) ? null : { name: name.trim(), percent: Math.min(100, percent), done, total }
}

let download: RuntimeDownload = { isRunning: false, line: '', failure: null }
const listeners = createListenerRegistry()

function update(change: Partial<RuntimeDownload>): void {
  download = { ...download, ...change }
  listeners.notify()
}

export const useRuntimeDownload = (): RuntimeDownload => useSyncExternalStore(listeners.subscribe, () => download)

/**
 * Starts a download, or joins the one that is already running. Resolves when the download has ended. `line` is the
 * latest output of a running download.
 */
export async function downloadSimulatorRuntime(line = ''): Promise<void> {
  update({ isRunning: true, line, failure: null })
  const stopListening = window.tessly.emulator.onEvent((event) => {
    if (event.type === 'log' && event.target === 'ios') update({ line: event.line })
  })
  const result = await window.tessly.emulator.installRuntime()
  stopListening()
  update({ isRunning: false, failure: result.ok ? null : result })
  if (result.ok) void simulatorModelsQuery.refresh('ios')
}

/** Joins a download that the core is already running, if there is one. */
export async function followRuntimeDownload(): Promise<void> {
  if (download.isRunning) return
  const status = await window.tessly.emulator.installStatus()
  if (status.running && !download.isRunning) await downloadSimulatorRuntime(status.line)
}

export function clearRuntimeDownloadFailure(): void {
  if (download.failure) update({ failure: null })
}
