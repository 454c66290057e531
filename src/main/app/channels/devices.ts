import type { SetupPlan } from '../../../shared/devices'
import { failure, success } from '../../../shared/result'
import { connectionWords } from '../../base/connection-words'
import { handle, handleFrom, offerTo } from '../../base/requests'
import { list } from '../../emulator/computer-devices'
import { frame, input, listDevices, openUrl, start, stop } from '../../emulator/control'
import { install, NoBuildError } from '../../emulator/preview-app'
import { unwatch, watch } from '../../emulator/stream'
import { toFailure, toResult } from '../../service/to-result'
import { choice, optionalText, text, untested } from '../arguments'

const target = choice('android', 'ios')

/** The devices of this computer: starting them, showing their screens and touching them. */
export function registerDevices(): void {
  handle('devices:list', [], list)
  handle('emulator:devices', [target], (of) => listDevices(of).catch(() => []))
  handle('emulator:start', [target, optionalText, optionalText], (...wish) => toResult(() => start(...wish)))
  handle('emulator:installApp', [target, text], (...device) =>
    install(...device).then(
      (version) => success({ version }),
      (error) =>
        error instanceof NoBuildError ? failure(error.message, 'no-build') : toFailure(error, connectionWords),
    ),
  )
  handle('emulator:frame', [target, text], (...device) => toResult(() => frame(...device)))
  handle('emulator:input', [target, text, untested], (...given) => done(() => input(...given)))
  handle('emulator:openUrl', [target, text, text], (...link) => done(() => openUrl(...link)))
  handle('emulator:stop', [target, text], (of, id) => {
    unwatch(id)
    return done(() => stop(of, id))
  })
  handleFrom('emulator:watch', [target, text], (caller, of, id) =>
    watch(of, id, (picture) => offerTo(caller, 'emulator:frame', picture)),
  )
  handle('emulator:unwatch', [text], unwatch)
}

/** What a computer lacks for them, and bringing it. */
export function registerDeviceSetup(): void {
  handle('emulator:plan', [target], (of) => noPlan(of))
  handle('emulator:open', [target], () => false)
  handle('emulator:setup', [target], () => failure('This is not available yet.'))
  handle('emulator:cancelSetup', [], () => {})
  handle('emulator:installRuntime', [], () => failure('This is not available yet.'))
  handle('emulator:installStatus', [], () => ({ running: false, line: '' }))
  handle('emulator:models', [target], () => [])
  handle('emulator:createDevice', [target, text, text], () => failure('This is not available yet.'))
  handle('emulator:chrome', [target, text], () => null)
}

const done = (work: () => Promise<void>) =>
  toResult(async () => {
    await work()
    return null
  })

const noPlan = (of: SetupPlan['target']): SetupPlan => ({
  target: of,
  action: of === 'ios' ? 'unsupported' : 'ready',
  title: '',
  summary: '',
  items: [],
  steps: [],
  totalGb: 0,
  command: null,
})
