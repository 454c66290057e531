import { afterAll, expect, test, vi } from 'vitest'
import { type JsonRecord, recordOrEmpty, unwrapData } from '#shared/records'
import { FERN_AND_LOOM } from './stores'
import { startSignedInService } from './testing'

let clock = Date.now()
const service = await startSignedInService({ now: () => clock })
const { callService } = await import('../../src/main/service/client')
// The only browser globals that the window's rules need.
vi.stubGlobal('window', {})
vi.stubGlobal('navigator', { language: 'en' })
const { healthFrom } = await import('../../src/renderer/src/status/health-rules')
afterAll(() => service.end())

const apps = unwrapData(await callService('GET', '/apps')) as JsonRecord[]
const path = `/apps/${apps.find(({ store }) => recordOrEmpty(store).id === FERN_AND_LOOM)?.id}`
const read = async (name: string) => recordOrEmpty(unwrapData(await callService('GET', `${path}/${name}`)))

/** The ids of the problems that the window's own rules find in the service's responses. */
async function problems(): Promise<string[]> {
  const [iosCreds, ascStatus, storeCreds] = [
    await read('ios-credentials'),
    await read('appstore-status'),
    await read('store-credentials'),
  ]
  return healthFrom({ ios: true, android: true, iosCreds, ascStatus, storeCreds }, '', clock).problems.map(
    ({ id }) => id,
  )
}

const press = (page: string, fields = {}) =>
  fetch(service.url + page, { method: 'POST', body: new URLSearchParams(fields), redirect: 'manual' })
const sign = async () => {
  await callService('POST', `${path}/ios-credentials/generate`)
  clock += 30_000
}

test('every problem that the demo can simulate appears in the app’s health status', async () => {
  const keys = '/app-store-connect/access/integrations/api'
  expect(await problems()).toEqual(['signing-expiring'])
  await sign()
  expect(await problems()).toEqual(['max-certs'])
  await callService('POST', `${path}/ios-credentials/certificates/revoke`, { certificateIds: ['CERT4Q8W6E'] })
  await press('/demo/next/failure', { kind: 'signing' })
  await sign()
  expect(await problems()).toEqual(['renewal-failed'])
  await sign()
  expect(await problems()).toEqual([])

  await press('/demo/next/agreement')
  expect(await problems()).toEqual(['apple-agreement'])
  await press('/app-store-connect/business')
  await press(`${keys}/K7D2M4Q9XA/revoke`)
  expect(await problems()).toEqual(['asc-key-refused'])
  const issuer = /Nordlys Studio[\s\S]*?<code>([^<]+)/.exec(await (await fetch(service.url + keys)).text())?.[1]
  const key = { ascApiKeyId: 'N3RDLY5APP', ascIssuerId: issuer, ascApiKeyP8: 'PRIVATE KEY' }
  await callService('PUT', `${path}/asc-credentials`, key)
  expect(await problems()).toEqual(['asc-key-mismatch'])

  await callService('DELETE', `${path}/play-connect`)
  await callService('DELETE', `/stores/${FERN_AND_LOOM}/expo-disconnect`)
  expect(await problems()).toEqual(['expo', 'play'])
})
