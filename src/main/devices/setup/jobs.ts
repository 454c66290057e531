import type { DevicePlatform, DeviceSetupEvent } from '#shared/devices'
import { SetupCancelled, SetupFailure } from './errors'
import { installIosRuntime } from './ios'
import { run_ } from './setup'

type SetupProgressListener = (event: DeviceSetupEvent) => void

/** The running setup or download. There is only one at a time, even for different devices. */
let setupRun: { controller: AbortController; done: Promise<void> } | null = null

/** The running download of an iOS version; null if there is none. Simultaneous callers share its promise. */
let runtimeJob: Promise<void> | null = null
let runtimeLine = ''

export function startDeviceSetup(target: DevicePlatform, onProgress: SetupProgressListener): Promise<void> {
  const progress = {
    step: (index: number) => onProgress({ type: 'step', target, index }),
    log: (line: string) => onProgress({ type: 'log', target, line }),
  }
  return startJob((signal) => run_(target, progress, signal), 'Setup stopped.')
}

/** Downloads the iOS Simulator. If a download is already running, returns that one. */
export function installRuntime(onProgress: SetupProgressListener): Promise<void> {
  runtimeJob ??= startJob((signal) => {
    runtimeLine = ''
    const log = (line: string) => {
      runtimeLine = line
      onProgress({ type: 'log', target: 'ios', line })
    }
    return installIosRuntime(log, signal)
  }, 'Download stopped.').finally(() => {
    runtimeJob = null
  })
  return runtimeJob
}

/** Returns whether the iOS Simulator is being downloaded, and the last line of progress. */
export const installStatus = () => ({ running: runtimeJob !== null, line: runtimeLine })

/** Stops the running setup or download, and waits until its programs have exited. */
export async function cancelSetup(): Promise<void> {
  setupRun?.controller.abort()
  await setupRun?.done.catch(() => {})
}

async function startJob(task: (signal: AbortSignal) => Promise<void>, cancelMessage: string): Promise<void> {
  if (setupRun) throw new SetupFailure('A setup is already running.')
  const controller = new AbortController()
  const done = task(controller.signal).finally(() => {
    setupRun = null
  })
  setupRun = { controller, done }
  await done.catch((error) => {
    throw error instanceof SetupCancelled ? new SetupCancelled(cancelMessage) : error
  })
}
