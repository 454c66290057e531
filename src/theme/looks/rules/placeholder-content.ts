import { PLACEHOLDER_URL } from '../../operations/block-types'

/** The host of the placeholder images in new sections. */
export const PLACEHOLDER_HOST = new URL(PLACEHOLDER_URL).host

const PLACEHOLDER_TEXTS = [PLACEHOLDER_HOST, 'lorem ipsum', 'welcome to our store', 'your text here']

/** Whether a section's data still has a placeholder image or text. */
export function hasPlaceholderContent(data: unknown): boolean {
  const content = JSON.stringify(data ?? null).toLowerCase()
  return PLACEHOLDER_TEXTS.some((text) => content.includes(text))
}
