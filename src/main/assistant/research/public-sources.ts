import { isHttpsUrl } from '#shared/designer/values'
import { filterRecords, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { settings } from '../../base/settings'
import { absolute, attr, decodeEntities, meta } from '../../files/markup'
import { isSameSite } from '../../files/public-addresses'
import { safeFetch } from '../../files/safe-fetch'
import { clean } from '../../files/web-text'

/** A result of a web search for the assistant's research. */
export interface SearchResult {
  title: string
  url: string
  snippet: string
  /** The description in the page's meta tags. Only set after the page has been loaded. */
  description?: string
}

/** An image from Wikimedia Commons. */
interface CommonsImage {
  url: string
  title: string
}

interface PageRef {
  image: string | null
  description: string
}

/** Returns the first sentences of the Wikipedia article that best matches a subject; null if there is none. */
export async function findArticleSummary(subject: string, signal?: AbortSignal): Promise<string | null> {
  const query = `action=query&format=json&list=search&srlimit=1&srsearch=${encodeURIComponent(subject)}`
  const response = recordOrEmpty(
    await readJson(`${settings.TSL_ENCYCLOPAEDIA_URL}/w/api.php?${query}`, 200_000, signal),
  )
  const [article] = filterRecords(recordOrEmpty(response.query).search)
  return article ? loadArticleSummary(stringOrEmpty(article.title), signal) : null
}

/** Returns the first sentences of the Wikipedia article with this title. */
export async function loadArticleSummary(title: string, signal?: AbortSignal): Promise<string | null> {
  const name = encodeURIComponent(title.replaceAll(' ', '_'))
  const url = `${settings.TSL_ENCYCLOPAEDIA_URL}/api/rest_v1/page/summary/${name}`
  const { extract } = recordOrEmpty(await readJson(url, 200_000, signal))
  return clean(extract, 600) || null
}

export async function searchWeb(query: string, signal?: AbortSignal): Promise<SearchResult[]> {
  const url = `${settings.TSL_WEB_SEARCH_URL}/html/?q=${encodeURIComponent(query)}`
  return parseSearchResults((await safeFetch(url, { max: 600_000, signal })).text)
}

/** Searches Wikimedia Commons, and returns the thumbnail URLs of the images. */
export async function searchCommonsImages(query: string, signal?: AbortSignal): Promise<string[]> {
  const search = `action=query&format=json&generator=search&gsrnamespace=6&gsrlimit=8&gsrsearch=${encodeURIComponent(query)}`
  const url = `${settings.TSL_MEDIA_COMMONS_URL}/w/api.php?${search}&prop=imageinfo&iiprop=url%7Cmime&iiurlwidth=640`
  return parseCommonsImages(await readJson(url, 400_000, signal)).map((image) => image.url)
}

/** Returns the image and the description from a page's meta tags. */
export function pageReference(html: string, base: string): PageRef {
  return {
    image: absolute(meta(html, 'og:image') || meta(html, 'twitter:image'), base),
    description: clean(meta(html, 'og:description') || meta(html, 'description'), 280),
  }
}

async function readJson(url: string, max: number, signal?: AbortSignal): Promise<unknown> {
  return JSON.parse((await safeFetch(url, { max, accept: 'application/json', signal })).text)
}

/** Extracts the results, without ads, from the HTML of the search engine's page. */
export function parseSearchResults(html: string, limit = 6): SearchResult[] {
  const results: SearchResult[] = []
  for (const part of html.split(/<a\s(?=[^<>]*\bresult__a\b)/i).slice(1)) {
    // Each part lacks the "<a " at which the page was split, but `attr` requires a space before the first attribute.
    const attributes = ` ${part.slice(0, part.indexOf('>'))}`
    const url = resolveResultUrl(attr(attributes, 'href'))
    if (!url) continue
    const [, snippet = ''] = part.split('result__snippet', 2)
    results.push({ title: getLinkText(part, 120), url: url.slice(0, 500), snippet: getLinkText(snippet, 280) })
    if (results.length === limit) break
  }
  return results
}

/** Returns the URL of a search result, without the search engine's redirect; null for the search engine's own links. */
function resolveResultUrl(href: string | null): string | null {
  const link = absolute(href, settings.TSL_WEB_SEARCH_URL)
  const target = link && absolute(new URL(link).searchParams.get('uddg') ?? link, link)
  return target && !isSameSite(new URL(target), settings.TSL_WEB_SEARCH_URL) ? target : null
}

/** Returns the text of a link. `part` starts within the link's opening tag. */
function getLinkText(part: string, max: number): string {
  const [content = ''] = part.slice(part.indexOf('>') + 1).split(/<\/a\s*>/i, 1)
  return clean(decodeEntities(content), max)
}

const PICTURE_TYPES = /^image\/(?:jpeg|png|webp)$/i

/** Returns the images in a response from Wikimedia Commons, in the order of the search results. */
export function parseCommonsImages(response: unknown, limit = 4): CommonsImage[] {
  const { pages } = recordOrEmpty(recordOrEmpty(response).query)
  return filterRecords(Object.values(recordOrEmpty(pages)))
    .sort((a, b) => Number(a.index ?? 0) - Number(b.index ?? 0))
    .flatMap(({ title, imageinfo }) => {
      const { mime, thumburl, url } = filterRecords(imageinfo)[0] ?? {}
      const image = thumburl ?? url
      if (!PICTURE_TYPES.test(stringOrEmpty(mime)) || !isHttpsUrl(image)) return []
      return [{ url: image, title: clean(stringOrEmpty(title).replace(/^File:/, ''), 100) }]
    })
    .slice(0, limit)
}
