import { execFile } from 'node:child_process'
import { existsSync } from 'node:fs'
import { homedir } from 'node:os'
import { delimiter, join } from 'node:path'

export const isMac = process.platform === 'darwin'
export const isWindows = process.platform === 'win32'

/** How a program of the computer ended: code 0 when all went well, 1 when it did not start or was stopped. */
export interface ToolResult {
  code: number
  stdout: string
  stderr: string
}

export interface ToolOptions {
  timeoutMs?: number
  env?: NodeJS.ProcessEnv
  /** How much it may write, on each of its two outputs. */
  maxBytes?: number
}

const TIMEOUT_MS = 15_000
const BYTES_TIMEOUT_MS = 10_000
const LOCATE_TIMEOUT_MS = 5_000
const MAX_BYTES = 64 * 1024 * 1024

/** An application that was opened with a double click has a short PATH, without these. */
const TOOL_FOLDERS = ['/opt/homebrew/bin', '/usr/local/bin', '/usr/bin', '/bin', '/usr/sbin', '/sbin']
const SDK_FOLDERS = ['platform-tools', 'emulator', 'cmdline-tools/latest/bin']

/** Runs a program with these very arguments, no shell between. It never fails: whoever asked reads the code. */
export async function run(command: string, args: readonly string[], options: ToolOptions = {}): Promise<ToolResult> {
  const { code, stdout, stderr } = await finish(command, args, options)
  return { code, stdout: stdout.toString(), stderr: stderr.toString() }
}

/** What the program wrote, null unless it ended well. */
export async function runBytes(
  command: string,
  args: readonly string[],
  timeoutMs = BYTES_TIMEOUT_MS,
): Promise<Buffer | null> {
  const { code, stdout } = await finish(command, args, { timeoutMs })
  return code === 0 ? stdout : null
}

/** Where a program lies that can be started by its name; null when there is none. */
export async function locate(name: string): Promise<string | null> {
  const { code, stdout } = await run(isWindows ? 'where' : 'which', [name], { timeoutMs: LOCATE_TIMEOUT_MS })
  const [path = ''] = stdout.split('\n')
  return code === 0 && path.trim() !== '' ? path.trim() : null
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
export const reasonOf = ({ stdout, stderr }: ToolResult): string =>
  lastLine(stderr) || lastLine(stdout) || 'it did not answer.'

export const sleep = (ms: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, ms))

function usualSdkFolder(): string {
  if (isWindows) return join(process.env.LOCALAPPDATA || join(homedir(), 'AppData', 'Local'), 'Android', 'Sdk')
  return isMac ? join(homedir(), 'Library', 'Android', 'sdk') : join(homedir(), 'Android', 'Sdk')
}

interface Ending {
  code: number
  stdout: Buffer
  stderr: Buffer
}

function finish(
  command: string,
  args: readonly string[],
  { timeoutMs = TIMEOUT_MS, env = childEnv(), maxBytes = MAX_BYTES }: ToolOptions,
): Promise<Ending> {
  return new Promise((resolve) => {
    const options = {
      env,
      timeout: timeoutMs,
      maxBuffer: maxBytes,
      // A program that hangs may not heed a polite signal either.
      killSignal: 'SIGKILL',
      windowsHide: true,
      encoding: 'buffer',
    } as const
    try {
      const child = execFile(command, args, options, (error, stdout, stderr) => {
        const code = typeof error?.code === 'number' ? error.code : Number(error !== null)
        resolve({ code, stdout, stderr })
      })
      // Nobody answers its questions.
      child.stdin?.on('error', () => {}).end()
    } catch (error) {
      // Some arguments are refused before anything starts: too long, or with a zero byte in them.
      resolve({ code: 1, stdout: Buffer.alloc(0), stderr: Buffer.from(String(error)) })
    }
  })
}
