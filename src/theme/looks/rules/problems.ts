import { inRange, isColor, isOneOf } from '#shared/designer/values'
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

/** The same for choices that are told as a plain list. */
export function oneOfProblem(settings: JsonRecord, key: string, values: readonly string[], path: string): Problem {
  if (settings[key] === undefined || isOneOf(settings[key], values)) return null
  return `${path}.${key} must be one of ${values.join(', ')}.`
}

export function colorProblem(settings: JsonRecord, key: string, path: string): Problem {
  return settings[key] === undefined || isColor(settings[key]) ? null : `${path}.${key} is not a colour.`
}

/** Asks one thing of several settings in turn. */
export function firstProblem(keys: readonly string[], problemOf: (key: string) => Problem): Problem {
  for (const key of keys) {
    const problem = problemOf(key)
    if (problem !== null) return problem
  }
  return null
}
