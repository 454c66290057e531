import { existsSync, mkdirSync } from 'node:fs'
import { createInterface } from 'node:readline'
import { setTimeout as wait } from 'node:timers/promises'
import {
  getAvdFolder,
  getFlagValue,
  hasSystemImage,
  installPackage,
  isSdkPackage,
  requireDemoSettings,
  type Sdk,
} from './sdk'

const LICENCES = ['android-sdk-license', 'android-sdk-preview-license']
const STEPS = 12

/**
 * The demo's `sdkmanager`: requires the licences to be accepted, then pretends to download the packages. The exit code
 * is as misleading as that of the newest real version: 0 for an unknown package, and 1 after a successful installation,
 * when the real program crashes on Windows.
 */
export async function sdkmanager(sdk: Sdk, args: readonly string[]): Promise<number> {
  const packages = args.filter((arg) => !arg.startsWith('--'))
  const unknown = packages.find((name) => !isSdkPackage(name))
  if (unknown) {
    console.error(`Package ${unknown} not found.`)
    return 0
  }
  const prompt = createPrompt()
  for (const licence of LICENCES) {
    console.log(`License ${licence}:\n${'-'.repeat(39)}\nNothing of this demo is under it.\n${'-'.repeat(39)}`)
    if ((await prompt('Accept? (y/N): ')) !== 'y') {
      console.error('Warning: License not accepted')
      return 1
    }
  }
  for (const [packageIndex, name] of packages.entries()) {
    for (let step = 0; step < STEPS; step++) {
      const percent = Math.round(((packageIndex + step / STEPS) / packages.length) * 100)
      const bar = '='.repeat(Math.round(percent * 0.39)).padEnd(39)
      process.stdout.write(`[${bar}] ${percent}% ${step < 9 ? 'Downloading' : 'Unzipping'} ${name}...\r`)
      // Read the setting again in each step: tests shorten a running installation.
      await wait(requireDemoSettings(sdk).installMs / (packages.length * STEPS))
    }
    installPackage(sdk, name)
  }
  console.log(`[${'='.repeat(39)}] 100% Computing updates...`)
  return 1
}

/** The demo's `avdmanager create avd`: creates a virtual device from an installed system image. */
export async function avdmanager(sdk: Sdk, args: readonly string[]): Promise<number> {
  const [name, image] = [getFlagValue(args, '-n'), getFlagValue(args, '-k')]
  if (args[0] !== 'create' || !/^[\w.-]+$/.test(name)) {
    console.error('Error: Only "create avd -n <name> -k <image>" is known here.')
    return 1
  }
  if (!hasSystemImage(sdk, image)) {
    console.error('Error: Package path is not valid. Valid system image paths are:\nnull')
    return 1
  }
  if (existsSync(getAvdFolder(sdk, name))) {
    console.error(`Error: Android Virtual Device '${name}' already exists.\nUse --force if you want to replace it.`)
    return 1
  }
  await createPrompt()('Do you wish to create a custom hardware profile? [no] ')
  mkdirSync(getAvdFolder(sdk, name), { recursive: true })
  return 0
}

/**
 * Returns a function that prints a question and reads one line from stdin. Input is buffered, so all answers may arrive
 * before the first question.
 */
function createPrompt(): (question: string) => Promise<string | undefined> {
  const lines = createInterface({ input: process.stdin })[Symbol.asyncIterator]()
  return async (question) => {
    process.stdout.write(question)
    return (await lines.next()).value
  }
}
