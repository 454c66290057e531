import { readFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { ACCOUNTS, MERCHANT } from '../accounts'
import { ICON } from '../pages/layout'
import { connectedPage, connectPage, PLAIN_PAGES, plainPage } from '../pages/plain-pages'
import { signedInPage, signInLostPage, signInPage } from '../pages/sign-in'
import { Refusal } from '../refusal'
import { Reply, type Route } from '../router'
import type { Service } from '../service'

const FONTS = {
  'inter.woff2': '@fontsource-variable/inter/files/inter-latin-wght-normal.woff2',
  'fraunces.woff2': '@fontsource-variable/fraunces/files/fraunces-latin-wght-normal.woff2',
}
const packages = createRequire(import.meta.url)

/** Web pages that merchants open in their browser, such as the sign-in page. */
export function webSiteRoutes({ accounts, stores }: Service): Route[] {
  const storeOf = (id: string | undefined) => {
    const store = stores.find(id)
    if (store) return store
    throw new Refusal(404, 'This store does not exist.', 'STORE_NOT_FOUND')
  }

  return [
    {
      method: 'GET',
      path: '/desktop-auth',
      run: ({ query }) => {
        const port = Number(query.get('port'))
        const state = query.get('state') ?? ''
        if (!Number.isInteger(port) || port < 1 || port > 65_535 || !state) return signInLostPage()
        if (accounts.signedInWith(state)) return signedInPage()
        const account = ACCOUNTS.find(({ id }) => id === query.get('account')) ?? MERCHANT
        const others = ACCOUNTS.filter((other) => other !== account)
        return signInPage({ account, others, port, state, token: accounts.browserToken(account, state) })
      },
    },
    { method: 'GET', path: '/connect/:storeId', run: ({ params }) => connectPage(storeOf(params.storeId)) },
    {
      method: 'POST',
      path: '/connect/:storeId',
      run: ({ params }) => {
        const store = stores.update(storeOf(params.storeId), { status: 'CONNECTED' })
        return connectedPage(store.storeName)
      },
    },
    ...Object.entries(PLAIN_PAGES).map(
      ([path, texts]): Route => ({ method: 'GET', path, run: () => plainPage(texts as [string, string]) }),
    ),
    { method: 'GET', path: '/site/icon.svg', run: () => new Reply(ICON, { type: 'image/svg+xml' }) },
    ...Object.entries(FONTS).map(
      ([name, file]): Route => ({
        method: 'GET',
        path: `/site/${name}`,
        run: async () => new Reply(await readFile(packages.resolve(file)), { type: 'font/woff2' }),
      }),
    ),
  ]
}
