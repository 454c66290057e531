import { findFakeResult, type Sdk } from './sdk'

// All tools of the demo's Android SDK run this program. `name` is the tool's name, such as `adb`.
const [, program = '', root = '', name = '', ...args] = process.argv
const sdk: Sdk = { root, program }

async function run(): Promise<number | undefined> {
  const fakeResult = findFakeResult(sdk, [name, ...args])
  // Only a phone can fail to respond, so the emulator implements `never`.
  if (fakeResult && fakeResult !== 'never') {
    process.stdout.write(fakeResult.output)
    return fakeResult.code
  }
  switch (name) {
    case 'sdkmanager':
    case 'avdmanager':
      return (await import('./managers'))[name](sdk, args)
    case 'adb':
      return (await import('./adb')).adb(sdk, args)
    case 'emulator':
      return (await import('./emulator')).emulator(sdk, args)
  }
}

process.exitCode = await run()
// An open stdin would keep the process alive.
process.stdin.destroy()
