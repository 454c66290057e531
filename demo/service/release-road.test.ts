import { afterAll, expect, test } from 'vitest'
import { filterRecords, type JsonRecord, recordOrEmpty, unwrapData } from '#shared/records'
import { FERN_AND_LOOM } from './stores'
import { startSignedInService } from './testing'

let clock = Date.parse('2026-05-04T10:00:00Z')
const service = await startSignedInService({ now: () => clock })
const { windowCall } = await import('../../src/main/service/window-call')
const { call } = await import('../../src/main/service/client')
afterAll(() => service.end())

/** Calls the service as a page of the window does. Returns the data, or the code and the message of the error. */
async function request(method: string, path: string, body?: JsonRecord): Promise<JsonRecord> {
  const response = await windowCall(method, path, body)
  return response.ok
    ? recordOrEmpty(unwrapData(response.value))
    : { errorCode: response.code, errorMessage: response.error }
}

/** Submits a form of a web page, and returns the path that it redirects to. */
async function submitForm(path: string, fields: Record<string, string> = {}): Promise<string> {
  const response = await fetch(service.url + path, {
    method: 'POST',
    body: new URLSearchParams(fields),
    redirect: 'manual',
  })
  expect(response.status, await response.text()).toBe(303)
  return response.headers.get('location') ?? ''
}

const advanceSeconds = (seconds: number) => {
  clock += seconds * 1000
}

