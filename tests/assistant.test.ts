import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { scriptedAgent } from '../demo/agent/testing'
import { type Application, startApplication } from './support/application'

let agent: Awaited<ReturnType<typeof scriptedAgent>>
let app: Application

beforeAll(async () => {
  agent = await scriptedAgent()
  app = await startApplication(agent.environment)
  await app.signIn()
})
afterAll(async () => {
  await app.end()
  agent.remove()
})

async function ask(wish: string) {
  await app.type('Ask for a change…', wish)
  await app.press('Enter')
}

/** Waits until so many agents are at work. */
const agentsAtWork = (count: number) =>
  vi.waitFor(() => expect(agent.received().filter(({ pid }) => isAlive(Number(pid)))).toHaveLength(count), 15_000)

function isAlive(pid: number): boolean {
  try {
    return process.kill(pid, 0)
  } catch {
    return false
  }
}

test('the merchant asks for a change and can take it back', async () => {
  await ask('Make it darker')
  await app.sees('Your app is dark now, on every page.')
  await app.sees('Saved in your app')
  await app.click('Undo it')
  await app.sees('The design is back to how it was before.')
  const saves = app.service.requests({ method: 'PUT' }).filter(({ path }) => path.endsWith('/theme'))
  expect(saves.map(({ status }) => status)).toEqual([200, 200])
  await agentsAtWork(0)
})

test('a reply can be stopped, and no agent outlives the application', async () => {
  agent.tell({ turns: [[{ say: 'Working on it, please wait.\n' }, { waitMs: 600_000 }]] })
  await ask('First wish')
  await app.sees('Working on it')
  await ask('Second wish')
  await app.click('Stop')
  await app.sees('Not read: the reply stopped before getting to it.')

  await ask('Third wish')
  await agentsAtWork(1)
  process.kill(app.processId(), 'SIGKILL')
  await agentsAtWork(0)
})
