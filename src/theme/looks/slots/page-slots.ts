import { DesignError } from '#shared/design-error'
import { getOwn, getResponseRecords, isRecord, type JsonRecord, recordOrEmpty, toComparableText } from '#shared/records'
import type { DesignResult, StoreTheme } from '#shared/theme'
import {
  assertNotLocked,
  NO_SLOT_PAGES,
  PAGE_SECTIONS,
  PAGE_SLOTS,
  SLOT_ALIASES,
  SLOT_NOTES,
} from '../built-in-pages/pages'
import { copyTheme, done, ensureRecord } from '../writer'
import { createSlotBlocks, SLOT_LIMITS, type SlotBlock, type SlotBlockOptions } from './slot-blocks'

export const SLOT_ACTIONS = ['add', 'replace', 'remove', 'clear'] as const

export interface SlotChange {
  page: string
  slot: string
  action: (typeof SLOT_ACTIONS)[number]
  blocks?: readonly unknown[]
  blockIds?: readonly unknown[]
  position?: number
}

/** Changes the sections in a slot, which is a named position between the fixed parts of a built-in page. */
export function setPageSlot(theme: StoreTheme, change: SlotChange, options: SlotBlockOptions = {}): DesignResult {
  const { page, slot, action } = change
  const canonicalName = resolveSlot(page, slot)
  const next = copyTheme(theme)
  const current = takeSlot(next, page, canonicalName)
  const newBlocks =
    action === 'add' || action === 'replace' ? createSlotBlocks(change, canonicalName, current, options) : []
  const blocks = applySlotChange(current, newBlocks, change)
  const { maxBlocksPerSlot } = SLOT_LIMITS
  if (blocks.length > maxBlocksPerSlot) {
    throw new DesignError(
      `A slot shows at most ${maxBlocksPerSlot} blocks (the app drops the rest); this would make ${blocks.length}.`,
    )
  }
  if (new Set(blocks.map(({ id }) => toComparableText(id))).size < blocks.length) {
    throw new DesignError('Two blocks in this slot have the same id; the app would draw only the first.')
  }
  // `takeSlot` removed the old slot, so an empty slot needs no further change.
  if (blocks.length > 0) {
    const slots = ensureRecord(ensureRecord(ensureRecord(next, 'screens'), page), 'slots')
    slots[canonicalName] = { blocks }
  }
  const actionSummary = {
    add: `Added ${newBlocks.map(({ type }) => type).join(', ')} to`,
    replace: 'Replaced the blocks in',
    remove: `Removed ${formatBlockCount(current.length - blocks.length)} from`,
    clear: 'Emptied',
  }[action]
  const slotName = slot === canonicalName ? slot : `${slot} (stored as ${canonicalName})`
  const summary = `${actionSummary} the ${page} page's ${slotName} slot (${slotNote(slot, canonicalName)}); it now holds ${formatBlockCount(blocks.length)}`
  const blockId = newBlocks.at(-1)?.id
  return { ...done(next, `${page} · ${slot}`, summary, 'screen', page), ...(blockId !== undefined && { blockId }) }
}

/** Returns the app's name for a slot, such as `after:price` for `belowPrice`; undefined when there is no such slot. */
export function getCanonicalSlotName(page: string, slot: string): string | undefined {
  const alias = getOwn(getOwn(SLOT_ALIASES, page) ?? {}, slot)
  if (alias !== undefined) return alias
  if (getOwn(PAGE_SLOTS, page)?.includes(slot)) return slot
  const section = getSectionName(slot)
  return section !== undefined && getOwn(PAGE_SECTIONS, page)?.includes(section) ? slot : undefined
}

/** Returns the sections of a saved slot, which is a list or a record with `blocks`. */
export function slotList(saved: unknown): JsonRecord[] {
  return getResponseRecords(saved, 'blocks')
}

function resolveSlot(page: string, slot: string): string {
  assertNotLocked(page)
  const slots = getOwn(PAGE_SLOTS, page)?.join(', ')
  if (slots === undefined) {
    const pages = Object.keys(PAGE_SLOTS).join(', ')
    const alternative = getOwn(NO_SLOT_PAGES, page)
    throw new DesignError(
      alternative
        ? `The ${page} page has no named slots. ${alternative} Pages with slots: ${pages}.`
        : `Unknown page "${page}". Pages with slots: ${pages} (checkout is locked).`,
    )
  }
  if (typeof slot !== 'string' || slot === '') {
    throw new DesignError(`Give a slot. The ${page} page's slots: ${slots}.`)
  }
  const canonicalName = getCanonicalSlotName(page, slot)
  if (canonicalName === undefined) throw new DesignError(unknownSlotMessage(page, slot, slots))
  return canonicalName
}

