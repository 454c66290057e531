import { isDeepStrictEqual } from 'node:util'
import { shortText } from '#shared/cut-text'
import { isRecord, type JsonRecord, own, recordOr } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { CUSTOM_SECTION, catalogEntries } from '../../../src/main/assistant/design/operations/block-types'
import { shopOf } from '../shops/catalogue'
import type { Store } from '../stores'
import { colourInWords } from './colour-words'
import { settingsInWords, textsIn } from './settings-in-words'

/** Where a difference lies, so that it can be taken back alone. */
export type Place =
  | { scope: 'value'; path: string[] }
  | { scope: 'block'; path: string[]; blockId: string }
  | { scope: 'block-order'; path: string[] }

interface Difference {
  section: string
  property: string
  type: 'added' | 'removed' | 'changed'
  oldValue?: unknown
  newValue?: unknown
  blockType?: string
  revert: Place
}

interface Piece {
  section: string
  property: string
  value: unknown
  blockType?: string
  place: Place
}

/** What a merchant would call different between two designs of a store. */
export function compareDesigns(store: Store, before: StoreTheme, after: StoreTheme): Difference[] {
  const { categories } = shopOf(store)
  const categoryName = (id: string) => categories.find((category) => category.id === id)?.name ?? 'A former category'
  const old = piecesOf(before, categoryName)
  const now = piecesOf(after, categoryName)
  const names = new Set([...now.keys(), ...old.keys()])
  return [...names].flatMap((name) => {
    const was = old.get(name)
    const is = now.get(name)
    const piece = is ?? was
    if (!piece || isDeepStrictEqual(was?.value, is?.value)) return []
    // The order of sections differs by itself when one comes or goes; only a move is worth a line.
    if (piece.place.scope === 'block-order' && !moved(was?.value, is?.value)) return []
    const { section, property, blockType, place } = piece
    return {
      section,
      property,
      type: !was ? 'added' : !is ? 'removed' : 'changed',
      ...(was && { oldValue: was.value }),
      ...(is && { newValue: is.value }),
      ...(blockType && { blockType }),
      revert: place,
    }
  })
}

/** The colours that the Designer calls otherwise than the design does. */
const COLOUR_NAMES: Readonly<Record<string, string>> = {
  muted: 'Muted text',
  border: 'Borders',
  card: 'Cards',
  notification: 'Notification badge',
  onPrimary: 'Text on buttons',
}

const COLOURS: Readonly<Record<string, string>> = {
  Primary: 'main colour',
  Accent: 'accent colour',
  Background: 'colour of the pages',
  Text: 'colour of the words',
  'Muted text': 'colour of the quiet words',
  Borders: 'colour of the lines',
  Cards: 'colour of the cards',
}

/** What merchants call the parts of a design that have a name of their own in it. */
const PARTS: Readonly<Record<string, string>> = {
  header: 'top bar',
  search: 'search bar',
  cards: 'product cards',
  typography: 'fonts',
  copy: 'words of the app',
  'order status': 'order statuses',
  skeleton: 'loading placeholders',
  'category nav': 'category selector',
  'text animation': 'movement of the titles',
  screens: 'built-in pages',
  hide: 'hidden parts',
  slots: 'sections between the parts',
}

/** One line of the change history. */
export function describeDifference(store: Store, difference: Difference): string {
  const { section, property, type, oldValue, newValue, revert } = difference
  const place = section.toLowerCase()
  if (revert.scope === 'block-order') return `Moved sections on the ${place}`
  if (revert.scope === 'block') {
    if (type === 'added') return `Added ${property} to the ${place}`
    if (type === 'removed') return `Removed ${property} from the ${place}`
    return `${changeOfBlock(blockName(recordOr(oldValue)), changedParts(store, difference))} on the ${place}`
  }
  const name = property.toLowerCase()
  const part = own(PARTS, name) ?? name
  const what =
    section === 'Colours'
      ? (own(COLOURS, property) ?? `colour for ${name}`)
      : section === 'Look'
        ? part
        : `${part} of the ${place}`
  return type === 'removed' ? `Cleared the ${what}` : `Changed the ${what}${toValue(newValue)}`
}

