import { DesignError } from '#shared/design-error'
import { formatUnknownKeys, isInRange, toTime } from '#shared/designer/values'
import { isRecord, type JsonRecord, recordOrEmpty } from '#shared/records'
import type { Block } from '#shared/theme'
import { newBlockData } from '../../operations/blocks'
import { newId } from '../../operations/new-id'
import { checkBlockPatch, checkNewBlock } from '../rules/saved-data'
import { findScheduleProblem } from '../rules/schedule'
import { checkLayout } from '../sections/layout'

/** The store app's limits for slots. */
export const SLOT_LIMITS = { maxBlocksPerSlot: 20, maxEvery: 50, maxRepeats: 20, maxAfter: 500 }

export const DEFAULT_INLINE_PLACEMENT = { every: 6, max: 3 }

const BETWEEN_PRODUCTS = 'betweenProducts'

/** A section in a slot. `startAt` and `endAt` limit the time in which it is shown. */
export interface SlotBlock extends Block {
  startAt?: unknown
  endAt?: unknown
  /** The position of the section between search results. */
  inline?: JsonRecord
}

export interface SlotBlockOptions {
  /** Whether sponsor banners are allowed. Only the tool that requires the sponsor's real details may set this. */
  allowSponsor?: boolean
}

/**
 * Validates the requested sections and returns them in their stored form. `slot` is the app's name for the slot, which has
 * the sections in `current`.
 */
export function createSlotBlocks(
  { action, blocks }: { action: string; blocks?: readonly unknown[] },
  slot: string,
  current: readonly SlotBlock[],
  options: SlotBlockOptions,
): SlotBlock[] {
  if (!Array.isArray(blocks) || blocks.length === 0) {
    throw new DesignError(`${action} needs blocks: [${blockShape(slot)}].`)
  }
  return blocks.map((block, index) => makeSlotBlock(withSavedData(block, current), slot, `blocks[${index}]`, options))
}

/**
 * Completes a section that the assistant sends back as it is listed, without its data. Otherwise, the section would get
 * the example texts of a new one.
 */
function withSavedData(block: unknown, current: readonly SlotBlock[]): unknown {
  if (!isRecord(block) || block.data !== undefined) return block
  const saved = current.find(({ id, type }) => id === block.id && type === block.type)
  return saved ? { data: saved.data, ...block } : block
}

/** Validates a section and returns it in its stored form. `path` is its path in the request, for error messages. */
function makeSlotBlock(value: unknown, slot: string, path: string, options: SlotBlockOptions): SlotBlock {
  const isBetweenProducts = slot === BETWEEN_PRODUCTS
  if (!isRecord(value) || typeof value.type !== 'string') {
    throw new DesignError(`${path} must be a block ${blockShape(slot)}.`)
  }
  const unknownKeys = formatUnknownKeys(value, ['type', 'data', 'id', 'startAt', 'endAt', 'inline'])
  if (unknownKeys) {
    const supportedKeys = isBetweenProducts ? 'startAt, endAt and inline' : 'startAt, endAt'
    throw new DesignError(
      `${path} has no setting ${unknownKeys}: block settings go in data; a slot block takes type, data, ${supportedKeys}.`,
    )
  }
  const { id, startAt, endAt, inline } = value
  const { type, data } = checkedData(value.type, value.data as JsonRecord | undefined, path, options)
  checkSchedule(value, path)
  if (inline !== undefined && !isBetweenProducts) {
    throw new DesignError(
      `${path}.inline only works in the search page's betweenProducts slot; the app ignores it in ${slot}.`,
    )
  }
  return {
    id: typeof id === 'string' && /^[\w:.-]{1,80}$/.test(id) ? id : newId(type),
    type,
    visible: true,
    data,
    ...(startAt !== undefined && { startAt }),
    ...(endAt !== undefined && { endAt }),
    ...(isBetweenProducts && { inline: checkInline(inline === undefined ? {} : inline, path) }),
  }
}

function checkedData(
  type: string,
  data: JsonRecord | undefined,
  path: string,
  { allowSponsor = false }: SlotBlockOptions,
): { type: string; data: JsonRecord } {
  if (type === 'LayoutBlock') {
    checkLayout(recordOrEmpty(data).root, 1, `${path}.data.root`)
    return { type, data: structuredClone(recordOrEmpty(data)) }
  }
  if (type === 'SponsorBanner') {
    if (!allowSponsor) {
      throw new DesignError(
        "A SponsorBanner goes in with add_sponsor_banner (with the slot), which needs the sponsor's real name and creative from the merchant.",
      )
    }
    const block = newBlockData(type, data)
    checkBlockPatch(block.type, block.data)
    return block
  }
  try {
    checkNewBlock(type, data)
  } catch (error) {
    throw new DesignError(`${path}: ${(error as Error).message}`)
  }
  return newBlockData(type, data)
}

function checkSchedule(schedule: JsonRecord, path: string): void {
  const problem = findScheduleProblem(schedule, path)
  if (problem !== null) throw new DesignError(problem)
  const end = toTime(schedule.endAt)
  if (end !== null && end <= Date.now()) {
    throw new DesignError(`${path}.endAt is in the past, so the app would never show it.`)
  }
}

/** Validates the position of a section between search results. By default, the section is repeated. */
function checkInline(inline: unknown, path: string): JsonRecord {
  const { maxEvery, maxRepeats, maxAfter } = SLOT_LIMITS
  if (!isRecord(inline)) {
    throw new DesignError(
      `${path}.inline must be { every 1-${maxEvery}, max 1-${maxRepeats} } or { afterProducts 1-${maxAfter} }.`,
    )
  }
  const unknownKeys = formatUnknownKeys(inline, ['every', 'max', 'afterProducts'])
  if (unknownKeys) throw new DesignError(`${path}.inline has no setting ${unknownKeys} (every, max, or afterProducts).`)
  const { afterProducts } = inline
  if (afterProducts !== undefined) {
    if (inline.every !== undefined || inline.max !== undefined) {
      throw new DesignError(
        `${path}.inline is either { afterProducts } (once) or { every, max } (repeating), not both.`,
      )
    }
    if (!isCount(afterProducts, maxAfter)) {
      throw new DesignError(`${path}.inline.afterProducts must be a whole number from 1 to ${maxAfter}.`)
    }
    return { afterProducts }
  }
  const { every = DEFAULT_INLINE_PLACEMENT.every, max = DEFAULT_INLINE_PLACEMENT.max } = inline
  if (!isCount(every, maxEvery)) {
    throw new DesignError(
      `${path}.inline.every must be a whole number from 1 to ${maxEvery} (products between repeats; default ${DEFAULT_INLINE_PLACEMENT.every}).`,
    )
  }
  if (!isCount(max, maxRepeats)) {
    throw new DesignError(
      `${path}.inline.max must be a whole number from 1 to ${maxRepeats} (how many times it repeats; default ${DEFAULT_INLINE_PLACEMENT.max}).`,
    )
  }
  return { every, max }
}

function blockShape(slot: string): string {
  return `{ type, data?, startAt?, endAt?${slot === BETWEEN_PRODUCTS ? ', inline?' : ''} }`
}

const isCount = (value: unknown, max: number) => Number.isInteger(value) && isInRange(value, 1, max)
