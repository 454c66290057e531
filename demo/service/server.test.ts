/*
 * Checks the demo service from the outside, over real HTTP requests to a local server. The tests
 * sign in through the page that a browser would show, use the resulting token to change something
 * through the API, and read the result back, often through another route or another account.
 * Before each test, a new temporary folder and a fixed time are set up and the service is started
 * on them. Time passes only when a test adds to `clock`, so builds and updates finish without
 * waiting. These variables are shared by the whole module, so the tests must run one after
 * another.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { DEMO_ACCOUNTS } from './accounts'
import { type DemoService, startDemoService } from './server'
import { FERN_AND_LOOM, OTTERLING } from './stores'

let stateFolder: string
let service: DemoService
/**
 * Milliseconds since the epoch. The service gets a function that reads this variable, so an
 * addition to it takes effect at the service's next look at the time, without a restart.
 */
let clock: number

/**
 * Called a second time with the same folder, this is a restart on the saved state. Port 0 takes
 * any free port, so the address can differ after a restart and has to be read from `service.url`
 * again.
 */
const start = () => startDemoService({ port: 0, stateFolder, now: () => clock })

// The folder has to exist before the start, because its path is handed over by value at that
// moment.
beforeEach(async () => {
  stateFolder = mkdtempSync(join(tmpdir(), 'demo-'))
  clock = Date.parse('2026-05-04T10:00:00Z')
  service = await start()
})

// Stops the service before its folder is deleted, so that no request is still using the files. A
// test that restarts the service must assign the new one to `service`, or it would keep running.
afterEach(async () => {
  await service.stop()
  rmSync(stateFolder, { recursive: true })
})

/**
 * Puts the fields of the JSON answer next to the HTTP status, so that a test can compare both in
 * one object. The body is spread last: a `status` field at its top level would replace the HTTP
 * status.
 */
async function call(method: string, path: string, options: { token?: string; body?: unknown } = {}) {
  const response = await fetch(`${service.url}/api${path}`, {
    method,
    headers: { 'Content-Type': 'application/json', ...(options.token && { Authorization: `Bearer ${options.token}` }) },
    body: options.body === undefined ? undefined : JSON.stringify(options.body),
  })
  // The catch covers only reading and parsing the body. A connection lost before the answer
  // therefore still rejects, while an incomplete or non-JSON body gives `notJson` together with
  // the status.
  return { status: response.status, ...(await response.json().catch(() => ({ notJson: true }))) }
}

/** The token that the sign-in page would post to the application. */
async function browserToken(account = ''): Promise<string> {
  // The test does not listen on port 50000: it takes the token from the page's HTML instead of
  // letting the page post it.
  const address = `${service.url}/desktop-auth?port=50000&state=abc${account}&code=1&account=${account}`
  const page = await (await fetch(address)).text()
  // The pattern needs `name` and `value` side by side in this order. Without a match the result is
  // an empty string, not an error.
  return /name="token" value="([^"]+)"/.exec(page)?.[1] ?? ''
}

/**
 * The browser token travels in the Authorization header, not in the body. The answer holds the
 * `accessToken` for later calls and the `refreshToken` that renews it.
 */
const signIn = async (account?: string) => call('POST', '/auth/desktop/session', { token: await browserToken(account) })

test('a session survives a token refresh and a restart, and ends when a refresh token is reused', async () => {
  const { accessToken, refreshToken } = await signIn()
  expect(await call('GET', '/auth/me', { token: accessToken })).toMatchObject({ user: { firstName: 'Maya' } })

  const refreshed = await call('POST', '/auth/desktop/refresh', { body: { refreshToken } })
  // The clock has not moved, so it is the refresh that ended the old access token, not its age.
  expect((await call('GET', '/auth/me', { token: accessToken })).status).toBe(401)
  // The new instance shares nothing with the old one but the folder, so the session has to come
  // back from there.
  await service.stop()
  service = await start()
  expect((await call('GET', '/auth/me', { token: refreshed.accessToken })).status).toBe(200)

  // This refresh token was already used above. Presenting it again is refused and also ends the
  // session that grew out of it, so the newer access token, valid a moment ago, gets 401 as well.
  expect((await call('POST', '/auth/desktop/refresh', { body: { refreshToken } })).status).toBe(401)
  expect((await call('GET', '/auth/me', { token: refreshed.accessToken })).status).toBe(401)
})

