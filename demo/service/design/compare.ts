import { isDeepStrictEqual } from 'node:util'
import { humanize } from '#shared/designer/labels'
import {
  getOwn,
  isNonEmptyString,
  isRecord,
  type JsonRecord,
  nonEmptyStringOrNull,
  recordOrEmpty,
} from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { truncateWithEllipsis } from '#shared/truncate-text'
import { getShop } from '../shops/catalogue'
import type { Store } from '../stores'
import { formatSettings, getSectionLabel, getSectionTexts, isEmptySetting } from './settings-in-words'

/** The location of a difference in the design, for reverting only that difference. */
type DifferenceLocation =
  | { scope: 'value'; path: string[] }
  | { scope: 'block'; path: string[]; blockId: string }
  | { scope: 'block-order'; path: string[] }
  | { scope: 'together'; places: DifferenceLocation[] }

export interface DesignDifference {
  section: string
  property: string
  type: 'added' | 'removed' | 'changed'
  oldValue?: unknown
  newValue?: unknown
  blockType?: string
  revert: DifferenceLocation
}

interface Piece {
  section: string
  property: string
  value: unknown
  blockType?: string
  place: Exclude<DifferenceLocation, { scope: 'together' }>
}

/** Returns the differences between two designs of a store, described with the names that merchants know. */
export function compareDesigns(store: Store, before: StoreTheme, after: StoreTheme): DesignDifference[] {
  const { categories } = getShop(store)
  const categoryName = (id: string) => categories.find((category) => category.id === id)?.name ?? 'Deleted category'
  // A festive top bar on the home page alone is no change of the other pages, although these opt out of it.
  const hadFestival = isRecord(recordOrEmpty(recordOrEmpty(before.design).header).festive)
  const piecesOf = (theme: StoreTheme) => splitDesign(hadFestival ? theme : withoutFestiveOptOuts(theme), categoryName)
  const oldPieces = piecesOf(before)
  const newPieces = piecesOf(after)
  const keys = new Set([...newPieces.keys(), ...oldPieces.keys()])
  return [...keys].flatMap((key) => {
    const oldPiece = oldPieces.get(key)
    const newPiece = newPieces.get(key)
    const piece = newPiece ?? oldPiece
    if (!piece || isDeepStrictEqual(oldPiece?.value, newPiece?.value)) return []
    const { section, property, blockType, place } = piece
    if (place.scope === 'block-order') {
      const [oldValue, newValue] = describeMovedSections(blocksAt(before, place.path), blocksAt(after, place.path))
      return newValue?.length ? { section, property, type: 'changed', oldValue, newValue, revert: place } : []
    }
    return {
      section,
      property,
      type: !oldPiece ? 'added' : !newPiece ? 'removed' : 'changed',
      ...(oldPiece && { oldValue: oldPiece.value }),
      ...(newPiece && { newValue: newPiece.value }),
      ...(blockType && { blockType }),
      revert: place,
    }
  })
}

/**
 * Removes `festive: false` from all pages. This setting hides the festive top bar on a page, so it has no effect in an
 * app without a festive top bar.
 */
function withoutFestiveOptOuts(theme: StoreTheme): StoreTheme {
  const design = recordOrEmpty(theme.design)
  const pages = Object.entries(recordOrEmpty(design.pages)).map(([page, look]) => {
    const { header, ...otherSettings } = recordOrEmpty(look)
    const { festive, ...headerSettings } = recordOrEmpty(header)
    if (festive !== false) return [page, look]
    const hasHeader = Object.keys(headerSettings).length > 0
    return [page, hasHeader ? { ...otherSettings, header: headerSettings } : otherSettings]
  })
  return { ...theme, design: { ...design, pages: Object.fromEntries(pages) } }
}

/** The Designer's names for colours, if they differ from the keys in the design. */
const COLOUR_NAMES: Readonly<Record<string, string>> = {
  muted: 'Muted text',
  border: 'Borders',
  card: 'Cards',
  notification: 'Notification badge',
  onPrimary: 'Text on buttons',
}

/** The Designer's names for parts of the design, if they differ from the keys. */
const PART_NAMES: Readonly<Record<string, string>> = {
  header: 'Top bar',
  search: 'Search bar',
  cards: 'Product cards',
  typography: 'Fonts',
  copy: 'Words in the app',
  orderStatus: 'Order statuses',
  skeleton: 'Loading placeholders',
  categoryNav: 'Category selector',
  textAnimation: 'Title animation',
  empty: 'Empty pages',
  hide: 'Hide page elements',
  slots: 'Blocks inside pages',
}

