import type { DeviceSetupEvent } from '#shared/devices'
import { failure, success } from '#shared/result'
import { describeError } from '../../base/describe-error'
import { desktop } from '../../base/desktop'
import { handle, handleWithCaller, offerEventTo, sendEventTo } from '../../base/requests'
import { listComputerDevices } from '../../devices/computer-devices'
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
import { cancelSetup, installRuntime, installStatus, setUpDevice } from '../../devices/setup/jobs'
import { getSetupPlan, openSetupPage } from '../../devices/setup/setup'
import { createIosDevice, iosModels } from '../../devices/simulator-models'
import { unwatchAllScreens, unwatchScreen, watchScreen } from '../../devices/stream'
import { toFailure, toResult } from '../../service/to-result'
import { choice, optionalText, text, unchecked } from '../arguments'

const target = choice('android', 'ios')

/** Creates the handlers for starting simulators and emulators, showing their screens and sending input. */
export function deviceHandlers() {
  // Stop all screen streams: the reloaded page shows no device, and the assistant should only see devices that the
  // merchant sees.
  desktop().onPageCrash(unwatchAllScreens)
  return [
    handle('devices:list', [], listComputerDevices),
    handle('emulator:devices', [target], (platform) => listDevices(platform).catch(() => [])),
    handle('emulator:start', [target, optionalText, optionalText], (...args) => toResult(() => startDevice(...args))),
    handle('emulator:installApp', [target, text], (...device) =>
      installPreviewApp(...device).then(
        (version) => success({ version }),
        (error) =>
          error instanceof NoBuildError ? failure(error.message, 'no-build') : toFailure(error, describeError),
      ),
    ),
    handle('emulator:frame', [target, text], (...device) => toResult(() => captureDeviceScreen(...device))),
    handle('emulator:input', [target, text, unchecked], (...given) => toNullResult(() => sendDeviceInput(...given))),
    handle('emulator:openUrl', [target, text, text], (...link) => toNullResult(() => openUrlOnDevice(...link))),
    handle('emulator:stop', [target, text], (platform, id) => {
      unwatchScreen(id)
      return toNullResult(() => stopDevice(platform, id))
    }),
    handleWithCaller('emulator:watch', [target, text], (caller, platform, id) =>
      watchScreen(platform, id, (picture) => offerEventTo(caller, 'emulator:frame', picture)),
    ),
    handle('emulator:unwatch', [text], unwatchScreen),
  ]
}

/** Creates the handlers for installing simulators and emulators, and for adding new models. */
export function deviceSetupHandlers() {
  desktop().onBeforeQuit(cancelSetup)
  return [
    handle('emulator:plan', [target], getSetupPlan),
    handle('emulator:open', [target], openSetupPage),
    handle('emulator:setup', [target], (platform) =>
      setUpDevice(platform, pushEvent).then(() => success(null), toStopOrFailure),
    ),
    handle('emulator:cancelSetup', [], () => void cancelSetup()),
    handle('emulator:installRuntime', [], () => installRuntime(pushEvent).then(() => success(null), toStopOrFailure)),
    handle('emulator:installStatus', [], installStatus),

    handle('emulator:models', [target], (platform) => (platform === 'ios' ? iosModels() : [])),
    handle('emulator:createDevice', [target, text, text], (platform, ...model) =>
      platform === 'ios'
        ? toResult(() => createIosDevice(...model))
        : failure('Only iOS simulators can be added here.'),
    ),
    handle('emulator:chrome', [target, text], (platform, id) => (platform === 'ios' ? iosChrome(id) : null)),
  ]
}

function pushEvent(event: DeviceSetupEvent): void {
  for (const window of desktop().windows()) sendEventTo(window, 'emulator:event', event)
}

const toStopOrFailure = (error: unknown) =>
  error instanceof SetupCancelled ? failure(error.message, 'stopped') : toFailure(error)

const toNullResult = (work: () => Promise<void>) =>
  toResult(async () => {
    await work()
    return null
  })
