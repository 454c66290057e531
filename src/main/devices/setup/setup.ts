import type { DevicePlatform, DeviceSetupPlan } from '#shared/devices'
import { isMac } from '../../base/computer'
import { desktop } from '../../base/desktop'
import { startDetachedProgram } from '../../base/programs'
import { settings } from '../../base/settings'
import { buildAndroid, studioApp } from './android'
import { SetupCancelled, SetupFailure } from './errors'
import { createSetupToolRunner } from './exec'
import { buildIos } from './ios'
import type { DeviceSetup } from './plan'

/** Receives the progress of a setup: the index of each step when it starts, and lines of output. */
interface SetupProgress {
  step(index: number): void
  log(line: string): void
}

/** Checks what is installed. Not cached, because the merchant may have installed something in the meantime. */
const build = (target: DevicePlatform): Promise<DeviceSetup> => (target === 'ios' ? buildIos() : buildAndroid())

/** Returns what this computer lacks for a device, and how it can be installed. */
export const plan = async (target: DevicePlatform): Promise<DeviceSetupPlan> => (await build(target)).plan

/** Installs everything that a device needs, step by step. Throws if the merchant has to do something first. */
export async function run_(target: DevicePlatform, progress: SetupProgress, signal: AbortSignal): Promise<void> {
  const { plan, steps } = await build(target)
  if (plan.action !== 'install') throw new SetupFailure(plan.summary)
  const { log } = progress
  const context = { signal, log, exec: createSetupToolRunner(signal, log) }
  for (const [index, { label, run }] of steps.entries()) {
    if (signal.aborted) throw new SetupCancelled()
    progress.step(index)
    log(label)
    await run(context)
  }
}

/** Opens the page or program where the merchant has to continue. Returns false if there is none or it doesn't open. */
export async function open(target: DevicePlatform): Promise<boolean> {
  const { action } = await plan(target)
  switch (action) {
    case 'app-store':
      return startDetachedProgram('open', [settings.TSL_XCODE_APP_STORE_URL])
    case 'select-xcode':
      return startDetachedProgram('open', ['-a', 'Terminal'])
    case 'download-page':
      return desktop().openExternal(settings.TSL_ANDROID_STUDIO_URL)
    case 'finish-studio': {
      const studio = studioApp()
      if (!studio) return desktop().openExternal(settings.TSL_ANDROID_STUDIO_URL)
      return isMac ? startDetachedProgram('open', ['-a', studio.path]) : startDetachedProgram(studio.path, [])
    }
    default:
      return false
  }
}
