import { afterAll, expect, test, vi } from 'vitest'
import { type JsonRecord, recordOrEmpty, unwrapData } from '#shared/records'
import { FERN_AND_LOOM } from './stores'
import { startSignedInService } from './testing'

let clock = Date.now()
const service = await startSignedInService({ now: () => clock })
const { call } = await import('../../src/main/service/client')
// The only browser globals that the window's rules need.
vi.stubGlobal('window', {})
vi.stubGlobal('navigator', { language: 'en' })
const { healthFrom } = await import('../../src/renderer/src/status/health-rules')
afterAll(() => service.end())

const apps = unwrapData(await call('GET', '/apps')) as JsonRecord[]
const appPath = `/apps/${apps.find(({ store }) => recordOrEmpty(store).id === FERN_AND_LOOM)?.id}`
const requestData = async (name: string) => recordOrEmpty(unwrapData(await call('GET', `${appPath}/${name}`)))

/** The ids of the problems that the window's own rules find in the service's responses. */
async function findProblems(): Promise<string[]> {
  const iosCreds = await requestData('ios-credentials')
  const ascStatus = await requestData('appstore-status')
  const storeCreds = await requestData('store-credentials')
  const { problems } = healthFrom({ ios: true, android: true, iosCreds, ascStatus, storeCreds }, '', clock)
  return problems.map(({ id }) => id)
}

const submitForm = (page: string, fields = {}) =>
  fetch(service.url + page, { method: 'POST', body: new URLSearchParams(fields), redirect: 'manual' })
const renewSigning = async () => {
  await call('POST', `${appPath}/ios-credentials/generate`)
  clock += 30_000
}

test('every problem that the demo can simulate appears in the app’s health status', async () => {
  const keysPage = '/app-store-connect/access/integrations/api'
  expect(await findProblems()).toEqual(['signing-expiring'])
  await renewSigning()
  expect(await findProblems()).toEqual(['max-certs'])
  await call('POST', `${appPath}/ios-credentials/certificates/revoke`, { certificateIds: ['CERT4Q8W6E'] })
  await submitForm('/demo/next/failure', { kind: 'signing' })
  await renewSigning()
  expect(await findProblems()).toEqual(['signing-failed'])
  await renewSigning()
  expect(await findProblems()).toEqual([])

  await submitForm('/demo/next/agreement')
  expect(await findProblems()).toEqual(['apple-agreement'])
  await submitForm('/app-store-connect/business')
  await submitForm(`${keysPage}/K7D2M4Q9XA/revoke`)
  expect(await findProblems()).toEqual(['asc-key-refused'])
  const issuerId = /Nordlys Studio[\s\S]*?<code>([^<]+)/.exec(await (await fetch(service.url + keysPage)).text())?.[1]
  const key = { ascApiKeyId: 'N3RDLY5APP', ascIssuerId: issuerId, ascApiKeyP8: 'PRIVATE KEY' }
  await call('PUT', `${appPath}/asc-credentials`, key)
  expect(await findProblems()).toEqual(['asc-key-mismatch'])

  await call('DELETE', `${appPath}/play-connect`)
  await call('DELETE', `/stores/${FERN_AND_LOOM}/expo-disconnect`)
  expect(await findProblems()).toEqual(['expo', 'play'])
})