/** The Designer's names for settings that are only called this in one part of the design. */
const PART_SETTINGS: Readonly<Record<string, Readonly<Record<string, string>>>> = {
  'Product cards': { Columns: 'Cards per row' },
  Fonts: { Scale: 'Text size' },
}

function formatPart(store: Store, part: string, value: unknown): unknown {
  const settings = formatSettings(store, value)
  const names = getOwn(PART_SETTINGS, part)
  if (!names || !isRecord(settings)) return settings
  return Object.fromEntries(Object.entries(settings).map(([name, setting]) => [getOwn(names, name) ?? name, setting]))
}

/**
 * Converts a value to what merchants see in a list of changes. A section becomes its settings; undefined when it has
 * none.
 */
export function formatDesignValue(store: Store, property: string, value: unknown): unknown {
  if (!isRecord(value) || !isRecord(value.data)) return formatPart(store, property, value)
  const settings = Object.entries(settingsOf(store, value)).filter(([, setting]) => !isEmptySetting(setting))
  return settings.length > 0 ? Object.fromEntries(settings) : undefined
}

/** Whether the value consists of smaller parts, so that a change is described by the differences inside it. */
export const hasInnerDifferences = (value: unknown) => isRecord(value) || isRecordList(value)

/** Returns the smaller differences inside a changed record or list. */
export function getInnerDifferences(
  store: Store,
  { property, oldValue, newValue, revert }: DesignDifference,
): JsonRecord[] {
  if (revert.scope !== 'block') {
    return compareValues(formatPart(store, property, oldValue), formatPart(store, property, newValue))
  }
  const formatBlock = (block: JsonRecord) => ({ visible: block.visible !== false, ...settingsOf(store, block) })
  return compareValues(formatBlock(recordOrEmpty(oldValue)), formatBlock(recordOrEmpty(newValue)))
}

const settingsOf = (store: Store, { type, data }: JsonRecord) =>
  recordOrEmpty(formatSettings(store, recordOrEmpty(data), String(type)))

function compareValues(before: unknown, after: unknown, path = ''): JsonRecord[] {
  if (isDeepStrictEqual(before, after)) return []
  const pathTo = (name: string) => (path ? `${path}.${name}` : name)
  if (isRecordList(before) && isRecordList(after)) {
    if (isReordered(before, after)) {
      const [oldValue, newValue] = [before.map(firstText), after.map(firstText)]
      return [{ path: pathTo('Order'), oldValue, newValue, type: 'changed' }]
    }
    return pairChangedItems(before, after).flatMap(([position, oldItem, newItem]) => {
      // The names in a path are joined with dots, so dots inside a name are removed.
      const name = nonEmptyStringOrNull((oldItem ?? newItem)?.Label)?.replaceAll('.', '') ?? String(position)
      return compareValues(oldItem, newItem, pathTo(name))
    })
  }
  if (!isRecord(before) || !isRecord(after)) {
    const type = before === undefined ? 'added' : after === undefined ? 'removed' : 'changed'
    return [{ path, oldValue: before ?? null, newValue: after ?? null, type }]
  }
  const keys = new Set([...Object.keys(before), ...Object.keys(after)])
  return [...keys].flatMap((key) => compareValues(before[key], after[key], pathTo(key)))
}

const isRecordList = (value: unknown): value is JsonRecord[] => Array.isArray(value) && value.every(isRecord)

const isReordered = (before: JsonRecord[], after: JsonRecord[]) => {
  const sortItems = (items: JsonRecord[]) => items.map((item) => JSON.stringify(item)).toSorted()
  return isDeepStrictEqual(sortItems(before), sortItems(after))
}

/** Returns the first text of a list item, such as its name or image URL, which identifies the item. */
const firstText = (item: JsonRecord) => Object.values(item).find(isNonEmptyString)

