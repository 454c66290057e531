import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build } from 'esbuild'
import type { JsonRecord } from '#shared/records'
import { REDESIGN_SCOPE_REQUIRED_ERROR } from '../../src/main/assistant/gates/redesign-gates'
import { EMPTY_MEMORY, type MemoryStore } from './conversation/memory'
import type { AgentScript, ToolResult } from './script'
import type { ConversationHandler, MerchantMessage } from './session'

/**
 * Builds the scripted agent for tests. `environment` makes the application start it instead of Claude Code. `received`
 * returns the agent's command line flags, then every message that it received.
 */
export async function buildScriptedAgent() {
  const folder = mkdtempSync(join(tmpdir(), 'scripted-agent-'))
  const program = join(folder, 'agent.mjs')
  const scriptFile = join(folder, 'script.json')
  const logFile = join(folder, 'received.jsonl')
  await build({
    entryPoints: [join(dirname(fileURLToPath(import.meta.url)), 'index.ts')],
    outfile: program,
    bundle: true,
    platform: 'node',
    format: 'esm',
    target: 'node20',
  })
  const agent = {
    environment: { TSL_CLAUDE: program, TSL_AGENT_SCRIPT: scriptFile, TSL_AGENT_LOG: logFile },
    /** Sets the script for the agent's next process. Without `turns`, the agent behaves as in the demo. */
    setScript(script: AgentScript) {
      writeFileSync(scriptFile, JSON.stringify(script))
      writeFileSync(logFile, '')
    },
    received(): JsonRecord[] {
      return readFileSync(logFile, 'utf8')
        .split('\n')
        .filter(Boolean)
        .map((line) => JSON.parse(line))
    },
    remove: () => rmSync(folder, { recursive: true, force: true }),
  }
  agent.setScript({})
  return agent
}

interface Tools {
  toolNames: readonly string[]
  call: (name: string, args?: JsonRecord) => Promise<{ text: string; isError: boolean }>
}

/** Runs one turn of the assistant with the application's tools. Returns the reply and the rejected tool calls. */
export async function runAssistantTurn(
  message: MerchantMessage,
  handler: ConversationHandler,
  { call, toolNames }: Tools,
) {
  const turn = handler.reply(message)
  const refused: string[] = []
  let reply = ''
  let result: ToolResult | undefined
  for (let next = await turn.next(); !next.done; next = await turn.next(result)) {
    const step = next.value
    result = undefined
    if ('say' in step) reply += [step.say].flat().join('')
    if (!('call' in step)) continue
    const missing = !toolNames.includes(`mcp__tessaly__${step.call}`)
    const { text, isError } = missing ? { text: '', isError: true } : await call(step.call, step.with)
    result = { text, failed: isError, missing }
    // Ignores tools that may fail in tests: there is no phone, and not every store has an app. Also ignores errors after
    // which the assistant asks how much of the app to redesign.
    const isExpected =
      /^(?:see_preview|get_publish_status)$/.test(step.call) || text.startsWith(REDESIGN_SCOPE_REQUIRED_ERROR)
    if (isError && !missing && !isExpected) refused.push(`${step.call}: ${text}`)
  }
  return { reply, refused }
}

/** A conversation memory that isn't saved to a file. */
export function createTestMemory(): MemoryStore {
  let savedMemory = EMPTY_MEMORY
  return {
    read: () => savedMemory,
    write: (memory) => {
      savedMemory = memory
    },
  }
}