test('rejects invalid requests with the matching HTTP status, error code and message', async () => {
  const { accessToken: token } = await signIn()
  // Each row holds an answer, its expected status and its expected code. The calls run in sequence
  // while the array is built, and an unknown path is expected to have no code.
  const rows = [
    [await call('GET', '/stores'), 401, 'UNAUTHORIZED'],
    [await call('GET', '/not-there-yet', { token }), 404, undefined],
    [await call('GET', '/stores/unknown/theme', { token }), 404, 'STORE_NOT_FOUND'],
    [await call('POST', '/stores', { token, body: { storeUrl: 'https://192.168.0.1' } }), 400, 'INVALID_URL'],
    [await call('PUT', `/stores/${OTTERLING}/theme`, { token, body: { theme: {} } }), 403, 'VIEW_ONLY'],
    [await call('PUT', `/stores/${FERN_AND_LOOM}/theme`, { token, body: { theme: [] } }), 400, 'INVALID_THEME'],
  ] as const
  for (const [response, status, code] of rows) {
    // The message must contain a word character and end with a full stop: "Not found." would pass,
    // "Not found" or "." would not.
    expect(response).toMatchObject({ status, error: expect.stringMatching(/\w.*\.$/) })
    expect(response.code).toBe(code)
  }
})

test('the demo service simulates lost connections and broken responses, and records the requests that it receives', async () => {
  const { accessToken: token } = await signIn()
  const path = `/stores/${FERN_AND_LOOM}/theme`
  const save = (name: string) => call('PUT', path, { token, body: { theme: { name } } })

  // The connection is lost before the work is done. The `*` stands for the store ID, and the fault
  // is used up by one matching request.
  service.misbehave({ act: 'drop', method: 'PUT', path: '/api/stores/*/theme' })
  await expect(save('lost')).rejects.toThrow()
  expect((await call('GET', path, { token })).theme.name).toBeUndefined()

  // Here the save is carried out and only its answer is lost. The caller sees the same failure as
  // before, and only the next read tells the two cases apart.
  service.misbehave({ act: 'drop-answer', method: 'PUT' })
  await expect(save('kept')).rejects.toThrow()
  expect((await call('GET', path, { token })).theme).toEqual({ name: 'kept' })

  for (const act of ['half-answer', 'text'] as const) {
    // With `afterWork` the save takes effect before the answer is spoiled, so the status is still
    // 200 and the new name is stored.
    service.misbehave({ act, method: 'PUT', afterWork: true })
    expect(await save(act)).toEqual({ status: 200, notJson: true })
    expect((await call('GET', path, { token })).theme).toEqual({ name: act })
  }

  // Without a method or path the fault applies to any request, here to the next GET and the PUT
  // after it.
  service.misbehave({ act: 'html', times: 2 })
  expect(await call('GET', path, { token })).toEqual({ status: 200, notJson: true })
  // Added while one `html` fault is still left. Faults are used in the order in which they were
  // added, so the first save gets the page and the second one gets 413.
  service.misbehave({ act: 'status', status: 413 })
  expect((await save('large')).notJson).toBe(true)
  expect((await save('large')).status).toBe(413)
  // Spoiled and lost requests are recorded too: `lost`, `kept`, `half-answer`, `text` and twice
  // `large` make six.
  expect(service.requests({ method: 'PUT', path: '/api/stores/*/theme' })).toHaveLength(6)
})

