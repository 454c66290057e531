import { existsSync, mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { basename, dirname, join } from 'node:path'
import { readJsonFile, writeWholeFile } from '../../src/main/base/whole-file'
import { writeStartFile } from './start-file'

/** An Android SDK whose programs are ours: what is "installed" in it are start files that all lead to one program. */
export interface Sdk {
  root: string
  program: string
}

/** What tests have the programs answer to words that begin so, in place of doing them. */
export type Answers = Record<string, { code: number; output: string } | 'never'>

/** What the demo tells its devices. They end with it: then its port takes no more connections. */
export interface Demo {
  port: number
  /** How long an installation and a boot seem to take. */
  installMs: number
  bootMs: number
  /** A phone that shows nothing needs no browser. */
  hasScreen: boolean
  answers: Answers
}

/** An emulator that runs, and the port where it takes the words of `adb`. */
export interface Running {
  serial: string
  avd: string
  port: number
  pid: number
  /** From then on it answers; before that it is listed as offline. */
  answersAt: number
}

/** Packages with the programs that they bring, by their place in the SDK. */
const PACKAGES: Readonly<Record<string, readonly string[]>> = {
  'cmdline-tools;latest': ['cmdline-tools/latest/bin/sdkmanager', 'cmdline-tools/latest/bin/avdmanager'],
  'platform-tools': ['platform-tools/adb'],
  // Another `adb` of this computer would not know our phone.
  emulator: ['emulator/emulator', 'platform-tools/adb'],
}
const IMAGE = /^system-images(;[\w.-]+){3}$/

export const isPackage = (name: string) => Object.hasOwn(PACKAGES, name) || IMAGE.test(name)

/** The record that every package has once all of it is there. */
const recordOf = ({ root }: Sdk, image: string) => join(root, ...image.split(';'), 'package.xml')

export const hasImage = (sdk: Sdk, name: string) => IMAGE.test(name) && existsSync(recordOf(sdk, name))

export function installPackage(sdk: Sdk, name: string): void {
  if (IMAGE.test(name)) writeWholeFile(recordOf(sdk, name), '<repository/>\n')
  for (const place of PACKAGES[name] ?? []) placeProgram(sdk, place)
}

/** What was installed at an earlier start may lead to a program that has moved since. */
export function renewStartFiles(sdk: Sdk): void {
  for (const place of Object.values(PACKAGES).flat()) {
    if (existsSync(pathOf(sdk, place))) placeProgram(sdk, place)
  }
}

const placeProgram = (sdk: Sdk, place: string) =>
  writeStartFile(pathOf(sdk, place), sdk.program, sdk.root, basename(place))

/** As the SDK for Windows has it: its managers are batch files. */
function pathOf({ root }: Sdk, place: string): string {
  if (process.platform !== 'win32') return join(root, place)
  return join(root, place + (place.startsWith('cmdline-tools') ? '.bat' : '.exe'))
}

/** Every line that reached a phone without a screen, as its shell understood it. */
export const wordsFile = ({ root }: Sdk) => join(root, 'words.jsonl')

const demoFile = ({ root }: Sdk) => join(root, 'demo.json')

export const tellDevices = (sdk: Sdk, demo: Demo) => writeWholeFile(demoFile(sdk), JSON.stringify(demo))

/** The demo that the devices were last told of. */
export const toldDemo = (sdk: Sdk) => readJsonFile(demoFile(sdk)) as Demo | undefined

export function demoOf(sdk: Sdk): Demo {
  const demo = toldDemo(sdk)
  if (!demo) throw new Error('These programs belong to a demo that has ended.')
  return demo
}

export function toldAnswer(sdk: Sdk, words: readonly string[]): Answers[string] | undefined {
  const line = words.join(' ')
  return Object.entries(demoOf(sdk).answers).find(([beginning]) => line.startsWith(beginning))?.[1]
}

/** The folder of a virtual device, with everything that it keeps. */
export const avdFolder = ({ root }: Sdk, avd: string) => join(root, 'avd', avd)

export const avdsOf = ({ root }: Sdk) => namesIn(join(root, 'avd'))

export function runningIn({ root }: Sdk): Running[] {
  const folder = join(root, 'running')
  const notes = namesIn(folder).map((name) => readJsonFile(join(folder, name)) as Running | undefined)
  return notes.filter((running) => running !== undefined).filter(({ pid }) => isAlive(pid))
}

function isAlive(pid: number): boolean {
  try {
    return process.kill(pid, 0)
  } catch {
    return false
  }
}

/** Tells `adb` of an emulator; what comes back takes it off the list. */
export function listRunning({ root }: Sdk, emulator: Running): () => void {
  const path = join(root, 'running', emulator.serial)
  mkdirSync(dirname(path), { recursive: true })
  writeFileSync(path, JSON.stringify(emulator))
  return () => rmSync(path, { force: true })
}

const namesIn = (folder: string) => (existsSync(folder) ? readdirSync(folder).sort() : [])

/** The word that follows a flag; empty without one. */
export const wordAfter = (words: readonly string[], flag: string) =>
  (words.includes(flag) && words[words.indexOf(flag) + 1]) || ''
