import type { DeviceSetupEvent } from '#shared/devices'
import { failure, success } from '#shared/result'
import { desktop } from '../../base/desktop'
import { createHandlerWithCaller, handle, sendEventTo, trySendEventTo } from '../../base/requests'
import * as computerDevices from '../../devices/computer-devices'
import * as deviceControl from '../../devices/control'
import { iosChrome } from '../../devices/device-chrome'
import { install, NoBuildError } from '../../devices/preview-app'
import { cancelSetup, installRuntime, installStatus, startDeviceSetup } from '../../devices/setup/jobs'
import * as deviceSetup from '../../devices/setup/setup'
import { createIosDevice, iosModels } from '../../devices/simulator-models'
import * as screenStream from '../../devices/stream'
import { toFailure, toResult } from '../../service/to-result'
import { acceptUnvalidated, createChoiceParser, parseOptionalString, parseString } from '../arguments'

const parsePlatform = createChoiceParser('android', 'ios')

/** Creates the handlers for starting simulators and emulators, showing their screens and sending input. */
export function createDeviceHandlers() {
  // Stop all screen streams: the reloaded page shows no device, and the assistant should only see devices that the
  // merchant sees.
  desktop().onPageCrash(screenStream.unwatchAll)
  return [
    handle('devices:list', [], computerDevices.list),
    handle('emulator:devices', [parsePlatform], (platform) => deviceControl.listDevices(platform).catch(() => [])),
    handle('emulator:start', [parsePlatform, parseOptionalString, parseOptionalString], (...args) =>
      toResult(() => deviceControl.start(...args)),
    ),
    handle('emulator:installApp', [parsePlatform, parseString], (...device) =>
      install(...device).then(
        (version) => success({ version }),
        (error) => (error instanceof NoBuildError ? failure(error.message, 'no-build') : toFailure(error)),
      ),
    ),
    handle('emulator:frame', [parsePlatform, parseString], (...device) =>
      toResult(() => deviceControl.frame(...device)),
    ),
    handle('emulator:input', [parsePlatform, parseString, acceptUnvalidated], (...args) =>
      toNullResult(() => deviceControl.input(...args)),
    ),
    handle('emulator:openUrl', [parsePlatform, parseString, parseString], (...link) =>
      toNullResult(() => deviceControl.openUrl(...link)),
    ),
    handle('emulator:stop', [parsePlatform, parseString], (platform, id) => {
      screenStream.unwatch(id)
      return toNullResult(() => deviceControl.stop(platform, id))
    }),
    createHandlerWithCaller('emulator:watch', [parsePlatform, parseString], (caller, platform, id) =>
      screenStream.watch(platform, id, (picture) => trySendEventTo(caller, 'emulator:frame', picture)),
    ),
    handle('emulator:unwatch', [parseString], screenStream.unwatch),
  ]
}

/** Creates the handlers for installing simulators and emulators, and for adding new models. */
export function createDeviceSetupHandlers() {
  desktop().onBeforeQuit(cancelSetup)
  return [
    handle('emulator:plan', [parsePlatform], deviceSetup.plan),
    handle('emulator:open', [parsePlatform], deviceSetup.open),
    handle('emulator:setup', [parsePlatform], (platform) =>
      toNullResult(() => startDeviceSetup(platform, sendSetupEvent)),
    ),
    handle('emulator:cancelSetup', [], () => void cancelSetup()),
    handle('emulator:installRuntime', [], () => toNullResult(() => installRuntime(sendSetupEvent))),
    handle('emulator:installStatus', [], installStatus),

    handle('emulator:models', [parsePlatform], (platform) => (platform === 'ios' ? iosModels() : [])),
    handle('emulator:createDevice', [parsePlatform, parseString, parseString], (platform, ...model) =>
      platform === 'ios'
        ? toResult(() => createIosDevice(...model))
        : failure('Only iOS simulators can be added here.'),
    ),
    handle('emulator:chrome', [parsePlatform, parseString], (platform, id) =>
      platform === 'ios' ? iosChrome(id) : null,
    ),
  ]
}

function sendSetupEvent(event: DeviceSetupEvent): void {
  for (const window of desktop().windows()) sendEventTo(window, 'emulator:event', event)
}

const toNullResult = (task: () => Promise<void>) =>
  toResult(async () => {
    await task()
    return null
  })
