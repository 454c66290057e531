import { type JsonRecord, recordOr, recordsIn, textOr } from '../../../src/shared/records'
import type { Asked } from './wish'

interface Section {
  id: string
  type: string
  visible: boolean
}

/** The store's saved design as `get_app_design` tells it. */
export async function* designOf({ use }: Asked) {
  const { design } = yield* use('get_app_design')
  return recordOr(design)
}

/** The sections of the home page, from the top. */
export function homeSections({ home }: JsonRecord): Section[] {
  return recordsIn(recordOr(home).blocks).map(({ id, type, visible }) => ({
    id: textOr(id),
    type: textOr(type),
    visible: visible !== false,
  }))
}

export function bottomTabs({ bottomTabs: bar }: JsonRecord): { id: string; label: string }[] {
  return recordsIn(recordOr(bar).tabs).map(({ id, label }) => ({ id: textOr(id), label: textOr(label) }))
}

export const capital = (words: string) => words.charAt(0).toUpperCase() + words.slice(1)
