import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { dirname } from 'node:path'
import { createSdkMcpServer, type Options, query, type SDKMessage, tool } from '@anthropic-ai/claude-agent-sdk'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { z } from 'zod'
import { loadTrainedModels } from './learning/trained-models'
import { buildScriptedAgent } from './testing'

const { PATH, TSL_DEMO_TAUGHT } = process.env
let agent: Awaited<ReturnType<typeof buildScriptedAgent>>
beforeAll(async () => {
  // The test program has no access to the training phrases, so this process trains the models.
  loadTrainedModels()
  agent = await buildScriptedAgent()
})
afterAll(() => agent.remove())

/** Sends a message to the agent as the application does: through the SDK, with a tool server in this process. */
async function runAgent(prompts: string[], options: Options = {}) {
  const calls: unknown[] = []
  const setTabBar = tool('set_tab_bar', 'Tab bar', { patch: z.record(z.string(), z.string()) }, async (args) => {
    calls.push(args)
    return { content: [{ type: 'text', text: '{"ok":true,"summary":"Glass"}' }] }
  })
  async function* prompt() {
    for (const content of prompts) {
      yield { type: 'user' as const, parent_tool_use_id: null, message: { role: 'user' as const, content } }
    }
  }
  const messages: SDKMessage[] = []
  const run = query({
    prompt: prompt(),
    options: {
      pathToClaudeCodeExecutable: agent.environment.TSL_CLAUDE,
      // The agent saves its memory in its working folder.
      cwd: dirname(agent.environment.TSL_CLAUDE),
      // Without the trained models, the agent would train for seconds, and on a busy computer for minutes.
      env: { PATH, TSL_DEMO_TAUGHT, ...agent.environment },
      mcpServers: { tessaly: createSdkMcpServer({ name: 'tessaly', tools: [setTabBar] }) },
      includePartialMessages: true,
      ...options,
    },
  })
  for await (const message of run) messages.push(message)
  const text = messages.flatMap((message) =>
    message.type === 'stream_event' && message.event.type === 'content_block_delta' && 'text' in message.event.delta
      ? [message.event.delta.text]
      : [],
  )
  return { messages, calls, text: text.join('') }
}

test('the agent calls the design tool for a request, and ends its reply with “Updated” and “Options” lines', async () => {
  agent.setScript({})
  const { messages, calls, text } = await runAgent(['[The store open in the app has id 7.]\n\nGlass tab bar'])
  expect(calls).toEqual([{ patch: { style: 'glass' } }])
  expect(text).toMatch(/frosted glass now.*\n\nUpdated: Glass tab bar\n\nOptions: /)
  const types = messages.map((message) => message.type)
  expect(types.filter((type) => type !== 'stream_event' && type !== 'system')).toEqual([
    'assistant',
    'user',
    'assistant',
    'result',
  ])
})

test('a message that causes heavy regex backtracking doesn’t block the agent', async () => {
  agent.setScript({})
  const request = 'headlines centered and more air between the products'
  expect((await runAgent([`[The store open in the app has id 7.]\n\n${request}`])).text).not.toBe('')
})

test('the agent follows a script turn by turn, and continues a turn if a Stop hook blocks its end', async () => {
  agent.setScript({
    turns: [
      [{ say: ['One', ' two'] }, { call: 'unknown_tool' }],
      [{ say: ' three' }],
      [
        { send: { type: 'auth_status', isAuthenticating: false, output: [], error: 'gone' } },
        { end: 'error_max_turns' },
      ],
    ],
  })
  let stopCount = 0
  const blockFirstStop = async () => (++stopCount === 1 ? { decision: 'block' as const, reason: 'Look again' } : {})
  const { messages, text } = await runAgent(['first', 'second', 'third'], {
    hooks: { Stop: [{ hooks: [blockFirstStop] }] },
    resume: '6f0d7c1e-58a4-4a0f-9f62-0d5b6f0a1c11',
    extraArgs: { 'replay-user-messages': null },
  })
  expect(text).toBe('One two three')
  expect(messages.filter((message) => message.type === 'result').map(({ subtype }) => subtype)).toEqual([
    'success',
    'error_max_turns',
    'success',
  ])
  expect(messages.filter((message) => 'isReplay' in message && message.isReplay)).toHaveLength(3)
  expect(new Set(messages.map((message) => message.session_id))).toEqual(
    new Set(['6f0d7c1e-58a4-4a0f-9f62-0d5b6f0a1c11']),
  )
  expect(agent.received()[0]?.flags).toContain('--include-partial-messages')
})

test('the agent truncates a long tool result, unless the tool allows a larger one', async () => {
  agent.setScript({ turns: [[{ call: 'short' }, { call: 'whole' }]] })
  const content = [{ type: 'text' as const, text: 'x'.repeat(60_000) }]
  const short = tool('short', 'Says much', {}, async () => ({ content }))
  const whole = { ...short, name: 'whole', _meta: { 'anthropic/maxResultSizeChars': 100_000 } }
  const { messages } = await runAgent(['hello'], {
    mcpServers: { tessaly: createSdkMcpServer({ name: 'tessaly', tools: [short, whole] }) },
  })
  const resultLengths = messages.flatMap((message) => (message.type === 'user' ? [JSON.stringify(message).length] : []))
  expect(resultLengths.map((length) => Math.floor(length / 1_000))).toEqual([2, 60])
})

test('a waiting agent exits when the application closes its stdin', async () => {
  agent.setScript({ turns: [[{ waitMs: 600_000 }]] })
  const { TSL_CLAUDE, ...environment } = agent.environment
  const program = spawn(process.execPath, [TSL_CLAUDE], { env: environment, stdio: ['pipe', 'pipe', 'inherit'] })
  program.stdin.write(`${JSON.stringify({ type: 'user', message: { role: 'user', content: 'hello' } })}\n`)
  await once(program.stdout, 'data')
  program.stdin.end()
  expect(await once(program, 'exit')).toEqual([0, null])
})

test('when the agent crashes, the application receives its error message', async () => {
  agent.setScript({ turns: [[{ say: 'Well' }, { crash: 'out of memory' }]] })
  await expect(runAgent(['hello'])).rejects.toThrow(/out of memory/)
})
