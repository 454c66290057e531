import { afterAll, beforeAll, expect, test } from 'vitest'
import { type Application, startApplication } from './support/application'

let app: Application

beforeAll(async () => {
  app = await startApplication()
})
afterAll(() => app.end())

test('a second instance exits at once, and the first one keeps running', async () => {
  await app.run('window.untouched = true')
  await app.startSecondCopy()
  expect(await app.run('window.untouched')).toBe(true)
})
