import { afterAll, beforeAll, expect, test } from 'vitest'
import { type Application, startApplication } from './support/application'

let app: Application

beforeAll(async () => {
  app = await startApplication()
})
afterAll(() => app.end())

const direction = () => app.run('document.documentElement.dir')

test('a merchant signs in, takes the tour, and finds the chosen store and language after a restart', async () => {
  await app.signInInBrowser()

  for (const title of ['way faster', 'Design it', 'Test it and push updates', 'Go live in the stores']) {
    await app.sees(title)
    await app.click('Continue')
  }
  await app.sees('Connect Claude Code')
  await app.press('Enter')
  await app.click('Start')

  await app.click('Fern & Loom')
  await app.click('Harbour Roast')
  await app.click('English')
  await app.type('Search languages', 'arabic')
  await app.press('Enter')
  await app.sees('الإعدادات')
  expect(await direction()).toBe('rtl')

  await app.restart()
  await app.click('متابعة')
  await app.sees('Harbour Roast')
  expect(await direction()).toBe('rtl')
})