test('a collaborator sees the store with the granted role until they are removed', async () => {
  const { accessToken: token } = await signIn()
  // Both sessions stay open side by side, so each change by the first account can be checked
  // through the eyes of the second.
  const { accessToken: collaboratorToken } = await signIn(DEMO_ACCOUNTS[1]?.id)
  const people = `/stores/${FERN_AND_LOOM}/collaborators`
  const roles = async () =>
    (await call('GET', '/stores', { token: collaboratorToken })).stores.map(({ role }: { role: string }) => role)
  await call('POST', people, { token, body: { email: 'Theo@example.com', accessLevel: 'BUILDER' } })
  // The access level `BUILDER` is reported to the collaborator as the role `EDITOR`. The
  // invitation counts at once, without being accepted.
  expect(await roles()).toEqual(['EDITOR'])
  // The newest collaborator is the last in the list.
  const { id } = (await call('GET', people, { token })).collaborators.at(-1)
  await call('PATCH', `${people}/${id}`, { token, body: { accessLevel: 'VIEWER' } })
  // The collaborator's token is still the one from before the change, so the role is not fixed at
  // sign-in.
  expect(await roles()).toEqual(['VIEWER'])
  await call('DELETE', `${people}/${id}`, { token })
  expect(await roles()).toEqual([])
  const own = { email: 'maya@fernandloom.example', accessLevel: 'VIEWER' }
  expect(await call('POST', people, { token, body: own })).toMatchObject({ status: 409 })
})

test('a new store gets its name from its URL, and has no history and no media', async () => {
  const { accessToken: token } = await signIn()
  const { store } = await call('POST', '/stores', { token, body: { storeUrl: 'https://www.reed-and-clay.example' } })
  expect(store).toMatchObject({ storeName: 'Reed and Clay', status: 'PENDING' })
  const { theme } = await call('GET', `/stores/${store.id}/theme`, { token })
  expect(theme.screens.home.header).toMatchObject({ title: 'Reed and Clay', showLogo: false })
  expect(await call('GET', `/stores/${store.id}/theme/changelog`, { token })).toMatchObject({ entries: [] })
  // Sent without a token: the preview is open to anyone who has the store ID.
  const { logoUrl } = (await call('GET', `/preview/${store.id}`)).store
  // Loads the logo from its own address and from the one where everything from the first `~` on is
  // replaced with `.png`. Two different contents are expected, so the set must have size 2.
  const logos = await Promise.all(
    [logoUrl, logoUrl.replace(/~.+/, '.png')].map(async (url) => (await fetch(url)).text()),
  )
  expect(new Set(logos).size).toBe(2)
  expect(await call('GET', `/stores/${store.id}/media`, { token })).toMatchObject({ media: [] })
  // URL parsing turns such a host into an ASCII form that starts with `xn--`, so the umlauts have
  // to be restored in both the name and the address.
  const expectedStore = { storeName: 'Müller Möbel', storeUrl: 'https://müller-möbel.example' }
  const body = { storeUrl: expectedStore.storeUrl }
  expect(await call('POST', '/stores', { token, body })).toMatchObject({ store: expectedStore })
})

test('an app setting that returns to its released value is no longer a pending change', async () => {
  const { accessToken: token } = await signIn()
  const { data: apps } = await call('GET', '/apps', { token })
  const path = `/apps/${apps[0].id}`
  const countPendingChanges = async () =>
    (await call('GET', `${path}/ota-updates/preview-changes`, { token })).data.otaChanges
  // The demo's app may already have pending changes, so only the difference from this count is
  // checked.
  const initialCount = await countPendingChanges()
  const addedCounts = []
  // The released value is `false`: switching on adds one change, switching back removes it, and
  // switching on again adds one, not two. The count compares values and does not add up edits.
  for (const fullScreenSplashEnabled of [true, false, true]) {
    clock += 1000
    await call('PATCH', path, { token, body: { fullScreenSplashEnabled } })
    addedCounts.push((await countPendingChanges()) - initialCount)
  }
  expect(addedCounts).toEqual([1, 0, 1])
})

