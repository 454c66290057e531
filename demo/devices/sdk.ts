import { existsSync, mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { basename, dirname, join } from 'node:path'
import { readJsonFile, writeFileAtomically } from '../../src/main/base/atomic-file'
import { writeStartFile } from './start-file'

/** The demo's Android SDK: its folder, and the path of the script that all of its tools run. */
export interface Sdk {
  root: string
  program: string
}

/**
 * Command results that tests have set, keyed by the beginning of the command line. `never` simulates a phone that does
 * not respond.
 */
export type FakeCommandResults = Record<string, { code: number; output: string } | 'never'>

/**
 * The demo's settings for its Android tools and emulators. An emulator connects to `port`, and exits when the demo
 * closes that connection.
 */
export interface DemoDeviceSettings {
  port: number
  /** Simulated durations of an installation and a boot. */
  installMs: number
  bootMs: number
  /** False for a blank screen, which needs no browser. */
  hasScreen: boolean
  answers: FakeCommandResults
}

/** A running emulator, which accepts commands from `adb` on `port`. */
export interface RunningEmulatorInfo {
  serial: string
  avd: string
  port: number
  pid: number
  /** Until this time, `adb` lists the emulator as offline. */
  answersAt: number
}

/** The packages that can be installed, with the paths of their programs. */
const PACKAGES: Readonly<Record<string, readonly string[]>> = {
  'cmdline-tools;latest': ['cmdline-tools/latest/bin/sdkmanager', 'cmdline-tools/latest/bin/avdmanager'],
  'platform-tools': ['platform-tools/adb'],
  // Includes `adb`, because a real one on this computer would not find the demo's emulator.
  emulator: ['emulator/emulator', 'platform-tools/adb'],
}
const SYSTEM_IMAGE_PATTERN = /^system-images(;[\w.-]+){3}$/

export const isSdkPackage = (name: string) => Object.hasOwn(PACKAGES, name) || SYSTEM_IMAGE_PATTERN.test(name)

/** Path of a system image's `package.xml`, which exists once the image is completely installed. */
const getImageManifestPath = ({ root }: Sdk, image: string) => join(root, ...image.split(';'), 'package.xml')

export const hasSystemImage = (sdk: Sdk, name: string) =>
  SYSTEM_IMAGE_PATTERN.test(name) && existsSync(getImageManifestPath(sdk, name))

export function installPackage(sdk: Sdk, name: string): void {
  if (SYSTEM_IMAGE_PATTERN.test(name)) writeFileAtomically(getImageManifestPath(sdk, name), '<repository/>\n')
  for (const programFile of PACKAGES[name] ?? []) writeProgram(sdk, programFile)
}

/**
 * Rewrites the start files of all installed programs, as the path of `program` may have changed since the last start.
 */
export function rewriteStartFiles(sdk: Sdk): void {
  for (const programFile of Object.values(PACKAGES).flat()) {
    if (existsSync(getProgramPath(sdk, programFile))) writeProgram(sdk, programFile)
  }
}

const writeProgram = (sdk: Sdk, programFile: string) =>
  writeStartFile(getProgramPath(sdk, programFile), sdk.program, sdk.root, basename(programFile))

/** Path of an installed program. On Windows, the package managers are batch files, as in the real SDK. */
function getProgramPath({ root }: Sdk, programFile: string): string {
  if (process.platform !== 'win32') return join(root, programFile)
  return join(root, programFile + (programFile.startsWith('cmdline-tools') ? '.bat' : '.exe'))
}

/** Log of the commands that phones with a blank screen received, as arguments parsed by the phone's shell. */
export const getCommandLogPath = ({ root }: Sdk) => join(root, 'words.jsonl')

const getSettingsPath = ({ root }: Sdk) => join(root, 'demo.json')

export const writeDemoSettings = (sdk: Sdk, settings: DemoDeviceSettings) =>
  writeFileAtomically(getSettingsPath(sdk), JSON.stringify(settings))

/** The settings last saved by `writeDemoSettings`; undefined when there are none. */
export const readDemoSettings = (sdk: Sdk) => readJsonFile(getSettingsPath(sdk)) as DemoDeviceSettings | undefined

export function requireDemoSettings(sdk: Sdk): DemoDeviceSettings {
  const settings = readDemoSettings(sdk)
  if (!settings) throw new Error('The demo that provides these programs has ended.')
  return settings
}

export function findFakeResult(sdk: Sdk, words: readonly string[]): FakeCommandResults[string] | undefined {
  const line = words.join(' ')
  return Object.entries(requireDemoSettings(sdk).answers).find(([beginning]) => line.startsWith(beginning))?.[1]
}

export const getAvdFolder = ({ root }: Sdk, avd: string) => join(root, 'avd', avd)

export const listAvds = ({ root }: Sdk) => listFolder(join(root, 'avd'))

export function readRunningEmulators({ root }: Sdk): RunningEmulatorInfo[] {
  const folder = join(root, 'running')
  const emulators = listFolder(folder).map(
    (name) => readJsonFile(join(folder, name)) as RunningEmulatorInfo | undefined,
  )
  return emulators.filter((running) => running !== undefined).filter(({ pid }) => isAlive(pid))
}

function isAlive(pid: number): boolean {
  try {
    return process.kill(pid, 0)
  } catch {
    return false
  }
}

/** Adds an emulator to the list that `adb` reads. Returns a function that removes the emulator again. */
export function registerEmulator({ root }: Sdk, emulator: RunningEmulatorInfo): () => void {
  const path = join(root, 'running', emulator.serial)
  mkdirSync(dirname(path), { recursive: true })
  writeFileSync(path, JSON.stringify(emulator))
  return () => rmSync(path, { force: true })
}

const listFolder = (folder: string) => (existsSync(folder) ? readdirSync(folder).sort() : [])

/** Returns the argument after a flag such as `-avd`; an empty string when there is none. */
export const getFlagValue = (words: readonly string[], flag: string) =>
  (words.includes(flag) && words[words.indexOf(flag) + 1]) || ''
