import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import type { Result } from '#shared/result'
import type { DesignChange, DesignDocument } from '#shared/theme'
import { FERN_AND_LOOM, HARBOUR_ROAST, OTTERLING } from '../demo/service/stores'
import { type Application, startApplication } from './support/application'
import { eventually } from './support/eventually'

// Manual changes to designs in the running application, while requests fail or other people change the same design.

let app: Application
let takeEvents: () => Promise<unknown>
/** A change whose requests all fail. The application then checks for a minute whether the change was saved. */
let interrupted: { before: DesignDocument; responses: Promise<Result<unknown>[]> }

beforeAll(async () => {
  app = await startApplication()
  await app.signIn()
  const path = getThemePath(HARBOUR_ROAST)
  const previous = await getDesign(HARBOUR_ROAST)
  app.service.misbehave({ act: 'drop', method: 'PUT', path, times: 3 })
  interrupted = { before: previous, responses: apply([createColorChange('#112233')], HARBOUR_ROAST) }
  await eventually(() => expect(app.service.requests({ method: 'PUT', path })).toHaveLength(3))
  await app.run('window.phases = []; tessly.assistant.onEvent((event) => phases.push(event.phase))')
  takeEvents = () => app.run('window.phases?.splice(0)')
})
beforeEach(async () => void (await takeEvents()))
afterAll(() => app.end())

const apply = (changes: DesignChange[], storeId = FERN_AND_LOOM) =>
  app.run(
    `Promise.all(${JSON.stringify(changes)}.map((change) => tessly.design.apply('${storeId}', change)))`,
  ) as Promise<Result<unknown>[]>

async function getDesign(storeId = FERN_AND_LOOM): Promise<DesignDocument> {
  const response = (await app.run(`tessly.design.get('${storeId}')`)) as Result<DesignDocument>
  if (!response.ok) throw new Error(response.error)
  return response.value
}

const getThemePath = (storeId: string) => `/api/stores/${storeId}/theme`
const countSaves = () => app.service.requests({ method: 'PUT', path: '/api/stores/*/theme' }).length
const createColorChange = (primary: string): DesignChange => ({ kind: 'setColors', colors: { primary } })

test('rejects changes by a viewer or to a locked design, without saving them or sending events', async () => {
  const previous = countSaves()
  const [viewerResult] = await apply([createColorChange('#112233')], OTTERLING)
  expect(viewerResult).toEqual({ ok: false, error: expect.stringContaining('only view this store') })
  app.service.holdDesigner(FERN_AND_LOOM, 'Theo')
  const [lockedResult] = await apply([createColorChange('#112233')])
  app.service.holdDesigner(FERN_AND_LOOM, null)
  expect(lockedResult).toEqual({ ok: false, error: expect.stringContaining('Theo') })
  expect([countSaves() - previous, await takeEvents()]).toEqual([0, []])
})

test('saves 20 simultaneous design changes, and Undo restores the design from before them', async () => {
  const previous = await getDesign()
  const changes = Array.from({ length: 20 }, (_, index): DesignChange => {
    return { kind: 'updateScreen', screen: 'contactUs', settings: { [`note${index}`]: `Note ${index}` } }
  })
  const startMs = Date.now()
  const responses = await apply(changes)
  // The application creates at most one backup per minute. On a busy computer, these changes may take longer.
  let backups = Math.ceil((Date.now() - startMs) / 60_000)
  expect(responses.filter(({ ok }) => !ok)).toEqual([])
  const { contactUs } = (await getDesign()).screens
  expect(Object.keys(contactUs ?? {}).filter((key) => key.startsWith('note'))).toHaveLength(20)
  do {
    expect(await app.run(`tessly.assistant.undo('${FERN_AND_LOOM}')`)).toMatchObject({ ok: true })
    backups -= 1
  } while (backups > 0 && JSON.stringify(await getDesign()) !== JSON.stringify(previous))
  expect(JSON.stringify(await getDesign())).toBe(JSON.stringify(previous))
})

