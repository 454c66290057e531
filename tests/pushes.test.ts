import { mkdtempSync, readFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { FERN_AND_LOOM } from '../demo/service/stores'
import { type Application, startApplication } from './support/application'
import { eventually } from './support/eventually'

const home = mkdtempSync(join(tmpdir(), 'home-'))
let app: Application

beforeAll(async () => {
  app = await startApplication(process.platform === 'linux' ? { HOME: home } : {})
  await app.signIn()
  await app.run(`dispatchEvent(new CustomEvent('tsl-open-tab', { detail: 'marketing' }))`)
  await app.sees('Your order is on its way')
  await app.click('Hide chat')
})
afterAll(() => app.end())

const SEND = { method: 'POST', path: '/api/push-notifications/*/send' }
const sendNow = async () => {
  await app.click('Review and send')
  await app.click('Send now')
}
/** Returns the distinct numbers of pushes that customers have received: `[1]` if each got exactly one. */
const getPushCounts = () => [...new Set(app.service.received(FERN_AND_LOOM).map(({ pushes }) => pushes))]

test('sends a push to each customer only once, despite a server error and a lost response', async () => {
  await app.type('Weekend sale is on', 'New vases')
  await app.type('20% off everything', 'Forty of them, and none like the other.')
  app.service.misbehave({ ...SEND, act: 'status', status: 500 })
  await sendNow()
  await app.sees('Something went wrong at Tessaly.')
  expect(getPushCounts()).toEqual([])

  app.service.misbehave({ ...SEND, act: 'drop-answer' })
  await sendNow()
  await app.sees('Sent to 1,491 devices.')
  expect(getPushCounts()).toEqual([1])
  expect(app.service.requests(SEND)).toHaveLength(2)
})

test.runIf(process.platform === 'linux')('downloads a list of the customers that a push didn’t reach', async () => {
  await app.click('New vases')
  await app.click('Did not get it')
  await app.click('Download list (CSV)')
  const file = join(home, 'Downloads', 'push-new-vases-missed.csv')
  await eventually(() => expect(readFileSync(file, 'utf8').split('\r\n')).toHaveLength(1_667))
})
