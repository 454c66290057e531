import { beforeEach, expect, test } from 'vitest'
import type { AppImageUploadResult } from '#shared/app-details'
import { type Result, success } from '#shared/result'
import type { StoreTheme } from '#shared/theme'
import { startTestStore } from '../../assistant/design/test-store'
import { handle, handleRequest, registerHandlers } from '../../base/requests'

const store = await startTestStore()
const { forwardPageRequest } = await import('./page-calls')
const { applyManual } = await import('../../assistant/designer/manual-changes')

const APP_ID = '0b9a3f1e-1111-4222-8333-444455556666'
const colors = () => store.theme().theme?.colors

beforeEach(() => {
  store.begin({ theme: { colors: { primary: '#111111', text: '#999999' } } } as unknown as StoreTheme)
})

test.each([
  [`/apps/${APP_ID}/ota-updates/push-design`, { message: 'Sale' }],
  [`/apps/${APP_ID}/ota-updates/revert-change`, { revert: { path: 'theme.colors.text' } }],
  ['/builds/trigger', { appId: APP_ID, platform: 'IOS' }],
])('waits for a design change that is still being saved before sending POST %s', async (path, body) => {
  const capturedColors: unknown[] = []
  store.overrides[`POST ${path}`] = () => {
    capturedColors.push(colors()?.primary)
    return { json: { data: { id: 'x' } } }
  }
  const manualChange = applyManual('s1', { kind: 'setColors', colors: { primary: '#222222' } })
  expect(await forwardPageRequest('POST', path, body)).toMatchObject({ ok: true })
  expect(capturedColors).toEqual(['#222222'])
  await manualChange
})

test('a build waits until the app’s new icon has been uploaded', async () => {
  let finishUpload = (_: Result<AppImageUploadResult>) => {}
  const upload = new Promise<Result<AppImageUploadResult>>((resolve) => {
    finishUpload = resolve
  })
  registerHandlers([handle('appDetails:setImage', [String, String, String], () => upload)] as never)
  void handleRequest({ closed: false, push() {}, offer: () => true }, 'appDetails:setImage', ['s1', 'appIcon', 'att_1'])
  store.overrides['POST /builds/trigger'] = { json: {} }
  const build = forwardPageRequest('POST', '/builds/trigger', { appId: APP_ID, platform: 'IOS' })
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(store.calls()).toEqual([])
  finishUpload(success({}))
  expect(await build).toMatchObject({ ok: true })
})

test('an update waits until an unsent change has been reverted', async () => {
  const revertPath = `/apps/${APP_ID}/ota-updates/revert-change`
  const updatePath = `/apps/${APP_ID}/ota-updates/push-design`
  let finishRevert = (_: { json: unknown }) => {}
  store.overrides[`POST ${revertPath}`] = new Promise((resolve) => {
    finishRevert = resolve
  })
  store.overrides[`POST ${updatePath}`] = { json: {} }
  const revert = forwardPageRequest('POST', revertPath, {})
  await expect.poll(store.calls).toEqual([`POST ${revertPath}`])
  const update = forwardPageRequest('POST', updatePath, {})
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(store.calls()).toEqual([`POST ${revertPath}`])
  finishRevert({ json: {} })
  await Promise.all([revert, update])
  expect(store.calls()).toEqual([`POST ${revertPath}`, `POST ${updatePath}`])
})
