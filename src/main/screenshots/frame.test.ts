import { expect, test } from 'vitest'
import { marketingHtml } from './frame'

const SIZES = { width: 660, height: 1434, shot: 'screen.png', shotWidth: 1320, shotHeight: 2868, island: true }
const page = (primary: string, headline = 'Vases', subhead = '') =>
  marketingHtml({ ...SIZES, primary, headline, subhead })

test.each([
  ['#ffffff', '#ffffff 0%, #b8b8b8 100%', '#101014'],
  ['#000000', '#000000 0%, #383838 100%', '#ffffff'],
  ['#2F5D50', '#2F5D50 0%, #5d8177 100%', '#ffffff'],
  ['#abc', '#6d28d9 0%, #8d57e1 100%', '#ffffff'],
  ['red; } body { display: none', '#6d28d9 0%, #8d57e1 100%', '#ffffff'],
])(
  'the primary colour %s gives a screenshot the background gradient %s and the text colour %s',
  (primary, gradientColors, textColor) => {
    expect(page(primary)).toContain(`linear-gradient(160deg, ${gradientColors}); color: ${textColor};`)
  },
)

test('escapes HTML in the captions of screenshots', () => {
  expect(page('', `<b>"Fish" & 'Chips'</b>`, '<i>')).toMatch(
    /<h1 dir="auto">&lt;b&gt;&quot;Fish&quot; &amp; &#39;Chips&#39;&lt;\/b&gt;<\/h1><p dir="auto">&lt;i&gt;<\/p>/,
  )
  expect(page('')).not.toContain('<p')
})
