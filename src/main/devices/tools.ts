import { existsSync } from 'node:fs'
import { homedir } from 'node:os'
import { delimiter, extname, join } from 'node:path'
import { isMac, isWindows } from '../base/computer'
import { type Ending, findProgram, type ProgramOptions, runForBytes, runProgram } from '../base/programs'

const BYTES_TIMEOUT_MS = 10_000

/** An application that was opened with a double click has a short PATH, without these. */
const TOOL_FOLDERS = ['/opt/homebrew/bin', '/usr/local/bin', '/usr/bin', '/bin', '/usr/sbin', '/sbin']
const SDK_FOLDERS = ['platform-tools', 'emulator', 'cmdline-tools/latest/bin']

/** Runs a program in the environment in which the computer's device tools are found. */
export function runTool(command: string, args: readonly string[], options: ProgramOptions = {}): Promise<Ending> {
  return runProgram(command, args, { env: childEnv(), ...options })
}

let hasXcodeTools = false

/**
 * Runs one of Xcode's tools. A Mac without any is not asked: it would open a window of its own, which offers to install
 * some that bring no simulator.
 */
export async function runXcodeTool(args: readonly string[], options?: ProgramOptions): Promise<Ending> {
  hasXcodeTools ||= !isMac || (await runTool('xcode-select', ['-p'])).code === 0
  return hasXcodeTools ? runTool('xcrun', args, options) : { code: 1, stdout: '', stderr: 'Xcode is not installed.' }
}

/** What the program wrote, null unless it ended well. */
export async function toolBytes(command: string, args: readonly string[]): Promise<Buffer | null> {
  const { code, stdout } = await runForBytes(command, args, { env: childEnv(), timeoutMs: BYTES_TIMEOUT_MS })
  return code === 0 ? stdout : null
}

/** Where a program lies that can be started by its name; null when there is none. */
export function locate(name: string): string | null {
  return findProgram([isWindows && !extname(name) ? `${name}.exe` : name], childEnv().PATH)
}

/** The folder of the Android SDK, looked for anew each time: it may just have been installed. */
export function sdkRoot(): string {
  const usual = usualSdkFolder()
  const folders = [process.env.ANDROID_HOME, process.env.ANDROID_SDK_ROOT, usual]
  return folders.find((folder) => folder && existsSync(folder)) ?? usual
}

/** The environment in which the computer's device tools are found. */
export function childEnv(extra: NodeJS.ProcessEnv = {}): NodeJS.ProcessEnv {
  const sdk = sdkRoot()
  const added = isWindows ? [] : [...TOOL_FOLDERS, ...SDK_FOLDERS.map((folder) => join(sdk, folder))]
  const path = [...(process.env.PATH ?? '').split(delimiter), ...added].filter(Boolean).join(delimiter)
  return { ...process.env, PATH: path, ANDROID_HOME: sdk, ANDROID_SDK_ROOT: sdk, ...extra }
}

/** A tool says last why it failed. */
export const lastLine = (output: string): string => output.trim().split(/\r?\n/).at(-1) ?? ''

/** Why a program failed, in its own words. */
export const reasonOf = ({ stdout, stderr }: Ending): string =>
  lastLine(stderr) || lastLine(stdout) || 'it did not answer.'

export const sleep = (ms: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, ms))

function usualSdkFolder(): string {
  if (isWindows) return join(process.env.LOCALAPPDATA || join(homedir(), 'AppData', 'Local'), 'Android', 'Sdk')
  return isMac ? join(homedir(), 'Library', 'Android', 'sdk') : join(homedir(), 'Android', 'Sdk')
}
