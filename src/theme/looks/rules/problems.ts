import { inRange, isOneOf } from '#shared/designer/values'
import type { JsonRecord } from '#shared/records'
import type { Problem } from './check'

export type { Problem }

/** A setting that is not there is no problem; one that holds null is. */
export function rangeProblem(settings: JsonRecord, key: string, low: number, high: number, path: string): Problem {
  if (settings[key] === undefined || inRange(settings[key], low, high)) return null
  return `${path}.${key} must be between ${low} and ${high}.`
}

export function choiceProblem(settings: JsonRecord, key: string, values: readonly string[], path: string): Problem {
  if (settings[key] === undefined || isOneOf(settings[key], values)) return null
  return `${path}.${key} must be ${values.slice(0, -1).join(', ')} or ${values.at(-1)}.`
}
