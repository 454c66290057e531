import type { DeviceTarget } from '#shared/devices'
import { SetupCancelled, SetupFailure } from './errors'
import { installIosRuntime } from './ios'
import { type ProgressListener, runSetup } from './setup'

/** The running setup or download. Only one can run at a time, also for different kinds of devices. */
let running: { handle: AbortController; ended: Promise<void> } | null = null

/** The running download of an iOS version; null if there is none. Simultaneous callers share its promise. */
let download: Promise<void> | null = null
let downloadLine = ''

export function setUp(target: DeviceTarget, tell: ProgressListener): Promise<void> {
  return startJob((signal) => runSetup(target, tell, signal), 'Setup stopped.')
}

export function installRuntime(tell: ProgressListener): Promise<void> {
  download ??= startJob((signal) => {
    downloadLine = ''
    const log = (line: string) => {
      downloadLine = line
      tell({ type: 'log', target: 'ios', line })
    }
    return installIosRuntime(log, signal)
  }, 'Download stopped.').finally(() => {
    download = null
  })
  return download
}

export const installStatus = () => ({ running: download !== null, line: downloadLine })

/** Stops the running setup or download, and waits until its programs have exited. */
export async function cancelSetup(): Promise<void> {
  running?.handle.abort()
  await running?.ended.catch(() => {})
}

async function startJob(work: (signal: AbortSignal) => Promise<void>, ifStopped: string): Promise<void> {
  if (running) throw new SetupFailure('A setup is already running.')
  const handle = new AbortController()
  const ended = work(handle.signal).finally(() => {
    running = null
  })
  running = { handle, ended }
  await ended.catch((error) => {
    throw error instanceof SetupCancelled ? new SetupCancelled(ifStopped) : error
  })
}
