import { DesignError } from '#shared/design-error'
import { inRange, momentOf, unknownKeys } from '#shared/designer/values'
import { asText, isRecord, type JsonRecord, listedIn, own, recordOr } from '#shared/records'
import type { Block, DesignResult, StoreTheme } from '#shared/theme'
import { newBlockData } from '../../design/operations/blocks'
import { newId } from '../../design/operations/new-id'
import { checkBlockPatch, checkNewBlock } from '../rules/saved-data'
import { checkLayout } from '../sections/layout'
import { copyOf, done, recordIn } from '../writer'
import { assertNotLocked, NO_SLOT_PAGES, PAGE_SECTIONS, PAGE_SLOTS, SLOT_ALIASES, SLOT_NOTES } from './built-in-pages'

/** What the store app clamps a slot to. */
export const SLOT_LIMITS = { maxBlocksPerSlot: 20, maxEvery: 50, maxRepeats: 20, maxAfter: 500 }

export const INLINE_DEFAULTS = { every: 6, max: 3 }

const BETWEEN_PRODUCTS = 'betweenProducts'

export const SLOT_ACTIONS = ['add', 'replace', 'remove', 'clear'] as const

export interface SlotChange {
  page: string
  slot: string
  action: (typeof SLOT_ACTIONS)[number]
  blocks?: readonly unknown[]
  blockIds?: readonly unknown[]
  position?: number
}

/** A section in a slot. Without a moment it is shown at any time. */
interface SlotBlock extends Block {
  startAt?: unknown
  endAt?: unknown
  /** Where it stands among the products that a search found. */
  inline?: JsonRecord
}

interface BlockOptions {
  /** Only the tool that asks for the sponsor's real details may place a sponsor's banner. */
  allowSponsor?: boolean
}

/** Changes the sections in a named place of a page that is not built from sections. */
export function setPageSlot(theme: StoreTheme, change: SlotChange, options: BlockOptions = {}): DesignResult {
  const { page, slot, action } = change
  const canonical = resolveSlot(page, slot)
  const next = copyOf(theme)
  const current = takeSlot(next, page, canonical)
  const made = action === 'add' || action === 'replace' ? makeBlocks(change, canonical, options) : []
  const blocks = changedBlocks(current, made, change)
  const { maxBlocksPerSlot } = SLOT_LIMITS
  if (blocks.length > maxBlocksPerSlot) {
    throw new DesignError(
      `A slot shows at most ${maxBlocksPerSlot} blocks (the app drops the rest); this would make ${blocks.length}.`,
    )
  }
  if (new Set(blocks.map(({ id }) => asText(id))).size < blocks.length) {
    throw new DesignError('Two blocks in this slot have the same id; the app would draw only the first.')
  }
  if (blocks.length > 0) recordIn(recordIn(recordIn(next, 'screens'), page), 'slots')[canonical] = { blocks }
  const what = {
    add: `Added ${made.map(({ type }) => type).join(', ')} to`,
    replace: 'Replaced the blocks in',
    remove: `Removed ${counted(current.length - blocks.length)} from`,
    clear: 'Emptied',
  }[action]
  const named = slot === canonical ? slot : `${slot} (stored as ${canonical})`
  const summary = `${what} the ${page} page's ${named} slot (${slotNote(slot, canonical)}); it now holds ${counted(blocks.length)}`
  const blockId = made.at(-1)?.id
  return { ...done(next, `${page} · ${slot}`, summary, 'screen', page), ...(blockId !== undefined && { blockId }) }
}

/** The name under which the store app keeps that place; undefined when the page has no such place. */
export function canonicalSlot(page: string, slot: string): string | undefined {
  const alias = own(own(SLOT_ALIASES, page) ?? {}, slot)
  if (alias !== undefined) return alias
  if (own(PAGE_SLOTS, page)?.includes(slot)) return slot
  const section = slot.match(/^(?:before|after):([a-zA-Z]+)$/)?.[1]
  return section !== undefined && own(PAGE_SECTIONS, page)?.includes(section) ? slot : undefined
}

/** The sections of a saved slot, whatever form it has. */
export function slotList(saved: unknown): JsonRecord[] {
  return listedIn(saved, 'blocks')
}

