import { expect, test } from 'vitest'
import { startTestWebServer } from '../../files/test-web'

const web = await startTestWebServer()
const { parseCommonsImages, parseSearchResults } = await import('./public-sources')
const { researchReference } = await import('./reference-research')

const result = (href: string, title = 'A', snippet = '') =>
  `<h2><a rel="nofollow" class="result__a" href="${href}">${title}</a></h2>${snippet && `<a class="result__snippet" href="#">${snippet}</a>`}`

test('unwraps redirect URLs in web search results, and drops advertisements', () => {
  const page = [
    result('https://duckduckgo.com/y.js?ad_domain=a.example'),
    result('//duckduckgo.com/l/?uddg=https%3A%2F%2Fduckduckgo.com%2Fy.js%3Fad'),
    result('//duckduckgo.com/l/?uddg=https%3A%2F%2Fa.example%2Fb%3Fc%3D1%26d&amp;rut=9', 'Diwali &amp; <b>light</b>'),
    result('https://b.example/', 'B', 'Rangoli &lt;b&gt;at&lt;/b&gt; the `door`'),
    result('javascript:alert(1)'),
  ].join('')
  expect(parseSearchResults(page)).toEqual([
    { title: 'Diwali & light', url: 'https://a.example/b?c=1&d', snippet: '' },
    { title: 'B', url: 'https://b.example/', snippet: 'Rangoli at the door' },
  ])
  expect(parseSearchResults(result('https://a.example/').repeat(9))).toHaveLength(6)
})

test('lists Wikimedia Commons photos in search order, without SVG files', () => {
  const file = (index: number | undefined, mime: string, thumburl?: string) => ({
    index,
    title: 'File:Jali',
    imageinfo: [{ mime, thumburl, url: `https://a.example/${index}-large` }],
  })
  const pages = {
    1: file(3, 'image/png'),
    2: file(2, 'image/jpeg', 'https://a.example/2'),
    3: file(1, 'image/svg+xml', 'https://a.example/1'),
    4: { index: 4 },
    5: file(5, 'image/webp', 'http://a.example/5'),
  }
  expect(parseCommonsImages({ query: { pages } })).toEqual([
    { url: 'https://a.example/2', title: 'Jali' },
    { url: 'https://a.example/3-large', title: 'Jali' },
  ])
  expect(parseCommonsImages({ batchcomplete: '' })).toEqual([])
})

test('if some sources fail, researching a subject still returns the results of the others', async () => {
  expect(await researchReference('jali')).toMatchObject({
    summary: null,
    references: [],
    pictureUrls: [],
    errors: expect.arrayContaining([
      'wikipedia: The site answered 404',
      'search: The site answered 404',
      'commons: The site answered 404',
    ]),
  })
  const page = 'shop.example/jali'
  web.pages['html.duckduckgo.com/html/?q=jali%20design%20illustration'] = result(`https://${page}`)
  web.pages[page] = '<meta property="og:image" content="a.jpg"><meta name="description" content="Stone lattice">'
  web.pages['en.wikipedia.org/w/api.php?action=query&format=json&list=search&srlimit=1&srsearch=jali'] = '{"query":{}}'
  expect(await researchReference('<i>jali</i>')).toMatchObject({
    subject: 'jali',
    summary: null,
    references: [{ url: `https://${page}`, description: 'Stone lattice' }],
    pictureUrls: ['https://shop.example/a.jpg'],
    errors: ['commons: The site answered 404'],
  })
})
