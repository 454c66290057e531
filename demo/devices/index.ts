import { once } from 'node:events'
import { existsSync } from 'node:fs'
import { type AddressInfo, createServer, type Socket } from 'node:net'
import { delimiter, join } from 'node:path'
import { type Demo, installPackage, renewStartFiles, type Sdk, tellDevices, toldDemo } from './sdk'

interface Devices {
  /** Makes the application find the SDK, and no emulator of the developer's own. */
  environment: { ANDROID_HOME: string; PATH: string }
  /** Ends every phone, and waits until they are gone. */
  stop(): Promise<void>
}

interface DevicesOptions extends Partial<Omit<Demo, 'port'>> {
  /** Keeps what was installed from one start to the next. */
  folder: string
  /** The built `program.ts`. */
  program: string
}

/**
 * An Android SDK for a computer that has none. At first there is only its manager, which brings an emulator with a phone
 * that shows the demo's store app.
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
  const before = toldDemo(sdk)
  tellDevices(sdk, { port, installMs: 6_000, bootMs: 2_000, hasScreen: true, answers: {}, ...wishes })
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
      // A second start only shows the window of the first, whose demo goes on.
      if (before) tellDevices(sdk, before)
      const ended = once(server, 'close')
      server.close()
      for (const phone of phones) phone.end()
      await ended
    },
  }
}
