import { expect, test } from 'vitest'
import { blockOptions } from './allowed-options'

test('describes the allowed values of each block setting for the assistant', () => {
  const options = Object.fromEntries((blockOptions('BannerCarousel') ?? []).map((option) => [option.setting, option]))
  expect(options.radius).toEqual({ setting: 'radius', label: 'Corner radius', kind: 'number', range: '0–40 px' })
  expect(options.interval?.values).toEqual(['1000 (Fast (1s))', '3000 (Medium (3s))', '5000 (Slow (5s))'])
  expect(options.images?.note).toBe('a list of Banner (up to 10); each item has: images[].src')
  expect(blockOptions('CategoryCarousel')?.find((option) => option.setting === 'categoryIds')?.note).toBe(
    'list of categories ids from get_catalog, up to 1',
  )
  expect(blockOptions('LayoutBlock')).toBeNull()
})
