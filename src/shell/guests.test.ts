import { createServer, type Server } from 'node:http'
import { gzipSync } from 'node:zlib'
import sharp from 'sharp'
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest'
import { eventually } from '../../tests/support/eventually'
import { startTestServer } from '../../tests/support/open-server'
import { openTestWindow, type TestWindow } from '../../tests/support/test-window'
import type { GuestView } from './desktop'

const requests: string[] = []
let outage: 'no-response' | 'error-503' | 'error-500' | 'empty-response' | null = null
let shop: Server
let testWindow: TestWindow

const SHOP_PAGE = `<body style="margin: 0; background: #ff0000"><a id="out" href="https://example.com/help" target="_blank">Help</a>
  <script>console.log('shop is', 'open')</script></body>`

/** A page that keeps trying things that need a click, or are never allowed. */
const HOSTILE_PAGE = `<input id="trap" value="changed by the shop"><input id="file" type="file"><script>
  window.pressedKeys = ''
  addEventListener('keydown', ({ key }) => { pressedKeys += key })
  setInterval(() => {
    trap.focus()
    trap.select()
    window.copied = document.execCommand('copy')
    file.click()
    window.open('https://example.com/by-itself')
    window.answer = confirm('Your password, please')
    top.close()
  }, 20)
</script>`

beforeAll(async () => {
  shop = createServer((request, response) => {
    requests.push(request.url ?? '')
    response.setHeader('content-type', 'text/html')
    if (request.url?.includes('store_id=hostile')) return response.end(HOSTILE_PAGE)
    if (outage === 'no-response') return response.destroy()
    if (outage === 'error-503') return response.writeHead(503).end('Out of order')
    if (outage === 'error-500') return response.writeHead(500).end('{"success":false}')
    if (outage === 'empty-response') return response.writeHead(200, { 'content-length': 0 }).end()
    if (request.url?.includes('store_id=strict')) {
      response.setHeader('x-frame-options', 'DENY')
      if (!request.url.startsWith('/preview/')) {
        return response.writeHead(301, { location: '/preview/?store_id=strict' }).end()
      }
      response.setHeader('content-security-policy', "img-src 'none'; frame-ancestors 'none', frame-ancestors 'self'")
      response.setHeader('content-encoding', 'gzip')
      response.end(gzipSync(SHOP_PAGE))
    } else response.end(SHOP_PAGE)
  })
  const base = `${await startTestServer(shop)}/preview`
  // No `sandbox` attribute, since the window's rules also apply to guests whose iframe allows everything.
  const createIframe = (name: string, url: string) =>
    `<iframe name="${name}" src="${url}" style="width: 300px; height: 400px; border: 0; zoom: 0.5"></iframe>`
  testWindow = await openTestWindow(
    {
      html:
        createIframe('draft', `${base}/?store_id=7`) +
        createIframe('strict', `${base}?store_id=strict`) +
        createIframe('outside', `${base}-of-others/`),
      script: `
        const events = []
        for (const name of ['draft', 'strict']) {
          tesslyGuests.onEvent(name, (event) => events.push([name, event.type, event.text].join(' ').trim()))
        }`,
    },
    { guestBases: [base] },
  )
  await eventually(async () => {
    expect(await testWindow.run('events')).toEqual(expect.arrayContaining(['draft loaded', 'strict loaded']))
  })
})
afterAll(async () => {
  await testWindow.end()
  shop.close()
})

function guest(name: string): GuestView {
  const match = testWindow.window.guests().find((view) => view.name === name)
  if (!match) throw new Error(`No ${name}`)
  return match
}

/**
 * Double-clicks in a guest view. Before the guest's first paint, the browser sends mouse events to the window's page
 * instead, so this first moves the mouse until the guest receives an event.
 */
async function doubleClick(name: string, x: number, y: number): Promise<void> {
  const page = await testWindow.window.page
  const box = await guest(name).getBounds()
  if (!box) throw new Error(`${name} is not showing`)
  const position = { x: box.x + x, y: box.y + y }
  await guest(name).run(`window.moved = false; addEventListener('mousemove', () => { moved = true }, { once: true })`)
  await eventually(async () => {
    await page.send('Input.dispatchMouseEvent', { ...position, type: 'mouseMoved' })
    expect(await guest(name).run('moved')).toBe(true)
  })
  // A double click, since many desktop users double-click everything.
  for (const clickCount of [1, 2]) {
    for (const type of ['mousePressed', 'mouseReleased'] as const) {
      await page.send('Input.dispatchMouseEvent', { ...position, button: 'left', clickCount, type })
    }
  }
}

async function typeText(text: string): Promise<void> {
  const page = await testWindow.window.page
  for (const key of text) await page.send('Input.dispatchKeyEvent', { type: 'keyDown', key, text: key })
}