/** A section in which one thing was changed is told by that. */
function changeOfBlock(name: string, [change, ...others]: JsonRecord[]): string {
  if (!change || others.length > 0) return `Changed ${name}`
  if (change.path === 'visible') return `${change.newValue === false ? 'Hid' : 'Showed'} ${name}`
  const setting = words(String(change.path).split('.').at(-1) ?? '').toLowerCase()
  if (typeof change.newValue === 'boolean') return `Turned ${change.newValue ? 'on' : 'off'} “${setting}” of ${name}`
  return `Changed the ${setting} of ${name}${toValue(change.newValue)}`
}

function toValue(value: unknown): string {
  if (typeof value === 'number') return ` to ${value}`
  const text = typeof value === 'string' && value.length <= 40 ? value : ''
  const shown = colourInWords(text) ?? (text && `“${text}”`)
  return shown && ` to ${shown}`
}

/** What a merchant is shown of a whole value. Of a section it is what is set in it: neither its id nor its type. */
export function shownOf(store: Store, value: unknown): unknown {
  if (!isRecord(value) || !isRecord(value.data)) return settingsInWords(store, value)
  return Object.fromEntries(Object.entries(settingsOf(store, value)).filter(([, setting]) => !isEmpty(setting)))
}

/** The smaller differences inside a changed record. */
export function changedParts(store: Store, { oldValue, newValue, revert }: Difference): JsonRecord[] {
  if (revert.scope !== 'block') return changedProps(settingsInWords(store, oldValue), settingsInWords(store, newValue))
  const [before, after] = [recordOr(oldValue), recordOr(newValue)].map((block) => {
    return { visible: block.visible !== false, ...settingsOf(store, block) }
  })
  return changedProps(before, after)
}

const settingsOf = (store: Store, { type, data }: JsonRecord) =>
  recordOr(settingsInWords(store, recordOr(data), String(type)))

const isEmpty = (setting: unknown) =>
  setting === null || setting === '' || (Array.isArray(setting) && setting.length === 0)

function changedProps(before: unknown, after: unknown, path = ''): JsonRecord[] {
  if (isDeepStrictEqual(before, after)) return []
  if (!isRecord(before) || !isRecord(after)) {
    const type = before === undefined ? 'added' : after === undefined ? 'removed' : 'changed'
    return [{ path, oldValue: before ?? null, newValue: after ?? null, type }]
  }
  const keys = new Set([...Object.keys(before), ...Object.keys(after)])
  return [...keys].flatMap((key) => changedProps(before[key], after[key], path ? `${path}.${key}` : key))
}

/** Takes one difference back: the design as it is, with that place as it was. */
export function takeBack(before: StoreTheme, after: StoreTheme, place: Place): StoreTheme {
  const result = structuredClone(after)
  if (place.scope === 'value') {
    setAt(result, place.path, at(before, place.path))
    return result
  }
  const was = blocksAt(before, place.path)
  const is = blocksAt(after, place.path)
  if (place.scope === 'block-order') {
    const order = was.map((block) => block.id)
    const position = (block: JsonRecord) => (order.includes(block.id) ? order.indexOf(block.id) : order.length)
    setAt(
      result,
      place.path,
      is.toSorted((one, other) => position(one) - position(other)),
    )
    return result
  }
  const old = was.find((block) => block.id === place.blockId)
  const others = is.filter((block) => block.id !== place.blockId)
  const here = is.findIndex((block) => block.id === place.blockId)
  if (old) others.splice(here < 0 ? was.indexOf(old) : here, 0, old)
  setAt(result, place.path, others)
  return result
}

const PAGES: Record<string, string> = {
  home: 'Home page',
  productDetails: 'Product page',
  orderDetail: 'Order page',
  contactUs: 'Contact page',
  aboutCompany: 'About page',
  saleBanner: 'Sale banner',
}

