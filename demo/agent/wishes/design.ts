import { type JsonRecord, recordOr, recordsIn, textOr } from '#shared/records'
import type { Asked } from './wish'

interface Section {
  id: string
  type: string
  visible: boolean
  /** The setting that holds its heading, and what it says. */
  titleKey: string
  title: string
}

/** The store's saved design as `get_app_design` tells it. */
export async function* designOf({ use }: Asked) {
  const { design } = yield* use('get_app_design')
  return recordOr(design)
}

/** The sections of the home page, from the top. */
export function homeSections({ home }: JsonRecord): Section[] {
  return recordsIn(recordOr(home).blocks).map((block) => {
    const titleKey = ['title', 'heading', 'text'].find((key) => textOr(block[key])) ?? 'title'
    return {
      id: textOr(block.id),
      type: textOr(block.type),
      visible: block.visible !== false,
      titleKey,
      title: textOr(block[titleKey]),
    }
  })
}

export function bottomTabs({ bottomTabs: bar }: JsonRecord) {
  return recordsIn(recordOr(bar).tabs).map(({ id, label, visible }) => ({
    id: textOr(id),
    label: textOr(label),
    visible: visible !== false,
  }))
}

export const capital = (words: string) => words.charAt(0).toUpperCase() + words.slice(1)
