import { afterAll, beforeAll, expect, test } from 'vitest'
import { type Application, startApplication } from './support/application'

let app: Application

beforeAll(async () => {
  app = await startApplication()
})
afterAll(() => app.end())

test('a merchant signs in through the browser and is still signed in after a restart', async () => {
  await app.click('Sign in with Tessaly')
  const site = await app.openedInBrowser()
  await app.sees('code')
  const [code = ''] = /\d(\s?\d){5}/.exec(await app.text()) ?? []
  await site.type('Code from the Tessaly-AI window', code)
  await site.click('Sign in')
  await site.sees('You’re signed in')

  for (const step of ['Skip', 'Skip for now', 'Start']) await app.click(step)
  await app.sees('Fern & Loom')

  await app.restart()
  await app.click('Continue')
  await app.sees('Fern & Loom')
})

test('a second copy leaves the first one as it is', async () => {
  await app.startSecondCopy()
  expect(await app.text()).toContain('Fern & Loom')
})
