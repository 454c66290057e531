import { expect, test } from 'vitest'
import type { DeviceInput } from '#shared/devices'
import { createInputQueue } from './input-queue'

test('batches letters typed while the device is busy, and sends them before a key such as Enter', async () => {
  const sent: unknown[] = []
  const resolvers: (() => void)[] = []
  const enqueue = createInputQueue((input: DeviceInput) => {
    sent.push('text' in input ? input.text : input.type)
    return new Promise((resolve) => resolvers.push(resolve))
  })
  const type = (text: string) => {
    for (const letter of text) enqueue({ type: 'text', text: letter })
  }
  type('hello')
  expect(sent).toEqual(['h'])
  resolvers[0]?.()
  await Promise.resolve()
  await Promise.resolve()
  type(' you')
  enqueue({ type: 'key', key: 'enter' })
  expect(sent).toEqual(['h', 'ello', ' you', 'key'])
})
