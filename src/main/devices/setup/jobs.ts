import type { DevicePlatform } from '#shared/devices'
import { SetupCancelled, SetupFailure } from './errors'
import { installIosRuntime } from './ios'
import { runDeviceSetup, type SetupProgressListener } from './setup'

/** The running setup or download. There is only one at a time, even for different devices. */
let running: { controller: AbortController; done: Promise<void> } | null = null

/** The running download of an iOS version; null if there is none. Simultaneous callers share its promise. */
let download: Promise<void> | null = null
let downloadLine = ''

export function startDeviceSetup(target: DevicePlatform, onProgress: SetupProgressListener): Promise<void> {
  return startJob((signal) => runDeviceSetup(target, onProgress, signal), 'Setup stopped.')
}

export function startIosRuntimeInstall(onProgress: SetupProgressListener): Promise<void> {
  download ??= startJob((signal) => {
    downloadLine = ''
    const log = (line: string) => {
      downloadLine = line
      onProgress({ type: 'log', target: 'ios', line })
    }
    return installIosRuntime(log, signal)
  }, 'Download stopped.').finally(() => {
    download = null
  })
  return download
}

export const getIosRuntimeInstallStatus = () => ({ running: download !== null, line: downloadLine })

/** Stops the running setup or download, and waits until its programs have exited. */
export async function cancelDeviceSetup(): Promise<void> {
  running?.controller.abort()
  await running?.done.catch(() => {})
}

async function startJob(task: (signal: AbortSignal) => Promise<void>, cancelMessage: string): Promise<void> {
  if (running) throw new SetupFailure('A setup is already running.')
  const controller = new AbortController()
  const done = task(controller.signal).finally(() => {
    running = null
  })
  running = { controller, done }
  await done.catch((error) => {
    throw error instanceof SetupCancelled ? new SetupCancelled(cancelMessage) : error
  })
}