test('a new app name stays pending until each released platform has a new build', async () => {
  const { accessToken: token } = await signIn()
  const [{ id: appId }] = (await call('GET', '/apps', { token })).data
  clock += 1000
  await call('PATCH', `/apps/${appId}`, { token, body: { appName: 'Fern' } })
  const getPendingNames = async () => {
    const { data } = await call('GET', `/apps/${appId}/ota-updates/preview-changes`, { token })
    return data.buildOnlyChanges
  }
  // Read before any build, after the Android build and after the iOS build. In between, the line
  // narrows to the platform that still lacks the name.
  const pendingNames = [await getPendingNames()]
  for (const platform of ['ANDROID', 'IOS']) {
    clock += 1000
    await call('POST', '/builds/trigger', { token, body: { appId, platform, autoSubmit: false } })
    // Ten minutes are enough for the build to finish; the name counts as delivered without a
    // submission.
    clock += 10 * 60_000
    pendingNames.push(await getPendingNames())
  }
  expect(pendingNames).toEqual([['App name'], ['Apple: App name'], []])
})

test('lists the changes to a design, and reverts them by history entry, by snapshot or one by one', async () => {
  const { accessToken: token } = await signIn()
  const path = `/stores/${FERN_AND_LOOM}`
  const { theme } = await call('GET', `${path}/theme`, { token })
  const [first, second, ...others] = theme.screens.home.blocks
  // Taken before the first change, so that restoring it later must give exactly `theme`.
  const { snapshot } = await call('POST', `${path}/snapshots`, { token, body: { kind: 'auto-ai' } })

  // A deep copy, because `theme`, `first` and `second` are compared with later answers and must
  // keep their values.
  const changed = structuredClone(theme)
  changed.theme.colors.primary = '#112233'
  // Swaps the first two sections and leaves out the third, which is `others[0]`. With the colour,
  // this makes three changes in one save.
  changed.screens.home.blocks = [second, first, ...others.slice(1)]
  await call('PUT', `${path}/theme`, { token, body: { theme: changed } })
  const { entries } = await call('GET', `${path}/theme/changelog`, { token })
  expect(entries[0].changes.map((change: { description: string }) => change.description)).toEqual([
    'Buttons and links: dark blue',
    'Moved: Banner Carousel ↔ “Free delivery from €60”',
    'Section removed: “Shop by corner”',
  ])

  // Takes back all three changes of the entry together. The revert is itself recorded as the
  // newest entry, named after the first of those changes.
  await call('POST', `${path}/theme/revert`, { token, body: { entryId: entries[0].id } })
  expect((await call('GET', `${path}/theme`, { token })).theme).toEqual(theme)
  const [latest] = (await call('GET', `${path}/theme/changelog`, { token })).entries
  expect(latest.changes).toEqual([{ field: 'theme', description: 'Reverted to before “Buttons and links: dark blue”' }])
  await call('PUT', `${path}/theme`, { token, body: { theme: changed } })
  await call('POST', `${path}/snapshots/${snapshot.id}/restore`, { token, body: {} })
  expect((await call('GET', `${path}/theme`, { token })).theme).toEqual(theme)

  // The same changes are made a third time, now to take back just one of them through the app's
  // pending changes.
  await call('PUT', `${path}/theme`, { token, body: { theme: changed } })
  const { data: apps } = await call('GET', '/apps', { token })
  const updates = `/apps/${apps[0].id}/ota-updates`
  const { data: pending } = await call('GET', `${updates}/preview-changes`, { token })
  const pendingChanges = pending.categories.flatMap(
    (category: { changes: { revert: { scope: string } }[] }) => category.changes,
  )
  // Each pending change carries the data for its own revert, which is sent back as it was
  // received.
  const revert = pendingChanges.find(
    (change: { revert: { scope: string } }) => change.revert.scope === 'block-order',
  )?.revert
  await call('POST', `${updates}/revert-change`, { token, body: { revert } })
  const { theme: reverted } = await call('GET', `${path}/theme`, { token })
  // Only the order is back. The colour from the same save has to stay, which shows that the other
  // changes were left alone.
  expect(reverted.screens.home.blocks.slice(0, 2)).toEqual([first, second])
  expect(reverted.theme.colors.primary).toBe('#112233')
})

