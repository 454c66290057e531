import sharp from 'sharp'
import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import { filterRecords } from '#shared/records'
import { FERN_AND_LOOM } from '../../../../demo/service/stores'
import { startSignedInService } from '../../../../demo/service/testing'

const cutOuts = vi.hoisted(() => ({ isAvailable: false, cutOut: async (_url: string) => new Uint8Array() }))
vi.mock('../media/cut-outs', () => ({
  cutoutAvailable: () => cutOuts.isAvailable,
  cutOut: (url: string) => cutOuts.cutOut(url),
}))

const web = vi.hoisted(() => ({ missingImage: '' }))
vi.mock('../../files/remote-images', async (importOriginal) => {
  const original = await importOriginal<typeof import('../../files/remote-images')>()
  return {
    ...original,
    fetchImageForView: async (url: string) => (url === web.missingImage ? null : original.fetchImageForView(url)),
  }
})

const service = await startSignedInService()
const { connectAgent } = await import('./test-agent')
afterAll(() => service.end())
beforeEach(() => {
  cutOuts.isAvailable = false
})

test('finds icons and uploads the selected one', async () => {
  const { call } = await connectAgent({ activeStoreId: FERN_AND_LOOM })
  const hits = await call('search_icons', { query: 'truck', sets: ['tabler', 'ph'] })
  expect(hits.value).toMatchObject({
    ok: true,
    query: 'truck',
    icons: expect.arrayContaining(['ph:truck', 'tabler:truck']),
  })
  expect((await call('search_icons', { query: 'zzyzx' })).value).toMatchObject({ count: 0, icons: [] })

  const { value } = await call('use_icon', { icon: 'solar:heart-bold' })
  expect(value).toMatchObject({ color: '#111111', size: 96, credit: expect.stringContaining('480 Design') })
  const response = await fetch(String(value.url))
  expect(response.headers.get('content-type')).toBe('image/svg+xml')
  expect(await response.text()).toContain('fill="#111111"')

  expect(await call('use_icon', { icon: 'truck' })).toMatchObject({
    isError: true,
    text: expect.stringMatching(/^Could not add the icon: "truck" is not an icon id\./),
  })
})

test('search_photos returns only photos licensed for commercial use, and shows the assistant up to four of them', async () => {
  const { call } = await connectAgent({ activeStoreId: FERN_AND_LOOM })
  const search = () => call('search_photos', { query: 'diwali', orientation: 'landscape' })
  // The demo renders a photo at the first request, and a busy computer may take longer than the assistant waits.
  for (const { url } of filterRecords((await search()).value.photos)) await fetch(String(url))
  const { value } = await search()
  const photos = filterRecords(value.photos)
  expect(photos.length).toBeGreaterThan(0)
  expect(value).toMatchObject({ count: photos.length, picturesShown: Math.min(photos.length, 4) })
  expect(photos.map(({ license }) => license)).not.toContain('CC BY-NC 4.0')

  // The assistant assumes that the first image shows the first photo, so photos without an image must come last.
  const [first, ...others] = photos
  web.missingImage = String(first?.url)
  expect((await search()).value).toMatchObject({
    photos: [...others, first],
    picturesShown: Math.min(others.length, 3),
  })
})

test('compresses cut-out product photos that are too large, and lists the products that failed', async () => {
  const { call } = await connectAgent({ activeStoreId: FERN_AND_LOOM })
  const options = { topSale: 3 }
  expect((await call('cut_out_product_photos', options)).text).toBe(
    'Cutting out products needs the Mac app on macOS 14 or newer; it is not available on this computer.',
  )
  cutOuts.isAvailable = true
  expect((await call('cut_out_product_photos', { productIds: [] })).text).toBe(
    'Give categoryIds, productIds or topSale.',
  )

  const noise = { type: 'gaussian', mean: 120, sigma: 60 } as const
  const largePng = await sharp({ create: { width: 1500, height: 1500, channels: 4, background: '#0000', noise } })
    .png()
    .toBuffer()
  expect(largePng.length).toBeGreaterThan(4_800_000)
  let callCount = 0
  cutOuts.cutOut = async () => {
    callCount += 1
    if (callCount === 2) throw new Error('no product found in the picture')
    return callCount === 1 ? largePng : largePng.subarray(0, 100)
  }
  const { value } = await call('cut_out_product_photos', options)
  const images = Object.values(value.heroImages as Record<string, string>)
  expect(images).toHaveLength(2)
  expect(value.skipped).toEqual([expect.stringMatching(/^product \d+: no product found in the picture$/)])
  const picture = Buffer.from(await (await fetch(images[0] ?? '')).arrayBuffer())
  expect(await sharp(picture).metadata()).toMatchObject({ format: 'png', hasAlpha: true })
})

test('after the merchant has pressed Stop, removes no more photo backgrounds and uploads nothing', async () => {
  const stop = new AbortController()
  const { call } = await connectAgent({ activeStoreId: FERN_AND_LOOM, signal: stop.signal })
  cutOuts.isAvailable = true
  const cutOut = vi.fn(async () => {
    stop.abort()
    return new Uint8Array([1])
  })
  cutOuts.cutOut = cutOut
  expect((await call('cut_out_product_photos', { topSale: 3 })).isError).toBe(true)
  expect(cutOut).toHaveBeenCalledTimes(1)
  expect((await call('use_icon', { icon: 'ph:truck' })).isError).toBe(true)
})
