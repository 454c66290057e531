import { HttpError } from '../service/http-error'
import { escapeHtml } from '../service/pages/html'
import { page } from '../service/router'
import { slugOf } from '../service/shops/catalogue'
import { findPhotoFileName } from './photos'
import type { SiteRequest } from './site-request'
import { ARTICLE_SUBJECTS, type ArticleSubject, findSubjects } from './subjects'

const toArticleName = (title: string) => title.replaceAll(' ', '_')

const getArticleTitle = ({ title, article = title }: ArticleSubject) => article

/** Finds a subject by its name in a URL: a title in the encyclopaedia, or a slug in the magazine. */
function findSubjectByPath(path: string): ArticleSubject {
  const name = decodeURIComponent(path)
  const subject = ARTICLE_SUBJECTS.find((candidate) => {
    const titles = [getArticleTitle(candidate), candidate.title]
    return titles.map(toArticleName).includes(name) || slugOf(candidate.title) === name
  })
  if (subject) return subject
  throw new HttpError(404, 'There is no such page.')
}

/** Handles requests to the demo's encyclopaedia: the search, article summaries and articles. */
export function handleEncyclopaediaRequest({ path, query }: SiteRequest) {
  if (path === 'w/api.php') {
    const search = findSubjects(query.get('srsearch') ?? '').map((subject) => ({ title: getArticleTitle(subject) }))
    return { query: { search: search.slice(0, Number(query.get('srlimit')) || 10) } }
  }
  const [, summaryPath] = /^api\/rest_v1\/page\/summary\/(.+)$/.exec(path) ?? []
  if (summaryPath) {
    const subject = findSubjectByPath(summaryPath)
    const { title, summary } = subject
    // If the article has a longer title, such as "Pongal (festival)", the short one has several meanings.
    const isAmbiguous =
      subject.article !== undefined && toArticleName(subject.article) !== decodeURIComponent(summaryPath)
    if (isAmbiguous) return { type: 'disambiguation', title, extract: `${title} may refer to:` }
    return { type: 'standard', title: getArticleTitle(subject), extract: summary }
  }
  const { title, summary } = findSubjectByPath(path.replace(/^wiki\//, ''))
  return renderArticle({ subject: title, title, text: summary, site: 'Wikipedia', homeUrl: '../' })
}

/** Returns an article of the demo's magazine about shop design. */
export function renderMagazineArticle({ path }: SiteRequest) {
  const { title, design = '' } = findSubjectByPath(path)
  return renderArticle({
    subject: title,
    title: `${title} banners that sell`,
    text: design,
    site: 'Shop Window',
    homeUrl: './',
  })
}

interface Article {
  subject: string
  title: string
  text: string
  site: string
  /** Relative URL of the site's front page. */
  homeUrl: string
}

function renderArticle({ subject, title, text, site, homeUrl }: Article) {
  const photoFileName = findPhotoFileName(subject)
  const photoUrl = `${homeUrl}photos/${photoFileName}`
  return page(`<!doctype html>
<html lang="en"><head><meta charset="utf-8"><title>${escapeHtml(title)} | ${site}</title>
<meta property="og:site_name" content="${site}">
<meta property="og:description" content="${escapeHtml(text)}">
${photoFileName ? `<meta property="og:image" content="${photoUrl}">` : ''}
<style>body { font: 18px/1.6 Georgia, serif; max-width: 42rem; margin: 3rem auto; padding: 0 1rem } img { width: 100% }</style>
</head><body><h1>${escapeHtml(title)}</h1>${photoFileName ? `<img src="${photoUrl}" alt="">` : ''}<p>${escapeHtml(text)}</p></body></html>`)
}

/** The search engine's results page: an ad, then the matches. */
export function renderSearchResults({ query }: SiteRequest) {
  const searchText = query.get('q') ?? ''
  const results: { title: string; url: string; text: string }[] = []
  for (const { title, design, summary } of findSubjects(searchText)) {
    const magazineUrl = `https://shopwindow.example/${slugOf(title)}`
    if (design) results.push({ title: `${title} banners that sell`, url: magazineUrl, text: design })
    const articleUrl = `https://en.wikipedia.org/wiki/${toArticleName(title)}`
    results.push({ title: `${title} - Wikipedia`, url: articleUrl, text: summary })
  }
  const rows = results.map(({ title, url, text }) => {
    const link = `//duckduckgo.com/l/?uddg=${encodeURIComponent(url)}&amp;rut=${slugOf(title)}`
    return `<div class="result results_links web-result"><h2 class="result__title">
<a rel="nofollow" class="result__a" href="${link}">${escapeHtml(title)}</a></h2>
<a class="result__snippet" href="${link}">${escapeHtml(text)}</a></div>`
  })
  return page(`<!doctype html>
<html lang="en"><head><meta charset="utf-8"><title>${escapeHtml(searchText)} at DuckDuckGo</title></head><body>
<div class="result result--ad"><h2 class="result__title">
<a rel="nofollow" class="result__a" href="https://duckduckgo.com/y.js?ad_domain=banners.example">Banners in one click</a></h2>
<a class="result__snippet" href="https://duckduckgo.com/y.js">Buy our templates.</a></div>
${rows.join('\n') || '<div class="no-results">No results.</div>'}
</body></html>`)
}
