import { PLACEHOLDER_IMAGE_URL } from '../../operations/block-types'

export const PLACEHOLDER_IMAGE_HOST = new URL(PLACEHOLDER_IMAGE_URL).host

const PLACEHOLDER_TEXTS = [PLACEHOLDER_IMAGE_HOST, 'lorem ipsum', 'welcome to our store', 'your text here']

export function hasPlaceholderContent(data: unknown): boolean {
  const content = JSON.stringify(data ?? null).toLowerCase()
  return PLACEHOLDER_TEXTS.some((text) => content.includes(text))
}
