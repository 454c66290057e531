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
