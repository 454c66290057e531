import { afterAll, beforeAll, expect, test } from 'vitest'
import { type Application, startApplication } from './support/application'

let app: Application

beforeAll(async () => {
  app = await startApplication()
  await app.signIn()
})
afterAll(() => app.end())

test('a newly signed-in merchant sees no data of the previous one, and keeps the chat after adding a store', async () => {
  await app.ask('Which stores do I have?')
  await app.sees('You have Fern & Loom')
  await app.click('Maya Lindqvist')
  await app.click('Sign out')
  await app.signInInBrowser('Theo Marchetti')

  await app.sees('Choose a store')
  expect(await app.text()).not.toContain('Fern & Loom')
  await app.ask('Add my store')
  await app.sees('What is the address of your store’s website?')
  await app.ask('reed-and-clay.example')
  await app.sees('is added. You can start designing as soon as')
  await app.sees('Connect Reed and Clay')
  expect(await app.text()).toContain('What is the address of your store’s website?')
  expect(await app.text()).not.toContain('No store is open')
})
