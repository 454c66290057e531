import { DesignError } from '#shared/design-error'
import { formatUnknownKeys, isGradientColorList, isHttpsUrl, isInRange, isOneOf } from '#shared/designer/values'
import { getOwn, isRecord, type JsonRecord, mergeDeep, recordOrEmpty } from '#shared/records'
import { BLOCK_TYPES } from '../../operations/block-types'
import { BLOCK_ALIASES } from '../../operations/theme-keys'
import type { ValidationMessage } from '../rules/check'
import { isId } from '../rules/field-values'
import { checkLayout } from './layout'
import { SPONSOR_VIA_TOOL } from './sponsor-banner'

/** Throws for invalid block data. Passed to the rules, because some settings contain whole blocks. */
type BlockCheck = (type: string, data: JsonRecord) => void

type SettingRule = (value: unknown, path: string, checkBlock: BlockCheck) => ValidationMessage

/** Rules by block type, for settings that have no control in the Designer or that allow more than their control. */
export const RULES: Readonly<Record<string, Readonly<Record<string, SettingRule>>>> = {
  MarqueeText: { speed: marqueeSpeedProblem },
  CategoryDeals: { titles: dealTitlesProblem, images: picturesProblem, heroImages: picturesProblem },
  CategorySections: {
    categories: sectionCategoriesProblem,
    overrides: overridesProblem,
    interleave,
  },
  ImageBanner: { overlayGradient },
  BannerBlock: { overlayGradient },
  LayoutBlock: { root: layoutRootProblem },
}

/**
 * Returns error messages for problems that the rules of single settings miss, such as an invalid combination. `merged`
 * is the saved data with the change applied.
 */
export function crossChecks(type: string, merged: JsonRecord, change: JsonRecord): string[] {
  const isCategoryGrid = type === 'CategoryGrid' || type === 'CustomCategoryGrid'
  // The Designer allows this combination, so don't reject changes to other settings because of it.
  const changesColumns = change.size !== undefined || change.columns !== undefined
  const isTooWide = merged.size === 'large' && typeof merged.columns === 'number' && merged.columns > 3
  if (isCategoryGrid && changesColumns && isTooWide) {
    return ['columns can be at most 3 with size large (the app caps it); use size normal for 4']
  }
  if (type === 'MultiBanner' && change.aspectRatio === 1.3) {
    return ['aspectRatio 1.3 is read by the app as "not set" (the default shape); use 1.25 or 1.35, or leave it out']
  }
  return []
}

/** Validates the blocks to insert between two category sections: a single block, or a list. */
function insertedBlocks(value: unknown, path: string, checkBlock: BlockCheck): ValidationMessage {
  const blocks = Array.isArray(value) ? value : [value]
  if (blocks.length > 10) return `${path} can hold at most 10 blocks`
  for (const [index, block] of blocks.entries()) {
    const problem = insertedBlockProblem(block, `${path}[${index}]`, checkBlock)
    if (problem !== null) return problem
  }
  return null
}

function insertedBlockProblem(block: unknown, path: string, checkBlock: BlockCheck): ValidationMessage {
  const { type: requestedType, data } = recordOrEmpty(block)
  // Reject data that is not an object: it would be saved as is, and the store app could not render the block.
  if (typeof requestedType !== 'string' || !isRecord(data ?? {})) return `${path} must be a block { type, data }`
  if (requestedType === 'CategorySections') return `${path} cannot be another CategorySections`
  if (requestedType === 'SponsorBanner') return `${path}: ${SPONSOR_VIA_TOOL}`
  const type = getOwn(BLOCK_ALIASES, requestedType) ?? requestedType
  if (!BLOCK_TYPES.includes(type)) {
    return `${path}.type must be one of ${BLOCK_TYPES.filter((allowed) => allowed !== 'CategorySections').join(', ')}`
  }
  try {
    checkBlock(type, (data ?? {}) as JsonRecord)
    return null
  } catch (error) {
    if (error instanceof DesignError) return `${path}: ${error.message}`
    throw error
  }
}

function marqueeSpeedProblem(value: unknown, path: string): ValidationMessage {
  if (isOneOf(value, ['slow', 'medium', 'fast']) || isInRange(value, 10, 300)) return null
  return `${path} must be slow, medium, fast, or a number of px per second from 10 to 300`
}

function dealTitlesProblem(value: unknown, path: string): ValidationMessage {
  if (!Array.isArray(value) || value.length > 3) return `${path} must be a list of up to 3 { title, subtitle }`
  for (const [index, item] of value.entries()) {
    const { title, subtitle }: JsonRecord = isRecord(item) ? item : { title: item }
    if (!isTextUpTo(title, 40) || title.trim() === '') {
      return `${path}[${index}].title must be text of up to 40 characters`
    }
    if (subtitle !== undefined && !isTextUpTo(subtitle, 50)) {
      return `${path}[${index}].subtitle must be text of up to 50 characters`
    }
  }
  return null
}

function picturesProblem(value: unknown, path: string): ValidationMessage {
  if (!isRecord(value)) return `${path} must be an object of id → https picture url`
  const entries = Object.entries(value)
  const invalidEntry = entries.find(([, url]) => !isTextUpTo(url, 600) || !isHttpsUrl(url))
  if (invalidEntry) return `${path}.${invalidEntry[0]} must be an https picture url`
  return entries.length > 12 ? `${path} can hold at most 12 pictures` : null
}

