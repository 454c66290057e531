import sharp from 'sharp'
import { beforeEach, expect, test } from 'vitest'
import * as attachments from '../files/attachments'
import { installTestDesktop, startTestService, type TestServiceRequest } from '../service/test-service'

const service = await startTestService()
const { getAppDetails, removeAppImage, setAppImage, setAppImageFromFile, updateAppSettings } = await import(
  './app-details'
)

const STORES = [{ id: 1 }, { id: 2, role: 'VIEWER' }, { id: 3 }]
const APPS = [
  { id: 'x', storeId: 9 },
  { id: 'app-1', storeId: 1 },
  { id: 'app-2', store: { id: 2 } },
]

beforeEach(() => {
  installTestDesktop()
  service.calls = []
  service.respond = ({ path }: TestServiceRequest) => {
    if (path === '/stores') return { json: { stores: STORES } }
    if (path === '/apps') return { json: { data: APPS } }
    if (path.startsWith('/apps/')) return { json: { data: { appName: '  ', appIconUrl: 'https://x/1.png' } } }
    if (path === '/uploads/banner') return { json: { data: { publicUrl: 'https://x/new.png' } } }
    return path.startsWith('/builds') ? { status: 500 } : {}
  }
})

const writes = () => service.calls.filter(({ method }) => method !== 'GET')
const VIEW_ONLY = { ok: false, error: 'You can only view this store, not change it.' }

test('returns the app’s details to viewers too, and null for a store without an app', async () => {
  const viewed = await getAppDetails('2')
  expect(viewed).toMatchObject({
    value: { appId: 'app-2', appName: '', language: null, hasBuild: false, canEdit: false },
  })
  expect(viewed.ok && viewed.value?.images).toMatchObject({ appIcon: 'https://x/1.png', splashScreen: null })
  expect(await getAppDetails('1')).toMatchObject({ value: { appId: 'app-1', canEdit: true } })
  expect(await getAppDetails('3')).toEqual({ ok: true, value: null })
})

test('rejects changes to app details by a viewer, for a store without an app, or to an unknown kind of picture', async () => {
  expect(await updateAppSettings('2', { appName: 'Shop' })).toEqual(VIEW_ONLY)
  expect(await removeAppImage('2', 'appIcon')).toEqual(VIEW_ONLY)
  expect(await removeAppImage('3', 'appIcon')).toMatchObject({ error: expect.stringContaining('has no app yet') })
  expect(await removeAppImage('1', '../1')).toEqual({ ok: false, error: 'Unknown picture.' })
  expect(writes()).toEqual([])
})

test('crops an app icon to a square, uploads it and confirms the upload', async () => {
  const picture = sharp({ create: { width: 1500, height: 1000, channels: 3, background: 'red' } })
  const { id } = await attachments.save({ name: 'icon.png', data: await picture.png().toBuffer() })
  const result = await setAppImageFromFile('1', 'appIcon', id)
  expect(result).toEqual({ ok: true, value: { size: '1000×1000', cropped: true, small: 1000 } })
  const [upload, confirmation] = writes()
  expect(upload).toMatchObject({ path: '/uploads/banner', headers: { 'x-store-id': '1', 'content-type': 'image/png' } })
  expect(confirmation).toMatchObject({
    path: '/uploads/confirm',
    body: '{"appId":"app-1","assetType":"appIcon","url":"https://x/new.png"}',
  })
})

test('accepts an image URL only for splash screens, and only an https URL', async () => {
  const set = (type: string, url: string) => setAppImage('1', type, { url })
  await expect(set('appIcon', 'https://x/1.png')).rejects.toThrow('icons need an attached file')
  await expect(set('splashScreen', 'http://x/1.png')).rejects.toThrow('url must be an https address.')
  expect(writes()).toEqual([])
  expect(await set('splashScreen', 'HTTPS://x/1.png')).toEqual({})
})

test('reports a picture as set if the service set it but responded with a gateway timeout', async () => {
  const defaultRespond = service.respond
  let splashScreenUrl = 'https://x/old.png'
  service.respond = (call) => {
    if (call.path === '/apps/app-1') return { json: { data: { splashScreenUrl } } }
    if (call.path !== '/uploads/confirm') return defaultRespond(call)
    splashScreenUrl = 'https://x/new.png'
    return { status: 504, text: 'Gateway Timeout' }
  }
  expect(await setAppImage('1', 'splashScreen', { url: 'https://x/new.png' })).toEqual({})
})

test.each([
  [
    { appName: ' Shop ', primaryColor: '#AABBCC', fullScreenSplashEnabled: false, other: 1 },
    { appName: 'Shop', primaryColor: '#AABBCC', fullScreenSplashEnabled: false },
  ],
  [{ fullScreenSplashMinDurationMs: 2500.5 }, { fullScreenSplashMinDurationMs: 2501 }],
  [{ fullScreenSplashMinDurationMs: 20_000 }, { fullScreenSplashMinDurationMs: 15_000 }],
  [{ fullScreenSplashMinDurationMs: 'soon' }, { fullScreenSplashMinDurationMs: null }],
  [{ fullScreenSplashMinDurationMs: '' }, { fullScreenSplashMinDurationMs: null }],
])('normalises app settings before saving them: %j becomes %j', async (change, sent) => {
  await updateAppSettings('1', { ...change })
  expect(writes().map(({ body }) => JSON.parse(body))).toEqual([sent])
})

test.each([
  { appName: 'x'.repeat(31), fullScreenSplashEnabled: true },
  { primaryColor: '#abc', appName: 'Shop' },
  { appName: 5 },
])('saves none of the app settings if one is invalid: %j', async (change) => {
  await updateAppSettings('1', { ...change })
  expect(writes()).toEqual([])
})