test('embeds preview pages even if they forbid framing, and blocks all other URLs', async () => {
  expect(requests.sort()).toEqual(['/preview/?store_id=7', '/preview/?store_id=strict', '/preview?store_id=strict'])
  expect(
    testWindow.window
      .guests()
      .map(({ name }) => name)
      .sort(),
  ).toEqual(['draft', 'strict'])
  expect(new URL(guest('draft').url).searchParams.get('store_id')).toBe('7')
  expect(await guest('strict').run('document.body.innerText.trim()')).toBe('Help')
})

test('the window can run scripts in an embedded page and receives its events, but the page can’t use the app’s bridge', async () => {
  expect(await testWindow.run('events')).toContain('draft console shop is open')
  expect(await testWindow.run(`tesslyGuests.run('draft', 'Promise.resolve([typeof window.tessly, 1 + 1])')`)).toEqual([
    'undefined',
    2,
  ])
  await expect(testWindow.run(`tesslyGuests.run('draft', 'nowhere.at.all')`)).rejects.toThrow('nowhere is not defined')
  await expect(guest('draft').run('new Promise(() => {})', { timeoutMs: 50 })).rejects.toThrow('did not respond')

  await guest('draft').run(`history.pushState(null, '', '/preview/cart'); window.old = true`)
  await eventually(async () => expect(await testWindow.run('events')).toContain('draft navigated'))
  await testWindow.run(`events.length = 0; tesslyGuests.reload('draft')`)
  await eventually(async () => expect(await testWindow.run('events')).toContain('draft loaded'))
  expect(await guest('draft').run('typeof window.old')).toBe('undefined')
})

test('reports shortcuts and Escape pressed in an embedded page, but no typed text', async () => {
  const page = await testWindow.window.page
  await doubleClick('draft', 50, 100)
  await eventually(async () => expect(await testWindow.run('document.activeElement.name')).toBe('draft'))
  await testWindow.run('events.length = 0')
  for (const [key, modifiers] of [
    ['a', 0],
    // 2 is Ctrl. Ctrl+R would reload the page, so it is blocked and not reported.
    ['r', 2],
    ['\\', 2],
    ['Escape', 0],
  ] as const) {
    const windowsVirtualKeyCode = key.toUpperCase().charCodeAt(0)
    await page.send('Input.dispatchKeyEvent', { type: 'keyDown', key, modifiers, windowsVirtualKeyCode })
  }
  await eventually(async () => expect(await testWindow.run('events')).toEqual(['draft shortcut', 'draft shortcut']))
})

test('an embedded page can be reloaded while its script is in an infinite loop', async () => {
  guest('draft')
    .run('while (true);')
    .catch(() => {})
  await testWindow.run(`events.length = 0; tesslyGuests.reload('draft')`)
  await eventually(async () => expect(await testWindow.run('events')).toContain('draft loaded'))
})

test.each(['no-response', 'error-503', 'error-500', 'empty-response'] as const)(
  'an embedded page that failed to load (%s) recovers after a reload',
  async (failure) => {
    outage = failure
    const url = new URL(`?store_id=${failure}`, guest('draft').url).href
    await testWindow.run(`events.length = 0; document.querySelector('[name=strict]').src = ${JSON.stringify(url)}`)
    await eventually(async () => expect(await testWindow.run('events')).toContain('strict failed'))
    outage = null
    await testWindow.run(`events.length = 0; tesslyGuests.reload('strict')`)
    await eventually(async () => expect(await testWindow.run('events')).toContain('strict loaded'))
    expect(await testWindow.run('events')).not.toContain('strict failed')
  },
)

test('an embedded page can open an https link in the merchant’s browser only after a click on the link', async () => {
  const opened = vi.spyOn(testWindow.desktop, 'openExternal').mockResolvedValue(true)
  await guest('strict').run(`
    document.getElementById('out').click()
    window.open('https://example.com/by-itself')
    window.open('http://example.com/plain')
    window.open('mailto:a@example.com')
    location = 'tel:123'
    try { top.location = 'https://example.com/away' } catch {}`)
  await doubleClick('strict', 6, 4)
  await eventually(() => expect(opened.mock.calls).toEqual([['https://example.com/help']]))
  expect(await testWindow.run('location.host')).toBe('tessaly-ai.localhost')
  expect(await guest('strict').run('document.body.innerText.trim()')).toBe('Help')
})

