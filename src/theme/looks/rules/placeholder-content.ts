import { PLACEHOLDER_PICTURES } from '../../operations/block-types'

/** The host of the pictures that new sections come with. */
export const PLACEHOLDER_HOST = new URL(PLACEHOLDER_PICTURES).host

const PLACEHOLDER_TEXTS = [PLACEHOLDER_HOST, 'lorem ipsum', 'welcome to our store', 'your text here']

/** True for a section's data in which a picture or text still stands that nobody has replaced. */
export function hasPlaceholderContent(data: unknown): boolean {
  const content = JSON.stringify(data ?? null).toLowerCase()
  return PLACEHOLDER_TEXTS.some((text) => content.includes(text))
}
