import { createServer } from 'node:http'
import { startTestServer } from '../support/open-server'

const PRODUCT_COUNT = 9_000
const RULE_COUNT = 8_000

/** Starts a fake web: every URL leads to a page with 1.4 MB of products and 240 KB of styles. */
export async function startLargeWebsite() {
  const rules = Array.from(
    { length: RULE_COUNT },
    (_, index) => `.part-${index} { color: #${(index * 1_997).toString(16).padStart(6, '0')} }`,
  )
  const products = Array.from({ length: PRODUCT_COUNT }, (_, index) => {
    const picture = `<img class="card banner" src="/pictures/${index}.jpg" alt="Cup no. ${index}" width="533">`
    return `<li><a href="/collections/cups-${index % 40}">${picture} Cups &amp; pots ${index % 40}</a><b>€ ${index}</b></li>`
  })
  const page = `<title>The large shop</title><meta name="description" content="Everything for the table.">
    <style>${rules.join('\n')}</style><ul>${products.join('\n')}</ul>`
  const server = createServer(({ url }, response) => {
    response.end(url?.startsWith('/names/') ? '["203.0.113.7"]' : page)
  })
  return { url: await startTestServer(server), stop: () => void server.close() }
}
