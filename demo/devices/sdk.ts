import { existsSync, mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { basename, dirname, join } from 'node:path'
import { readJsonFile, writeFileAtomically } from '../../src/main/base/atomic-file'
import { writeStartFile } from './start-file'

/** The demo's Android SDK. Its installed tools are start files that all run `program`. */
export interface Sdk {
  root: string
  program: string
}

/**
 * Results that tests set for commands, keyed by the beginning of the command line. `never` stands for a phone that does
 * not respond.
 */
export type FakeResults = Record<string, { code: number; output: string } | 'never'>

/** The demo's settings for its devices. A phone ends when the demo closes the connection to `port`. */
export interface DemoSettings {
  port: number
  /** How long an installation and a boot seem to take. */
  installMs: number
  bootMs: number
  /** False for phones with a blank screen, which need no browser. */
  hasScreen: boolean
  answers: FakeResults
}

/** A running emulator, and the port where it takes commands from `adb`. */
export interface EmulatorRecord {
  serial: string
  avd: string
  port: number
  pid: number
  /** Until then, `adb` lists the emulator as offline. */
  answersAt: number
}

/** The packages, each with the paths of the programs that it installs. */
const PACKAGES: Readonly<Record<string, readonly string[]>> = {
  'cmdline-tools;latest': ['cmdline-tools/latest/bin/sdkmanager', 'cmdline-tools/latest/bin/avdmanager'],
  'platform-tools': ['platform-tools/adb'],
  // Brings its own `adb`: another one on this computer would not find the demo's phone.
  emulator: ['emulator/emulator', 'platform-tools/adb'],
}
const IMAGE = /^system-images(;[\w.-]+){3}$/

export const isPackage = (name: string) => Object.hasOwn(PACKAGES, name) || IMAGE.test(name)

/** Path of the file that every completely installed package has. */
const recordOf = ({ root }: Sdk, image: string) => join(root, ...image.split(';'), 'package.xml')

export const hasImage = (sdk: Sdk, name: string) => IMAGE.test(name) && existsSync(recordOf(sdk, name))

export function installPackage(sdk: Sdk, name: string): void {
  if (IMAGE.test(name)) writeFileAtomically(recordOf(sdk, name), '<repository/>\n')
  for (const place of PACKAGES[name] ?? []) placeProgram(sdk, place)
}

/** Rewrites the start files from earlier starts: `program` may have moved since. */
export function renewStartFiles(sdk: Sdk): void {
  for (const place of Object.values(PACKAGES).flat()) {
    if (existsSync(pathOf(sdk, place))) placeProgram(sdk, place)
  }
}

const placeProgram = (sdk: Sdk, place: string) =>
  writeStartFile(pathOf(sdk, place), sdk.program, sdk.root, basename(place))

/** Path of an installed program. In the SDK for Windows, the package managers are batch files. */
function pathOf({ root }: Sdk, place: string): string {
  if (process.platform !== 'win32') return join(root, place)
  return join(root, place + (place.startsWith('cmdline-tools') ? '.bat' : '.exe'))
}

/** A log of all commands that phones with a blank screen got, each as the words that the phone's shell made of it. */
export const commandLogFile = ({ root }: Sdk) => join(root, 'words.jsonl')

const demoFile = ({ root }: Sdk) => join(root, 'demo.json')

export const writeDemoSettings = (sdk: Sdk, demo: DemoSettings) =>
  writeFileAtomically(demoFile(sdk), JSON.stringify(demo))

/** The settings that `writeDemoSettings` wrote last. */
export const readDemoSettings = (sdk: Sdk) => readJsonFile(demoFile(sdk)) as DemoSettings | undefined

export function requireDemoSettings(sdk: Sdk): DemoSettings {
  const demo = readDemoSettings(sdk)
  if (!demo) throw new Error('These programs belong to a demo that has ended.')
  return demo
}

export function fakeResultFor(sdk: Sdk, words: readonly string[]): FakeResults[string] | undefined {
  const line = words.join(' ')
  return Object.entries(requireDemoSettings(sdk).answers).find(([beginning]) => line.startsWith(beginning))?.[1]
}

/** The folder with all data of a virtual device. */
export const avdFolder = ({ root }: Sdk, avd: string) => join(root, 'avd', avd)

export const avdsOf = ({ root }: Sdk) => namesIn(join(root, 'avd'))

export function readRunningEmulators({ root }: Sdk): EmulatorRecord[] {
  const folder = join(root, 'running')
  const notes = namesIn(folder).map((name) => readJsonFile(join(folder, name)) as EmulatorRecord | undefined)
  return notes.filter((running) => running !== undefined).filter(({ pid }) => isAlive(pid))
}

function isAlive(pid: number): boolean {
  try {
    return process.kill(pid, 0)
  } catch {
    return false
  }
}

/** Makes an emulator known to `adb`. Returns a function that removes it from the list. */
export function registerEmulator({ root }: Sdk, emulator: EmulatorRecord): () => void {
  const path = join(root, 'running', emulator.serial)
  mkdirSync(dirname(path), { recursive: true })
  writeFileSync(path, JSON.stringify(emulator))
  return () => rmSync(path, { force: true })
}

const namesIn = (folder: string) => (existsSync(folder) ? readdirSync(folder).sort() : [])

/** The argument that follows a flag; an empty string when there is none. */
export const argumentAfter = (words: readonly string[], flag: string) =>
  (words.includes(flag) && words[words.indexOf(flag) + 1]) || ''
