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

async function replyTo(words: string): Promise<string> {
  const message = { words, tab: 'simulator', files: [], hasStore: true } as const
  return (await runAssistantTurn(message, createDemoAssistant(createTestMemory()), tools)).reply
}

test.each(['Redesign my app', 'Send a push to everyone: sale today', 'Change the logo'])(
  'rejects “%s” from a user with view-only access',
  async (words) => {
    expect(await replyTo(words)).toMatch(/^You can only view this store/)
  },
)

test.each([
  ['How do I send a push?', /^You write a short message.*Options: Open Push Notification$/s],
  ['Thanks', /^With pleasure.*Options: How is my app designed right now\?/s],
])('replies to a view-only user’s message that requests no change, such as “%s”', async (words, expected) => {
  expect(await replyTo(words)).toMatch(expected)
})
