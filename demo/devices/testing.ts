import { mkdirSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build } from 'esbuild'
import { startDevices } from './index'
import {
  type FakeCommandResults,
  getAvdFolder,
  getCommandLogPath,
  installPackage,
  requireDemoSettings,
  writeDemoSettings,
} from './sdk'

/**
 * Starts the demo's Android SDK for tests, built from source and set as `ANDROID_HOME`. Its phones have a blank screen,
 * and installing and booting take no time.
 */
export async function startTestAndroidSdk() {
  const folder = mkdtempSync(join(tmpdir(), 'android-sdk-'))
  const program = join(folder, 'program', 'program.mjs')
  await build({
    entryPoints: [join(dirname(fileURLToPath(import.meta.url)), 'program.ts')],
    outdir: dirname(program),
    outExtension: { '.js': '.mjs' },
    bundle: true,
    splitting: true,
    platform: 'node',
    format: 'esm',
    target: 'node20',
  })
  const sdk = { root: join(folder, 'sdk'), program }
  const startDemo = () => startDevices({ folder: sdk.root, program, installMs: 0, bootMs: 0, hasScreen: false })
  const { stop } = await startDemo()
  const { ANDROID_HOME } = process.env
  process.env.ANDROID_HOME = sdk.root

  return {
    root: sdk.root,
    install: (...packages: string[]) => {
      for (const name of packages) installPackage(sdk, name)
    },
    /** Starts and stops a second demo in the same folder, which happens when the application is started twice. */
    meetAnotherDemo: async () => (await startDemo()).stop(),
    /** Creates virtual devices with these names. */
    add: (...names: string[]) => {
      for (const name of names) mkdirSync(getAvdFolder(sdk, name), { recursive: true })
    },
    /** Replaces the fake command results, which are keyed by the beginning of the command line. */
    answer: (answers: FakeCommandResults = {}) => writeDemoSettings(sdk, { ...requireDemoSettings(sdk), answers }),
    /** Sets how long the next emulator takes to boot. For the first half of this time, `adb` lists it as offline. */
    setBootTime: (bootMs: number) => writeDemoSettings(sdk, { ...requireDemoSettings(sdk), bootMs }),
    /** Returns the commands received since the last call, as arguments parsed by the phone's shell. */
    heard(): string[][] {
      const path = getCommandLogPath(sdk)
      const lines = readFileSync(path, { encoding: 'utf8', flag: 'a+' }).split('\n').filter(Boolean)
      rmSync(path)
      return lines.map((line) => JSON.parse(line))
    },
    async end() {
      if (ANDROID_HOME === undefined) delete process.env.ANDROID_HOME
      else process.env.ANDROID_HOME = ANDROID_HOME
      await stop()
      rmSync(folder, { recursive: true, force: true })
    },
  }
}
