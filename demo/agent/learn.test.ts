import { afterAll, expect, test, vi } from 'vitest'
import type { TabId } from '#shared/tabs'
import { redesignGates } from '../../src/main/assistant/gates/redesign-gates'
import { routeFor } from '../../src/renderer/src/chat/talk/message-route'
import { LEARN } from '../../src/renderer/src/pages/learn/learn-content'
import { createStarterDesigns } from '../service/shops/designs/starter-designs'
import { STARTER_STORES, type Store } from '../service/stores'
import { startSignedInService } from '../service/testing'
import { createDemoAssistant } from './demo-assistant'
import { createTestMemory, runAssistantTurn } from './testing'

// The Learn page reads URLs from `window` when it is imported.
vi.hoisted(() => vi.stubGlobal('window', {}))
vi.unstubAllGlobals()
// Skips the pause that the application makes before each save.
vi.mock('node:timers/promises', () => ({ setTimeout: async () => {}, setImmediate: async () => {} }))

const service = await startSignedInService()
const { connectAgent } = await import('../../src/main/assistant/tools/test-agent')
const { loadTheme } = await import('../../src/main/assistant/design/saved-theme')
const { tessly } = await import('../../src/main/service/client')
afterAll(() => service.end())

const { assistant, appWide, sections, plugins } = LEARN
const REQUESTS = [
  ...[...assistant.groups, ...appWide, ...sections].flatMap(({ prompts }) => prompts),
  ...plugins.flatMap(({ prompt }) => prompt ?? []),
]

/** Matches examples that request information, not a change of the design. */
const INFORMATION_REQUEST_PATTERN = /\?$|^(?:Give me|Check|Test|Undo) /

/** Tools that need a phone. There is none here, and they have tests of their own. */
const isForPhone = (tool: string) => /^(?:see_preview|preview_)/.test(tool)

/** Returns the reply if a request was not carried out; null if it was, or if the assistant asked a question. */
async function findProblem(words: string, store: Store): Promise<string | null> {
  await tessly.put(`/stores/${store.id}/theme`, {
    theme: createStarterDesigns(store, service.url, Date.now()).at(-1),
  })
  const tab = getTab(words)
  const agent = await connectAgent({ activeStoreId: store.id, tab, gateKey: store.id })
  // There has to be a change to undo.
  if (words.startsWith('Undo')) await agent.call('set_tab_bar', { patch: { style: 'floating' } })
  const before = await loadTheme(store.id)
  const call: typeof agent.call = async (tool, args) =>
    isForPhone(tool) ? { text: '{}', value: {}, isError: false } : agent.call(tool, args)
  redesignGates.forget(store.id)
  redesignGates.onUserMessage(store.id, words)
  const message = { words, tab, files: [], hasStore: true }
  const { reply, refused } = await runAssistantTurn(message, createDemoAssistant(createTestMemory()), {
    ...agent,
    call,
  })
  redesignGates.endTurn(store.id)

  expect([words, ...refused]).toEqual([words])
  const isChanged = JSON.stringify(await loadTheme(store.id)) !== JSON.stringify(before)
  const isAnswer =
    !/^I (?:did not quite get|have no answer to just that|am not sure)/.test(reply) &&
    (INFORMATION_REQUEST_PATTERN.test(words) || /\?|\nAttach: /.test(reply))
  return (reply.includes('\nUpdated: ') ? isChanged : isAnswer) ? null : reply
}

const getTab = (words: string): TabId => routeFor(words)?.tab ?? 'simulator'

test('the assistant fulfils every request on the Learn page, or asks for missing details', async () => {
  expect(REQUESTS).toHaveLength(115)
  const [shop, other] = STARTER_STORES as [Store, Store]
  const problems: Record<string, string> = {}
  for (const words of REQUESTS) {
    // What one store's design already has may be new for the other store.
    const problem = (await findProblem(words, shop)) && (await findProblem(words, other))
    if (problem) problems[words] = problem
  }
  expect(problems).toEqual({})
}, 300_000)

test('the example prompts on the Learn page open the Design tab, except those about publishing', () => {
  const onOtherTabs = REQUESTS.filter((words) => getTab(words) !== 'simulator').map((words) => [words, getTab(words)])
  expect(onOtherTabs).toEqual([
    ['Send my design changes to my customers', 'updates'],
    ['Build my app and submit it to the app stores', 'deploy'],
  ])
})
