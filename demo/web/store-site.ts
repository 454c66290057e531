/*
 * Builds the website of one store as HTML and CSS from its catalogue and brand colours. The path
 * selects the stylesheet, the home page or a category, and any other path ends in a 404. Home and
 * category pages share one template, which takes pictures from the service's origin but links to
 * pages and the stylesheet with relative addresses. The website therefore works under whatever
 * folder it is served from.
 */
import { HttpError } from '../service/http-error'
import { escapeHtml } from '../service/pages/html'
import { BRANDS } from '../service/pictures/render'
import { darkenColor, lightenColor } from '../service/pictures/sketch'
import { page, RouteResponse } from '../service/router'
import { type Category, getShop, type Product } from '../service/shops/catalogue'
import type { CatalogName, Store } from '../service/stores'
import type { SiteRequest } from './site-request'

/**
 * The record type demands a line for each catalogue name, so a new catalogue does not compile
 * until it has one. The texts are plain, and `renderShopPage` escapes them.
 */
const TAGLINES: Readonly<Record<CatalogName, string>> = {
  home: 'Ceramics, textiles and light for a calm home, made in small workshops.',
  coffee: 'Coffee roasted by the harbour every Tuesday, and all that it takes to brew it well.',
  kids: 'Clothes, books and wooden toys for small explorers.',
  samples: 'A new store. Here its own words will stand.',
}

/** Returns a page of a merchant's website: the home page, a category or the stylesheet. */
export function renderStoreSite({ path, origin }: SiteRequest, store: Store): RouteResponse {
  if (path === 'theme.css') return new RouteResponse(createStylesheet(store), { type: 'text/css; charset=utf-8' })
  const { categories, products } = getShop(store)
  if (path === '') return renderShopPage(store, { origin, categories, products: products.slice(0, 8) })
  // The whole path must match, so a slash at its end or the prefix of another platform leads to
  // the 404.
  const category = categories.find((candidate) => getCategoryPath(candidate, store) === path)
  if (!category) throw new HttpError(404, 'There is no such page.')
  // Products refer to their categories by name, not by slug.
  const shown = products.filter((product) => product.categories.includes(category.name))
  return renderShopPage(store, { origin, categories, products: shown, category })
}

/**
 * Both the links and the lookup in `renderStoreSite` use this function, so they cannot drift
 * apart. The slug `ceramics` becomes `collections/ceramics` on Shopify and
 * `product-category/ceramics` elsewhere.
 */
const getCategoryPath = ({ slug }: Category, { platform }: Store) =>
  `${platform === 'SHOPIFY' ? 'collections' : 'product-category'}/${slug}`

interface ShopPageOptions {
  origin: string
  categories: Category[]
  products: Product[]
  /**
   * Left out for the home page, which then shows the banner and the tagline instead of a heading.
   */
  category?: Category
}

function renderShopPage(store: Store, { origin, categories, products, category }: ShopPageOptions): RouteResponse {
  const { catalog, storeName, currency } = store
  const getPictureUrl = (name: string) => `${origin}/pictures/${catalog}/${name}`
  const name = escapeHtml(storeName)
  const tagline = escapeHtml(TAGLINES[catalog])
  // Category paths have two segments, so `../` leads from `collections/ceramics` back to the
  // site's root. On the home page `./` does the same, provided that its URL ends with a slash.
  const homeUrl = category ? '../' : './'
  // Prices are formatted as whole units of the currency, so 12.5 in USD reads $12.50. A malformed
  // currency code throws a RangeError.
  const moneyFormat = new Intl.NumberFormat('en', { style: 'currency', currency })
  // The store's name becomes part of the file name here, so it is encoded: `A & B` gives
  // `logo~A%20%26%20B`.
  const logoName = catalog === 'samples' ? `logo~${encodeURIComponent(storeName)}` : 'logo'
  const links = categories.map(
    (entry) => `<a href="${homeUrl}${getCategoryPath(entry, store)}">${escapeHtml(entry.name)}</a>`,
  )
  const cards = products.map(
    ({ slug, name, price }) =>
      `<article><img loading="lazy" src="${getPictureUrl(`product/${slug}.jpg`)}" alt=""><h3>${escapeHtml(name)}</h3><p>${moneyFormat.format(price)}</p></article>`,
  )
  return page(`<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${category ? `${escapeHtml(category.name)} – ` : ''}${name}</title>
<meta property="og:site_name" content="${name}">
<meta name="description" content="${tagline}">
<meta name="theme-color" content="${BRANDS[catalog].ground}">
<meta property="og:image" content="${getPictureUrl('banner/1.jpg')}">
<link rel="stylesheet" href="${homeUrl}theme.css">
</head>
<body>
<header><a href="${homeUrl}"><img class="header__logo" src="${getPictureUrl(`brand/${logoName}.png`)}" alt="${name}"></a><nav>${links.join('\n')}</nav></header>
${category ? `<h1>${escapeHtml(category.name)}</h1>` : `<img class="hero-banner" width="1080" src="${getPictureUrl('banner/1.jpg')}" alt=""><p class="line">${tagline}</p>`}
<main>${cards.join('\n')}</main>
<footer>${name}</footer>
</body>
</html>`)
}

function createStylesheet({ catalog }: Store): string {
  const { ground, accent } = BRANDS[catalog]
  return `body { margin: 0; font: 16px/1.5 Georgia, serif; color: ${darkenColor(ground, 0.5)}; background: ${lightenColor(accent, 0.86)} }
header { display: flex; flex-wrap: wrap; gap: 16px 32px; align-items: center; padding: 20px 5vw; border-bottom: 3px solid ${accent} }
.header__logo { height: 40px }
nav { display: flex; flex-wrap: wrap; gap: 8px 20px }
a { color: ${ground}; text-decoration-color: ${accent} }
.hero-banner { display: block; width: 100%; height: auto }
.line { margin: 32px auto; max-width: 40rem; padding: 0 5vw; text-align: center; font-size: 22px; color: ${ground} }
h1 { margin: 32px 5vw; color: ${ground} }
main { display: grid; grid-template-columns: repeat(auto-fill, minmax(200px, 1fr)); gap: 28px; padding: 0 5vw 64px }
article img { width: 100%; border-radius: 6px }
h3 { margin: 10px 0 0; font-size: 16px }
article p { margin: 0; color: ${ground} }
footer { padding: 32px 5vw; color: #fff; background: ${ground} }
`
}
