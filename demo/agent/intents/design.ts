import { filterRecords, isRecord, type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import type { IntentContext } from './intent'

export interface Section {
  id: string
  type: string
  visible: boolean
  /** The name of the setting that contains the heading. */
  titleKey: string
  title: string
}

/** Returns the store's saved design. */
export async function* designOf({ callTool }: IntentContext) {
  const { design } = yield* callTool('get_app_design')
  return recordOrEmpty(design)
}

/** Returns the store that is open in the window; undefined if there is none. */
export async function* loadOpenStore({ callTool }: IntentContext) {
  const { openStoreId, stores } = yield* callTool('list_my_stores')
  return filterRecords(stores).find(({ id }) => id === openStoreId)
}

/** Returns the sections of the home page, from the top. */
export function getHomeSections({ home }: JsonRecord): Section[] {
  return filterRecords(recordOrEmpty(home).blocks).map((block) => {
    const titleKey = getTitleKey(block)
    return {
      id: stringOrEmpty(block.id),
      type: stringOrEmpty(block.type),
      visible: block.visible !== false,
      titleKey,
      title: stringOrEmpty(block[titleKey]),
    }
  })
}

const getTitleKey = (settings: JsonRecord) =>
  ['title', 'heading', 'text'].find((key) => stringOrEmpty(settings[key])) ?? 'title'
/** Returns the heading of a section, or its first text if there is no heading. */
export const getSectionHeading = (settings: JsonRecord) =>
  stringOrEmpty(settings[getTitleKey(settings)]) || (getVisibleTexts(settings)[0] ?? '')

export const getSearchPlaceholder = ({ home }: JsonRecord) =>
  stringOrEmpty(recordOrEmpty(recordOrEmpty(home).search).placeholder)

/** Returns the first position below the announcements, which should stay at the top. */
export function getPositionBelowAnnouncements(sections: readonly Section[]): number {
  const index = sections.findIndex(({ type }) => !/^(?:AnnouncementBar|MarqueeText)$/.test(type))
  return index === -1 ? sections.length : index
}

/** Returns the first visible banner on the home page. */
export const findTopBanner = (design: JsonRecord) =>
  getHomeSections(design).find(({ type, visible }) => visible && /^(?:BannerCarousel|ImageBanner)$/.test(type))

/** Returns the first section of the given type on the home page. */
export async function* findSectionByType(context: IntentContext, sectionType: string) {
  return getHomeSections(yield* designOf(context)).find(({ type }) => type === sectionType)
}

/** Matches the section settings that contain visible text. */
const VISIBLE_TEXT_KEYS =
  /^(?:text|title|subtitle|heading|heroTitle|heroSubtitle|kicker|question|answer|label|name|value|ctaText|paragraphs)$/

/** Returns all visible texts of a section, from the top. */
export function getVisibleTexts(data: unknown, key = ''): string[] {
  if (typeof data === 'string') return VISIBLE_TEXT_KEYS.test(key) && data ? [data] : []
  if (Array.isArray(data)) return data.flatMap((item) => getVisibleTexts(item, key))
  return isRecord(data) ? Object.entries(data).flatMap(([name, item]) => getVisibleTexts(item, name)) : []
}

/** Returns a copy of the settings in which `reword` has changed every visible text. */
export function mapVisibleTexts<Data>(data: Data, reword: (text: string) => string, key = ''): Data {
  if (typeof data === 'string') return (VISIBLE_TEXT_KEYS.test(key) ? reword(data) : data) as Data
  if (Array.isArray(data)) return data.map((item) => mapVisibleTexts(item, reword, key)) as Data
  if (!isRecord(data)) return data
  return Object.fromEntries(
    Object.entries(data).map(([name, item]) => [name, mapVisibleTexts(item, reword, name)]),
  ) as Data
}

/** Returns the settings of a section, including its texts. */
export async function* loadSectionSettings({ callTool }: IntentContext, blockId: string) {
  const { block } = yield* callTool('get_block', { blockId })
  return recordOrEmpty(recordOrEmpty(block).data)
}

/**
 * Adds an item to the section of the given type, in place of the item that `replaces` matches. If there is no such
 * section, creates it from `newSection`. Returns the replaced item.
 */
export async function* addSectionItem(
  context: IntentContext,
  type: string,
  item: JsonRecord,
  replaces: (other: JsonRecord) => boolean = () => false,
  { isFirst = false, ...newSection }: { isFirst?: boolean; position?: number; data?: JsonRecord } = {},
) {
  const section = yield* findSectionByType(context, type)
  if (!section) {
    yield* context.callTool('add_block', { ...newSection, type, data: { ...newSection.data, items: [item] } })
    return undefined
  }
  const { items } = yield* loadSectionSettings(context, section.id)
  const others = filterRecords(items).filter((other) => !replaces(other))
  const replacedIndex = filterRecords(items).findIndex(replaces)
  const index = isFirst ? 0 : replacedIndex === -1 ? others.length : replacedIndex
  yield* context.callTool('update_block', {
    blockId: section.id,
    visible: true,
    data: { items: others.toSpliced(index, 0, item) },
  })
  return filterRecords(items)[replacedIndex]
}

/** Returns the background colour of the header or the tab bar. */
export function getBarColour({ bars, colors, home, screenLook }: JsonRecord, bar: 'top' | 'tabs'): string {
  const { background, card } = recordOrEmpty(colors)
  const barColour =
    bar === 'top'
      ? stringOrEmpty(recordOrEmpty(recordOrEmpty(bars).header).backgroundColor) ||
        recordOrEmpty(recordOrEmpty(home).header).backgroundColor
      : recordOrEmpty(recordOrEmpty(screenLook).tabBarSurface).backgroundColor
  return stringOrEmpty(barColour) || stringOrEmpty(bar === 'top' ? background : card) || '#ffffff'
}

export function bottomTabs({ bottomTabs: bar }: JsonRecord) {
  return filterRecords(recordOrEmpty(bar).tabs).map(({ id, label, visible }) => ({
    id: stringOrEmpty(id),
    label: stringOrEmpty(label),
    visible: visible !== false,
  }))
}

export const capitalize = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

/** Joins names into a list: "Tea, mugs, and lamps". */
export const listed = (names: readonly string[]) => new Intl.ListFormat('en').format(names)
