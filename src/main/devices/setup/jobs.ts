import type { DevicePlatform } from '#shared/devices'
import { SetupCancelled, SetupFailure } from './errors'
import { installIosRuntime } from './ios'
import { runDeviceSetup, type SetupProgressListener } from './setup'

/** The running setup or download. There is only one at a time, even for different devices. */
let runningJob: { controller: AbortController; done: Promise<void> } | null = null

/** The running download of an iOS version; null if there is none. Simultaneous callers share its promise. */
let download: Promise<void> | null = null
let lastDownloadLine = ''

export function startDeviceSetup(target: DevicePlatform, onProgress: SetupProgressListener): Promise<void> {
  return startJob((signal) => runDeviceSetup(target, onProgress, signal), 'Setup stopped.')
}

/** Downloads the iOS Simulator. If a download is already running, returns that one. */
export function installRuntime(onProgress: SetupProgressListener): Promise<void> {
  download ??= startJob((signal) => {
    lastDownloadLine = ''
    const log = (line: string) => {
      lastDownloadLine = line
      onProgress({ type: 'log', target: 'ios', line })
    }
    return installIosRuntime(log, signal)
  }, 'Download stopped.').finally(() => {
    download = null
  })
  return download
}

/** Returns whether the iOS Simulator is being downloaded, and the last line of progress. */
export const installStatus = () => ({ running: download !== null, line: lastDownloadLine })

/** Stops the running setup or download, and waits until its programs have exited. */
export async function cancelSetup(): Promise<void> {
  runningJob?.controller.abort()
  await runningJob?.done.catch(() => {})
}

async function startJob(task: (signal: AbortSignal) => Promise<void>, cancelMessage: string): Promise<void> {
  if (runningJob) throw new SetupFailure('A setup is already running.')
  const controller = new AbortController()
  const done = task(controller.signal).finally(() => {
    runningJob = null
  })
  runningJob = { controller, done }
  await done.catch((error) => {
    throw error instanceof SetupCancelled ? new SetupCancelled(cancelMessage) : error
  })
}
