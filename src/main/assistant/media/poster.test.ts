import { randomBytes } from 'node:crypto'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import type { DesktopShell, HiddenPageOptions } from '../../../shell/desktop'
import { setDesktop } from '../../base/desktop'
import { renderPoster } from './poster'

/** A PNG of random noise, which can't be compressed and so has the maximum file size. */
const noise = (width: number, height: number) =>
  sharp(randomBytes(width * height * 3), { raw: { width, height, channels: 3 } })
    .png()
    .toBuffer()

let openedPages: HiddenPageOptions[] = []
let closedCount = 0

function installFakePage(picture: Uint8Array) {
  openedPages = []
  closedCount = 0
  setDesktop({
    openHiddenPage: async (options: HiddenPageOptions) => {
      openedPages.push(options)
      return { capture: async () => picture, close: async () => closedCount++ }
    },
  } as unknown as DesktopShell)
}

test('converts a poster that is too large for the media library to JPEG, or rejects it if it is transparent', async () => {
  const tooLarge = await noise(1300, 1300)
  installFakePage(tooLarge)
  const { data, ...poster } = await renderPoster('background', '<b>Sale</b>', 1300, 1300)
  expect(poster).toEqual({ mime: 'image/jpeg', width: 1300, height: 1300 })
  expect(data.length).toBeLessThanOrEqual(4_800_000)
  expect(await sharp(data).metadata()).toMatchObject({ format: 'jpeg', width: 1300, height: 1300 })
  await expect(renderPoster('icon', '<svg></svg>')).rejects.toThrow('The transparent artwork is too detailed')
  expect(openedPages[1]).toMatchObject({ width: 512, height: 512, transparent: true, scripts: false })
  expect(closedCount).toBe(2)

  installFakePage(Buffer.concat([tooLarge, Buffer.alloc(4_800_000)]).subarray(0, 4_800_000))
  expect(await renderPoster('banner', 'Sale')).toMatchObject({ mime: 'image/png', width: 1080, height: 540 })
})

test('limits the memory and the loading time of a poster design', async () => {
  installFakePage(new Uint8Array())
  await renderPoster('banner', 'Sale')
  expect(openedPages).toMatchObject([{ maxMemoryBytes: 1_000_000_000, loadTimeoutMs: 10_000 }])
})

test('doesn’t render a rejected poster design', async () => {
  installFakePage(new Uint8Array())
  await expect(renderPoster('banner', '<script>')).rejects.toThrow('<script> is not allowed')
  expect(openedPages).toEqual([])
})

test.each([
  ['The page did not respond.', 'The poster takes too much time or memory to draw.'],
  ['The page could not be loaded: net::ERR_FAILED.', 'The page could not be loaded: net::ERR_FAILED.'],
])('if rendering a poster fails with “%s”, the reason is “%s”', async (message, reason) => {
  setDesktop({ openHiddenPage: async () => Promise.reject(new Error(message)) } as unknown as DesktopShell)
  await expect(renderPoster('banner', 'Sale')).rejects.toThrow(reason)
})

test('closes the hidden page if rendering a poster is aborted', async () => {
  installFakePage(new Uint8Array())
  const controller = new AbortController()
  const rendering = renderPoster('banner', 'Sale', undefined, undefined, { signal: controller.signal })
  controller.abort()
  await expect(rendering).rejects.toThrow()
  expect(closedCount).toBe(openedPages.length)
})