/** Explains why a page doesn't have a slot. Slots can be named, or before or after a section: `after:reviews`. */
function unknownSlotMessage(page: string, slot: string, namedSlots: string): string {
  const sectionName = getSectionName(slot)
  const sections = getOwn(PAGE_SECTIONS, page)?.join(', ')
  if (sectionName === undefined) {
    const sectionHint = sections === undefined ? '' : `, or before:<section> / after:<section> for ${sections}`
    return `The ${page} page has no slot "${slot}". Its slots: ${namedSlots}${sectionHint}.`
  }
  if (sections === undefined) {
    return `The ${page} page is not built from sections, so before:/after: does not exist there. Its slots: ${namedSlots}.`
  }
  return `The ${page} page has no section "${sectionName}". Its sections (for before:<section> / after:<section>): ${sections}. Named slots: ${namedSlots}.`
}

/** Returns the section of a slot such as `after:reviews`; undefined for named slots. */
const getSectionName = (slot: string) => slot.match(/^(?:before|after):([a-zA-Z]+)$/)?.[1]

/**
 * Removes the sections of a slot from the theme and returns them. The store app reads slots from two records and under
 * every alias, so all of them are emptied. Otherwise, a removed section could reappear.
 */
function takeSlot(theme: StoreTheme, page: string, canonicalName: string): SlotBlock[] {
  const slotByAlias = getOwn(SLOT_ALIASES, page) ?? {}
  const aliases = Object.keys(slotByAlias).filter((alias) => slotByAlias[alias] === canonicalName)
  const blocksById = new Map<string, SlotBlock>()
  for (const screens of [theme.screens, recordOrEmpty(theme.design).screens]) {
    const settings = getOwn(recordOrEmpty(screens), page)
    if (!isRecord(settings) || !isRecord(settings.slots)) continue
    for (const name of [canonicalName, ...aliases]) {
      for (const block of slotList(getOwn(settings.slots, name))) {
        if (block.id === undefined) continue
        const id = toComparableText(block.id)
        if (!blocksById.has(id)) blocksById.set(id, block as unknown as SlotBlock)
      }
      delete settings.slots[name]
    }
    if (Object.keys(settings.slots).length === 0) delete settings.slots
  }
  return [...blocksById.values()]
}

function applySlotChange(current: SlotBlock[], newBlocks: SlotBlock[], change: SlotChange): SlotBlock[] {
  const { page, slot, action, blockIds, position } = change
  switch (action) {
    case 'add': {
      const index = Number.isInteger(position) ? Math.max(position as number, 0) : current.length
      return current.toSpliced(index, 0, ...newBlocks)
    }
    case 'replace':
      return newBlocks
    case 'remove': {
      if (!Array.isArray(blockIds) || blockIds.length === 0) {
        throw new DesignError('remove needs blockIds (from get_app_design pageExtras.slots).')
      }
      const ids = blockIds.map(toComparableText)
      const missing = ids.filter((id) => !current.some((block) => toComparableText(block.id) === id))
      if (missing.length > 0) {
        const blockList = current.map(({ id, type }) => `${toComparableText(id)} (${type})`).join(', ') || 'none'
        throw new DesignError(
          `No block ${missing.join(', ')} in the ${page} page's ${slot} slot. Its blocks: ${blockList}.`,
        )
      }
      return current.filter(({ id }) => !ids.includes(toComparableText(id)))
    }
    case 'clear':
      return []
    default:
      throw new DesignError('action must be add, replace, remove or clear.')
  }
}

function slotNote(slot: string, canonicalName: string): string {
  const [side, section] = canonicalName.split(':')
  return getOwn(SLOT_NOTES, slot) ?? `just ${side === 'before' ? 'above' : 'below'} ${section}`
}

const formatBlockCount = (count: number) => `${count} block${count === 1 ? '' : 's'}`
