import { parseUrl } from '#shared/parse-url'
import { own } from '#shared/records'
import { decodeWindows1252 } from './letters'

/**
 * Parsers for untrusted HTML. A page may contain a million brackets on purpose, so each parser reads its text only
 * once: a pattern that looks ahead from every bracket would block the application for hours.
 */

interface Element {
  /** The opening tag, including its brackets. */
  tag: string
  /** The HTML between the opening and the closing tag. */
  inner: string
}

/** The opening tags of that name. */
export function tagsIn(html: string, name: string): string[] {
  const tags: string[] = []
  const opening = openingOf(name)
  for (let found = opening.exec(html); found; found = opening.exec(html)) {
    const end = html.indexOf('>', found.index)
    if (end < 0) break
    tags.push(html.slice(found.index, end + 1))
    opening.lastIndex = end + 1
  }
  return tags
}

/** The elements of that name, without those that are nested in one of them. */
export function elementsIn(html: string, name: string): Element[] {
  const elements: Element[] = []
  const opening = openingOf(name)
  const closing = new RegExp(`</${name}(?=[\\s>])`, 'gi')
  for (let found = opening.exec(html); found; found = opening.exec(html)) {
    const start = html.indexOf('>', found.index) + 1
    closing.lastIndex = start
    const end = start > 0 ? closing.exec(html) : null
    if (!end) break
    elements.push({ tag: html.slice(found.index, start), inner: html.slice(start, end.index) })
    opening.lastIndex = end.index
  }
  return elements
}

const openingOf = (name: string) => new RegExp(`<${name}(?=[\\s/>])`, 'gi')

/** The value of an attribute, null when the tag has none of that name. */
export function attr(tag: string, name: string): string | null {
  const [, ...values] = new RegExp(`\\s${name}\\s*=\\s*(?:"([^"]*)"|'([^']*)'|([^\\s>]+))`, 'i').exec(tag) ?? []
  const value = values.find((one) => one !== undefined)
  return value === undefined ? null : decode(value)
}

/** The content of the page's `meta` tag with that key, null when there is none. */
export function meta(html: string, key: string): string | null {
  const tag = tagsIn(html, 'meta').find((one) => (attr(one, 'property') || attr(one, 'name'))?.toLowerCase() === key)
  return tag === undefined ? null : attr(tag, 'content')
}

/** The absolute URL of a link, null when there is none or it leads to no web page. */
export function absolute(href: string | null, base: string): string | null {
  const address = href ? parseUrl(href, base) : null
  return address && /^https?:$/.test(address.protocol) ? address.href : null
}

/** Text as a browser shows it: with its entities decoded, and a single space between words. */
export const decode = (text: string): string => decodeEntities(text).replace(/\s+/g, ' ').trim()

const ENTITIES: Readonly<Record<string, string>> = {
  quot: '"',
  apos: "'",
  lt: '<',
  gt: '>',
  nbsp: ' ',
  ndash: '–',
  mdash: '—',
  hellip: '…',
  lsquo: '‘',
  rsquo: '’',
  ldquo: '“',
  rdquo: '”',
  szlig: 'ß',
  copy: '©',
  reg: '®',
  trade: '™',
  euro: '€',
}

/** Entities such as the `&uuml;` of older shops name a letter and its diacritic, which is one of these. */
const MARKS: Readonly<Record<string, string>> = {
  acute: '\u0301',
  grave: '\u0300',
  circ: '\u0302',
  uml: '\u0308',
  tilde: '\u0303',
  ring: '\u030a',
  cedil: '\u0327',
}

export function decodeEntities(text: string): string {
  return text
    .replaceAll('&amp;', '&')
    .replace(/&([a-z]+);/g, (written, name: string) => own(ENTITIES, name) ?? written)
    .replace(/&([a-z])([a-z]+);/gi, (written, letter: string, name: string) => {
      const mark = own(MARKS, name)
      return mark ? (letter + mark).normalize('NFC') : written
    })
    .replace(/&#(?:x([\da-f]{1,6})|(\d{1,7}));/gi, (_, hex?: string, decimal?: string) =>
      characterOf(hex === undefined ? Number(decimal) : Number.parseInt(hex, 16)),
    )
}

/** Empty for an invalid code point, such as half a surrogate pair. */
function characterOf(code: number): string {
  const isHalf = code >= 0xd8_00 && code <= 0xdf_ff
  return code > 0x10_ff_ff || isHalf ? '' : decodeWindows1252(String.fromCodePoint(code))
}

/** Replaces each tag by a space. */
export function withoutTags(html: string): string {
  const parts: string[] = []
  let at = 0
  for (let open = html.indexOf('<'); open >= 0; open = html.indexOf('<', at)) {
    const close = html.indexOf('>', open)
    if (close < 0) break
    parts.push(html.slice(at, open))
    at = close + 1
  }
  return [...parts, html.slice(at)].join(' ')
}