function sectionCategoriesProblem(value: unknown, path: string): ValidationMessage {
  if (typeof value === 'string')
    return isOneOf(value, ['all', 'list', 'top']) ? null : `${path} must be all, list or top`
  if (Array.isArray(value)) {
    return value.length <= 40 && value.every(isId) ? null : `${path} must be up to 40 category ids`
  }
  return isRecord(value) ? null : `${path} must be { mode, ids, limit, exclude, includeSubcategories }`
}

/** Layouts of a category section. */
const CS_LAYOUTS = ['carousel', 'grid2', 'grid3', 'grid4']
const OVERRIDE_KEYS = ['hidden', 'title', 'subtitle', 'image', 'layout', 'productsPerSection', 'before', 'after']
const OVERRIDE_TEXT_MAX = { title: 80, subtitle: 120, image: 500 }

function overridesProblem(value: unknown, path: string, checkBlock: BlockCheck): ValidationMessage {
  if (!isRecord(value)) return `${path} must be an object keyed by category id`
  for (const [id, override] of Object.entries(value)) {
    const problem = overrideProblem(override, `${path}.${id}`, checkBlock)
    if (problem !== null) return problem
  }
  return null
}

function overrideProblem(override: unknown, path: string, checkBlock: BlockCheck): ValidationMessage {
  if (!isRecord(override)) return `${path} must be an object of ${OVERRIDE_KEYS.join(', ')}`
  const unknownKeys = formatUnknownKeys(override, OVERRIDE_KEYS)
  if (unknownKeys) return `${path} has no setting ${unknownKeys} (settings: ${OVERRIDE_KEYS.join(', ')})`
  const { hidden, layout, productsPerSection, before, after } = override
  if (hidden !== undefined && typeof hidden !== 'boolean') return `${path}.hidden must be true or false`
  for (const [key, max] of Object.entries(OVERRIDE_TEXT_MAX)) {
    if (override[key] !== undefined && !isTextUpTo(override[key], max)) {
      return `${path}.${key} must be text of up to ${max} characters`
    }
  }
  if (layout !== undefined && !isOneOf(layout, CS_LAYOUTS)) {
    return `${path}.layout must be one of ${CS_LAYOUTS.join(', ')}`
  }
  if (productsPerSection !== undefined && !intIn(productsPerSection, 1, 24)) {
    return `${path}.productsPerSection must be a whole number from 1 to 24`
  }
  return (
    (before === undefined ? null : insertedBlocks(before, `${path}.before`, checkBlock)) ??
    (after === undefined ? null : insertedBlocks(after, `${path}.after`, checkBlock))
  )
}

/** Validates the rules that insert blocks between category sections. */
function interleave(value: unknown, path: string, checkBlock: BlockCheck): ValidationMessage {
  const rules = Array.isArray(value) ? value : [value]
  if (rules.length > 5) return `${path} can hold at most 5 rules`
  for (const [index, rule] of rules.entries()) {
    const problem = interleaveRuleProblem(rule, `${path}[${index}]`, checkBlock)
    if (problem !== null) return problem
  }
  return null
}

function interleaveRuleProblem(rule: unknown, path: string, checkBlock: BlockCheck): ValidationMessage {
  if (!isRecord(rule)) return `${path} must be { every, repeat, blocks }`
  const unknownKeys = formatUnknownKeys(rule, ['every', 'repeat', 'blocks', 'block'])
  if (unknownKeys) return `${path} has no setting ${unknownKeys} (settings: every, repeat, blocks)`
  const { every, repeat, block, blocks } = rule
  if (every !== undefined && !intIn(every, 1, 20)) return `${path}.every must be a whole number from 1 to 20`
  if (repeat !== undefined && typeof repeat !== 'boolean') return `${path}.repeat must be true or false`
  return insertedBlocks(blocks === undefined ? block : blocks, `${path}.blocks`, checkBlock)
}

/** Validates the gradient over a banner’s image. */
function overlayGradient(value: unknown, path: string): ValidationMessage {
  if (typeof value === 'boolean') return null
  if (!isRecord(value)) return `${path} must be true, false or { colors: 2 to 4 colours, opacity 0-1 }`
  const unknownKeys = formatUnknownKeys(value, ['colors', 'opacity'])
  if (unknownKeys) return `${path} has no setting ${unknownKeys} (colors, opacity)`
  const { colors, opacity } = value
  if (colors !== undefined && !isGradientColorList(colors)) {
    return `${path}.colors must be 2 to 4 colours`
  }
  return opacity === undefined || isInRange(opacity, 0, 1) ? null : `${path}.opacity must be from 0 to 1`
}

/** Validates the root of a custom section. Null is allowed, since it removes a setting. */
function layoutRootProblem(value: unknown, path: string): ValidationMessage {
  try {
    checkLayout(isRecord(value) ? mergeDeep({}, value) : value, 1, path)
    return null
  } catch (error) {
    if (error instanceof DesignError) return error.message
    throw error
  }
}

function isTextUpTo(value: unknown, max: number): value is string {
  return typeof value === 'string' && value.length <= max
}

/** Whether a value is a whole number in a range. */
function intIn(value: unknown, min: number, max: number): boolean {
  return Number.isInteger(value) && isInRange(value, min, max)
}
