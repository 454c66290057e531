import { afterAll, expect, test } from 'vitest'
import { filterRecords, type JsonRecord, recordOrEmpty } from '#shared/records'
import { FERN_AND_LOOM, HARBOUR_ROAST, OTTERLING } from '../stores'
import { startSignedInService } from '../testing'

// These tests call the service as the application's pages do.
const service = await startSignedInService({ now: () => Date.parse('2026-05-04T10:00:00Z') })
const { windowCall } = await import('../../../src/main/service/window-call')
afterAll(() => service.end())

async function request(method: string, path: string, body?: JsonRecord): Promise<JsonRecord> {
  const response = await windowCall(method, path, body)
  return recordOrEmpty(response.ok ? response.value : response)
}
const fernPath = (path: string) => `/push-notifications/${FERN_AND_LOOM}/${path}`
const countRows = (rows: unknown, status: string) => filterRecords(rows).filter((row) => row.status === status).length

test('the push response and the recipient list show the same unreached customers', async () => {
  const { groups } = await request('GET', fernPath('groups'))
  const { id: groupId, customerCount } = recordOrEmpty(filterRecords(groups)[0])
  const push = { title: 'Hello', body: 'There', target: 'group', groupId }
  const { sent, failed, unreachable } = await request('POST', fernPath('send'), push)
  expect([sent, failed].every((count) => Number(count) > 0)).toBe(true)

  const { logs } = await request('GET', fernPath('history'))
  const log = recordOrEmpty(filterRecords(logs)[0])
  expect(log).toMatchObject({ title: 'Hello', target: 'group', source: 'dashboard', sent, failed })
  const { approximate, rows } = await request('GET', fernPath(`recipients?logId=${log.id}`))
  expect([approximate, filterRecords(rows).length]).toEqual([false, customerCount])
  const missed = countRows(rows, 'missed') + countRows(rows, 'no-app')
  expect(unreachable).toHaveLength(missed)
  expect(countRows(rows, 'reached') + missed).toBe(customerCount)

  const received = service.received(FERN_AND_LOOM)
  expect(received).toHaveLength(countRows(rows, 'reached'))
  expect(await request('GET', fernPath(`recipients?logId=${filterRecords(logs).at(-1)?.id}`))).toMatchObject({
    approximate: true,
  })
})

test('a store’s marketing statistics match the pushes in its history', async () => {
  const logs = filterRecords((await request('GET', fernPath('history'))).logs)
  const sentBy = (from: string) => logs.reduce((sum, { source, sent }) => sum + (source === from ? Number(sent) : 0), 0)
  const { totalSent } = await request('GET', fernPath('stats'))
  expect(totalSent).toBe(logs.reduce((sum, { sent }) => sum + Number(sent), 0))
  const carts = await request('GET', fernPath('abandoned-cart/stats'))
  expect(carts.remindersSent).toBe(sentBy('abandoned-cart'))
  expect(Number(carts.cartsRecovered)).toBeGreaterThan(0)
  const alerts = await request('GET', fernPath('back-in-stock/subscribers'))
  expect(recordOrEmpty(alerts.totals).notified).toBe(sentBy('back-in-stock'))
  const notifiedCount = filterRecords(alerts.products).reduce((sum, { notified }) => sum + Number(notified), 0)
  expect(notifiedCount).toBe(recordOrEmpty(alerts.totals).notified)
})

test('sends emails only through the store’s own mail server, to at most 50 customers at once', async () => {
  const mail = { subject: 'Hello', body: 'There' }
  const { customers, emailReady } = await request('GET', fernPath('audience'))
  expect(emailReady).toBe(false)
  const ids = filterRecords(customers)
    .filter(({ hasEmail }) => hasEmail)
    .map(({ id }) => id)
  expect(ids[0]).toMatch(/^gid:\/\/shopify\/Customer\/\d+$/)
  const send = (count: number) => request('POST', fernPath('email/send'), { ...mail, customerIds: ids.slice(0, count) })
  expect(await send(1)).toMatchObject({ code: 'NO_SERVER' })
  const server = { host: 'mail.example', port: 587, user: 'maya', pass: 'secret', from: 'maya@example.com' }
  const connect = (change: object) => request('POST', `/stores/${FERN_AND_LOOM}/smtp-connect`, { ...server, ...change })
  for (const invalid of [{ port: 99_999 }, { host: 'https://mail.example/' }, { host: 'mail.example:465' }]) {
    expect(await connect(invalid)).toMatchObject({ code: 'SERVER_NOT_FOUND' })
  }
  expect(await connect({ from: 'maya' })).toMatchObject({ code: 'INVALID_EMAIL' })
  await connect({})
  expect(await send(50)).toMatchObject({ sent: 50, failed: 0 })
  expect(await send(51)).toMatchObject({ code: 'TOO_MANY' })
})

test('a PUT replaces the whole discount, and resets omitted fields', async () => {
  const path = `/stores/${FERN_AND_LOOM}/app-discounts`
  const { discounts } = await request('GET', path)
  expect(filterRecords(discounts).map(({ scheduleState }) => scheduleState)).toEqual([
    'LIVE',
    'LIVE',
    'SCHEDULED',
    'PAUSED',
    'EXPIRED',
  ])
  const { id, name } = recordOrEmpty(filterRecords(discounts)[1])
  const { discount } = await request('PUT', `${path}/${id}`, { name, status: 'PAUSED' })
  expect(discount).toMatchObject({ name, scheduleState: 'PAUSED', minSubtotal: null, targetIds: [], value: 0 })
})

test('reports which marketing features a store lacks', async () => {
  const requestCarts = (storeId: string) => request('GET', `/push-notifications/${storeId}/abandoned-cart/live?limit=5`)
  expect(await requestCarts(FERN_AND_LOOM)).toMatchObject({
    notReady: false,
    summary: { openCarts: 12, currency: 'EUR' },
  })
  expect(await requestCarts(OTTERLING)).toMatchObject({ notReady: true, carts: [] })
  const requestAlerts = (storeId: string) => request('GET', `/push-notifications/${storeId}/back-in-stock/subscribers`)
  expect(await requestAlerts(HARBOUR_ROAST)).toMatchObject({ supported: false })
  const counts = filterRecords((await requestAlerts(FERN_AND_LOOM)).products).map((product) => Number(product.waiting))
  expect(counts.length).toBeGreaterThan(1)
  expect(counts).toEqual(counts.filter((count) => count > 0).sort((one, other) => other - one))
})

test('rejects a push by someone who can only view the store', async () => {
  const push = { title: 'Hello', body: 'There', target: 'all' }
  expect(await request('POST', `/push-notifications/${OTTERLING}/send`, push)).toMatchObject({ code: 'VIEW_ONLY' })
})
