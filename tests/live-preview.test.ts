import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type Application, startApplication } from './support/application'

let app: Application

beforeAll(async () => {
  app = await startApplication()
  await app.signIn()
})
afterAll(() => app.end())

/** Runs a script in the store's app on the phone. */
const inPhone = (script: string) =>
  app.run(`tesslyGuests.run(document.querySelector('iframe').name, ${JSON.stringify(script)})`)

const eventually = (check: () => Promise<void>) => vi.waitFor(check, { timeout: 15_000, interval: 20 })
const phoneShows = (text: string) =>
  eventually(async () => expect(await inPhone('document.body.innerText')).toContain(text))

test('a change lights its section on the phone and can be undone the next day', async () => {
  await phoneShows('Free delivery')
  const { id, title } = (await app.run(`(async () => {
    const storeId = localStorage.getItem('tsl_ai_store')
    const { value } = await tessly.design.get(storeId)
    const { id, data } = value.blocks.find(({ type }) => type === 'HandpickedProducts')
    tessly.design.apply(storeId, { kind: 'updateBlock', blockId: id, patch: { title: 'Fresh from the loom' } })
    return { id, title: data.title }
  })()`)) as { id: string; title: string }

  await eventually(async () => {
    const section = await inPhone(`(() => {
      const { y, height } = document.querySelector('[data-testid="tsl-block-${id}"]').getBoundingClientRect()
      return [y, height].map(Math.round)
    })()`)
    const light = await app.run(`(() => {
      const { top, height } = document.querySelector('iframe + div > div').style
      return [top, height].map(parseFloat).map(Math.round)
    })()`)
    expect(light).toEqual(section)
  })
  await phoneShows('Fresh from the loom')

  await app.restart()
  await app.click('Continue')
  await phoneShows('Fresh from the loom')
  await app.click('Undo changes')
  await app.sees('Undone: your design is back to how it was before those changes.')
  await phoneShows(title)
})
