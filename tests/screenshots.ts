import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import sharp from 'sharp'
import { ALL_TABS } from '#shared/tabs'
import { startApplication } from './support/application'

const folder = join('docs', 'screenshots')
// Time for a page to load its data and finish its animations.
const SETTLE_MS = 2_500

mkdirSync(folder, { recursive: true })
const app = await startApplication()

async function saveScreenshot(name: string): Promise<void> {
  await wait(SETTLE_MS)
  await sharp(await app.capture())
    .png({ palette: true })
    .toFile(join(folder, `${name}.png`))
}

await app.sees('Sign in to get started')
await saveScreenshot('sign-in')
await app.signInInBrowser()
for (const [name, title] of Object.entries({
  welcome: 'way faster',
  design: 'Design it',
  test: 'Test it',
  live: 'Go live',
})) {
  await app.sees(title)
  await saveScreenshot(`tour-${name}`)
  await app.click('Continue')
}
await saveScreenshot('tour-claude')
await app.press('Enter')
await saveScreenshot('tour-appearance')
await app.click('Start')

for (const theme of ['light', 'dark']) {
  await app.run(`localStorage.setItem('tsl_ai_theme', '${theme}')`)
  await app.restart()
  if (theme === 'light') await saveScreenshot('unlock')
  await app.click('Continue')
  await app.sees('Settings')
  for (const tab of ALL_TABS) {
    await app.run(`dispatchEvent(new CustomEvent('tsl-open-tab', { detail: '${tab}' }))`)
    await saveScreenshot(`${tab}-${theme}`)
  }
  // The Design tab after a reply, with the change visible on the phone.
  await app.run(`dispatchEvent(new CustomEvent('tsl-open-tab', { detail: 'simulator' }))`)
  await app.ask(theme === 'light' ? 'Add a countdown' : 'Make the app dark')
  await app.sees('Undo it')
  await wait(SETTLE_MS)
  await saveScreenshot(`design-${theme}`)
}
await app.end()
