import { afterAll, beforeAll, expect, test } from 'vitest'
import { buildScriptedAgent } from '../demo/agent/testing'
import { type Application, startApplication } from './support/application'
import { eventually } from './support/eventually'
import { isProcessRunning } from './support/is-process-running'

let agent: Awaited<ReturnType<typeof buildScriptedAgent>>
let app: Application

beforeAll(async () => {
  agent = await buildScriptedAgent()
  // Enable all animations, which the other tests turn off.
  app = await startApplication({ ...agent.environment, XDG_CONFIG_DIRS: '/etc/xdg' })
  await app.signIn()
})
afterAll(async () => {
  await app.end()
  agent.remove()
})

const phoneText = () => app.runInPhone('document.body.innerText')
const phoneShows = (text: string) => eventually(async () => expect(await phoneText()).toContain(text))
const countSections = () => app.runInPhone(`document.querySelectorAll('[data-testid^="tsl-block-"]').length`)
const getTextColor = () => app.runInPhone("getComputedStyle(document.querySelector('main')).color")

/** Changes the title of a section like the Designer. Returns the section's ID and previous title. */
const changeTitle = (type: string, title: string) =>
  app.run(`(async () => {
    const storeId = localStorage.getItem('tsl_ai_store')
    const { value } = await tessly.design.get(storeId)
    const { id, data } = value.blocks.find(({ type }) => type === '${type}')
    tessly.design.apply(storeId, { kind: 'updateBlock', blockId: id, patch: { title: '${title}' } })
    return { id, title: data.title }
  })()`) as Promise<{ id: string; title: string }>

test('a merchant changes the design by chat and by hand, uses Undo, and finds the chat and the design again after a restart', async () => {
  await app.click('Fern & Loom')
  await app.click('Harbour Roast')
  await phoneShows('Fresh beans')
  await app.click('Harbour Roast')
  await app.click('Fern & Loom')
  await phoneShows('Just arrived')
  const initialTextColor = await getTextColor()
  const initialCount = Number(await countSections())

  // Record the page's text, because the steps are only visible until the reply is complete.
  await app.run(`new MutationObserver(() => {
    window.seen = (window.seen ?? '') + document.body.innerText
  }).observe(document.body, { subtree: true, childList: true, characterData: true })`)
  await app.ask('make the app dark and add a countdown')
  await app.sees('Your app is dark now')
  for (const step of ['Changing the colour mode', 'Adding a section']) expect(await app.run('seen')).toContain(step)
  await eventually(async () => expect(await countSections()).toBe(initialCount + 1))
  expect(await getTextColor()).not.toBe(initialTextColor)
  await app.click('Undo it')
  await app.sees('The design is back to how it was before.')
  await eventually(async () => expect(await getTextColor()).toBe(initialTextColor))
  expect(await countSections()).toBe(initialCount)

  const section = await changeTitle('ProductCarousel', 'New this morning')
  await eventually(async () => {
    const sectionPosition = await app.runInPhone(`(() => {
      const { y, height } = document.querySelector('[data-testid="tsl-block-${section.id}"]').getBoundingClientRect()
      return [y, height].map(Math.round)
    })()`)
    const highlightPosition = await app.run(`(() => {
      const { top, height } = document.querySelector('[data-phase] > div').style
      return [top, height].map(parseFloat).map(Math.round)
    })()`)
    expect(highlightPosition).toEqual(sectionPosition)
  })
  await phoneShows('New this morning')

  await app.restart()
  await app.click('Continue')
  await app.sees('make the app dark and add a countdown')
  await phoneShows('New this morning')
  await app.click('Undo changes')
  await app.sees('Undone: your design is back to how it was before those changes.')
  await phoneShows(section.title)
})

/** Waits until this many agents are running. */
const expectRunningAgents = (count: number) =>
  eventually(() => expect(agent.received().filter(({ pid }) => isProcessRunning(Number(pid)))).toHaveLength(count))

const endlessReply = { turns: [[{ say: 'Working on it, please wait.\n' }, { waitMs: 600_000 }]] }

test('when a reply is stopped, a message sent during the reply is marked as not read', async () => {
  agent.setScript(endlessReply)
  await app.ask('First wish')
  await app.sees('Working on it')
  await app.ask('Second wish')
  await eventually(() => expect(JSON.stringify(agent.received())).toContain('Second wish'))
  await app.click('Stop')
  await app.sees('Not read: the reply stopped before getting to it.')
})

test('agent processes end when the application is killed', async () => {
  agent.setScript(endlessReply)
  await app.ask('Third wish')
  await expectRunningAgents(1)
  process.kill(app.processId(), 'SIGKILL')
  await expectRunningAgents(0)
})