function piecesOf(theme: StoreTheme, categoryName: (id: string) => string): Map<string, Piece> {
  const pieces: Piece[] = []
  const values = (section: string, path: string[], skip: string[] = []) => {
    const record = at(theme, path)
    if (!isRecord(record)) return
    for (const [key, value] of Object.entries(record)) {
      if (skip.includes(key) || value === undefined) continue
      const property = (section === 'Colours' && own(COLOUR_NAMES, key)) || words(key)
      pieces.push({ section, property, value, place: { scope: 'value', path: [...path, key] } })
    }
  }
  const blocks = (section: string, path: string[]) => {
    const list = blocksAt(theme, path)
    for (const block of list) {
      const place: Place = { scope: 'block', path, blockId: String(block.id) }
      pieces.push({ section, property: blockName(block), value: block, blockType: String(block.type), place })
    }
    const order = list.map((block) => block.id)
    pieces.push({ section, property: 'Order of sections', value: order, place: { scope: 'block-order', path } })
  }

  values('Colours', ['theme', 'colors'])
  values('App style', ['theme'], ['colors'])
  for (const name of Object.keys(isRecord(theme.screens) ? theme.screens : {})) {
    const section = PAGES[name] ?? `${words(name)} page`
    values(section, ['screens', name], ['blocks', 'byCategory'])
    blocks(section, ['screens', name, 'blocks'])
  }
  const categories = at(theme, ['screens', 'category', 'byCategory'])
  for (const id of Object.keys(isRecord(categories) ? categories : {})) {
    const path = ['screens', 'category', 'byCategory', id]
    const section = `${categoryName(id)} page`
    values(section, path, ['blocks'])
    blocks(section, [...path, 'blocks'])
  }
  values('Tab bar', ['navigation', 'bottomTabBar'])
  values('Navigation', ['navigation'], ['bottomTabBar'])
  values('Look', ['design'])
  values('App', ['meta'])
  values('Design', [], ['theme', 'screens', 'navigation', 'design', 'meta'])
  return new Map(pieces.map((piece) => [JSON.stringify(piece.place), piece]))
}

const SECTIONS = [...catalogEntries(), CUSTOM_SECTION]

/** A section by its own words, or by its name in the Designer. */
function blockName({ type, data }: JsonRecord): string {
  const { title, heading, text, root, sectionStyle } = recordOr(data)
  const said = [title, heading, text, ...textsIn(root)].find((text) => typeof text === 'string' && text.trim())
  if (said) return `“${shortText(String(said), 40)}”`
  if (type === 'LayoutBlock' && recordOr(recordOr(sectionStyle).background).type === 'video') return 'Video banner'
  return SECTIONS.find((entry) => entry.type === type)?.label ?? words(String(type))
}

function moved(before: unknown, after: unknown): boolean {
  const [was, is] = [before, after].map((order) => (Array.isArray(order) ? order : []))
  const both = (was ?? []).filter((id) => is?.includes(id))
  return !isDeepStrictEqual(
    both,
    (is ?? []).filter((id) => was?.includes(id)),
  )
}

/** `bottomTabBar` and `sale-banner` as a person writes them. */
function words(name: string): string {
  const text = name
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .replace(/[-_]+/g, ' ')
    .replace(/color/i, 'colour')
    .trim()
    .toLowerCase()
  return text.charAt(0).toUpperCase() + text.slice(1)
}

const at = (theme: unknown, path: string[]) =>
  path.reduce<unknown>((place, key) => (isRecord(place) && Object.hasOwn(place, key) ? place[key] : undefined), theme)

function blocksAt(theme: StoreTheme, path: string[]): JsonRecord[] {
  const list = at(theme, path)
  return Array.isArray(list) ? list.filter(isRecord) : []
}

function setAt(theme: StoreTheme, path: string[], value: unknown): void {
  let place: JsonRecord = theme
  for (const key of path.slice(0, -1)) {
    if (!Object.hasOwn(place, key) || !isRecord(place[key])) place[key] = {}
    place = place[key] as JsonRecord
  }
  const last = path.at(-1) ?? ''
  if (value === undefined) delete place[last]
  else Object.defineProperty(place, last, { value, writable: true, enumerable: true, configurable: true })
}
