import { isDeepStrictEqual } from 'node:util'
import {
  getOwn,
  isNonEmptyString,
  isRecord,
  type JsonRecord,
  nonEmptyStringOrNull,
  recordOrEmpty,
} from '#shared/records'
import { getSettingLabel } from '#shared/setting-labels'
import type { StoreTheme } from '#shared/theme'
import { truncateWithEllipsis } from '#shared/truncate-text'
import { getShop } from '../shops/catalogue'
import type { Store } from '../stores'
import { formatSettings, getSectionLabel, getSectionTexts, isEmptySetting } from './settings-in-words'

/** The location of a difference in the design, for reverting only that difference. */
export type DifferenceLocation =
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
  const hadFestival = isRecord(recordOrEmpty(recordOrEmpty(before.design).header).festive)
  const partsOf = (theme: StoreTheme) => splitDesign(hadFestival ? theme : withoutFestiveOptOuts(theme), categoryName)
  const old = partsOf(before)
  const now = partsOf(after)
  const keys = new Set([...now.keys(), ...old.keys()])
  return [...keys].flatMap((key) => {
    const was = old.get(key)
    const is = now.get(key)
    const piece = is ?? was
    if (!piece || isDeepStrictEqual(was?.value, is?.value)) return []
    const { section, property, blockType, place } = piece
    if (place.scope === 'block-order') {
      const [oldValue, newValue] = movedSections(blocksAt(before, place.path), blocksAt(after, place.path))
      return newValue?.length ? { section, property, type: 'changed', oldValue, newValue, revert: place } : []
    }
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

/**
 * Removes `festive: false` from all pages. This setting hides the festive top bar on a page, so it has no effect in an
 * app without a festive top bar.
 */
function withoutFestiveOptOuts(theme: StoreTheme): StoreTheme {
  const design = recordOrEmpty(theme.design)
  const pages = Object.entries(recordOrEmpty(design.pages)).map(([page, look]) => {
    const { header, ...others } = recordOrEmpty(look)
    const { festive, ...bar } = recordOrEmpty(header)
    return [page, festive === false ? { ...others, ...(Object.keys(bar).length > 0 && { header: bar }) } : look]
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
const PARTS: Readonly<Record<string, string>> = {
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
    return changedProps(formatPart(store, property, oldValue), formatPart(store, property, newValue))
  }
  const [before, after] = [recordOrEmpty(oldValue), recordOrEmpty(newValue)].map((block) => {
    return { visible: block.visible !== false, ...settingsOf(store, block) }
  })
  return changedProps(before, after)
}

const settingsOf = (store: Store, { type, data }: JsonRecord) =>
  recordOrEmpty(formatSettings(store, recordOrEmpty(data), String(type)))

function changedProps(before: unknown, after: unknown, path = ''): JsonRecord[] {
  if (isDeepStrictEqual(before, after)) return []
  const inside = (name: string) => (path ? `${path}.${name}` : name)
  if (isRecordList(before) && isRecordList(after)) {
    if (isReordered(before, after)) {
      const [oldValue, newValue] = [before, after].map((items) => items.map(firstText))
      return [{ path: inside('Order'), oldValue, newValue, type: 'changed' }]
    }
    return changedItems(before, after).flatMap(([place, was, is]) => {
      // The names in a path are joined with dots, so dots inside a name are removed.
      const name = nonEmptyStringOrNull((was ?? is)?.Label)?.replaceAll('.', '') ?? String(place)
      return changedProps(was, is, inside(name))
    })
  }
  if (!isRecord(before) || !isRecord(after)) {
    const type = before === undefined ? 'added' : after === undefined ? 'removed' : 'changed'
    return [{ path, oldValue: before ?? null, newValue: after ?? null, type }]
  }
  const keys = new Set([...Object.keys(before), ...Object.keys(after)])
  return [...keys].flatMap((key) => changedProps(before[key], after[key], inside(key)))
}

const isRecordList = (value: unknown): value is JsonRecord[] => Array.isArray(value) && value.every(isRecord)

const isReordered = (before: JsonRecord[], after: JsonRecord[]) => {
  const [was, is] = [before, after].map((items) => items.map((item) => JSON.stringify(item)).toSorted())
  return isDeepStrictEqual(was, is)
}

/** Returns the first text of a list item, such as its name or image URL, which identifies the item. */
const firstText = (item: JsonRecord) => Object.values(item).find(isNonEmptyString)

/** Pairs the old and new items of a list by position, counted from 1. Equal items at the start and end are omitted. */
function changedItems(before: JsonRecord[], after: JsonRecord[]): [place: number, was?: JsonRecord, is?: JsonRecord][] {
  const shorter = Math.min(before.length, after.length)
  let start = 0
  while (start < shorter && isDeepStrictEqual(before[start], after[start])) start += 1
  let end = 0
  while (end < shorter - start && isDeepStrictEqual(before.at(-1 - end), after.at(-1 - end))) end += 1
  const [was, is] = [before, after].map((items) => items.slice(start, items.length - end))
  return Array.from({ length: Math.max(was?.length ?? 0, is?.length ?? 0) }, (_, index) => {
    return [start + index + 1, was?.[index], is?.[index]]
  })
}

/** Reverts one difference: returns `after` with the part at `place` restored from `before`. */
export function revertDifference(before: StoreTheme, after: StoreTheme, place: DifferenceLocation): StoreTheme {
  if (place.scope === 'together')
    return place.places.reduce((theme, one) => revertDifference(before, theme, one), after)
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
  productModal: 'Product page',
  orderDetail: 'Order details page',
  contactUs: 'Contact page',
  aboutCompany: 'About page',
  saleBanner: 'Sale banner',
}

function splitDesign(theme: StoreTheme, categoryName: (id: string) => string): Map<string, Piece> {
  const pieces: Piece[] = []
  const values = (section: string, path: string[], skip: string[] = []) => {
    const record = at(theme, path)
    if (!isRecord(record)) return
    for (const [key, value] of Object.entries(record)) {
      if (skip.includes(key) || value === undefined) continue
      const property = getOwn(section === 'Colours' ? COLOUR_NAMES : PARTS, key) ?? getSettingLabel(key)
      pieces.push({ section, property, value, place: { scope: 'value', path: [...path, key] } })
    }
  }
  const blocks = (section: string, path: string[]) => {
    const list = blocksAt(theme, path)
    for (const block of list) {
      const place: DifferenceLocation = { scope: 'block', path, blockId: String(block.id) }
      pieces.push({ section, property: getShownSectionName(block), value: block, blockType: String(block.type), place })
    }
    const order = list.map((block) => block.id)
    pieces.push({ section, property: 'Order of sections', value: order, place: { scope: 'block-order', path } })
  }

  values('Colours', ['theme', 'colors'])
  values('App style', ['theme'], ['colors'])
  const pageName = (name: string) => getOwn(PAGES, name) ?? `${getSettingLabel(name)} page`
  for (const name of Object.keys(recordOrEmpty(theme.screens))) {
    const section = pageName(name)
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
  for (const looks of ['pages', 'screens']) {
    for (const name of Object.keys(recordOrEmpty(at(theme, ['design', looks])))) {
      const path = ['design', looks, name]
      values(pageName(name), path, ['byCategory'])
      for (const id of Object.keys(recordOrEmpty(at(theme, [...path, 'byCategory'])))) {
        values(`${categoryName(id)} page`, [...path, 'byCategory', id])
      }
    }
  }
  values('Look', ['design'], ['pages', 'screens'])
  values('App', ['meta'])
  values('Design', [], ['theme', 'screens', 'navigation', 'design', 'meta'])
  return new Map(pieces.map((piece) => [JSON.stringify(piece.place), piece]))
}

/** The name of a section: its first text in quotes, or else the Designer's name for its type. */
export function getShownSectionName({ type, data }: JsonRecord): string {
  const { title, heading, text, root, sectionStyle } = recordOrEmpty(data)
  const said = [title, heading, text, ...getSectionTexts(root)].find((text) => typeof text === 'string' && text.trim())
  if (said) return `“${truncateWithEllipsis(String(said), 40)}”`
  if (type === 'LayoutBlock' && recordOrEmpty(recordOrEmpty(sectionStyle).background).type === 'video')
    return 'Video banner'
  return getSectionLabel(type)
}

/**
 * Describes the reordered sections in their old and new order. Returns only the moved section if it is clear which one
 * moved, and otherwise all sections from the first difference to the last: when two neighbours swap places, either may
 * have moved. Ignores added and removed sections.
 */
function movedSections(before: JsonRecord[], after: JsonRecord[]): [was: string[], is: string[]] {
  const was = before.filter(({ id }) => after.some((block) => block.id === id))
  const is = after.filter(({ id }) => before.some((block) => block.id === id))
  const differs = (block: JsonRecord, place: number) => block.id !== was[place]?.id
  const first = is.findIndex(differs)
  const last = is.findLastIndex(differs)
  if (first < 0) return [[], []]
  const idsWithout = (blocks: JsonRecord[], id: unknown) => blocks.map((block) => block.id).filter((one) => one !== id)
  const isMoved = ({ id }: JsonRecord) => isDeepStrictEqual(idsWithout(was, id), idsWithout(is, id))
  const single = last - first > 1 ? is.find(isMoved) : undefined
  const describeOrder = (blocks: JsonRecord[]) => {
    const place = blocks.findIndex(({ id }) => id === single?.id)
    const above = blocks[place - 1]
    if (single)
      return [
        above
          ? `${getShownSectionName(single)} below ${getShownSectionName(above)}`
          : `${getShownSectionName(single)} at the top`,
      ]
    return blocks.slice(first, last + 1).map(getShownSectionName)
  }
  return [describeOrder(was), describeOrder(is)]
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
