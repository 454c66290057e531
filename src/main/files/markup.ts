import { parseUrl } from '#shared/parse-url'
import { getOwn } from '#shared/records'
import { repairWindows1252Characters } from './windows-1252'

/**
 * Parsers for untrusted HTML. Each reads the text only once: a page may contain a million brackets on purpose, and a
 * regular expression that looks ahead from each of them would block the application for hours.
 */

interface Element {
  /** The opening tag, such as `<p class="price">`. */
  tag: string
  /** The HTML between the opening and the closing tag. */
  inner: string
}

/** Returns all opening tags with this name. */
export function findTags(html: string, name: string): string[] {
  const tags: string[] = []
  const opening = openingTagPattern(name)
  for (let match = opening.exec(html); match; match = opening.exec(html)) {
    const end = findTagEnd(html, match.index)
    if (end < 0) break
    tags.push(html.slice(match.index, end))
    opening.lastIndex = end
  }
  return tags
}

/** Returns the elements with this name, without nested elements of the same name. */
export function findElements(html: string, name: string): Element[] {
  const elements: Element[] = []
  const opening = openingTagPattern(name)
  const closing = new RegExp(`</${name}(?=[\\s>])`, 'gi')
  for (let match = opening.exec(html); match; match = opening.exec(html)) {
    const start = findTagEnd(html, match.index)
    if (start < 0) break
    closing.lastIndex = start
    const closingTag = closing.exec(html)
    if (!closingTag) break
    elements.push({ tag: html.slice(match.index, start), inner: html.slice(start, closingTag.index) })
    opening.lastIndex = closingTag.index
  }
  return elements
}

const openingTagPattern = (name: string) => new RegExp(`<${name}(?=[\\s/>])`, 'gi')

/**
 * Returns the index after the `>` that ends a tag; -1 if there is none. Skips quoted attribute values, which may
 * contain a `>`, as in `onclick="() => open()"`.
 */
function findTagEnd(html: string, tagStart: number): number {
  const valueOrEnd = /=\s*(?:"[^"]*"|'[^']*')|>/g
  valueOrEnd.lastIndex = tagStart
  for (let match = valueOrEnd.exec(html); match; match = valueOrEnd.exec(html)) {
    if (match[0] === '>') return valueOrEnd.lastIndex
  }
  return -1
}

/** Returns the value of an attribute; null if the tag doesn't have it. */
export function attr(tag: string, name: string): string | null {
  const [, ...values] = new RegExp(`\\s${name}\\s*=\\s*(?:"([^"]*)"|'([^']*)'|([^\\s>]+))`, 'i').exec(tag) ?? []
  const value = values.find((candidate) => candidate !== undefined)
  return value === undefined ? null : decode(value)
}

/** Returns the content of the page's `meta` tag with this name or property; null if there is none. */
export function meta(html: string, key: string): string | null {
  const tag = findTags(html, 'meta').find(
    (candidate) => (attr(candidate, 'property') || attr(candidate, 'name'))?.toLowerCase() === key,
  )
  return tag === undefined ? null : attr(tag, 'content')
}

/**
 * Returns the absolute URL of a link or image; null if the URL is missing, invalid or not HTTP(S), such as `mailto:`.
 */
export function absolute(href: string | null, base: string): string | null {
  const url = href ? parseUrl(href, base) : null
  return url && /^https?:$/.test(url.protocol) ? url.href : null
}

/** Decodes HTML entities and collapses white space, like a browser. */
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

/** Diacritics in HTML entities: `&uuml;` is the letter u with `uml`. */
const DIACRITICS: Readonly<Record<string, string>> = {
  acute: '\u0301',
  grave: '\u0300',
  circ: '\u0302',
  uml: '\u0308',
  tilde: '\u0303',
  ring: '\u030a',
  cedil: '\u0327',
}

/**
 * Decodes HTML entities. Starts with `&amp;`, so that a text that was encoded twice, as in `&amp;uuml;`, is readable.
 */
export function decodeEntities(text: string): string {
  return text
    .replaceAll('&amp;', '&')
    .replace(/&([a-z]+);/g, (entity, name: string) => getOwn(ENTITIES, name) ?? entity)
    .replace(/&([a-z])([a-z]+);/gi, (entity, letter: string, name: string) => {
      const diacritic = getOwn(DIACRITICS, name)
      return diacritic ? (letter + diacritic).normalize('NFC') : entity
    })
    .replace(/&#(?:x([\da-f]{1,6})|(\d{1,7}));/gi, (_, hex?: string, decimal?: string) =>
      decodeCodePoint(hex === undefined ? Number(decimal) : Number.parseInt(hex, 16)),
    )
}

/** Returns the character for a code point; empty if the code is invalid, such as half a surrogate pair. */
function decodeCodePoint(code: number): string {
  const isSurrogate = code >= 0xd8_00 && code <= 0xdf_ff
  return code > 0x10_ff_ff || isSurrogate ? '' : repairWindows1252Characters(String.fromCodePoint(code))
}

/** Replaces each HTML tag with a space. */
export function stripTags(html: string): string {
  const parts: string[] = []
  let end = 0
  for (let open = html.indexOf('<'); open >= 0; open = html.indexOf('<', end)) {
    const tagEnd = findTagEnd(html, open)
    if (tagEnd < 0) break
    parts.push(html.slice(end, open))
    end = tagEnd
  }
  return [...parts, html.slice(end)].join(' ')
}
