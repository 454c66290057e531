import type { DeviceSetupEvent } from '#shared/devices'
import { failure, success } from '#shared/result'
import { describeError } from '../../base/describe-error'
import { desktop } from '../../base/desktop'
import { createHandlerWithCaller, handle, sendEventTo, trySendEventTo } from '../../base/requests'
import { listAllDevices } from '../../devices/computer-devices'
import {
  captureDeviceScreen,
  listDevices,
  openUrlOnDevice,
  sendDeviceInput,
  startDevice,
  stopDevice,
} from '../../devices/control'
import { iosChrome } from '../../devices/device-chrome'
import { installPreviewApp, NoBuildError } from '../../devices/preview-app'
import { SetupCancelled } from '../../devices/setup/errors'
import {
  cancelDeviceSetup,
  getIosRuntimeInstallStatus,
  startDeviceSetup,
  startIosRuntimeInstall,
} from '../../devices/setup/jobs'
import { getDeviceSetupPlan, openDeviceSetupPage } from '../../devices/setup/setup'
import { createIosDevice, iosModels } from '../../devices/simulator-models'
import { startScreenStream, stopAllScreenStreams, stopScreenStream } from '../../devices/stream'
import { toFailure, toResult } from '../../service/to-result'
import { acceptUnvalidated, createChoiceParser, parseOptionalString, parseString } from '../arguments'

const target = createChoiceParser('android', 'ios')

/** Creates the handlers for starting simulators and emulators, showing their screens and sending input. */
export function createDeviceHandlers() {
  // Stop all screen streams: the reloaded page shows no device, and the assistant should only see devices that the
  // merchant sees.
  desktop().onPageCrash(stopAllScreenStreams)
  return [
    handle('devices:list', [], listAllDevices),
    handle('emulator:devices', [target], (platform) => listDevices(platform).catch(() => [])),
    handle('emulator:start', [target, parseOptionalString, parseOptionalString], (...args) =>
      toResult(() => startDevice(...args)),
    ),
    handle('emulator:installApp', [target, parseString], (...device) =>
      installPreviewApp(...device).then(
        (version) => success({ version }),
        (error) =>
          error instanceof NoBuildError ? failure(error.message, 'no-build') : toFailure(error, describeError),
      ),
    ),
    handle('emulator:frame', [target, parseString], (...device) => toResult(() => captureDeviceScreen(...device))),
    handle('emulator:input', [target, parseString, acceptUnvalidated], (...args) =>
      toNullResult(() => sendDeviceInput(...args)),
    ),
    handle('emulator:openUrl', [target, parseString, parseString], (...link) =>
      toNullResult(() => openUrlOnDevice(...link)),
    ),
    handle('emulator:stop', [target, parseString], (platform, id) => {
      stopScreenStream(id)
      return toNullResult(() => stopDevice(platform, id))
    }),
    createHandlerWithCaller('emulator:watch', [target, parseString], (caller, platform, id) =>
      startScreenStream(platform, id, (picture) => trySendEventTo(caller, 'emulator:frame', picture)),
    ),
    handle('emulator:unwatch', [parseString], stopScreenStream),
  ]
}

/** Creates the handlers for installing simulators and emulators, and for adding new models. */
export function createDeviceSetupHandlers() {
  desktop().onBeforeQuit(cancelDeviceSetup)
  return [
    handle('emulator:plan', [target], getDeviceSetupPlan),
    handle('emulator:open', [target], openDeviceSetupPage),
    handle('emulator:setup', [target], (platform) =>
      startDeviceSetup(platform, pushEvent).then(() => success(null), toStopOrFailure),
    ),
    handle('emulator:cancelSetup', [], () => void cancelDeviceSetup()),
    handle('emulator:installRuntime', [], () =>
      startIosRuntimeInstall(pushEvent).then(() => success(null), toStopOrFailure),
    ),
    handle('emulator:installStatus', [], getIosRuntimeInstallStatus),

    handle('emulator:models', [target], (platform) => (platform === 'ios' ? iosModels() : [])),
    handle('emulator:createDevice', [target, parseString, parseString], (platform, ...model) =>
      platform === 'ios'
        ? toResult(() => createIosDevice(...model))
        : failure('Only iOS simulators can be added here.'),
    ),
    handle('emulator:chrome', [target, parseString], (platform, id) => (platform === 'ios' ? iosChrome(id) : null)),
  ]
}

function pushEvent(event: DeviceSetupEvent): void {
  for (const window of desktop().windows()) sendEventTo(window, 'emulator:event', event)
}

const toStopOrFailure = (error: unknown) =>
  error instanceof SetupCancelled ? failure(error.message, 'stopped') : toFailure(error)

const toNullResult = (task: () => Promise<void>) =>
  toResult(async () => {
    await task()
    return null
  })
