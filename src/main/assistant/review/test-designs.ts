import { expect } from 'vitest'
import type { JsonRecord } from '#shared/records'
import type { StoreTheme } from '#shared/theme'
import { reviewDesign } from './review-design'

export const LIGHT_COLORS = { background: '#ffffff', text: '#111111', muted: '#666666' }
export const DARK_COLORS = { background: '#0b0b0f', text: '#f5f5f5', muted: '#aaaaaa' }

/** Reviews a design, and returns each finding as a line such as "error home/b1: The panel is too dark". */
export function getReviewLines(theme: StoreTheme, options?: Parameters<typeof reviewDesign>[1]): string[] {
  return reviewDesign(theme, options).map(
    ({ severity, page, blockId, problem }) => `${severity} ${blockId ? `${page}/${blockId}` : page}: ${problem}`,
  )
}

/** Returns a theme with these colours and this design. The app-wide background defaults to the background colour. */
export function createThemeWithDesign(design: JsonRecord, colors: Record<string, string> = LIGHT_COLORS): StoreTheme {
  return { theme: { colors }, design: { background: colors.background, ...design } }
}

/** Returns a design with these sections on the home page, whose ids are "b1", "b2" and so on. */
export function createThemeWithSections(...blocks: JsonRecord[]): StoreTheme {
  return { theme: { colors: LIGHT_COLORS }, screens: { home: { blocks: addBlockIds(blocks) } } }
}

export const addBlockIds = (blocks: JsonRecord[]) => blocks.map((block, index) => ({ id: `b${index + 1}`, ...block }))

/** Returns matchers for `getReviewLines`. A string has to match a whole line, a regular expression only part of it. */
export const toLineMatchers = (expected: readonly (string | RegExp)[]) =>
  expected.map((line) => (typeof line === 'string' ? line : expect.stringMatching(line)))