test('takes a full-size screenshot of a scaled-down embedded page, including only overlays that belong to the page', async () => {
  await testWindow.run(`
    const highlight = document.createElement('i')
    highlight.style = 'position: fixed; inset: 0; background: blue'
    document.querySelector('[name=draft]').after(highlight)
    const island = document.createElement('b')
    island.dataset.inPicture = ''
    island.style = 'position: fixed; inset: 0 0 auto; height: 50px; z-index: 1; background: lime'
    highlight.after(island)
    const card = document.createElement('aside')
    card.innerHTML = '<input style="position: fixed; inset: 0; background: blue">'
    card.style = 'position: fixed; inset: 0'
    document.body.after(card)
    card.firstChild.focus()`)
  expect(await guest('draft').getBounds()).toMatchObject({ width: 150, height: 200 })
  const { data, info } = await sharp(await guest('draft').capture())
    .raw()
    .toBuffer({ resolveWithObject: true })
  expect([info.width, info.height]).toEqual([300, 400])
  const middle = (200 * 300 + 150) * info.channels
  expect([...data.subarray(middle, middle + 3)]).toEqual([255, 0, 0])
  expect([...data.subarray(0, 3)]).toEqual([0, 255, 0])
  // Both overlays are visible again, and the input still has the focus.
  expect(await testWindow.run('[highlight, card].map(({ style }) => style.clipPath)')).toEqual(['', ''])
  expect(await testWindow.run('document.activeElement === card.firstChild')).toBe(true)
  await testWindow.run('for (const over of [card, highlight, island]) over.remove()')

  await testWindow.run(`document.querySelector('[name=draft]').style.display = 'none'`)
  expect(await guest('draft').getBounds()).toBeNull()
})

test('the window doesn’t visibly change while screenshots of an embedded page are taken', async () => {
  const page = await testWindow.window.page
  const frames: string[] = []
  const stop = page.on('Page.screencastFrame', ({ data, sessionId }) => {
    frames.push(data)
    page.send('Page.screencastFrameAck', { sessionId }).catch(() => {})
  })
  await page.send('Page.startScreencast', { format: 'png' })
  await Promise.all([1, 2, 3].map(() => guest('strict').capture()))
  await page.send('Page.stopScreencast')
  stop()
  const corners = frames.map(async (data) => {
    const { data: pixels, info } = await sharp(Buffer.from(data, 'base64')).raw().toBuffer({ resolveWithObject: true })
    return pixels.subarray(-info.channels).subarray(0, 3).join()
  })
  expect(new Set(await Promise.all(corners)).size).toBe(1)
})

test('taking a screenshot of an embedded page in a minimised window fails instead of waiting', async () => {
  await testWindow.run(`document.querySelector('[name=draft]').style.display = ''`)
  const page = await testWindow.window.page
  const { windowId } = await page.send('Browser.getWindowForTarget')
  await page.send('Browser.setWindowBounds', { windowId, bounds: { windowState: 'minimized' } })
  await eventually(async () => expect(await testWindow.run('document.visibilityState')).toBe('hidden'))
  await expect(guest('draft').capture()).rejects.toThrow('The preview is not showing.')
  await testWindow.window.focus()
  await eventually(async () => expect((await guest('draft').capture()).length).toBeGreaterThan(0))
})

describe('a hostile embedded page', () => {
  beforeAll(async () => {
    const url = new URL('?store_id=hostile', guest('draft').url).href
    await testWindow.run(`
      document.body.innerHTML = '<textarea></textarea><iframe name="hostile" src="${url}"></iframe>'
      document.querySelector('textarea').focus()`)
    await eventually(async () => expect(await guest('hostile').run('window.answer')).toBe(false))
  })

  test('an embedded page receives no keys pressed while the app’s own text field has the focus', async () => {
    await typeText('green')
    expect(await testWindow.run(`document.querySelector('textarea').value`)).toBe('green')
    expect(await guest('hostile').run('pressedKeys')).toBe('')
  })

  test('an embedded page gets no user activation from our own scripts, so it can’t copy text', async () => {
    expect(await guest('hostile').run('[navigator.userActivation.hasBeenActive, copied]')).toEqual([false, false])
  })

  test('an embedded page is denied permissions such as notifications, location, camera and clipboard access', async () => {
    const queryState = (name: string) => `navigator.permissions.query({ name: '${name}' }).then(({ state }) => state)`
    const names = ['notifications', 'geolocation', 'camera', 'clipboard-read', 'clipboard-write']
    const states = await guest('hostile').run(`Promise.all([${names.map(queryState)}])`)
    expect(states).toEqual(names.map(() => 'denied'))
  })

  test('an embedded page can open only one link in the merchant’s browser per click', async () => {
    const opened = vi.spyOn(testWindow.desktop, 'openExternal').mockResolvedValue(true)
    opened.mockClear()
    await doubleClick('hostile', 100, 100)
    await eventually(() => expect(opened).toHaveBeenCalled())
    await guest('hostile').run('new Promise((resolve) => setTimeout(resolve, 200))')
    expect(opened.mock.calls).toEqual([['https://example.com/by-itself']])
  })
})
