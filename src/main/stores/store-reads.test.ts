import sharp from 'sharp'
import { beforeEach, expect, test } from 'vitest'
import { startTestStore } from '../assistant/design/test-store'

const store = await startTestStore()
const { currentBrandImages } = await import('../assistant/design/brand-images')
const { catalogItems } = await import('./shop-items')
const { createCachedStoreListLoader } = await import('./access')
const { uploadImage, uploadVideo } = await import('./design-uploads')
const attachments = await import('../files/attachments')

beforeEach(() => store.begin({}))

test('concurrent calls share one request for the list of stores, and a failed response isn’t cached', async () => {
  const loadStores = createCachedStoreListLoader(30_000)
  store.overrides['GET /stores'] = { status: 500, json: { error: 'Busy.' } }
  // The second request must not fall back on the first.
  expect(await Promise.allSettled([loadStores(), loadStores({ fresh: true })])).toMatchObject(
    Array(2).fill({ status: 'rejected' }),
  )
  store.overrides = {}
  const [first, second] = await Promise.all([loadStores(), loadStores()])
  expect(first).toMatchObject([{ id: 's1' }])
  expect(second).toBe(first)
  expect(store.calls()).toEqual(['GET /stores', 'GET /stores', 'GET /stores'])
})

test('parses products and categories from a response that is an object or an array', async () => {
  store.overrides['GET /stores/s1/wc/products?per_page=24&search=red%20shoes'] = {
    json: {
      products: [
        { id: 7, name: 'Red', images: [{ src: 'https://x/1.png' }], price: 12.5 },
        { id: 'b', title: 'Blue &amp; Sons&#8217;', image: 'https://x/2.png' },
      ],
    },
  }
  expect(await catalogItems('s1', 'products', ' red shoes ')).toEqual({
    ok: true,
    value: [
      { id: '7', name: 'Red', image: 'https://x/1.png', price: '12.5' },
      { id: 'b', name: 'Blue & Sons’', image: 'https://x/2.png', price: null },
    ],
  })
  const categories = Array.from({ length: 60 }, (_, id) => ({ id, image: { src: `https://x/${id}.png` } }))
  store.overrides['GET /stores/s1/wc/categories?per_page=50'] = { json: categories }
  const result = await catalogItems('s1', 'categories')
  expect(result.ok && result.value).toHaveLength(50)
  expect(result.ok && result.value[0]).toEqual({ id: '0', name: '', image: 'https://x/0.png' })
})

test('returns the URLs of the app’s logo and icon without duplicates, and only if they use https', async () => {
  store.design = JSON.stringify({
    screens: { home: { header: { logoUrl: 'https://x/logo.png' } }, login: { logo: 'https://x/logo.png' } },
  })
  store.overrides['GET /apps'] = {
    json: { data: [{ store: { id: 's2' } }, { storeId: 's1', appIconUrl: 'http://x/icon.png' }] },
  }
  expect(await currentBrandImages('s1')).toEqual({ logo: 'https://x/logo.png' })
  expect(await currentBrandImages('s2')).toEqual({})
})

test('uploads a picture or an MP4 video, and rejects a video that is too large or isn’t an MP4 file', async () => {
  const attachFile = async (name: string, mime: string, data: Uint8Array) =>
    (await attachments.save({ name, mime, data })).id
  const attachClip = (bytes: number, mime = 'video/mp4') => attachFile('clip', mime, new Uint8Array(bytes))
  store.overrides['POST /uploads/banner'] = { json: { data: { publicUrl: 'https://x/v.mp4' } } }
  expect(await uploadVideo('s1', await attachClip(3_500_000))).toEqual({
    ok: true,
    value: { url: 'https://x/v.mp4', bytes: 3_500_000 },
  })
  expect(await uploadVideo('s1', await attachClip(3_600_000))).toMatchObject({
    error: expect.stringContaining('That video is 3.6 MB; the limit is 3.5 MB.'),
  })
  expect(await uploadVideo('s1', await attachClip(99, 'video/quicktime'))).toMatchObject({
    error: expect.stringContaining('Choose an MP4 video'),
  })
  expect(await uploadVideo('s1', 'gone')).toMatchObject({ ok: false })
  const picture = await sharp({ create: { width: 4, height: 2, channels: 3, background: '#3366cc' } })
    .png()
    .toBuffer()
  expect(await uploadImage('s1', await attachFile('Blue.png', 'image/png', picture))).toEqual({
    ok: true,
    value: { url: 'https://x/v.mp4', width: 4, height: 2 },
  })
})
