import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import sharp from 'sharp'
import { beforeEach, expect, test } from 'vitest'
import type { DesktopShell } from '../../shell/desktop'
import { desktop, setDesktop } from '../base/desktop'
import { installTestDesktop, startTestService, type TestServiceResponse } from '../service/test-service'

const service = await startTestService()
const { deleteMedia, downloadMedia, guessKind, listMedia, thumbnail, updateMedia, uploadMedia } = await import(
  './media-library'
)
const { downloads, showDownload } = await import('./media-downloads')
const attachments = await import('../files/attachments')

const picture = await sharp({ create: { width: 800, height: 400, channels: 3, background: '#3366cc' } })
  .png()
  .toBuffer()
let role: string
let responses: Record<string, TestServiceResponse>
let shownFiles: string[]
let suggestedNames: string[]
let isDialogCancelled: boolean

beforeEach(() => {
  installTestDesktop()
  role = 'OWNER'
  responses = {}
  shownFiles = []
  suggestedNames = []
  isDialogCancelled = false
  const path = join(process.env.TSL_USER_DATA ?? '', 'Blue.png')
  setDesktop({
    ...desktop(),
    saveDialog: async ({ fileName }) => {
      suggestedNames.push(fileName)
      return isDialogCancelled ? null : path
    },
    showInFolder: async (file: string) => shownFiles.push(file) > 0,
  } as DesktopShell)
  service.calls = []
  service.respond = ({ method, path, body }) => {
    const response = responses[`${method} ${path}`]
    if (response) return response
    if (path === '/stores') return { json: { stores: [{ id: role, storeName: 'Fern', role }] } }
    if (path === '/uploads/banner') return { json: { data: { publicUrl: `${service.url}/blue.png` } } }
    if (method === 'POST') return { json: { media: { id: 'new', ...JSON.parse(body) } } }
    return { json: { media: MEDIA } }
  }
})

const MEDIA = [
  { id: 'old', url: 'https://x/old.png', kind: 'sticker', createdAt: '2026-01-01T00:00:00Z' },
  { id: 'lost', name: 'Without an address' },
  { id: 'blue', url: 'https://x/blue.png', name: 'Blue', kind: 'banner', createdAt: '2026-02-01T00:00:00Z' },
]

test('lists the pictures in the media library, newest first, or none if the service has no library', async () => {
  const list = await listMedia('OWNER', { kind: 'nonsense' })
  expect(list.ok && list.value.map(({ id, kind, name }) => [id, kind, name])).toEqual([
    ['blue', 'banner', 'Blue'],
    ['old', 'other', 'Image'],
  ])
  responses['GET /stores/OWNER/media'] = { status: 404, json: {} }
  expect(await listMedia('OWNER')).toEqual({ ok: true, value: [] })
})

test('adds an uploaded picture with its dimensions and a kind guessed from its aspect ratio, and rejects other files', async () => {
  const { id } = await attachments.save({ name: 'blue.png', data: picture })
  const result = await uploadMedia('OWNER', id, '  Big\n blue ')
  expect(result).toMatchObject({
    ok: true,
    value: { name: 'Big blue', kind: 'banner', source: 'upload', width: 800, height: 400 },
  })
  const text = await attachments.save({ name: 'a.txt', data: picture })
  expect(await uploadMedia('OWNER', text.id)).toEqual({
    ok: false,
    error: 'Only pictures can go in the Media library.',
  })
})

test.each<[string, TestServiceResponse]>([
  ['a dropped connection', 'drop'],
  ['a response without the picture', { json: { success: true } }],
])(
  'after %s, checks the media library for the new picture or name, instead of repeating the request',
  async (_, response) => {
    const { id } = await attachments.save({ name: 'blue.png', data: picture })
    const added = { id: 'new', name: 'Blue sea', url: `${service.url}/blue.png`, createdAt: '2026-03-01T00:00:00Z' }
    responses['POST /stores/OWNER/media'] = response
    responses['GET /stores/OWNER/media'] = { json: { media: [...MEDIA, added] } }
    expect(await uploadMedia('OWNER', id, 'Blue sea')).toMatchObject({
      ok: true,
      value: { id: 'new', name: 'Blue sea' },
    })
    expect(service.requestsTo('/stores/OWNER/media').filter(({ method }) => method === 'POST')).toHaveLength(1)

    responses['PATCH /stores/OWNER/media/new'] = response
    expect(await updateMedia('OWNER', 'new', { name: 'Blue sea' })).toMatchObject({ ok: true, value: added })
  },
)

test('reports a connection error when the connection drops during a picture upload', async () => {
  const { id } = await attachments.save({ name: 'blue.png', data: picture })
  responses['POST /uploads/banner'] = 'drop'
  expect(await uploadMedia('OWNER', id)).toEqual({ ok: false, error: expect.stringContaining('internet connection') })
})

test('rejects invalid changes to the media library without sending them to the service', async () => {
  for (const [result, error] of [
    [updateMedia('OWNER', 'blue', { name: '  ' }), 'Give the picture a name.'],
    [updateMedia('OWNER', 'blue', { kind: 'sticker' }), 'Pick banner, poster, background, logo or other.'],
    [deleteMedia('OWNER', '../theme'), 'That picture was not found.'],
  ] as const) {
    expect(await result).toEqual({ ok: false, error })
  }
  expect(service.calls.filter(({ method }) => method !== 'GET')).toEqual([])
})

test('creates no thumbnail for a picture that the service hasn’t listed', async () => {
  expect(await thumbnail('OWNER', `${service.url}/blue.png`)).toBeNull()
  expect(await thumbnail('OWNER', 'never-listed')).toBeNull()
  expect(service.calls).toEqual([])
})

test('downloads a picture unless the response is a web page, and shows only downloaded files in the file manager', async () => {
  const url = `${service.url}/files/blue.png`
  responses['GET /stores/OWNER/media'] = { json: { media: [{ id: 'blue', url, name: 'Blue' }] } }
  responses['GET /files/blue.png'] = { text: '<html>Sign in to this wifi</html>' }
  expect(await downloadMedia('OWNER', 'blue')).toMatchObject({ ok: false })
  isDialogCancelled = true
  expect(await downloadMedia('OWNER', 'blue')).toEqual({ ok: true, value: null })
  isDialogCancelled = false
  expect([suggestedNames, downloads()]).toEqual([['Blue.png', 'Blue.png'], []])
  responses['GET /files/blue.png'] = { status: 302, location: '/files/moved.png' }
  responses['GET /files/moved.png'] = { text: picture }
  const result = await downloadMedia('OWNER', 'blue')
  expect(result).toMatchObject({ ok: true, value: { name: 'Blue', exists: true } })
  const [entry] = downloads()
  expect(entry && existsSync(entry.path) && readFileSync(entry.path).equals(picture)).toBe(true)
  expect([await showDownload(entry?.id ?? ''), await showDownload('/etc/hosts')]).toEqual([true, false])
  expect(shownFiles).toEqual([entry?.path])
  // The picture can be saved, but not the download list.
  const list = join(process.env.TSL_USER_DATA ?? '', 'media-downloads.json')
  rmSync(list)
  mkdirSync(list)
  expect(await downloadMedia('OWNER', 'blue')).toMatchObject({ ok: true, value: { exists: true } })
})

test('guesses a picture’s kind from its aspect ratio', () => {
  expect([guessKind(1600, 1000), guessKind(650, 1000), guessKind(1000, 1000), guessKind(0, 9)]).toEqual([
    'banner',
    'background',
    'other',
    'other',
  ])
})