test('the history names the setting that changed in a section, and the changes that an undo reverted', async () => {
  const { accessToken: token } = await signIn()
  const path = `/stores/${FERN_AND_LOOM}/theme`
  const { theme } = await call('GET', path, { token })
  // Starts from the original theme each time, so a change that should last has to be repeated in
  // the next call. The merge is shallow: `data` is replaced as a whole and therefore has to be
  // passed complete.
  const withBanner = (change: object) => {
    const changed = structuredClone(theme)
    Object.assign(changed.screens.home.blocks[1], change)
    return changed
  }
  const [, { data }] = theme.screens.home.blocks
  const hidden = withBanner({ visible: false })
  for (const next of [
    hidden,
    theme,
    hidden,
    withBanner({ visible: false, data: { ...data, autoPlay: !data.autoPlay } }),
    // An undo of both changes at once.
    theme,
    { ...theme, screens: { home: { blocks: [...theme.screens.home.blocks, { id: 'own', type: 'LayoutBlock' }] } } },
  ]) {
    // Each save becomes an entry of its own although the clock stands still; no `auto-ai` snapshot
    // was taken before them.
    await call('PUT', path, { token, body: { theme: next } })
  }
  const { entries } = await call('GET', `${path}/changelog`, { token })
  const lines = entries.map(({ changes }: { changes: { description: string }[] }) =>
    changes.map(({ description }) => description),
  )
  const hiddenLine = 'Banner Carousel: hidden'
  const autoPlayLine = 'Banner Carousel › Auto play: on'
  // Entries come newest first. Index 0 is the sixth save, so 1 to 5 reversed are the first five in
  // the order in which they were made. Undoing two changes at once lists the later one first.
  expect(lines.slice(1, 6).reverse()).toEqual([
    [hiddenLine],
    [`Undone · ${hiddenLine}`],
    [hiddenLine],
    [autoPlayLine],
    [`Undone · ${autoPlayLine}`, `Undone · ${hiddenLine}`],
  ])
  // This save also leaves out everything on the home screen but its sections, so the entry may
  // hold further lines.
  expect(lines[0]).toContain('New section: Custom section')
})

test('groups the assistant’s saves for one request into one history entry, and reverts them together', async () => {
  const { accessToken: token } = await signIn()
  const path = `/stores/${FERN_AND_LOOM}`
  const { theme } = await call('GET', `${path}/theme`, { token })
  // Builds on the original colours, not on the last save, so each call repeats the colours that
  // should stay.
  const save = async (colors: object) => {
    const changed = { ...theme, theme: { ...theme.theme, colors: { ...theme.theme.colors, ...colors } } }
    await call('PUT', `${path}/theme`, { token, body: { theme: changed } })
    clock += 2_000
  }
  const getHistory = async () => (await call('GET', `${path}/theme/changelog`, { token })).entries
  const initialCount = (await getHistory()).length
  // Marks the start of a request to the assistant. The saves at 0 and 2 seconds after it form one
  // entry; the one at 14 seconds gets its own.
  await call('POST', `${path}/snapshots`, { token, body: { kind: 'auto-ai' } })
  await save({ primary: '#112233' })
  await save({ primary: '#112233', text: '#000000' })
  clock += 10_000
  // A later change by the merchant, not by the assistant.
  await save({ primary: '#112233', text: '#000000', accent: '#c9552a' })
  const entries = await getHistory()
  const lines = entries.map(({ changes }: { changes: { description: string }[] }) =>
    changes.map((one) => one.description),
  )
  // The difference in length is the number of new entries. A failed grouping would make it three
  // and break the comparison.
  expect(lines.slice(0, lines.length - initialCount)).toEqual([
    ['Accent colour: orange'],
    ['Buttons and links: dark blue', 'Text: black'],
  ])
  // Reverts the older, grouped entry. The later accent colour goes too, because the design returns
  // to its state before that entry.
  await call('POST', `${path}/theme/revert`, { token, body: { entryId: entries[1].id } })
  expect((await call('GET', `${path}/theme`, { token })).theme).toEqual(theme)
})

