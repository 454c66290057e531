import { dirname, join } from 'node:path'
import { getUserDataFolder } from '../src/main/base/folders'
import { programFolder } from '../src/main/base/product'
import { startDevices } from './devices'
import { startDemoService } from './service/server'

const stateFolder = process.env.TSL_DEMO_DATA || join(dirname(getUserDataFolder()), 'Tessaly-AI Demo')
const service = await startDemoService({ port: 4781, stateFolder })
const devices = await startDevices({
  folder: join(stateFolder, 'android-sdk'),
  program: join(programFolder, 'device.js'),
})

// Use the demo's scripted assistant, unless the developer has set the path of a real Claude Code.
const TSL_CLAUDE = process.env.TSL_CLAUDE || join(programFolder, 'agent.js')
// Windows can't start the demo's Android tools, so the application doesn't get their path there.
const android = process.platform === 'win32' ? {} : devices.environment
process.send?.({ environment: { ...service.environment, ...android, TSL_CLAUDE } })

// Ignore Ctrl+C and the closing of the terminal: both also reach this process, while the application is still saving.
// The parent process stops the demo after the application.
for (const signal of ['SIGINT', 'SIGHUP']) process.on(signal, () => {})
for (const signal of ['SIGTERM', 'disconnect']) {
  process.once(signal, () => void Promise.all([devices.stop(), service.stop()]).then(() => process.exit(0)))
}
