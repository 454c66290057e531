import { PLACEHOLDER_URL } from '../../operations/block-types'

export const PLACEHOLDER_HOST = new URL(PLACEHOLDER_URL).host

const PLACEHOLDER_TEXTS = [PLACEHOLDER_HOST, 'lorem ipsum', 'welcome to our store', 'your text here']

export function hasPlaceholderContent(data: unknown): boolean {
  const content = JSON.stringify(data ?? null).toLowerCase()
  return PLACEHOLDER_TEXTS.some((text) => content.includes(text))
}