test('a new store gets its app into both app stores, despite a failed build, a rejected key and rejected submissions', async () => {
  const { store } = recordOrEmpty(await call('POST', '/stores', { storeUrl: 'https://reed-and-clay.example' })) as {
    store: JsonRecord
  }
  const settingsPage = await submitForm('/dashboard/apps', { storeId: String(store.id) })
  const appId = settingsPage.split('/').at(-1) ?? ''
  const appPath = `/apps/${appId}`
  const getReadinessIssues = async () => (await request('GET', `${appPath}/build-readiness`)).issuesCodes
  expect(await getReadinessIssues()).toEqual([
    'STORE_NOT_CONNECTED',
    'APP_NAME_REQUIRED',
    'APP_ICON_REQUIRED',
    'ANDROID_PACKAGE_NAME_REQUIRED',
    'IOS_BUNDLE_IDENTIFIER_REQUIRED',
    'EXPO_ACCOUNT_NOT_CONNECTED',
  ])

  await fetch(`${service.url}/connect/${store.id}`, { method: 'POST' })
  await call('PATCH', appPath, { appName: 'Reed and Clay' })
  await call('POST', '/uploads/confirm', { appId, assetType: 'appIcon', url: `${service.url}/icon.png` })
  await submitForm(`${settingsPage}/identifiers`, { android: 'example.reedandclay', iphone: 'example.reedandclay' })
  const expo = { expoAccountName: 'maya', expoProjectSlug: 'reed-and-clay', expoAccessToken: 'secret' }
  await request('POST', `/stores/${store.id}/expo-connect`, expo)
  expect(await getReadinessIssues()).toEqual([])

  const build = (platform: string) => request('POST', '/builds/trigger', { appId, platform, autoSubmit: false })
  expect(await build('IOS')).toMatchObject({ errorCode: 'IOS_CREDENTIALS_MISSING' })
  const key = { ascIssuerId: 'x', ascApiKeyP8: '-----BEGIN PRIVATE KEY-----' }
  const saveKey = (ascApiKeyId: string) => request('PUT', `${appPath}/asc-credentials`, { ...key, ascApiKeyId })
  expect(await saveKey('REVOKED001')).toMatchObject({ verified: false, error: expect.stringContaining('revoked') })
  expect(await request('GET', `${appPath}/appstore-status`)).toMatchObject({ configured: false, hasKey: false })
  expect(await saveKey('GOODKEY123')).toMatchObject({ verified: true, appRecordError: expect.any(String) })
  await submitForm('/app-store-connect/apps', { bundleId: 'example.reedandclay', name: 'Reed and Clay' })
  await request('POST', `${appPath}/ios-credentials/generate`)
  advanceSeconds(30)
  expect(await request('GET', `${appPath}/ios-credentials`)).toMatchObject({ provisioningProfile: { present: true } })
  await request('POST', `${appPath}/push-key/generate`)

  await submitForm('/demo/next/failure', { kind: 'build' })
  await build('ANDROID')
  advanceSeconds(120)
  expect(filterRecords((await request('GET', appPath)).builds)).toMatchObject([
    { status: 'FAILED', errorMessage: expect.any(String) },
  ])
  expect(filterRecords((await build('ALL')).builds)).toHaveLength(2)
  advanceSeconds(120)

  const builds = filterRecords((await request('GET', appPath)).builds)
  const submit = (platform: string) => {
    const buildId = builds.find((one) => one.platform === platform && one.status === 'SUCCESS')?.id
    return request('POST', '/submissions/trigger', { buildId, platform, trackName: 'production' })
  }
  const getSubmissionStatuses = async () =>
    filterRecords(unwrapData(await call('GET', `/submissions/app/${appId}`))).map(({ status }) => status)
  expect(await submit('ANDROID')).toMatchObject({ errorCode: 'PLAY_NOT_CONNECTED' })
  const account = 'maya.lindqvist@example.com'
  await fetch(`${service.url}/play-connect/${appId}`, { method: 'POST', body: new URLSearchParams({ account }) })
  expect(filterRecords((await request('GET', `${appPath}/play-journey`)).steps)[0]).toMatchObject({ account })
  await submit('IOS')
  expect(await submit('IOS')).toMatchObject({ errorCode: 'SUBMISSION_IN_PROGRESS' })
  advanceSeconds(40)
  await submit('ANDROID')
  advanceSeconds(40)
  // The Android submission failed because Google did not know the app yet.
  expect(await getSubmissionStatuses()).toEqual(['FAILED', 'SUBMITTED'])
  await submitForm('/play-console/apps', { id: appId })
  await submit('ANDROID')
  advanceSeconds(40)

  const reject = async (path: string, refusal: string) => {
    const page = await (await fetch(service.url + path)).text()
    await submitForm(`${path}/review`, { id: /name="id" value="([^"]+)"/.exec(page)?.[1] ?? '', refusal })
  }
  const { appleId } = await request('GET', `${appPath}/appstore-status`)
  await reject(`/app-store-connect/apps/${appleId}`, 'An empty page.')
  await reject(`/play-console/apps/${appId}`, 'Data safety.')
  expect(await getSubmissionStatuses()).toEqual(['REJECTED', 'FAILED', 'REJECTED'])
  expect(await request('GET', `${appPath}/appstore-status`)).toMatchObject({ versions: [{ state: 'REJECTED' }] })
  expect(await request('GET', `${appPath}/play-journey`)).toMatchObject({ summary: { firstReleaseDone: false } })

  await submit('IOS')
  advanceSeconds(40)
  await submit('ANDROID')
  advanceSeconds(400)
  expect((await getSubmissionStatuses()).slice(0, 2)).toEqual(['APPROVED', 'APPROVED'])
  expect(await request('GET', `${appPath}/appstore-status`)).toMatchObject({
    versions: [{ state: 'READY_FOR_SALE' }],
    builds: [{ installable: true }],
  })
  expect(await request('GET', `${appPath}/play-journey`)).toMatchObject({ summary: { firstReleaseDone: true } })
  expect(filterRecords((await build('ANDROID')).builds)).toMatchObject([{ versionName: '1.0.1' }])
  expect(await request('GET', `${appPath}/ota-updates/preview-changes`)).toMatchObject({ lastPushedAt: null })

  // Submitting a released version again does not take it away from customers.
  await submit('IOS')
  advanceSeconds(40)
  expect(await request('GET', `${appPath}/appstore-status`)).toMatchObject({ versions: [{ state: 'READY_FOR_SALE' }] })
})

test('only members of the App Store Connect team can be internal testers', async () => {
  const apps = filterRecords(unwrapData(await call('GET', '/apps')))
  const app = apps.find(({ storeId }) => storeId === FERN_AND_LOOM)
  const testFlight = `/apps/${app?.id}/testflight`
  const groups = filterRecords((await request('GET', testFlight)).groups)
  const idOf = (isInternal: boolean) => groups.find((group) => group.isInternal === isInternal)?.id
  const invite = (groupId: unknown) => request('POST', `${testFlight}/testers`, { groupId, email: 'Ada@example.com' })
  expect((await invite(idOf(true))).errorCode).toBe('NOT_ON_TEAM')
  expect(await invite(idOf(false))).not.toHaveProperty('errorCode')
  await submitForm('/app-store-connect/access/users', { email: 'ada@example.com' })
  expect(await invite(idOf(true))).not.toHaveProperty('errorCode')
})