/** Pairs the old and new items of a list by position, counted from 1. Equal items at the start and end are omitted. */
function pairChangedItems(
  before: JsonRecord[],
  after: JsonRecord[],
): [position: number, oldItem?: JsonRecord, newItem?: JsonRecord][] {
  const minLength = Math.min(before.length, after.length)
  let start = 0
  while (start < minLength && isDeepStrictEqual(before[start], after[start])) start += 1
  let end = 0
  while (end < minLength - start && isDeepStrictEqual(before.at(-1 - end), after.at(-1 - end))) end += 1
  const oldItems = before.slice(start, before.length - end)
  const newItems = after.slice(start, after.length - end)
  return Array.from({ length: Math.max(oldItems.length, newItems.length) }, (_, index) => {
    return [start + index + 1, oldItems[index], newItems[index]]
  })
}

/** Reverts one difference: returns `after` with the part at `place` restored from `before`. */
export function revertDifference(before: StoreTheme, after: StoreTheme, place: DifferenceLocation): StoreTheme {
  if (place.scope === 'together')
    return place.places.reduce((theme, one) => revertDifference(before, theme, one), after)
  const result = structuredClone(after)
  if (place.scope === 'value') {
    setValueAt(result, place.path, valueAt(before, place.path))
    return result
  }
  const oldBlocks = blocksAt(before, place.path)
  const newBlocks = blocksAt(after, place.path)
  if (place.scope === 'block-order') {
    const oldIds = oldBlocks.map((block) => block.id)
    const positionOf = (block: JsonRecord) => (oldIds.includes(block.id) ? oldIds.indexOf(block.id) : oldIds.length)
    const reordered = newBlocks.toSorted((one, other) => positionOf(one) - positionOf(other))
    setValueAt(result, place.path, reordered)
    return result
  }
  // An added section is removed, a changed one is replaced, and a removed one returns to its old position.
  const oldBlock = oldBlocks.find((block) => block.id === place.blockId)
  const newIndex = newBlocks.findIndex((block) => block.id === place.blockId)
  const restoredBlocks = newBlocks.filter((block) => block.id !== place.blockId)
  if (oldBlock) restoredBlocks.splice(newIndex < 0 ? oldBlocks.indexOf(oldBlock) : newIndex, 0, oldBlock)
  setValueAt(result, place.path, restoredBlocks)
  return result
}

const PAGE_NAMES: Record<string, string> = {
  home: 'Home page',
  productDetails: 'Product page',
  productModal: 'Product page',
  orderDetail: 'Order details page',
  contactUs: 'Contact page',
  aboutCompany: 'About page',
  saleBanner: 'Sale banner',
}

/**
 * Splits a design into the pieces that are compared with those of another design: its settings, its sections, and the
 * order of the sections on each page. The keys identify the place of a piece.
 */
function splitDesign(theme: StoreTheme, categoryName: (id: string) => string): Map<string, Piece> {
  const pieces: Piece[] = []
  const addSettings = (section: string, path: string[], skip: string[] = []) => {
    const record = valueAt(theme, path)
    if (!isRecord(record)) return
    for (const [key, value] of Object.entries(record)) {
      if (skip.includes(key) || value === undefined) continue
      const property = getOwn(section === 'Colours' ? COLOUR_NAMES : PART_NAMES, key) ?? humanize(key)
      pieces.push({ section, property, value, place: { scope: 'value', path: [...path, key] } })
    }
  }
  const addBlocks = (section: string, path: string[]) => {
    const blocks = blocksAt(theme, path)
    for (const block of blocks) {
      const place: DifferenceLocation = { scope: 'block', path, blockId: String(block.id) }
      pieces.push({ section, property: getShownSectionName(block), value: block, blockType: String(block.type), place })
    }
    const blockIds = blocks.map((block) => block.id)
    pieces.push({ section, property: 'Order of sections', value: blockIds, place: { scope: 'block-order', path } })
  }

  addSettings('Colours', ['theme', 'colors'])
  addSettings('App style', ['theme'], ['colors'])
  const pageName = (name: string) => getOwn(PAGE_NAMES, name) ?? `${humanize(name)} page`
  for (const name of Object.keys(recordOrEmpty(theme.screens))) {
    const section = pageName(name)
    addSettings(section, ['screens', name], ['blocks', 'byCategory'])
    addBlocks(section, ['screens', name, 'blocks'])
  }
  const categories = valueAt(theme, ['screens', 'category', 'byCategory'])
  for (const id of Object.keys(isRecord(categories) ? categories : {})) {
    const path = ['screens', 'category', 'byCategory', id]
    const section = `${categoryName(id)} page`
    addSettings(section, path, ['blocks'])
    addBlocks(section, [...path, 'blocks'])
  }
  addSettings('Tab bar', ['navigation', 'bottomTabBar'])
  addSettings('Navigation', ['navigation'], ['bottomTabBar'])
  for (const group of ['pages', 'screens']) {
    for (const name of Object.keys(recordOrEmpty(valueAt(theme, ['design', group])))) {
      const path = ['design', group, name]
      addSettings(pageName(name), path, ['byCategory'])
      for (const id of Object.keys(recordOrEmpty(valueAt(theme, [...path, 'byCategory'])))) {
        addSettings(`${categoryName(id)} page`, [...path, 'byCategory', id])
      }
    }
  }
  addSettings('Look', ['design'], ['pages', 'screens'])
  addSettings('App', ['meta'])
  addSettings('Design', [], ['theme', 'screens', 'navigation', 'design', 'meta'])
  return new Map(pieces.map((piece) => [JSON.stringify(piece.place), piece]))
}

