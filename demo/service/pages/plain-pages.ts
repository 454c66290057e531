import type { Store } from '../stores'
import { escapeHtml, sitePage } from './layout'

/** The web pages that the application sends merchants to, each as short as its purpose. */
export const PLAIN_PAGES = {
  '/': ['Tessaly', 'Your store as a mobile app. Design it by talking to the assistant in Tessaly-AI.'],
  '/dashboard': ['Dashboard', 'Here merchants manage their plan, their team and their apps on the web.'],
  '/support': [
    'Help and support',
    'Ask in the Tessaly-AI window, or write to the team from the Help card in its settings.',
  ],
  '/shopify-listing': ['Tessaly for Shopify', 'Install Tessaly from its listing and your products appear in your app.'],
} satisfies Record<string, [title: string, text: string]>

export const plainPage = ([title, text]: readonly [string, string]) =>
  sitePage({
    title,
    body: `<section class="card"><h1>${escapeHtml(title)}</h1><p class="lead">${escapeHtml(text)}</p></section>`,
  })

const PLATFORMS = {
  SHOPIFY: { name: 'Shopify', detail: 'Tessaly reads your products and collections and takes orders in your name.' },
  WOOCOMMERCE: {
    name: 'WordPress',
    detail: 'This installs the Tessaly plugin and lets it read your products and orders.',
  },
} satisfies Record<Store['platform'], { name: string; detail: string }>

/** The store's own page where the merchant lets Tessaly in. */
export function connectPage(store: Store) {
  const { name, detail } = PLATFORMS[store.platform]
  const body = `<form class="card" method="post"><h1>Connect ${escapeHtml(store.storeName)} to Tessaly</h1>
<p class="lead">${detail}</p><p class="lead">${escapeHtml(new URL(store.storeUrl).host)} · ${name}</p>
<p style="margin-top:26px"><button class="button">Approve</button></p></form>`
  return sitePage({ title: `Connect ${store.storeName}`, body })
}

export const connectedPage = (store: Store) =>
  plainPage([`${store.storeName} is connected`, 'You can close this tab and go back to Tessaly-AI.'])
