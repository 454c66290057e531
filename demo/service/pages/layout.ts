import { page } from '../router'
import { Html, html } from './html'

/** The Tessaly logo: a T made of tiles. */
const LOGO = new Html(`<svg class="mark" viewBox="0 0 36 36" aria-hidden="true">
<path d="M2 7a5 5 0 0 1 5-5h5v10H7a5 5 0 0 1-5-5Z"/><path d="M13 2h10v10H13z"/>
<path class="tile" d="M24 2h5a5 5 0 0 1 0 10h-5z"/><path d="M13 13h10v10H13z"/><path d="M13 24h10v5a5 5 0 0 1-10 0z"/></svg>`)

/** Name, navigation and footer of a website that the demo serves. */
export interface WebsiteInfo {
  name: string
  home: string
  mark?: Html
  links?: readonly (readonly [text: string, path: string])[]
  /** Shown at the bottom of each page. */
  note: string
}

interface PageParts {
  title: string
  body: Html
  site?: WebsiteInfo
  styles?: string
  script?: string
  status?: number
}

const TESSALY: WebsiteInfo = {
  name: 'Tessaly',
  home: '/',
  mark: LOGO,
  links: [['Your stores', '/dashboard']],
  note: 'Demo service on this computer. Nothing leaves it.',
}

/** Creates a website that replaces another company's in the demo, and says so at the bottom of each page. */
export const createReplacementSite = (owner: string, site: Omit<WebsiteInfo, 'note'>): WebsiteInfo => ({
  ...site,
  note: `The demo’s own pages in place of ${owner}’s. Nothing leaves this computer.`,
})

export function renderSitePage({ title, body, site = TESSALY, styles = '', script, status }: PageParts) {
  const { home, links = [], mark, name, note } = site
  const markup = html`<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<meta name="color-scheme" content="light dark">
<meta name="referrer" content="no-referrer">
<title>${title} · ${name}</title>
<link rel="icon" href="/site/icon.svg">
<style>${new Html(STYLES + styles)}</style>
</head>
<body>
<header>
<a class="brand" href="${home}">${mark}<span>${name}</span></a>
${links.length > 0 && html`<nav>${links.map(([text, path]) => html`<a href="${path}">${text}</a>`)}</nav>`}
</header>
<main>${body}</main>
<footer>${note} <a href="/demo">Steer the demo</a></footer>
${script && html`<script>${new Html(script)}</script>`}
</body>
</html>`
  return page(String(markup), status)
}

export const TESSALY_ICON_SVG = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 36 36"><style>path{fill:#171717}.tile{fill:#4f46e5}
@media (prefers-color-scheme:dark){path{fill:#f5f5f5}.tile{fill:#a5b4fc}}</style>${String(LOGO).replace(/^<svg[^>]*>|<\/svg>$/g, '')}</svg>`

const STYLES = `
@font-face { font-family: Inter; src: url(/site/inter.woff2) format('woff2'); font-weight: 100 900; font-display: swap }
@font-face { font-family: Fraunces; src: url(/site/fraunces.woff2) format('woff2'); font-weight: 100 900; font-display: swap }
:root {
  --page: #f7f6f4; --surface: #fff; --fg: #171717; --muted: #666; --line: #e4e2de; --field: #fff;
  --brand: #4f46e5; --brand-strong: #4338ca; --brand-text: #4f46e5; --err: #b91c1c; --err-soft: #fef2f2; --ok: #047857;
  --warn: #92400e; --shadow: 0 1px 2px rgb(23 23 23 / 4%), 0 12px 40px -12px rgb(23 23 23 / 14%);
}
@media (prefers-color-scheme: dark) {
  :root {
    --page: #141414; --surface: #1f1f1f; --fg: #f5f5f5; --muted: #b4b4b4; --line: #333; --field: #171717;
    --brand-strong: #6366f1; --brand-text: #a5b4fc; --err: #fca5a5; --err-soft: #3b1d1d; --ok: #34d399; --warn: #fbbf24;
    --shadow: 0 12px 40px -12px rgb(0 0 0 / 60%);
  }
}
* { box-sizing: border-box }
body {
  margin: 0; min-height: 100vh; display: grid; grid-template-rows: auto 1fr auto; background: var(--page); color: var(--fg);
  font: 400 15px/1.55 Inter, system-ui, sans-serif; -webkit-font-smoothing: antialiased;
}
header { display: flex; flex-wrap: wrap; align-items: center; gap: 12px 36px; padding: 24px 32px }
.brand { display: inline-flex; align-items: center; gap: 10px; color: inherit; text-decoration: none; font-weight: 620; font-size: 17px; letter-spacing: -0.01em }
.mark { width: 24px; height: 24px; fill: currentColor }
.mark .tile { fill: var(--brand-text) }
nav { display: flex; flex-wrap: wrap; gap: 6px 22px }
nav a { color: var(--muted); text-decoration: none; font-weight: 520 }
nav a:hover { color: var(--fg) }
main { display: grid; place-items: center; padding: 16px 20px 40px }
footer { padding: 20px; text-align: center; color: var(--muted); font-size: 13px }
footer a { color: inherit }
h1 { margin: 0; font: 560 28px/1.2 Fraunces, Georgia, serif; letter-spacing: -0.015em; text-wrap: balance }
p { margin: 0 }
.card { width: 100%; max-width: 440px; padding: 36px; background: var(--surface); border: 1px solid var(--line); border-radius: 20px; box-shadow: var(--shadow) }
.lead { margin-top: 10px; color: var(--muted) }
.button {
  display: inline-flex; justify-content: center; align-items: center; min-height: 46px; padding: 0 20px; border: 0; border-radius: 12px;
  background: var(--brand); color: #fff; font: inherit; font-weight: 580; text-decoration: none; white-space: nowrap; cursor: pointer; transition: background 120ms;
}
.button:hover { background: var(--brand-strong) }
:focus-visible { outline: 3px solid color-mix(in srgb, var(--brand) 45%, transparent); outline-offset: 2px }
a { color: var(--brand-text) }
@media (max-width: 480px) { .card { padding: 28px 22px } header { padding: 20px } }
`
