import { existsSync } from 'node:fs'
import { homedir } from 'node:os'
import { delimiter, extname, join } from 'node:path'
import { isMac, isWindows } from '../base/computer'
import {
  findProgram,
  type ProcessResult,
  type ProgramOptions,
  runProgram,
  runProgramWithBinaryOutput,
} from '../base/programs'

const BINARY_OUTPUT_TIMEOUT_MS = 10_000

/** Folders that are missing from the `PATH` if a Mac application is opened with a double click. */
const TOOL_FOLDERS = ['/opt/homebrew/bin', '/usr/local/bin', '/usr/bin', '/bin', '/usr/sbin', '/sbin']
const SDK_FOLDERS = ['platform-tools', 'emulator', 'cmdline-tools/latest/bin']

/** Runs a program like `runProgram`, but with the environment from `childEnv`. */
export function run(command: string, args: readonly string[], options: ProgramOptions = {}): Promise<ProcessResult> {
  return runProgram(command, args, { env: childEnv(), ...options })
}

let hasXcodeTools = false

/**
 * Runs one of Xcode's tools. Fails at once if Xcode isn't installed: macOS would show a dialog that offers to install
 * other tools, which include no simulator.
 */
export async function runXcodeTool(args: readonly string[], options?: ProgramOptions): Promise<ProcessResult> {
  hasXcodeTools ||= !isMac || (await run('xcode-select', ['-p'])).code === 0
  return hasXcodeTools ? run('xcrun', args, options) : { code: 1, stdout: '', stderr: 'Xcode is not installed.' }
}

/** Runs a program and returns its output as bytes; null if the program failed. */
export async function runBytes(
  command: string,
  args: readonly string[],
  timeoutMs = BINARY_OUTPUT_TIMEOUT_MS,
): Promise<Buffer | null> {
  const { code, stdout } = await runProgramWithBinaryOutput(command, args, { env: childEnv(), timeoutMs })
  return code === 0 ? stdout : null
}

/** Returns the path of an installed program, such as "brew"; null if there is none. */
export function locate(name: string): string | null {
  return findProgram([isWindows && !extname(name) ? `${name}.exe` : name], childEnv().PATH)
}

/**
 * Returns the folder of the Android SDK, or its default folder if there is none. Not cached, because the SDK may just
 * have been installed.
 */
export function sdkRoot(): string {
  const defaultFolder = defaultSdkFolder()
  const folders = [process.env.ANDROID_HOME, process.env.ANDROID_SDK_ROOT, defaultFolder]
  return folders.find((folder) => folder && existsSync(folder)) ?? defaultFolder
}

/** Returns the environment for device tools: a `PATH` with their folders, and the folder of the Android SDK. */
export function childEnv(extra: NodeJS.ProcessEnv = {}): NodeJS.ProcessEnv {
  const sdk = sdkRoot()
  const toolFolders = isWindows ? [] : [...TOOL_FOLDERS, ...SDK_FOLDERS.map((folder) => join(sdk, folder))]
  const path = [...(process.env.PATH ?? '').split(delimiter), ...toolFolders].filter(Boolean).join(delimiter)
  return { ...process.env, PATH: path, ANDROID_HOME: sdk, ANDROID_SDK_ROOT: sdk, ...extra }
}

/** Quotes an argument for a shell. `adb shell` also needs this, since the device parses the arguments a second time. */
export const quoteForShell = (argument: string): string => `'${argument.replaceAll("'", "'\\''")}'`

/** Quotes an argument for a shell only if it needs quotes. */
export const terminalWord = (argument: string): string =>
  /^[\w./-]+$/.test(argument) ? argument : quoteForShell(argument)

/** Returns the last line of a program's output, where command-line tools print the cause of a failure. */
export const getLastLine = (output: string): string => output.trim().split(/\r?\n/).at(-1) ?? ''

/** Returns a failed program's own error message. */
export const getFailureReason = ({ stdout, stderr }: ProcessResult): string =>
  getLastLine(stderr) || getLastLine(stdout) || 'it did not answer.'

export const sleep = (ms: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, ms))

function defaultSdkFolder(): string {
  if (isWindows) return join(process.env.LOCALAPPDATA || join(homedir(), 'AppData', 'Local'), 'Android', 'Sdk')
  return isMac ? join(homedir(), 'Library', 'Android', 'sdk') : join(homedir(), 'Android', 'Sdk')
}