test('a build finishes after some time, is submitted automatically, and appears in the notifications', async () => {
  const { accessToken: token } = await signIn()
  const { data: apps } = await call('GET', '/apps', { token })
  const appId = apps[0].id
  const since = new Date(clock).toISOString()
  const trigger = () => call('POST', '/builds/trigger', { token, body: { appId, platform: 'IOS', autoSubmit: true } })
  const { data } = await trigger()
  // The first build is still running, so a second one for the same app and platform is refused.
  expect((await trigger()).code).toBe('BUILD_IN_PROGRESS')

  const statuses = []
  // The steps add up to 1, 11, 61 and 111 seconds after the trigger, one moment in each phase of
  // the build.
  for (const seconds of [1, 10, 50, 50]) {
    clock += seconds * 1000
    statuses.push((await call('GET', `/builds/${data.builds[0].id}`, { token })).data.status)
  }
  expect(statuses).toEqual(['QUEUED', 'PENDING', 'BUILDING', 'SUCCESS'])

  // Has to be set before the design is pushed, since it applies to the next update.
  service.failNext('update', 'Expo did not answer.')
  await call('POST', `/apps/${appId}/ota-updates/push-design`, { token, body: {} })
  clock += 60_000
  const { data: poll } = await call('GET', `/notifications/poll?since=${encodeURIComponent(since)}`, { token })
  // The build finished first and stands last.
  expect(poll.notifications.map((entry: { type: string }) => entry.type)).toEqual([
    'SUBMISSION_SUCCESS',
    'OTA_FAILED',
    'BUILD_SUCCESS',
  ])
  expect(poll.unreadCount).toBe(3)
})

test('accepts the code of the test login until the test login is turned off', async () => {
  const { accessToken: token } = await signIn()
  const path = `/stores/${FERN_AND_LOOM}/otp-bypass`
  const email = 'ada@example.com'
  const saved = await call('PUT', path, { token, body: { enabled: true, email } })
  const { otp: code } = saved.data.config
  const accepts = async (body: object) => (await call('POST', `/preview/${FERN_AND_LOOM}/test-login`, { body })).isRight
  // The code works only together with the address for which it was saved.
  expect([await accepts({ email, code }), await accepts({ email: 'bo@example.com', code })]).toEqual([true, false])
  await call('PUT', path, { token, body: { enabled: false } })
  // The former pair no longer works, and blank input must not count as a match while the test
  // login is off.
  expect([await accepts({ email, code }), await accepts({ email: '', code: '' })]).toEqual([false, false])
})

test('shows shoppers the maintenance message while maintenance mode is on', async () => {
  const { accessToken: token } = await signIn()
  const storePath = `/preview/${FERN_AND_LOOM}`
  // Read without a token, as a shopper would. The field is null while the mode is off, and an
  // object with the message while it is on.
  expect((await call('GET', storePath)).store.maintenance).toBeNull()
  await call('PATCH', `/stores/${FERN_AND_LOOM}/maintenance`, {
    token,
    body: { enabled: true, message: 'Back at noon' },
  })
  expect((await call('GET', storePath)).store.maintenance).toEqual({ message: 'Back at noon' })
})
