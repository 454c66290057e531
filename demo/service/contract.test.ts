import sharp from 'sharp'
import { afterAll, expect, test } from 'vitest'
import type { Result } from '#shared/result'
import { FERN_AND_LOOM, HARBOUR_ROAST, OTTERLING } from './stores'
import { startSignedInService } from './testing'

// These tests call the application's own modules, so that the demo's responses stay in the format that those parse.
const service = await startSignedInService()
afterAll(() => service.end())

function unwrap<T>(result: Result<T>): T {
  if (!result.ok) throw new Error(result.error)
  return result.value
}

test('the demo service returns stores, apps and catalogues in the format that the application parses', async () => {
  expect(service.merchant).toMatchObject({ name: 'Maya Lindqvist' })
  const { addStore, connectSteps, listApps, listStores } = await import('../../src/main/stores/store-list')
  const { catalogItems } = await import('../../src/main/stores/shop-items')
  const stores = unwrap(await listStores())
  expect(stores.map(({ id, platform, role }) => [id, platform, role])).toEqual([
    [FERN_AND_LOOM, 'SHOPIFY', 'OWNER'],
    [HARBOUR_ROAST, 'WOOCOMMERCE', 'OWNER'],
    [OTTERLING, 'SHOPIFY', 'VIEWER'],
  ])
  expect(unwrap(await addStore('www.fernandloom.example'))).toMatchObject({ alreadyAdded: true, steps: [] })
  expect(unwrap(await addStore('new.example', 'New')).steps).toHaveLength(3)
  expect(await connectSteps(stores[0] as (typeof stores)[0])).toMatchObject([
    { url: expect.stringContaining('/connect/') },
  ])
  expect(unwrap(await listApps())).toHaveLength(3)

  const found = unwrap(await catalogItems(HARBOUR_ROAST, 'products', 'gooseneck'))
  expect(found).toMatchObject([{ name: 'Gooseneck kettle, cream', price: '79.00' }, { name: 'Gooseneck kettle' }])
  const picture = await fetch(found[0]?.image ?? '')
  expect((await sharp(Buffer.from(await picture.arrayBuffer())).metadata()).width).toBe(800)
  expect(unwrap(await catalogItems(FERN_AND_LOOM, 'categories')).length).toBeGreaterThan(5)
  expect(unwrap(await catalogItems(FERN_AND_LOOM, 'categories', 'light'))).toMatchObject([{ name: 'Lighting' }])
})

test('the demo service returns pictures, app details and store settings in the format that the application parses', async () => {
  const { uploadStoreImage } = await import('../../src/main/service/uploads')
  const { listMedia, registerMedia } = await import('../../src/main/stores/media-library')
  const { getAppDetails, updateAppSettings } = await import('../../src/main/stores/app-details')
  const { setCatalogCacheLength } = await import('../../src/main/stores/product-cache')
  const { listSnapshots } = await import('../../src/main/assistant/design/snapshots')

  const bytes = await sharp({ create: { width: 4, height: 4, channels: 3, background: '#fff' } })
    .png()
    .toBuffer()
  const url = await uploadStoreImage(FERN_AND_LOOM, bytes, 'image/png')
  expect(Buffer.from(await (await fetch(url)).arrayBuffer())).toEqual(bytes)
  const saved = unwrap(await registerMedia(FERN_AND_LOOM, { url, name: 'White', kind: 'logo', source: 'upload' }))
  expect(unwrap(await listMedia(FERN_AND_LOOM, { kind: 'logo' }))).toEqual([saved])
  await expect(uploadStoreImage(FERN_AND_LOOM, Buffer.alloc(5_000_000), 'image/png')).rejects.toMatchObject({
    code: 'TOO_LARGE',
  })

  unwrap(await updateAppSettings(FERN_AND_LOOM, { appName: 'Fern' }))
  expect(unwrap(await getAppDetails(FERN_AND_LOOM))).toMatchObject({ appName: 'Fern', hasBuild: true, canEdit: true })
  expect(unwrap(await setCatalogCacheLength(FERN_AND_LOOM, 'max')).ttlSeconds).toBe(2_592_000)
  expect(unwrap(await listSnapshots(FERN_AND_LOOM)).retention).toEqual({
    enabled: true,
    days: 30,
    includeManual: false,
  })
})
