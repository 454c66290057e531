import { expect, test } from 'vitest'
import { snapshotPreviewUrl } from './preview-url'

test.each([
  ['https://app.example/', 'https://app.example/?snapshot=b'],
  ['https://app.example/?store_id=1&livePollMs=2000', 'https://app.example/?store_id=1&livePollMs=2000&snapshot=b'],
  ['https://app.example/?snapshot=a&store_id=1&snapshot=c', 'https://app.example/?store_id=1&snapshot=b'],
  ['https://app.example/?snapshot=a', 'https://app.example/?snapshot=b'],
])('sets exactly one snapshot parameter in the preview URL %s', (url, expected) => {
  expect(snapshotPreviewUrl(url, 'b')).toBe(expected)
})