function resolveSlot(page: string, slot: string): string {
  assertNotLocked(page)
  const slots = own(PAGE_SLOTS, page)?.join(', ')
  if (slots === undefined) {
    const pages = Object.keys(PAGE_SLOTS).join(', ')
    const instead = own(NO_SLOT_PAGES, page)
    throw new DesignError(
      instead
        ? `The ${page} page has no named slots. ${instead} Pages with slots: ${pages}.`
        : `Unknown page "${page}". Pages with slots: ${pages} (checkout is locked).`,
    )
  }
  if (typeof slot !== 'string' || slot === '') {
    throw new DesignError(`Give a slot. The ${page} page's slots: ${slots}.`)
  }
  const canonical = canonicalSlot(page, slot)
  if (canonical !== undefined) return canonical
  const sections = own(PAGE_SECTIONS, page)?.join(', ')
  const name = slot.match(/^(?:before|after):([a-zA-Z]+)$/)?.[1]
  if (name === undefined) {
    const more = sections === undefined ? '' : `, or before:<section> / after:<section> for ${sections}`
    throw new DesignError(`The ${page} page has no slot "${slot}". Its slots: ${slots}${more}.`)
  }
  throw new DesignError(
    sections === undefined
      ? `The ${page} page is not built from sections, so before:/after: does not exist there. Its slots: ${slots}.`
      : `The ${page} page has no section "${name}". Its sections (for before:<section> / after:<section>): ${sections}. Named slots: ${slots}.`,
  )
}

/**
 * Takes the slot's sections out of the theme. The store app reads two places and every name of the slot, so all of them
 * are emptied: a section that is removed must not come back from another one.
 */
function takeSlot(theme: StoreTheme, page: string, canonical: string): SlotBlock[] {
  const aliases = Object.entries(own(SLOT_ALIASES, page) ?? {})
  const names = [canonical, ...aliases.flatMap(([alias, target]) => (target === canonical ? alias : []))]
  const taken = new Map<string, SlotBlock>()
  for (const screens of [theme.screens, recordOr(theme.design).screens]) {
    const holder = own(recordOr(screens), page)
    if (!isRecord(holder) || !isRecord(holder.slots)) continue
    for (const name of names) {
      for (const block of slotList(own(holder.slots, name))) {
        const id = asText(block.id)
        if (block.id !== undefined && block.id !== null && !taken.has(id)) taken.set(id, block as unknown as SlotBlock)
      }
      delete holder.slots[name]
    }
    if (Object.keys(holder.slots).length === 0) delete holder.slots
  }
  return [...taken.values()]
}

function makeBlocks({ action, blocks }: SlotChange, canonical: string, options: BlockOptions): SlotBlock[] {
  if (!Array.isArray(blocks) || blocks.length === 0) {
    throw new DesignError(`${action} needs blocks: [${blockShape(canonical)}].`)
  }
  return blocks.map((block, index) => makeSlotBlock(block, canonical, `blocks[${index}]`, options))
}

function changedBlocks(current: SlotBlock[], made: SlotBlock[], change: SlotChange): SlotBlock[] {
  const { page, slot, action, blockIds, position } = change
  switch (action) {
    case 'add': {
      const at = Number.isInteger(position) ? Math.max(position as number, 0) : current.length
      return current.toSpliced(at, 0, ...made)
    }
    case 'replace':
      return made
    case 'remove': {
      if (!Array.isArray(blockIds) || blockIds.length === 0) {
        throw new DesignError('remove needs blockIds (from get_app_design pageExtras.slots).')
      }
      const ids = blockIds.map(asText)
      const missing = ids.filter((id) => !current.some((block) => asText(block.id) === id))
      if (missing.length > 0) {
        const known = current.map(({ id, type }) => `${asText(id)} (${type})`).join(', ') || 'none'
        throw new DesignError(
          `No block ${missing.join(', ')} in the ${page} page's ${slot} slot. Its blocks: ${known}.`,
        )
      }
      return current.filter(({ id }) => !ids.includes(asText(id)))
    }
    case 'clear':
      return []
    default:
      throw new DesignError('action must be add, replace, remove or clear.')
  }
}

/** A section ready to be stored. `at` is its place in the caller's list, as refusals name it. */
function makeSlotBlock(given: unknown, canonical: string, at: string, options: BlockOptions): SlotBlock {
  const isBetween = canonical === BETWEEN_PRODUCTS
  if (!isRecord(given) || typeof given.type !== 'string') {
    throw new DesignError(`${at} must be a block ${blockShape(canonical)}.`)
  }
  const keys = unknownKeys(given, ['type', 'data', 'id', 'startAt', 'endAt', 'inline'])
  if (keys) {
    const taken = isBetween ? 'startAt, endAt and inline' : 'startAt, endAt'
    throw new DesignError(
      `${at} has no setting ${keys}: block settings go in data; a slot block takes type, data, ${taken}.`,
    )
  }
  const { id, startAt, endAt, inline } = given
  const { type, data } = checkedData(given.type, given.data as JsonRecord | undefined, at, options)
  checkSchedule(startAt, endAt, at)
  if (inline !== undefined && !isBetween) {
    throw new DesignError(
      `${at}.inline only works in the search page's betweenProducts slot; the app ignores it in ${canonical}.`,
    )
  }
  return {
    id: typeof id === 'string' && /^[\w:.-]{1,80}$/.test(id) ? id : newId(type),
    type,
    visible: true,
    data,
    ...(startAt !== undefined && { startAt }),
    ...(endAt !== undefined && { endAt }),
    ...(isBetween && { inline: checkInline(inline === undefined ? {} : inline, at) }),
  }
}

