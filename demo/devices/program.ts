import type { Sdk } from './sdk'

// What every start file of the demo's Android SDK leads to.
const [, program = '', root = '', name, ...args] = process.argv
const sdk: Sdk = { root, program }

switch (name) {
  case 'sdkmanager':
  case 'avdmanager':
    process.exitCode = await (await import('./managers'))[name](sdk, args)
    // Nobody needs to answer any more.
    process.stdin.destroy()
    break
  case 'adb':
    process.exitCode = await (await import('./adb')).adb(sdk, args)
    break
  case 'emulator':
    process.exitCode = await (await import('./emulator')).emulator(sdk, args)
}
