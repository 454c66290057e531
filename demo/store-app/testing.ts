import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createElement } from 'react'
import { createRoot } from 'react-dom/client'
import type { StoreTheme } from '#shared/theme'
import { eventually } from '../../tests/support/eventually'
import { type DemoService, startDemoService } from '../service/server'
import { FERN_AND_LOOM } from '../service/stores'
import { Preview } from './preview'
import { parsePreviewOptions } from './preview-options'
import type { ShopperState } from './shop/shopper'

export type TestPreview = Awaited<ReturnType<typeof openPreview>>

/** Starts a demo service and renders the store's app in the test page. `shopper` is data from earlier visits. */
export async function openPreview({ shopper = {} }: { shopper?: Partial<ShopperState> } = {}) {
  const stateFolder = mkdtempSync(join(tmpdir(), 'store-app-'))
  const service: DemoService = await startDemoService({ port: 0, stateFolder })
  // Gives the page the origin of the service, since requests to another origin would be blocked.
  ;(window as unknown as { happyDOM: { setURL(url: string): void } }).happyDOM.setURL(`${service.url}/preview/`)
  localStorage.setItem(`shopper:${FERN_AND_LOOM}`, JSON.stringify(shopper))
  const token = await getAccessToken(service.url)

  async function call(method: string, path: string, body?: object) {
    const headers = { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` }
    return (await fetch(`${service.url}/api${path}`, { method, headers, body: body && JSON.stringify(body) })).json()
  }

  document.body.innerHTML = '<div id="app"></div>'
  const root = createRoot(document.getElementById('app') as HTMLElement)
  root.render(createElement(Preview, { options: parsePreviewOptions(`?store_id=${FERN_AND_LOOM}&tslInsets=47,34`) }))
  await eventually(() => expectPageControls())

  return {
    call,
    savedDesign: async (): Promise<StoreTheme> => (await call('GET', `/stores/${FERN_AND_LOOM}/theme`)).theme,
    /** Saves the design and waits until the app shows it. */
    async saveDesign(theme: StoreTheme) {
      await call('PUT', `/stores/${FERN_AND_LOOM}/theme`, { theme })
      return window.__tslConfigSync?.check()
    },
    async end() {
      root.unmount()
      await service.stop()
      rmSync(stateFolder, { recursive: true })
    },
  }
}

function expectPageControls(): void {
  if (typeof window.__tslGoTo !== 'function') throw new Error('The app has no page controls yet.')
}

async function getAccessToken(url: string): Promise<string> {
  const signInPage = await (await fetch(`${url}/desktop-auth?port=50000&state=abc&code=1`)).text()
  const browserToken = /name="token" value="([^"]+)"/.exec(signInPage)?.[1]
  const response = await fetch(`${url}/api/auth/desktop/session`, {
    method: 'POST',
    headers: { Authorization: `Bearer ${browserToken}` },
  })
  return (await response.json()).accessToken
}