function checkedData(
  type: string,
  data: JsonRecord | undefined,
  at: string,
  { allowSponsor = false }: BlockOptions,
): { type: string; data: JsonRecord } {
  if (type === 'LayoutBlock') {
    checkLayout(recordOr(data).root, 1, `${at}.data.root`)
    return { type, data: structuredClone(recordOr(data)) }
  }
  if (type === 'SponsorBanner') {
    if (!allowSponsor) {
      throw new DesignError(
        "A SponsorBanner goes in with add_sponsor_banner (with the slot), which needs the sponsor's real name and creative from the merchant.",
      )
    }
    const made = newBlockData(type, data)
    checkBlockPatch(made.type, made.data)
    return made
  }
  try {
    checkNewBlock(type, data)
  } catch (refusal) {
    throw new DesignError(`${at}: ${(refusal as Error).message}`)
  }
  return newBlockData(type, data)
}

function checkSchedule(startAt: unknown, endAt: unknown, at: string): void {
  const start = momentOf(startAt)
  const end = momentOf(endAt)
  if (startAt !== undefined && start === null) {
    throw new DesignError(`${at}.startAt must be a date with a time zone, e.g. 2026-11-01T00:00:00+05:30.`)
  }
  if (endAt === undefined) return
  if (end === null) {
    throw new DesignError(`${at}.endAt must be a date with a time zone, e.g. 2026-11-15T23:59:00+05:30.`)
  }
  if (start !== null && end <= start) throw new DesignError(`${at}.endAt must be after startAt.`)
  if (end <= Date.now()) throw new DesignError(`${at}.endAt is in the past, so the app would never show it.`)
}

/** Once after so many products, or again and again. */
function checkInline(inline: unknown, at: string): JsonRecord {
  const { maxEvery, maxRepeats, maxAfter } = SLOT_LIMITS
  if (!isRecord(inline)) {
    throw new DesignError(
      `${at}.inline must be { every 1-${maxEvery}, max 1-${maxRepeats} } or { afterProducts 1-${maxAfter} }.`,
    )
  }
  const keys = unknownKeys(inline, ['every', 'max', 'afterProducts'])
  if (keys) throw new DesignError(`${at}.inline has no setting ${keys} (every, max, or afterProducts).`)
  const { afterProducts, every = INLINE_DEFAULTS.every, max = INLINE_DEFAULTS.max } = inline
  if (afterProducts !== undefined) {
    if (inline.every !== undefined || inline.max !== undefined) {
      throw new DesignError(`${at}.inline is either { afterProducts } (once) or { every, max } (repeating), not both.`)
    }
    if (!isCount(afterProducts, maxAfter)) {
      throw new DesignError(`${at}.inline.afterProducts must be a whole number from 1 to ${maxAfter}.`)
    }
    return { afterProducts }
  }
  if (!isCount(every, maxEvery)) {
    throw new DesignError(
      `${at}.inline.every must be a whole number from 1 to ${maxEvery} (products between repeats; default ${INLINE_DEFAULTS.every}).`,
    )
  }
  if (!isCount(max, maxRepeats)) {
    throw new DesignError(
      `${at}.inline.max must be a whole number from 1 to ${maxRepeats} (how many times it repeats; default ${INLINE_DEFAULTS.max}).`,
    )
  }
  return { every, max }
}

function slotNote(slot: string, canonical: string): string {
  const [side, section] = canonical.split(':')
  return own(SLOT_NOTES, slot) ?? `just ${side === 'before' ? 'above' : 'below'} ${section}`
}

function blockShape(canonical: string): string {
  return `{ type, data?, startAt?, endAt?${canonical === BETWEEN_PRODUCTS ? ', inline?' : ''} }`
}

const isCount = (value: unknown, most: number) => Number.isInteger(value) && inRange(value, 1, most)
const counted = (blocks: number) => `${blocks} block${blocks === 1 ? '' : 's'}`
