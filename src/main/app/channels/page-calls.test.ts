import { beforeEach, expect, test } from 'vitest'
import type { StoreTheme } from '#shared/theme'
import { startTestStore } from '../../assistant/design/test-store'

const store = await startTestStore()
const { forwardPageRequest } = await import('./page-calls')
const { applyManual } = await import('../../assistant/designer/manual-changes')

const APP_ID = '0b9a3f1e-1111-4222-8333-444455556666'
const colors = () => store.theme().theme?.colors

beforeEach(() => {
  store.begin({ theme: { colors: { primary: '#111111', text: '#999999' } } } as unknown as StoreTheme)
  store.overrides['GET /apps'] = { json: { data: [{ id: APP_ID, store: { id: 's1' } }] } }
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

test.each([
  ['an app whose store is cached', APP_ID],
  ['an app whose store is unknown', APP_ID.replaceAll('1', '3')],
])('a build of %s includes a design change that is still being saved', async (_, appId) => {
  await forwardPageRequest('POST', '/builds/trigger', { appId: APP_ID })
  store.overrides['GET /apps'] = { status: 500, json: {} }
  const manualChange = applyManual('s1', { kind: 'setColors', colors: { primary: '#222222' } })
  store.overrides['POST /builds/trigger'] = () => ({ json: { data: { id: colors()?.primary } } })
  expect(await forwardPageRequest('POST', '/builds/trigger', { appId })).toMatchObject({
    value: { data: { id: '#222222' } },
  })
  await manualChange
})
