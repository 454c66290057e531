import { createServer } from 'node:http'
import { afterAll, beforeEach, expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import { measureCpuTime } from '../../../../tests/support/cpu-time'
import { startTestServer } from '../../../../tests/support/open-server'

// A local server replaces the web. These tests only request the media commons.
let queries: URLSearchParams[] = []
let mockResponse: { status?: number; body: unknown }
const server = createServer(({ url = '' }, response) => {
  if (url.startsWith('/names/')) return response.end('["203.0.113.7"]')
  queries.push(new URL(url, 'http://web').searchParams)
  response.writeHead(mockResponse.status ?? 200).end(JSON.stringify(mockResponse.body))
})
process.env.TSL_WEB_STAND_IN_URL = await startTestServer(server)
const { searchPhotos } = await import('./photos')
afterAll(() => void server.close())
beforeEach(() => {
  queries = []
})

const LARGE = { mime: 'image/jpeg', width: 3000, height: 2000, thumbwidth: 1600, thumbheight: 1067 }

/** A file of the media commons. `metadata` changes its metadata, `info` its other fields. */
function file(title: string, metadata: Record<string, string> = {}, info: JsonRecord = {}): JsonRecord {
  const thumburl = `https://upload.test/${encodeURIComponent(title)}.jpg`
  const extmetadata = Object.fromEntries(
    Object.entries({ LicenseShortName: 'CC0', ...metadata }).map(([name, value]) => [name, { value }]),
  )
  return { title: `File:${title}.JPG`, imageinfo: [{ ...LARGE, thumburl, extmetadata, ...info }] }
}

/** Sets the search results. As in a real response, their order is only in `index`. */
function setSearchResults(...files: JsonRecord[]) {
  const pages = files.map((entry, index) => [`9${files.length - index}`, { ...entry, index: index + 1 }])
  mockResponse = { body: { query: { pages: Object.fromEntries(pages) } } }
}

test('photo search returns each photo with its size, licence and creator', async () => {
  const artist = '<a href="//x" title="User:Mira">Mira &amp; O&#039;Neil</a>'
  setSearchResults(
    file('Gold necklace', { LicenseShortName: 'CC BY-SA 4.0', Artist: artist }, { descriptionurl: 'https://c.test/1' }),
    file('Second', { ObjectName: 'Gold `ring`\n<b>close</b>', Artist: '<!-- -->' }, { thumbwidth: 0 }),
  )
  expect(await searchPhotos('gold\n`chain`')).toEqual([
    {
      url: 'https://upload.test/Gold%20necklace.jpg',
      width: 1600,
      height: 1067,
      title: 'Gold necklace',
      license: 'CC BY-SA 4.0',
      creator: "Mira & O'Neil",
      source: 'https://c.test/1',
      needsCredit: true,
    },
    expect.objectContaining({ title: 'Gold ring close', width: 3000, creator: 'Unknown', needsCredit: false }),
  ])
  expect(queries[0]?.get('gsrsearch')).toBe('gold chain filetype:bitmap')
})

test('photo search returns only large photos whose licence allows commercial use and changes', async () => {
  const allowed = ['CC0 1.0', 'PD-old', 'PD', 'Public domain', 'cc by 2.0', 'CC-BY-SA-4.0', 'CC BY-SA 3.0']
  const forbidden = ['CC BY-NC 4.0', 'CC BY-ND 2.0', 'CC BY 3.0 de', 'CC BY-NC-SA 4.0', 'GFDL', 'Copyrighted CC0', '']
  const files = [...allowed, ...forbidden].map((license) => file(`[${license}]`, { LicenseShortName: license }))
  setSearchResults(
    ...files,
    file('Small', {}, { width: 1199 }),
    file('Drawing', {}, { mime: 'image/svg+xml' }),
    file('Open', {}, { thumburl: 'http://upload.test/1.jpg' }),
    file('Enough', {}, { width: 1200 }),
    { title: 'File:Empty.jpg' },
  )
  const titles = (await searchPhotos('gold', { limit: 20 })).map(({ title }) => title)
  expect(titles).toEqual([...allowed.map((license) => `[${license}]`), 'Enough'])
})

test('photo search filters by orientation, and requests extra photos to make up for those filtered out', async () => {
  const square = { thumbwidth: 900, thumbheight: 900 }
  setSearchResults(file('Wide'), file('Square', {}, square), file('Tall', {}, { thumbwidth: 800, thumbheight: 1200 }))
  const titles = async (options: Parameters<typeof searchPhotos>[1]) =>
    (await searchPhotos('gold', options)).map(({ title }) => title)
  expect(await titles({ orientation: 'landscape' })).toEqual(['Wide', 'Square'])
  expect(await titles({ orientation: 'portrait', limit: 20 })).toEqual(['Square', 'Tall'])
  expect(await titles({ limit: 1, width: 9_000 })).toEqual(['Wide'])
  expect(queries.map((query) => [query.get('gsrlimit'), query.get('iiurlwidth')])).toEqual([
    ['32', '1600'],
    ['50', '1600'],
    ['4', '2400'],
  ])
})

test('photo search returns an empty list if the query has only one letter or nothing matches, and rejects on a server error', async () => {
  mockResponse = { body: { batchcomplete: '' } }
  expect(await searchPhotos(' <b> </b>x')).toEqual([])
  expect(queries).toEqual([])
  expect(await searchPhotos('xy')).toEqual([])
  mockResponse = { status: 503, body: '' }
  await expect(searchPhotos('gold')).rejects.toThrow('The photo library answered 503.')
})

// The metadata of an image can be anything: brackets that never end must not block the application.
test('photo search processes extremely long image metadata within two seconds', async () => {
  setSearchResults(file('Odd', { Artist: '<'.repeat(500_000) }))
  const search = async () => expect(await searchPhotos('gold')).toMatchObject([{ creator: '<'.repeat(80) }])
  expect(await measureCpuTime(search)).toBeLessThan(2_000)
})
