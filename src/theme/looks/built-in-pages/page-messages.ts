import { isOneOf } from '#shared/designer/values'
import { MAX_ORDER_STATUSES, STATUS_ONE } from '#shared/looks/orders'
import { PROFILE_TILES } from '#shared/looks/profile'
import { isRecord, isReservedName, type JsonRecord } from '#shared/records'
import { catIdOk } from '../../operations/places'
import { checkBackground } from '../app/backgrounds'
import { type CustomValidator, type ValidationMessages, type ValidationState, validateValue } from '../rules/check'
import { checkEffects } from '../sections/section-effects'
import { isNonEmptyRecord } from '../writer'

/** Error messages and custom validators for the appearance settings of built-in pages. */
export const PAGE_VALIDATION_MESSAGES: ValidationMessages = {
  enum: '{at} must be one of {values}.',
  validators: {
    'stage.background': toValidator(checkBackground),
    'stage.effects': toValidator(checkEffects),
    'wall.categoryId': (value, path, { problems }) => {
      if (catIdOk(value)) return value
      problems.push(`${path} must be a category id from get_catalog.`)
    },
    'tiles.order': checkTiles,
    'tiles.hidden': checkTiles,
    orderStatus: checkStatuses,
  },
}

/** Normalises the name of an order status: "On Hold", "wc-on-hold" and "on_hold" all become "on-hold". */
export function statusKey(name: unknown): string {
  if (typeof name !== 'string') return ''
  return name
    .trim()
    .toLowerCase()
    .replace(/^wc-/, '')
    .replace(/[\s_]+/g, '-')
}

/** Converts a throwing check into a validator. The check gets a copy of the value, since it may modify the value. */
function toValidator(validate: (value: unknown, path: string) => void): CustomValidator {
  return (value, path, { problems }) => {
    const stored = structuredClone(value)
    try {
      validate(stored, path)
      return stored
    } catch (error) {
      problems.push((error as Error).message)
    }
  }
}

function checkTiles(value: unknown, path: string, { problems }: ValidationState): string[] | undefined {
  const tiles = PROFILE_TILES.join(', ')
  if (!Array.isArray(value)) {
    problems.push(`${path} must be a list of tile ids (${tiles}).`)
    return undefined
  }
  for (const id of value) {
    if (!isOneOf(id, PROFILE_TILES)) problems.push(`${path}: "${id}" is not a Profile tile. Tiles: ${tiles}.`)
  }
  return [...new Set(value)].filter((id) => isOneOf(id, PROFILE_TILES))
}

const STATUS_MESSAGES: ValidationMessages = {
  settings: { icon: '{at} must be an Ionicons name like "checkmark-circle-outline".' },
}

function checkStatuses(value: unknown, path: string, check: ValidationState): JsonRecord | undefined {
  const { problems, isPatch } = check
  if (!isRecord(value)) {
    problems.push(`${path} must be { <status>: { color, icon } }.`)
    return undefined
  }
  const stored: JsonRecord = {}
  for (const [name, look] of Object.entries(value)) {
    const statusPath = `${path}.${name}`
    const key = statusKey(name)
    if (!/^[a-z\d][a-z\d-]{0,39}$/.test(key) || isReservedName(key)) {
      problems.push(`${statusPath}: "${name}" is not a status name (letters, digits and dashes, up to 40).`)
      continue
    }
    if (look === null) {
      if (isPatch) stored[key] = null
      else problems.push(`${statusPath} is null.`)
      continue
    }
    const checked = validateValue(STATUS_ONE, look, statusPath, { ...check, messages: STATUS_MESSAGES })
    if (isNonEmptyRecord(checked)) stored[key] = checked
    else if (checked !== undefined) problems.push(`${statusPath} needs color and/or icon.`)
  }
  if (Object.values(stored).filter((look) => look !== null).length > MAX_ORDER_STATUSES) {
    problems.push(`${path} takes at most ${MAX_ORDER_STATUSES} statuses (the app drops the rest).`)
  }
  return stored
}
