import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import { getOwn, tryParseJson } from '#shared/records'
import { readJsonFile } from '../../src/main/base/atomic-file'
import { type PhoneKey, SCREEN_SIZE, type SimulatedPhone } from './phone'
import { getFlagValue } from './sdk'

/** A JSON file that the demo's service publishes in place of an APK. */
export interface AppPackage {
  packageName: string
  /** The signing key. An update that is signed with another key is rejected. */
  signedBy: string
  /** URL of the store app's web build, which the phone shows. */
  storeApp: string
}

/** Result of a command: its output, a failure, or a stream that continues until the client disconnects. */
export type CommandResult =
  string | Buffer | { code: number; output: string } | { stream: (write: Write) => () => void }
type Write = (piece: Buffer) => void
type Command = (words: readonly string[]) => Promise<CommandResult> | CommandResult

const KEYS: Readonly<Record<string, PhoneKey>> = { 66: 'enter', 67: 'backspace', 3: 'home', 4: 'back', 26: 'lock' }

/** Starts a simulated Android system. Returns a function that runs the `adb` commands used by the application. */
export function startSimulatedAndroid(folder: string, phone: SimulatedPhone, { bootedAt }: { bootedAt: number }) {
  const apps = join(folder, 'apps')
  const getAppPath = (packageName: string) => join(apps, `${packageName}.json`)
  const readApp = (name = '') => (/^[\w.]+$/.test(name) ? (readJsonFile(getAppPath(name)) as AppPackage) : undefined)

  async function launch(name: string | undefined): Promise<boolean> {
    const app = readApp(name)
    if (app) await phone.follow('', app.storeApp)
    return app !== undefined
  }

  async function openLink(link: string): Promise<boolean> {
    const app = link.startsWith('tessaly://') ? readApp('com.tessaly.preview') : undefined
    if (app) await phone.follow(link, app.storeApp)
    return app !== undefined
  }

  const commands: Record<string, Command> = {
    getprop([name = '']) {
      const properties = {
        'ro.boot.qemu.avd_name': basename(folder),
        'sys.boot_completed': Date.now() < bootedAt ? '' : '1',
      }
      return `${getOwn(properties, name) ?? ''}\n`
    },
    wm: () => `Physical size: ${SCREEN_SIZE.width}x${SCREEN_SIZE.height}\n`,
    screencap: () => phone.picture(),
    screenrecord: (words) => ({
      stream(write) {
        const [width = 0, height = 0] = getFlagValue(words, '--size').split('x').map(Number)
        return phone.record({ width, height }, write)
      },
    }),

    async am(words) {
      // Starts either an app or the app for a link.
      const [component, link] = [getFlagValue(words, '-n'), getFlagValue(words, '-d')]
      const target = component ? `cmp=${component}` : `act=${getFlagValue(words, '-a')} dat=${link}`
      const output = `Starting: Intent { ${target} }\n`
      const hasOpened = component ? await launch(component.split('/')[0]) : await openLink(link)
      return hasOpened ? output : `${output}Error: Activity not started, unable to resolve Intent { dat=${link} }\n`
    },
    async monkey(words) {
      const launched = await launch(getFlagValue(words, '-p'))
      return launched ? 'Events injected: 1\n' : '** No activities found to run, monkey aborted.\n'
    },
    cmd: (words) => (readApp(words.at(-1)) ? `priority=0\n${words.at(-1)}/.MainActivity\n` : 'No activity found\n'),

    async input([action = '', ...words]) {
      const [text = ''] = words
      // The real `input text` fails with this exception unless the text is printable ASCII.
      if (action === 'text' && /[^ -~]/.test(text)) return createFailure('java.lang.NullPointerException')
      const key = action === 'keyevent' ? getOwn(KEYS, text) : undefined
      const coordinates = words.map(Number)
      const [x1 = 0, y1 = 0, x2 = 0, y2 = 0, ms = 0] = coordinates
      const from = [x1, y1] as const
      const to = [x2, y2] as const
      if (action === 'text') await phone.type(text.replaceAll('%s', ' '))
      else if (key) await phone.press(key)
      else if (coordinates.some(Number.isNaN)) return createFailure(`Error: Invalid arguments for command: ${action}`)
      else if (action === 'tap') await phone.touch([from], 0)
      else if (action === 'swipe') await phone.touch([from, to], ms)
      else return createFailure(`Error: Unknown command: ${action}`)
      return ''
    },

    install([file = '']) {
      const app = tryParseJson(readFileSync(file, 'utf8')) as AppPackage | undefined
      if (!app?.packageName) return createFailure(`Failure [INSTALL_PARSE_FAILED_NOT_APK: ${file}]`)
      const installedApp = readApp(app.packageName)
      if (installedApp && installedApp.signedBy !== app.signedBy) {
        const reason = `Existing package ${app.packageName} signatures do not match newer version; ignoring!`
        return createFailure(`adb: failed to install: Failure [INSTALL_FAILED_UPDATE_INCOMPATIBLE: ${reason}]`)
      }
      mkdirSync(apps, { recursive: true })
      writeFileSync(getAppPath(app.packageName), JSON.stringify(app))
      return 'Performing Streamed Install\nSuccess\n'
    },
    uninstall([name = '']) {
      if (!readApp(name)) return createFailure('Failure [DELETE_FAILED_INTERNAL_ERROR]')
      rmSync(getAppPath(name))
      return 'Success\n'
    },
  }

  return async ([name = '', ...words]: readonly string[]): Promise<CommandResult> => {
    const command = getOwn(commands, name)
    return command ? command(words) : createFailure(`${name}: not found`)
  }
}

const createFailure = (output: string) => ({ code: 1, output: `${output}\n` })
