import { once } from 'node:events'
import { existsSync } from 'node:fs'
import { type AddressInfo, createServer, type Socket } from 'node:net'
import { delimiter, join } from 'node:path'
import {
  type DemoDeviceSettings,
  installPackage,
  readDemoSettings,
  rewriteStartFiles,
  type Sdk,
  writeDemoSettings,
} from './sdk'

interface Devices {
  /** Environment variables that make the application use this SDK instead of the developer's own. */
  environment: { ANDROID_HOME: string; PATH: string }
  /** Stops all running emulators and waits until they have exited. */
  stop(): Promise<void>
}

interface DevicesOptions extends Partial<Omit<DemoDeviceSettings, 'port'>> {
  /** The SDK's folder. Installed packages are kept between starts. */
  folder: string
  /** Path of the built `program.ts`. */
  program: string
}

/**
 * Creates a simulated Android SDK, for computers without a real one. At first it only contains the package managers,
 * which can install an emulator. The emulator shows the demo's store app.
 */
export async function startDevices({ folder, program, ...settings }: DevicesOptions): Promise<Devices> {
  const sdk: Sdk = { root: folder, program }
  // Each running emulator keeps a connection to this server, and exits when the server closes it.
  const emulatorSockets = new Set<Socket>()
  const server = createServer((socket) => {
    emulatorSockets.add(socket)
    socket.on('error', () => {}).on('close', () => emulatorSockets.delete(socket))
  })
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))

  const { port } = server.address() as AddressInfo
  const previousSettings = readDemoSettings(sdk)
  writeDemoSettings(sdk, { port, installMs: 6_000, bootMs: 2_000, hasScreen: true, answers: {}, ...settings })
  installPackage(sdk, 'cmdline-tools;latest')
  rewriteStartFiles(sdk)
  return {
    get environment() {
      // Folders with a real emulator are removed, so that the application only finds the simulated one.
      const folders = (process.env.PATH ?? '').split(delimiter)
      const hasEmulator = (path: string) => ['emulator', 'emulator.exe'].some((name) => existsSync(join(path, name)))
      const PATH = folders.filter((path) => !hasEmulator(path)).join(delimiter)
      return { ANDROID_HOME: folder, PATH }
    },
    async stop() {
      // If the application is started twice, the second instance only shows the first one's window and exits. The first
      // demo keeps running and needs its settings back.
      if (previousSettings) writeDemoSettings(sdk, previousSettings)
      const closed = once(server, 'close')
      server.close()
      for (const socket of emulatorSockets) socket.end()
      await closed
    },
  }
}
