import { dirname, join } from 'node:path'
import { userDataFolder } from '../src/main/base/folders'
import { programFolder } from '../src/main/base/product'
import { startDevices } from './devices'
import { startDemoService } from './service/server'

const stateFolder = process.env.TSL_DEMO_DATA || join(dirname(userDataFolder()), 'Tessaly-AI Demo')
const service = await startDemoService({ port: 4781, stateFolder })
const devices = await startDevices({
  folder: join(stateFolder, 'android-sdk'),
  program: join(programFolder, 'device.js'),
})

// The demo's scripted assistant, unless the developer names their own Claude Code.
const TSL_CLAUDE = process.env.TSL_CLAUDE || join(programFolder, 'agent.js')
// Windows can't start the demo's Android programs, so the application does not get their paths there.
const android = process.platform === 'win32' ? {} : devices.environment
process.send?.({ environment: { ...service.environment, ...android, TSL_CLAUDE } })

// Ctrl+C and closing the terminal also reach this process, while the application is still saving. The process that
// started both ends the demo after the application.
for (const signal of ['SIGINT', 'SIGHUP']) process.on(signal, () => {})
for (const signal of ['SIGTERM', 'disconnect']) {
  process.once(signal, () => void Promise.all([devices.stop(), service.stop()]).then(() => process.exit(0)))
}
