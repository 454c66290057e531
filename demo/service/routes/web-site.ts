import { readFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { DEMO_ACCOUNTS, MERCHANT } from '../accounts'
import { HttpError } from '../http-error'
import { TESSALY_ICON_SVG } from '../pages/layout'
import { PLAIN_PAGES, renderConnectedPage, renderConnectPage, renderPlainPage } from '../pages/plain-pages'
import { renderSignedInPage, renderSignInLostPage, renderSignInPage } from '../pages/sign-in'
import { type Route, RouteResponse } from '../router'
import type { Service } from '../service'

const FONTS = {
  'inter.woff2': '@fontsource-variable/inter/files/inter-latin-wght-normal.woff2',
  'fraunces.woff2': '@fontsource-variable/fraunces/files/fraunces-latin-wght-normal.woff2',
}
const requirePackage = createRequire(import.meta.url)

/** Web pages that merchants open in their browser, such as the sign-in page. */
export function webSiteRoutes({ accounts, stores }: Service): Route[] {
  const getStore = (id: string | undefined) => {
    const store = stores.find(id)
    if (store) return store
    throw new HttpError(404, 'This store does not exist.', 'STORE_NOT_FOUND')
  }

  return [
    {
      method: 'GET',
      path: '/desktop-auth',
      run: ({ query }) => {
        const port = Number(query.get('port'))
        const state = query.get('state') ?? ''
        if (!Number.isInteger(port) || port < 1 || port > 65_535 || !state) return renderSignInLostPage()
        if (accounts.signedInWith(state)) return renderSignedInPage()
        const account = DEMO_ACCOUNTS.find(({ id }) => id === query.get('account')) ?? MERCHANT
        const others = DEMO_ACCOUNTS.filter((other) => other !== account)
        return renderSignInPage({ account, others, port, state, token: accounts.browserToken(account, state) })
      },
    },
    { method: 'GET', path: '/connect/:storeId', run: ({ params }) => renderConnectPage(getStore(params.storeId)) },
    {
      method: 'POST',
      path: '/connect/:storeId',
      run: ({ params }) => {
        const store = stores.update(getStore(params.storeId), { status: 'CONNECTED' })
        return renderConnectedPage(store.storeName)
      },
    },
    ...Object.entries(PLAIN_PAGES).map(
      ([path, texts]): Route => ({ method: 'GET', path, run: () => renderPlainPage(texts as [string, string]) }),
    ),
    {
      method: 'GET',
      path: '/site/icon.svg',
      run: () => new RouteResponse(TESSALY_ICON_SVG, { type: 'image/svg+xml' }),
    },
    ...Object.entries(FONTS).map(
      ([name, file]): Route => ({
        method: 'GET',
        path: `/site/${name}`,
        run: async () => new RouteResponse(await readFile(requirePackage.resolve(file)), { type: 'font/woff2' }),
      }),
    ),
  ]
}
