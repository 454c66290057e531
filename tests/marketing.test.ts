import { afterAll, beforeAll, expect, test } from 'vitest'
import { FERN_AND_LOOM } from '../demo/service/stores'
import { type Application, startApplication } from './support/application'
import { eventually } from './support/eventually'

let app: Application

beforeAll(async () => {
  app = await startApplication()
  await app.signIn()
  await openPage()
  await app.click('Hide chat')
})
afterAll(() => app.end())

const openTab = (tab: string) => app.run(`dispatchEvent(new CustomEvent('tsl-open-tab', { detail: '${tab}' }))`)
async function openPage() {
  await openTab('marketing')
  await app.sees('Email customers')
}

async function restartAndReturn() {
  await app.restart()
  await app.click('Continue')
  await app.click('Push Notification')
  await app.sees('Email customers')
}

const SEND = { method: 'POST', path: '/api/push-notifications/*/email/send' }
const getMailCounts = () => app.service.received(FERN_AND_LOOM).map(({ mails }) => mails)

async function writeEmail() {
  await app.type('What should it say?', 'We missed you. 10% off your next order with code WELCOME10.')
  await app.click('Write with AI')
  await app.losesSight('Writing…')
  await app.type('Send a demo to one address first', 'maya@fernandloom.example')
  await app.click('Send demo')
  await app.sees('Demo sent to maya@fernandloom.example.')
}

async function sendEmail() {
  await app.click('Send to ')
  await app.click('Send now')
}

test('emails each customer only once, despite a lost response and a restart', async () => {
  await app.type('Server (host)', 'smtp.fernandloom.example')
  await app.type('Username', 'maya')
  await app.type('Password', ' secret ')
  await app.type('Sender email', 'hello@fernandloom.example')
  await app.click('Connect')
  await app.sees('Emails now go out through it.')

  // The response to the 30th request is lost.
  await writeEmail()
  app.service.misbehave({ ...SEND, act: 'drop-answer', after: 29 })
  await sendEmail()
  await app.sees('(Sent to 1,450. 0 failed.)')

  // The window is closed while the email is being sent to the rest.
  app.service.misbehave({ ...SEND, act: 'late', afterWork: true, delayMs: 60_000, after: 4 })
  await sendEmail()
  await eventually(() => expect(getMailCounts()).toHaveLength(1_750))
  await restartAndReturn()
  await writeEmail()
  await sendEmail()
  await eventually(() => expect(getMailCounts()).toHaveLength(2_773))
  expect([...new Set(getMailCounts())]).toEqual([1])
})

test('creates a discount, and pauses and resumes another one without changing its other settings', async () => {
  const getDiscounts = async () => {
    const response = await app.run(`tessly.api.get('/stores/${FERN_AND_LOOM}/app-discounts')`)
    return (response as { value: { discounts: object[] } }).value.discounts
  }
  const pressButton = (label: string) =>
    app.run(`[...document.querySelectorAll('li')]
      .find(({ textContent }) => textContent.includes('Two are better than one'))
      .querySelectorAll('button')
      .forEach((button) => button.textContent === '${label}' && button.click())`)
  const initialDiscounts = await getDiscounts()
  await app.click('New discount')
  await app.type('Welcome offer', 'Summer in the app')
  await app.click('Create discount')
  await app.sees('Summer in the app 10% off')
  const newDiscount = { name: 'Summer in the app', value: 10, scheduleState: 'LIVE' }

  await pressButton('Pause')
  await eventually(async () =>
    expect(await getDiscounts()).toContainEqual({ ...initialDiscounts[1], status: 'PAUSED', scheduleState: 'PAUSED' }),
  )
  await app.sees('Two are better than one')
  await pressButton('Resume')
  await eventually(async () =>
    expect(await getDiscounts()).toEqual([expect.objectContaining(newDiscount), ...initialDiscounts]),
  )
})
