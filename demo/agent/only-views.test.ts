import { expect, test } from 'vitest'
import { createDemoAssistant } from './demo-assistant'
import { createTestMemory, runAssistantTurn } from './testing'

/** Only the list of stores is needed: a viewer can't do anything else here. */
const tools = {
  toolNames: ['mcp__tessaly__list_my_stores'],
  call: async () => ({
    text: JSON.stringify({ openStoreId: 'a', stores: [{ id: 'a', role: 'VIEWER' }] }),
    isError: false,
  }),
}

test.each([
  ['Redesign my app', /^You can only view this store/],
  ['Send a push to everyone: sale today', /^You can only view this store/],
  ['Change the logo', /^You can only view this store/],
  ['How do I send a push?', /^You write a short message.*Options: Open Push Notification$/s],
  ['Thanks', /^With pleasure.*Options: How is my app designed right now\?/s],
])('rejects changes by someone who can only view the store, but answers questions: “%s”', async (words, expected) => {
  const message = { words, tab: 'simulator', files: [], hasStore: true } as const
  expect((await runAssistantTurn(message, createDemoAssistant(createTestMemory()), tools)).reply).toMatch(expected)
})
