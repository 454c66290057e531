import { afterAll, beforeAll, expect, test } from 'vitest'
import { buildScriptedAgent } from '../demo/agent/testing'
import { type Application, startApplication } from './support/application'
import { eventually } from './support/eventually'
import { startFakeMac } from './support/mac'

let agent: Awaited<ReturnType<typeof buildScriptedAgent>>
let mac: Awaited<ReturnType<typeof startFakeMac>>
let app: Application

beforeAll(async () => {
  agent = await buildScriptedAgent()
  mac = await startFakeMac()
  app = await startApplication({ ...agent.environment, ...mac.environment() })
  await app.signIn()
})
afterAll(async () => {
  await app.end()
  mac.end()
  agent.remove()
})

/** Returns the shape and brightness of the device's screen in the window. */
const getScreenState = () =>
  app.run(`(() => {
    const canvas = document.querySelector('canvas')
    const { width, height } = canvas.getBoundingClientRect()
    const [light] = canvas.getContext('2d').getImageData(canvas.width / 2, canvas.height / 2, 1, 1).data
    return { isWide: width > height, isLight: light > 127 }
  })()`)

// Windows can't imitate a Mac.
test.skipIf(process.platform === 'win32')(
  'installs an iPhone simulator on a Mac, then adds a simulator of a foldable phone',
  async () => {
    mac.change(({ download }) => Object.assign(download, { ms: 60_000 }))
    await app.click('iOS')
    await app.click('Set up')
    await app.sees('Downloading iOS 26.2')
    await app.click('Stop')
    await app.sees('Setup stopped.')
    mac.change(({ download }) => Object.assign(download, { ms: 0 }))
    await app.click('Set up')
    await eventually(async () => expect(await getScreenState()).toEqual({ isWide: false, isLight: true }))
    // This message is only shown when there is no other.
    await app.sees('The Tessaly app for the iOS Simulator is not published yet.')

    await app.click('Hardware')
    await app.click('Light or dark')
    await eventually(async () => expect(await getScreenState()).toEqual({ isWide: false, isLight: false }))

    await app.click('iPhone 17 Pro')
    await app.click('Add simulator')
    await app.click('iPhone Fold')
    await eventually(async () => expect(await getScreenState()).toEqual({ isWide: true, isLight: true }))
  },
)
