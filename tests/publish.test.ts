import { afterAll, beforeAll, expect, test } from 'vitest'
import { FERN_AND_LOOM } from '../demo/service/stores'
import { type Application, startApplication } from './support/application'

// Publishes a new version of a live app in both stores, although Apple rejects its key and responses are lost.

const KEYS_PATH = '/app-store-connect/access/integrations/api'

let app: Application

beforeAll(async () => {
  app = await startApplication()
  await app.signIn()
})
afterAll(() => app.end())

/** Submits a form on one of the demo's web pages, in the role of the merchant or an app store. */
async function submitForm(path: string, fields: Record<string, string> = {}): Promise<void> {
  const response = await fetch(app.service.url + path, {
    method: 'POST',
    body: new URLSearchParams(fields),
    redirect: 'manual',
  })
  expect(response.status).toBe(303)
}
const fetchPage = async (path: string) => (await fetch(app.service.url + path)).text()

const dropFile = (hint: string, name: string, text: string) =>
  app.run(`(() => {
    const dataTransfer = new DataTransfer()
    dataTransfer.items.add(new File([${JSON.stringify(text)}], '${name}'))
    const target = [...document.querySelectorAll('span')].find(({ textContent }) => textContent === '${hint}')
    target.parentElement.dispatchEvent(new DragEvent('drop', { dataTransfer, bubbles: true, cancelable: true }))
  })()`)

const countSubmissions = () => app.service.requests({ method: 'POST', path: '/api/submissions/trigger' }).length

test('after a revoked Apple key is replaced, submits a build to each app store only once despite a lost response', async () => {
  const { value: apps } = (await app.run("tessly.api.get('/apps')")) as { value: { data: Record<string, string>[] } }
  const appId = apps.data.find(({ storeId }) => storeId === FERN_AND_LOOM)?.id
  const build = { appId, platform: 'ALL', profile: 'production', autoSubmit: false }
  expect(await app.run(`tessly.api.post('/builds/trigger', ${JSON.stringify(build)})`)).toMatchObject({ ok: true })
  app.service.hurry()

  await submitForm(`${KEYS_PATH}/K7D2M4Q9XA/revoke`)
  await app.click('Publish')
  await app.sees('Apple rejected the stored key')
  const [, issuerId = ''] = /Issuer ID <code>([^<]+)/.exec(await fetchPage(KEYS_PATH)) ?? []
  await dropFile(
    'or drop it here',
    'AuthKey_REVOKED001.p8',
    await fetchPage(`${KEYS_PATH}/REVOKED001/AuthKey_REVOKED001.p8`),
  )
  await app.type('Issuer ID', issuerId)
  await app.click('Link and verify')
  await app.sees('Apple refused this key: it was revoked.')
  await submitForm(KEYS_PATH, { name: 'New', role: 'Admin' })
  const [, keyId = ''] = /Key ID (\w{10})/.exec(await fetchPage(KEYS_PATH)) ?? []
  await app.click('Remove')
  await dropFile('or drop it here', `AuthKey_${keyId}.p8`, await fetchPage(`${KEYS_PATH}/${keyId}/AuthKey_${keyId}.p8`))
  await app.click('Link and verify')
  await app.sees('Live on the App Store')

  app.service.misbehave({ act: 'drop-answer', method: 'POST', path: '/api/submissions/trigger' })
  await app.click('Send this build')
  await app.click('Yes, send to the App Store')
  await app.losesSight('This sends')
  app.service.hurry()
  await app.sees('Sent just now')
  await app.click('Refresh')
  await app.sees('Waiting for review')
  expect(countSubmissions()).toBe(1)

  await app.click('Android')
  await app.click('Send this build')
  await app.sees('Everyone with your app gets this version')
  await app.click('Yes, send to Google Play')
  await app.losesSight('This sends')
  app.service.hurry()
  await app.sees('Sent to Production')
  const [, reviewId = ''] = /name="id" value="([^"]+)"/.exec(await fetchPage(`/play-console/apps/${appId}`)) ?? []
  await submitForm(`/play-console/apps/${appId}/review`, { id: reviewId, refusal: 'The privacy policy is missing.' })
  await app.click('App details')
  await app.click('Publish')
  await app.sees('Not sent. Last try: Rejected')
  await app.click('History')
  await app.sees('The privacy policy is missing.')
  expect(countSubmissions()).toBe(2)
})
