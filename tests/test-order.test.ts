import { afterAll, beforeAll, expect, test } from 'vitest'
import { type Application, startApplication } from './support/application'
import { eventually } from './support/eventually'

let app: Application

beforeAll(async () => {
  app = await startApplication()
  await app.signIn()
})
afterAll(() => app.end())

async function ask(wish: string) {
  await app.type('Ask for a change…', wish)
  await app.press('Enter')
}

/** Runs a script in the store's app on the phone. */
const inPhone = (script: string) =>
  app.run(`tesslyGuests.run(document.querySelector('iframe').name, ${JSON.stringify(script)})`)
/** The assistant gives the app time after each press. */
const phoneShows = (text: string) =>
  eventually(async () => expect(await inPhone('document.body.innerText')).toContain(text))

test('the assistant signs in as the test shopper, goes through the checkout and pays at the door', async () => {
  await ask('Place a test order')
  await app.sees('Which e-mail address shall the test shopper have?')
  await ask('ada@example.com')
  await app.sees('The test login is on')
  await app.click('Place a test order')
  await phoneShows('How would you like to settle it?')
  await phoneShows('Your order is placed')
  await app.sees('cancel it in your store')
  expect(await inPhone('document.body.innerText')).toContain('Cash on delivery')
})