for (const [note, fault, saved] of [
  ['a server error while saving', { act: 'status', status: 500, method: 'PUT' }, false],
  // Affects two requests, because the application also checks earlier changes, which may use up the first fault.
  [
    'an HTML page instead of the design',
    { act: 'html', method: 'GET', path: getThemePath(FERN_AND_LOOM), times: 2 },
    false,
  ],
  ['a dropped connection', { act: 'drop', method: 'PUT' }, true],
  ['a connection that dropped after the save', { act: 'drop-answer', method: 'PUT' }, true],
  ['a gateway error after the save', { act: 'status', status: 502, method: 'PUT', afterWork: true }, true],
  ['an empty response after the save', { act: 'text', method: 'PUT', afterWork: true }, true],
  ['an HTML page instead of the save', { act: 'html', method: 'PUT' }, false],
  ['an incomplete response to the save', { act: 'half-answer', method: 'PUT' }, true],
  [
    'a maintenance message',
    { act: 'text', text: '{"message":"We will be back"}', path: getThemePath(FERN_AND_LOOM), times: 2 },
    false,
  ],
] as const) {
  test(`after ${note}, a design change is ${saved ? 'saved and reported as saved' : 'neither saved nor reported as saved'}`, async () => {
    const previous = await getDesign()
    app.service.misbehave(fault)
    const [response] = await apply([{ kind: 'updateScreen', screen: 'contactUs', settings: { note } }])
    app.service.behave()
    expect(response?.ok).toBe(saved)
    const contactUs = { ...previous.screens.contactUs, note }
    expect(await getDesign()).toEqual(saved ? { ...previous, screens: { ...previous.screens, contactUs } } : previous)
  })
}

test('when the response to an Undo is an HTML page, reports correctly whether the Undo was saved', async () => {
  await apply([createColorChange('#224466')])
  const undo = () => app.run(`tessly.assistant.undo('${FERN_AND_LOOM}')`)
  app.service.misbehave({ act: 'html', method: 'PUT' })
  expect(await undo()).toMatchObject({ ok: false })
  expect((await getDesign()).colors.primary).toBe('#224466')
  app.service.misbehave({ act: 'html', method: 'PUT', afterWork: true })
  expect(await undo()).toMatchObject({ ok: true })
  expect((await getDesign()).colors.primary).not.toBe('#224466')
})

test('restores a backup, and then the design that the backup replaced', async () => {
  const previous = await getDesign()
  await app.run(`dispatchEvent(new CustomEvent('tsl-open-tab', { detail: 'backup' }))`)
  for (const backup of ['Calm version', 'Before restore']) {
    await app.run(`(${previewBackup})('${backup}')`)
    await app.sees(`Previewing backup ${backup}`)
    await app.click('Restore this backup')
    await app.sees('This replaces your current design')
    await app.press('Enter')
    await app.sees(`Restored the backup “${backup}`)
    expect((await getDesign()).colors.accent === previous.colors.accent).toBe(backup === 'Before restore')
  }
  expect(await getDesign()).toEqual(previous)
})

test('when the connection drops at every attempt, a design change returns an error and isn’t saved', async () => {
  expect(await interrupted.responses).toEqual([{ ok: false, error: expect.any(String) }])
  expect(await getDesign(HARBOUR_ROAST)).toEqual(interrupted.before)
})

/** Delays responses about a store, so that saving takes longer than most people wait. */
const slowDown = () => app.service.misbehave({ act: 'late', delayMs: 2_000, path: '/api/stores/*', times: 10 })

test('finishes a pending Undo before the application exits', async () => {
  const previous = await getDesign()
  await apply([createColorChange('#446688')])
  slowDown()
  await app.run(`void tessly.assistant.undo('${FERN_AND_LOOM}')`)
  await app.restart()
  app.service.behave()
  expect(await getDesign()).toEqual(previous)
})

test('saves a pending design change before signing the merchant out', async () => {
  slowDown()
  const change = JSON.stringify(createColorChange('#335577'))
  const both = `[tessly.design.apply('${FERN_AND_LOOM}', ${change}), tessly.auth.logout()]`
  expect(await app.run(`Promise.all(${both}).then(([saved]) => saved)`)).toMatchObject({ ok: true })
})

/** Previews the backup with this name. Runs in the page. */
async function previewBackup(name: string): Promise<void> {
  const row = () => [...document.querySelectorAll('li')].find(({ textContent }) => textContent.startsWith(name))
  while (!row()) await new Promise((resolve) => setTimeout(resolve, 50))
  row()?.querySelector('button')?.click()
}
