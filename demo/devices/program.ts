import { type Sdk, toldAnswer } from './sdk'

// What every start file of the demo's Android SDK leads to.
const [, program = '', root = '', name = '', ...args] = process.argv
const sdk: Sdk = { root, program }

async function run(): Promise<number | undefined> {
  const told = toldAnswer(sdk, [name, ...args])
  if (told && told !== 'never') {
    process.stdout.write(told.output)
    return told.code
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
// Nobody needs to answer any more.
process.stdin.destroy()