/** The name of a section: its first text in quotes, or else the Designer's name for its type. */
export function getShownSectionName({ type, data }: JsonRecord): string {
  const { title, heading, text, root, sectionStyle } = recordOrEmpty(data)
  const shownText = [title, heading, text, ...getSectionTexts(root)].find(
    (value) => typeof value === 'string' && value.trim(),
  )
  if (shownText) return `“${truncateWithEllipsis(String(shownText), 40)}”`
  if (type === 'LayoutBlock' && recordOrEmpty(recordOrEmpty(sectionStyle).background).type === 'video')
    return 'Video banner'
  return getSectionLabel(type)
}

/**
 * Describes the reordered sections in their old and new order. Returns only the moved section if it is clear which one
 * moved, and otherwise all sections from the first difference to the last: when two neighbours swap places, either may
 * have moved. Ignores added and removed sections.
 */
function describeMovedSections(before: JsonRecord[], after: JsonRecord[]): [oldOrder: string[], newOrder: string[]] {
  const oldBlocks = before.filter(({ id }) => after.some((block) => block.id === id))
  const newBlocks = after.filter(({ id }) => before.some((block) => block.id === id))
  const differs = (block: JsonRecord, index: number) => block.id !== oldBlocks[index]?.id
  const first = newBlocks.findIndex(differs)
  const last = newBlocks.findLastIndex(differs)
  if (first < 0) return [[], []]
  const idsWithout = (blocks: JsonRecord[], id: unknown) => blocks.map((block) => block.id).filter((one) => one !== id)
  const isMoved = ({ id }: JsonRecord) => isDeepStrictEqual(idsWithout(oldBlocks, id), idsWithout(newBlocks, id))
  const movedBlock = last - first > 1 ? newBlocks.find(isMoved) : undefined
  const describeOrder = (blocks: JsonRecord[]) => {
    if (!movedBlock) return blocks.slice(first, last + 1).map(getShownSectionName)
    const name = getShownSectionName(movedBlock)
    const blockAbove = blocks[blocks.findIndex(({ id }) => id === movedBlock.id) - 1]
    return [blockAbove ? `${name} below ${getShownSectionName(blockAbove)}` : `${name} at the top`]
  }
  return [describeOrder(oldBlocks), describeOrder(newBlocks)]
}

const valueAt = (theme: unknown, path: string[]) =>
  path.reduce((value, key) => (isRecord(value) ? getOwn(value, key) : undefined), theme)

function blocksAt(theme: StoreTheme, path: string[]): JsonRecord[] {
  const list = valueAt(theme, path)
  return Array.isArray(list) ? list.filter(isRecord) : []
}

/** Sets the value at a path, and creates missing records around it. Removes the last key if the value is undefined. */
function setValueAt(theme: StoreTheme, path: string[], value: unknown): void {
  let parent: JsonRecord = theme
  for (const key of path.slice(0, -1)) {
    if (!Object.hasOwn(parent, key) || !isRecord(parent[key])) parent[key] = {}
    parent = parent[key] as JsonRecord
  }
  const lastKey = path.at(-1) ?? ''
  if (value === undefined) {
    delete parent[lastKey]
    return
  }
  // Assigning to the key `__proto__` would change the record's prototype instead.
  Object.defineProperty(parent, lastKey, { value, writable: true, enumerable: true, configurable: true })
}
