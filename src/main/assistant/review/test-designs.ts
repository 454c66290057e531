import { expect } from 'vitest'
import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { reviewDesign } from './review-design'

export const WHITE = { background: '#ffffff', text: '#111111', muted: '#666666' }
export const DARK = { background: '#0b0b0f', text: '#f5f5f5', muted: '#aaaaaa' }

/** The findings of the review, one line for each. */
export function findingLines(theme: StoreTheme, options?: Parameters<typeof reviewDesign>[1]): string[] {
  return reviewDesign(theme, options).map(
    ({ severity, page, blockId, problem }) => `${severity} ${blockId ? `${page}/${blockId}` : page}: ${problem}`,
  )
}

/** A design whose app-wide background is its page colour. */
export function themeWithDesign(design: JsonRecord, colors: Record<string, string> = WHITE): StoreTheme {
  return { theme: { colors }, design: { background: colors.background, ...design } }
}

/** A design with these sections on the home page. Their ids are b1, b2 and so on. */
export function home(...blocks: JsonRecord[]): StoreTheme {
  return { theme: { colors: WHITE }, screens: { home: { blocks: withIds(blocks) } } }
}

export const withIds = (blocks: JsonRecord[]) => blocks.map((block, at) => ({ id: `b${at + 1}`, ...block }))

/** A string has to match a whole line, a pattern a part of it. */
export const lines = (expected: readonly (string | RegExp)[]) =>
  expected.map((one) => (typeof one === 'string' ? one : expect.stringMatching(one)))
