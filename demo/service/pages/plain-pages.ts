import { getStoreHost, type Store } from '../stores'
import { html } from './html'
import { renderSitePage, type WebsiteInfo } from './layout'

/** Simple web pages that the application links to, by path. */
export const PLAIN_PAGES = {
  '/': ['Tessaly', 'Your store as a mobile app. Design it by talking to the assistant in Tessaly-AI.'],
  '/how-it-works': ['How it works', 'From your store to the App Store and Google Play, step by step.'],
  '/play-video': ['Submit your app to Google Play', 'Here plays a video that shows every step.'],
  '/instagram': ['@tessaly', 'Pictures of apps that merchants made.'],
  '/corvenna': ['Corvenna', 'The company that makes Tessaly-AI.'],
  '/support': [
    'Help and support',
    'Ask in the Tessaly-AI window, or write to the team from the Help card in its settings.',
  ],
  '/shopify-listing': ['Tessaly for Shopify', 'Install Tessaly from its listing and your products appear in your app.'],
} satisfies Record<string, [title: string, text: string]>

export const renderPlainPage = (
  [title, text]: readonly [string, string],
  options: { status?: number; site?: WebsiteInfo } = {},
) =>
  renderSitePage({
    title,
    ...options,
    body: html`<section class="card"><h1>${title}</h1><p class="lead">${text}</p></section>`,
  })

const APPROVAL_TEXTS = {
  SHOPIFY: 'Tessaly reads your products and collections and takes orders in your name.',
  WOOCOMMERCE: 'This installs the Tessaly plugin in WordPress and lets it read your products and orders.',
} satisfies Record<Store['platform'], string>

/** Page on which the merchant allows Tessaly to access the store. */
export const renderConnectPage = (store: Store) =>
  renderApprovalPage(`Connect ${store.storeName} to Tessaly`, APPROVAL_TEXTS[store.platform], getStoreHost(store))

export const renderConnectedPage = (name: string) =>
  renderPlainPage([`${name} is connected`, 'You can close this tab and go back to Tessaly-AI.'])

/** Page with a button that approves something. The button posts to the URL of the page. */
export function renderApprovalPage(
  title: string,
  text: string,
  detail: string,
  { button = 'Approve', site }: { button?: string; site?: WebsiteInfo } = {},
) {
  const body = html`<form class="card" method="post"><h1>${title}</h1><p class="lead">${text}</p>
<p class="lead"><strong>${detail}</strong></p><p style="margin-top: 26px"><button class="button">${button}</button></p></form>`
  return renderSitePage({ title, body, site })
}
