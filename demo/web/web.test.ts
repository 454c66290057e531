/*
 * Checks the assistant's web tools from end to end against the simulated websites. One signed-in
 * service runs for the whole file, and each test connects agents to it that act for a chosen
 * store. The expectations depend on the texts, colours and categories of the demo's data, so
 * changes there can fail these tests.
 */
import { afterAll, expect, test } from 'vitest'
import { recordOrEmpty } from '#shared/records'
import { FERN_AND_LOOM, HARBOUR_ROAST } from '../service/stores'
import { startSignedInService } from '../service/testing'

const service = await startSignedInService()
/**
 * Imported only now because a static import would be evaluated before the service has started.
 */
const { connectAgent } = await import('../../src/main/assistant/tools/test-agent')
afterAll(() => service.end())

test('the assistant reads the websites of the demo’s stores', async () => {
  const { call } = await connectAgent({ activeStoreId: FERN_AND_LOOM })
  expect((await call('inspect_website', { url: 'www.fernandloom.example' })).value).toMatchObject({
    name: 'Fern & Loom',
    themeColor: '#2f5d50',
    logo: expect.stringContaining(service.url),
    colors: expect.arrayContaining([expect.objectContaining({ hex: '#2f5d50' })]),
    categories: expect.arrayContaining([{ name: 'Ceramics', url: expect.stringContaining('/collections/ceramics') }]),
  })
  expect((await call('research_store')).value).toMatchObject({
    store: 'Fern & Loom',
    sells: { priceRange: { min: expect.any(Number) } },
    website: { name: 'Fern & Loom', sectionsOnSite: expect.arrayContaining(['Ceramics']) },
    picturesShown: 4,
  })
  const otherAgent = await connectAgent({ activeStoreId: HARBOUR_ROAST })
  // A refused address must not fail the whole call: the store is still described, and the error
  // appears under `website`.
  expect((await otherAgent.call('research_store', { siteUrl: 'http://192.168.1.1/' })).value).toMatchObject({
    store: 'Harbour Roast',
    website: { error: 'Blocked hostname: 192.168.1.1' },
  })
})

test('the assistant researches festivals and other topics on the web', async () => {
  const { call } = await connectAgent({ activeStoreId: FERN_AND_LOOM })
  // The additional word "sale" must not keep the festival from being recognised.
  const diwali = await call('research_festival', { festival: 'Diwali sale', storeKind: 'ceramics' })
  expect(diwali.value).toMatchObject({
    festival: 'Diwali',
    guide: { mode: 'dark' },
    web: { summary: expect.stringContaining('festival of lights'), errors: [] },
    picturesShown: 3,
  })
  expect(recordOrEmpty(diwali.value.guide)).not.toHaveProperty('aliases')
  // A festival without a guide is still looked up on the web.
  expect((await call('research_festival', { festival: 'Halloween' })).value).toMatchObject({
    festival: 'Halloween',
    known: false,
    guide: null,
    web: { errors: [] },
  })
  const palace = await call('research_reference', { subject: 'the Taj Mahal' })
  expect(palace.value).toMatchObject({ summary: expect.stringContaining('dome'), errors: [], picturesShown: 3 })
})
