import { once } from 'node:events'
import { existsSync } from 'node:fs'
import { type AddressInfo, createServer, type Socket } from 'node:net'
import { delimiter, join } from 'node:path'
import {
  type DemoSettings,
  installPackage,
  readDemoSettings,
  renewStartFiles,
  type Sdk,
  writeDemoSettings,
} from './sdk'

interface Devices {
  /** Environment variables that make the application find this SDK, and not an emulator of the developer. */
  environment: { ANDROID_HOME: string; PATH: string }
  /** Ends every phone, and waits until they are gone. */
  stop(): Promise<void>
}

interface DevicesOptions extends Partial<Omit<DemoSettings, 'port'>> {
  /** The SDK's folder. Installed packages stay in it from one start to the next. */
  folder: string
  /** Path of the built `program.ts`. */
  program: string
}

/**
 * A simulated Android SDK for a computer that has none. At first there are only its package managers, which install an
 * emulator; the phone in it shows the demo's store app.
 */
export async function startDevices({ folder, program, ...wishes }: DevicesOptions): Promise<Devices> {
  const sdk: Sdk = { root: folder, program }
  const phones = new Set<Socket>()
  const server = createServer((phone) => {
    phones.add(phone)
    phone.on('error', () => {}).on('close', () => phones.delete(phone))
  })
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))

  const { port } = server.address() as AddressInfo
  const before = readDemoSettings(sdk)
  writeDemoSettings(sdk, { port, installMs: 6_000, bootMs: 2_000, hasScreen: true, answers: {}, ...wishes })
  installPackage(sdk, 'cmdline-tools;latest')
  renewStartFiles(sdk)
  return {
    get environment() {
      const folders = (process.env.PATH ?? '').split(delimiter)
      const hasEmulator = (path: string) => ['emulator', 'emulator.exe'].some((name) => existsSync(join(path, name)))
      const PATH = folders.filter((path) => !hasEmulator(path)).join(delimiter)
      return { ANDROID_HOME: folder, PATH }
    },
    async stop() {
      // When the application is started twice, the second one only shows the first one's window and ends. The first
      // demo goes on, so its settings are restored.
      if (before) writeDemoSettings(sdk, before)
      const ended = once(server, 'close')
      server.close()
      for (const phone of phones) phone.end()
      await ended
    },
  }
}
