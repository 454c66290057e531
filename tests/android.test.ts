import { afterAll, beforeAll, expect, test } from 'vitest'
import { buildScriptedAgent } from '../demo/agent/testing'
import { type Application, startApplication } from './support/application'
import { eventually } from './support/eventually'

let agent: Awaited<ReturnType<typeof buildScriptedAgent>>
let app: Application

beforeAll(async () => {
  agent = await buildScriptedAgent()
  app = await startApplication(agent.environment)
  await app.signIn()
})
afterAll(async () => {
  await app.end()
  agent.remove()
})

/** Waits until the device's screen is light, like the store's app at first, or dark, like the phone's own screens. */
const waitForDeviceTheme = (theme: 'light' | 'dark') =>
  eventually(async () => {
    const brightness = await app.run(`(() => {
        const canvas = document.querySelector('[role=application] canvas')
        const { data } = canvas.getContext('2d').getImageData(0, 0, canvas.width, canvas.height)
        return data.reduce((sum, part) => sum + part, 0) / data.length
      })()`)
    expect(Number(brightness) > 160 ? 'light' : 'dark').toBe(theme)
  })

const tapDevice = (x: number, y: number) =>
  app.run(`for (const type of ['pointerdown', 'pointerup']) {
    const canvas = document.querySelector('[role=application] canvas')
    const { left, top, width, height } = canvas.getBoundingClientRect()
    const place = { clientX: left + width * ${x}, clientY: top + height * ${y} }
    canvas.dispatchEvent(new PointerEvent(type, { bubbles: true, pointerId: 1, ...place }))
  }`)

test('an Android emulator set up after a cancelled attempt shows the store’s app and its design changes', async () => {
  app.setAndroidInstallTime(120_000)
  await app.click('Android')
  await app.click('Set up')
  await app.sees('Download the Android SDK')
  await app.click('Stop')
  await app.sees('Setup stopped.')
  await app.click('Set up')
  await app.sees('Downloading')
  await app.click('Web')
  await app.click('Android')
  await app.sees('Download the Android SDK')
  app.setAndroidInstallTime(0)
  await waitForDeviceTheme('light')

  await app.click('Home')
  await waitForDeviceTheme('dark')
  // Tap the app's icon on the home screen.
  await tapDevice(0.5, 0.85)
  await waitForDeviceTheme('light')
  await app.ask('make the app dark')
  await app.sees('Your app is dark now')
  await waitForDeviceTheme('dark')
})
