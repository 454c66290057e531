import { type Html, html } from './html'
import { renderSitePage, type WebsiteInfo } from './layout'

/** Building blocks for pages that list data and let the merchant change it. */

interface Overview {
  title: string
  lead: string
  sections: readonly (Html | false)[]
  site?: WebsiteInfo
  /** Shows a confirmation after a form of this page was saved. */
  isSaved?: boolean
}

export const renderOverviewPage = ({ title, lead, sections, site, isSaved = false }: Overview) =>
  renderSitePage({
    title,
    site,
    styles: STYLES,
    body: html`<div class="overview"><h1>${title}</h1><p class="lead">${lead}</p>
${isSaved && html`<p class="saved" role="status">Saved. You can go back to Tessaly-AI.</p>`}${sections}</div>`,
  })

interface Section {
  /** Shown above the rows, or on its own when there are none. */
  text?: string | Html | false
  rows?: readonly Html[]
  form?: Html
}

export const section = (title: string, { text, rows = [], form }: Section) => html`<section class="part">
<h2>${title}</h2>${text && html`<p class="quiet">${text}</p>`}
${rows.length > 0 && html`<ul>${rows.map((one) => html`<li>${one}</li>`)}</ul>`}${form}</section>`

interface Row {
  picture?: string | null
  title: string
  text?: string | Html | null
  /** Status and buttons at the end of the row. */
  side?: readonly (Html | false)[]
}

export const row = ({ picture, title, text, side = [] }: Row) => html`<div class="row">
${picture && html`<img src="${picture}" alt="">`}
<div class="what"><strong>${title}</strong>${text && html`<span class="quiet">${text}</span>`}</div>${side}</div>`

export const pill = (text: string, tone: 'ok' | 'warn' | 'err' | 'plain' = 'plain') =>
  html`<span class="pill" data-tone="${tone}">${text}</span>`

export const link = (text: string, path: string) => html`<a class="button small" href="${path}">${text}</a>`

/** Renders a button that posts these values to a path of the same site. */
export const action = (text: string, path: string, values: Record<string, string> = {}) =>
  html`<form method="post" action="${path}">${Object.entries(values).map(
    ([name, value]) => html`<input type="hidden" name="${name}" value="${value}">`,
  )}<button class="button small">${text}</button></form>`

export const form = (path: string, button: string, fields: readonly (Html | false)[]) =>
  html`<form class="fields" method="post" action="${path}">${fields}<button class="button">${button}</button></form>`

interface Field {
  label: string
  name: string
  value?: string
  placeholder?: string
  hint?: string
  /** Regular expression that the value must match, as in HTML. */
  pattern?: string
  isOptional?: boolean
  type?: 'text' | 'password'
}

export const field = ({ label, name, value = '', placeholder, hint, pattern, isOptional, type = 'text' }: Field) =>
  html`<label><span>${label}</span>
<input name="${name}" type="${type}" value="${value}" autocomplete="off" spellcheck="false"
  ${placeholder && html`placeholder="${placeholder}"`} ${pattern && html`pattern="${pattern}"`} ${hint && html`title="${hint}"`} ${!isOptional && html`required`}>
${hint && html`<small>${hint}</small>`}</label>`

export const choice = (label: string, name: string, options: readonly (readonly [value: string, text: string])[]) =>
  html`<label><span>${label}</span><select name="${name}">${options.map(
    ([value, text]) => html`<option value="${value}">${text}</option>`,
  )}</select></label>`

const STYLES = `
.overview { width: 100%; max-width: 820px; align-self: start; padding-top: 12px }
.part { margin-top: 28px; padding: 24px 26px; background: var(--surface); border: 1px solid var(--line); border-radius: 18px; box-shadow: var(--shadow) }
.saved { margin-top: 20px; color: var(--ok); font-weight: 560 }
.quiet { color: var(--muted); font-size: 14px }
h2 { margin: 0 0 4px; font: 600 16px/1.4 Inter, system-ui, sans-serif }
ul { margin: 12px 0 0; padding: 0; list-style: none }
li:last-child > .row:last-child { padding-bottom: 0 }
li + li { border-top: 1px solid var(--line) }
.row { display: flex; flex-wrap: wrap; align-items: center; gap: 12px 14px; padding: 14px 0 }
.row img { width: 44px; height: 44px; border-radius: 11px; object-fit: cover }
.what { flex: 1 1 220px; min-width: 0; overflow-wrap: anywhere }
.what strong { display: block; font-weight: 580 }
.pill { padding: 3px 10px; border-radius: 99px; background: color-mix(in srgb, currentColor 10%, transparent); color: var(--muted); font-size: 13px; font-weight: 560; white-space: nowrap }
.pill[data-tone=ok] { color: var(--ok) }
.pill[data-tone=warn] { color: var(--warn) }
.pill[data-tone=err] { color: var(--err) }
.small { min-height: 38px; padding: 0 14px; border: 1px solid var(--line); border-radius: 10px; background: var(--surface); color: var(--fg); font-size: 14px }
.small:hover { background: var(--page) }
.fields { display: grid; gap: 16px; margin-top: 16px; justify-items: start }
label { display: grid; gap: 6px; width: 100%; font-weight: 540 }
input, select {
  width: 100%; height: 44px; padding: 0 12px; border: 1px solid var(--line); border-radius: 10px; background: var(--field); color: var(--fg);
  font: 400 15px/1.4 Inter, system-ui, sans-serif;
}
input:focus, select:focus { border-color: var(--brand); outline: 3px solid color-mix(in srgb, var(--brand) 18%, transparent); outline-offset: 0 }
input[readonly] { background: var(--page); color: var(--muted) }
.refuse { display: flex; flex-wrap: wrap; align-items: end; gap: 12px; padding-bottom: 14px }
.refuse label { flex: 1 1 320px; width: auto }
.refuse .button { height: 44px }
small { color: var(--muted); font-size: 13px; font-weight: 400 }
`
