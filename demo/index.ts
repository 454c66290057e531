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

// The stand-ins of the demo add their settings here. Who names their own Claude Code talks to that.
const TSL_CLAUDE = process.env.TSL_CLAUDE || join(programFolder, 'agent.js')
// Windows would start none of its Android programs, and is not led to them.
const android = process.platform === 'win32' ? {} : devices.environment
process.send?.({ environment: { ...service.environment, ...android, TSL_CLAUDE } })

// Ctrl+C and the end of the terminal reach us too, while the application still saves. Whoever started us ends us after it.
for (const signal of ['SIGINT', 'SIGHUP']) process.on(signal, () => {})
for (const signal of ['SIGTERM', 'disconnect']) {
  process.once(signal, () => void Promise.all([devices.stop(), service.stop()]).then(() => process.exit(0)))
}
