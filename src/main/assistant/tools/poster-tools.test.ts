import sharp from 'sharp'
import { beforeEach, expect, test } from 'vitest'
import type { JsonRecord } from '#shared/records'
import type { DesktopShell, HiddenPageOptions } from '../../../shell/desktop'
import { desktop, setDesktop } from '../../base/desktop'
import { installTestDesktop, startTestService, type TestServiceResponse } from '../../service/test-service'
import { connectAgent } from './test-agent'

const service = await startTestService()
const smallPng = await sharp({ create: { width: 9, height: 9, channels: 3, background: '#c22' } })
  .png()
  .toBuffer()

let picture: Uint8Array
let role: string
let uploadCount: number
let theme: JsonRecord
let openedPages: HiddenPageOptions[]
/** Called while a page renders. */
let onCapture: () => void

beforeEach(() => {
  installTestDesktop()
  picture = smallPng
  role = 'OWNER'
  uploadCount = 0
  theme = {}
  openedPages = []
  onCapture = () => {}
  const page = {
    capture: async () => {
      onCapture()
      return picture
    },
    close: async () => {},
  }
  const openHiddenPage = async (options: HiddenPageOptions) => {
    openedPages.push(options)
    return page
  }
  setDesktop({ ...desktop(), openHiddenPage } as unknown as DesktopShell)
  service.respond = ({ path }): TestServiceResponse => {
    if (path === '/stores') return { json: { stores: ['s1', 's2'].map((id) => ({ id, storeName: 'Fern', role })) } }
    if (path === '/uploads/banner') {
      uploadCount += 1
      return { json: { data: { publicUrl: `https://media.test/${uploadCount}.png` } } }
    }
    return path === '/stores/s1/theme' ? { json: { theme } } : { status: 404, json: {} }
  }
})

const banner = (change: JsonRecord = {}) => ({ kind: 'banner', composition: 'centered-stack', html: 'Sale', ...change })

test('warns if a new banner repeats the composition of an earlier one', async () => {
  const { call } = await connectAgent()
  const rejected = await call('create_poster', { kind: 'hero', html: 'Sale' })
  expect(rejected.text).toMatch(
    /^Say the composition of this hero \(centered-stack, .*, icon\): pick one different from the earlier banners \(none yet\)\.$/,
  )
  expect((await call('create_poster', banner())).value).toMatchObject({
    url: 'https://media.test/1.png',
    width: 1080,
    height: 540,
    composition: 'centered-stack',
    earlierCompositions: [],
  })
  for (const kind of ['icon', 'icon', 'background']) {
    const { value } = await call('create_poster', { kind, html: 'Sale' })
    expect([value.composition, value.warning]).toEqual([kind === 'icon' ? 'icon' : null, undefined])
  }
  const repeated = await call('create_poster', banner())
  expect(repeated.value).toMatchObject({ earlierCompositions: ['centered-stack'] })
  expect(repeated.value.warning).toMatch(/^This repeats the "centered-stack" composition/)
  expect((await call('create_poster', { kind: 'poster', html: 'Sale' })).text).toContain(
    '(centered-stack, centered-stack)',
  )
  const otherAgent = await connectAgent({ activeStoreId: 's2' })
  const atOnce = await Promise.all([1, 2].map(() => otherAgent.call('create_poster', banner())))
  expect(atOnce.map(({ value }) => value.earlierCompositions)).toEqual(expect.arrayContaining([[], ['centered-stack']]))
})

test('the design review doesn’t take the icons of a section for banners with the same layout', async () => {
  const { call } = await connectAgent()
  const icons = []
  for (const _ of [1, 2]) icons.push((await call('create_poster', { kind: 'icon', html: 'Sale' })).value.url)
  theme = { screens: { home: { blocks: [{ id: 'a', type: 'InfoStrip', data: { items: icons } }] } } }
  expect((await call('review_design')).text).not.toContain('Repeated layout')
})

test('shows the assistant a smaller copy of a large poster', async () => {
  const noise = { type: 'gaussian' as const, mean: 128, sigma: 60 }
  const heavy = { width: 1080, height: 1350, channels: 3, background: '#c22', noise } as const
  const large = { width: 1080, height: 2160, channels: 3, background: '#c22' } as const
  const { callForAll } = await connectAgent()
  for (const { height, ...create } of [heavy, large]) {
    picture = await sharp({ create: { height, ...create } })
      .png({ compressionLevel: 0 })
      .toBuffer()
    const [, shown] = await callForAll('create_poster', { kind: 'background', html: 'Sale', height })
    if (shown?.type !== 'image') throw new Error('There is no picture.')
    expect(shown.data.length).toBeLessThan(5 * 1024 * 1024)
    expect((await sharp(Buffer.from(shown.data, 'base64')).metadata()).height).toBeLessThanOrEqual(1568)
  }
})

const VIDEO = { photos: ['https://10.0.0.1/a.png'], headline: 'Fresh beans', bg: '#111111', text: '#ffffff' }

test.each<[string, JsonRecord, string]>([
  ['create_poster', banner({ html: '<script>' }), 'Could not make the poster: <script> is not allowed in a poster.'],
  [
    'create_poster',
    banner({ photos: ['http://127.0.0.1:1/a.png'] }),
    'Photo 1 could not be read (it must be a public https JPEG, PNG or WebP picture).',
  ],
  ['create_video_banner', { ...VIDEO, accent: 'gold' }, 'accent must be a colour like #1a1a2e.'],
  ['create_video_banner', { ...VIDEO, accent: '#ffcc00' }, 'Photo 1 could not be read'],
])('rejects %s with %j and uploads nothing: %s', async (tool, args, error) => {
  const { call } = await connectAgent()
  const { text, isError } = await call(tool, args)
  expect([text.slice(0, error.length), isError]).toEqual([error, true])
  role = 'VIEWER'
  const viewer = await connectAgent()
  expect((await viewer.call(tool, args)).text).toBe('You can only view this store, not change it.')
  expect([openedPages, uploadCount]).toEqual([[], 0])
})

test('doesn’t upload a poster if the run is stopped during rendering', async () => {
  const run = new AbortController()
  const { call } = await connectAgent({ signal: run.signal })
  onCapture = () => run.abort()
  expect((await call('create_poster', banner())).isError).toBe(true)
  expect([openedPages.length, uploadCount]).toEqual([1, 0])
})
