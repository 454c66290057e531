import { mkdtempSync, readFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { findBrowser } from '../src/shell/browser'
import { createHiddenPageManager } from '../src/shell/hidden-pages'
import { type Application, startApplication } from './support/application'
import { eventually } from './support/eventually'

let app: Application

beforeAll(async () => {
  app = await startApplication()
  await app.signIn()
})
afterAll(() => app.end())

async function sendRequest(request: string, expectedReply: string) {
  await app.ask(request)
  await app.sees(expectedReply)
}

test('a video banner plays in the preview and loops seamlessly', async () => {
  await sendRequest('Make a video banner', 'plays at the top of your home page')
  await eventually(async () => {
    const getPlaybackState = `(({ src, videoWidth, videoHeight, paused, loop }) => [src, videoWidth, videoHeight, paused, loop])`
    expect(await app.runInPhone(`${getPlaybackState}(document.querySelector('video'))`)).toEqual([
      expect.stringMatching(/\.mp4$/),
      1080,
      540,
      false,
      true,
    ])
  })
  // Retry, because a seek may finish before its frame can be drawn.
  await eventually(async () => {
    const changes = await app.runInPhone(`(async () => {
      const video = Object.assign(document.createElement('video'), { crossOrigin: 'anonymous', muted: true })
      const canvas = new OffscreenCanvas(216, 108)
      const context = canvas.getContext('2d', { willReadFrequently: true })
      const frameAt = (time) => new Promise((resolve) => {
        video.onseeked = () => {
          context.drawImage(video, 0, 0, 216, 108)
          // Leave out the progress bar along the bottom.
          resolve(context.getImageData(0, 0, 216, 104).data)
        }
        video.currentTime = time
      })
      video.src = document.querySelector('video').src
      await new Promise((resolve) => Object.assign(video, { oncanplaythrough: resolve }))
      const [middle, last, first] = [await frameAt(3), await frameAt(video.duration - 0.01), await frameAt(0)]
      const getChange = (a, b) => a.reduce((sum, value, index) => sum + Math.abs(value - b[index]), 0) / a.length
      return [getChange(last, first), getChange(middle, first)]
    })()`)
    const [loopChange = Number.NaN, middleChange = Number.NaN] = changes as number[]
    expect(loopChange).toBeLessThan(2)
    expect(middleChange).toBeGreaterThan(8)
  })
})

test('adds a poster to the home page, and also to the Media library once the merchant agrees', async () => {
  await sendRequest('Make a poster that says "Back in May"', 'opens your home page, with photos of your own products')
  await eventually(async () => {
    const sizes = await app.runInPhone(
      '[...document.images].map(({ src, naturalWidth }) => [new URL(src).pathname, naturalWidth])',
    )
    expect(sizes).toContainEqual([expect.stringMatching(/^\/files\/.*\.png$/), 1080])
  })
  await sendRequest('yes', 'The poster is in your Media library')
  for (let count = 0; count < 2; count += 1) await sendRequest('Build a category showcase', 'as pictures to tap')
})

test('the recipe that makes the white background of a logo transparent adds no black around the logo', async () => {
  const logo = `data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 4 1'><path d='M0 0h4v1H0z'/></svg>`
  const getAlpha = await renderRecipe(/<svg.*feColorMatrix.*/, logo)
  expect([0, 50, 99].map((row) => getAlpha(row, 0))).toEqual([0, 255, 0])
})

test('the glow of the flame in the recipe for a diya isn’t cut off', async () => {
  const getAlpha = await renderRecipe(/<svg.*feGaussianBlur.*/)
  const flameRow = Array.from({ length: 100 }, (_, column) => getAlpha(40, column))
  expect(flameRow.find((alpha) => alpha > 0)).toBeLessThan(20)
})

/** Renders a recipe of the poster-design skill at 100 × 100 pixels, and returns a function that reads a pixel's alpha. */
async function renderRecipe(pattern: RegExp, photo = '') {
  const skill = readFileSync('resources/expo-skills/skills/poster-design/SKILL.md', 'utf8')
  const [recipe = ''] = pattern.exec(skill) ?? []
  const data = `<!doctype html><body style="margin: 0; height: 100px">${recipe.replace('{{photo1}}', photo)}`
  const pages = createHiddenPageManager(findBrowser(), mkdtempSync(join(tmpdir(), 'artwork-')))
  const source = { files: { 'index.html': { type: 'text/html', data } } }
  const page = await pages.open({ width: 100, height: 100, transparent: true, source })
  const pixels = await sharp(await page.capture())
    .ensureAlpha()
    .raw()
    .toBuffer()
  await pages.close()
  return (row: number, column: number) => pixels[(row * 100 + column) * 4 + 3] ?? Number.NaN
}
