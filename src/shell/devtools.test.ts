import { PassThrough } from 'node:stream'
import { expect, test } from 'vitest'
import { connectDevTools } from './devtools'

test('a DevTools response that exceeds the maximum string length doesn’t block the next response', async () => {
  const output = new PassThrough()
  const { browser } = connectDevTools(new PassThrough(), output)
  const tooLong = browser.send('Browser.getVersion')
  const next = browser.send('Browser.getVersion')
  output.write('{"id":1,"result":"')
  const megabyte = Buffer.alloc(1_000_000, 'x')
  for (let count = 0; count < 600; count += 1) output.write(megabyte)
  output.write('"}\0{"id":2,"result":{"product":"Trial"}}\0')
  expect(await Promise.race([tooLong, next])).toEqual({ product: 'Trial' })
})

test('a page crash rejects the page’s pending commands, but not later ones', async () => {
  const output = new PassThrough()
  const page = connectDevTools(new PassThrough(), output).session('page')
  const screenshot = page.send('Page.captureScreenshot')
  const navigation = new Promise((resolve) => {
    page.on('Inspector.targetCrashed', () => resolve(page.send('Page.navigate', { url: 'about:blank' })))
  })
  output.write('{"method":"Inspector.targetCrashed","sessionId":"page"}\0')
  output.write('{"id":2,"sessionId":"page","result":{"frameId":"main"}}\0')
  await expect(screenshot).rejects.toThrow('The page has crashed.')
  expect(await navigation).toEqual({ frameId: 'main' })
})
