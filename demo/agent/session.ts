import { setTimeout as sleep } from 'node:timers/promises'
import { filterRecords, isRecord, type JsonRecord, recordOrEmpty, stringOrEmpty } from '#shared/records'
import { ALL_TABS, TAB_TITLES, type TabId } from '#shared/tabs'
import type { AgentStep, AgentTurn, ToolResult } from './script'
import type { SdkConnection } from './sdk-connection'

const TOOL_SERVER = 'tessaly'
/** Pause between two pieces of a streamed reply, so that it can be read as it arrives. */
const STREAM_PAUSE_MS = 15
/**
 * The agent receives only the first 2,000 characters of a longer tool result, unless the tool allows more. The real
 * agent can read the rest from a file, which this one can't.
 */
const MAX_RESULT_LENGTH = 50_000
const TRUNCATED_RESULT_LENGTH = 2_000

type TurnEnd = Extract<AgentStep, { end: string }>

/** A merchant's message, with the context that the application adds. */
export interface MerchantMessage {
  words: string
  /** The tab on which the message was written. Each tab offers its own tools. */
  tab: TabId
  /** The ids of the attached files, images first. */
  files: readonly string[]
  /** Whether a store is open in the window. Most tools need one. */
  hasStore: boolean
}

export interface ConversationHandler {
  reply(message: MerchantMessage): AgentTurn
  /** Continues a reply that the application's Stop hook considers incomplete. `reason` says why. */
  continueReply(reason: string): AgentTurn
}

/** The SDK's command line flags that this agent supports. */
interface Flags {
  sessionId: string
  echoesInput: boolean
  streamsText: boolean
  stopHook: () => string | undefined
}

/** Runs a turn for each message, until the application closes the input. */
export async function runSession(connection: SdkConnection, handler: ConversationHandler, flags: Flags): Promise<void> {
  const { sessionId } = flags
  const tools = createToolClient(connection)
  const send = (message: JsonRecord) =>
    connection.send({ uuid: crypto.randomUUID(), session_id: sessionId, ...message })

  // The SDK keeps the input open for the agent's requests until the agent reports that it is idle.
  const sendState = (state: 'running' | 'idle') => send({ type: 'system', subtype: 'session_state_changed', state })

  // Only the first message says whether a store is open. This never changes, as each store's chat has an agent of its
  // own.
  let hasStore: boolean | undefined
  for await (const message of connection.messages) {
    const parsed = parseMessage(message)
    hasStore ??= parsed.hasStore
    sendState('running')
    if (flags.echoesInput) send({ ...message, isReplay: true })
    send({ type: 'system', subtype: 'init', tools: [], mcp_servers: [], skills: [], plugins: [], slash_commands: [] })
    let replyText = ''
    let ending: TurnEnd = { end: 'success' }
    let turn: AgentTurn | null = handler.reply({ ...parsed, hasStore })
    while (turn) {
      ending = await playTurn(turn)
      turn = await runStopHook()
    }
    const failed = ending.end !== 'success' || ending.because !== undefined
    send({
      type: 'result',
      subtype: ending.end,
      is_error: failed,
      ...(ending.end === 'success'
        ? { result: ending.because ?? replyText }
        : { errors: [ending.because ?? ending.end] }),
      num_turns: 1,
      // A realistic number of tokens: the real agent would first read about the store and its design.
      usage: { input_tokens: 2_400, output_tokens: Math.ceil(replyText.length / 4) },
    })
    // The exit code is the result of the last turn, as with the real agent.
    process.exitCode = failed ? 1 : 0
    if (!connection.hasMore()) sendState('idle')

    async function playTurn(steps: AgentTurn): Promise<TurnEnd> {
      let result: ToolResult | undefined
      for (let next = await steps.next(); !next.done; next = await steps.next(result)) {
        const step = next.value
        if ('end' in step) return step
        result = await runStep(step)
      }
      return { end: 'success' }
    }

    async function runStep(step: Exclude<AgentStep, TurnEnd>): Promise<ToolResult | undefined> {
      if ('say' in step) await say([step.say].flat())
      else if ('call' in step) return call(step.call, step.with ?? {}, step.by)
      else if ('waitMs' in step) await pause(step.waitMs)
      else if ('send' in step) send(step.send)
      else exitWithError(step.crash)
    }

    /** Waits for the given time, or until the input is closed. */
    async function pause(ms: number) {
      await sleep(ms, undefined, { signal: connection.closed }).catch(() => {})
    }

    async function say(pieces: string[]) {
      for (const text of flags.streamsText ? pieces : []) {
        send({
          type: 'stream_event',
          parent_tool_use_id: null,
          event: { type: 'content_block_delta', index: 0, delta: { type: 'text_delta', text } },
        })
        await sleep(STREAM_PAUSE_MS)
      }
      replyText += pieces.join('')
      sendAssistant({ type: 'text', text: pieces.join('') }, null)
    }

    async function call(name: string, input: JsonRecord, subagent?: string): Promise<ToolResult> {
      const maxLength = (await tools.getMaxLengths()).get(name)
      if (maxLength === undefined) return { text: '', failed: true, missing: true }
      const id = `toolu_${crypto.randomUUID()}`
      const parentId = subagent ? `toolu_${subagent}` : null
      sendAssistant({ type: 'tool_use', id, name: `mcp__${TOOL_SERVER}__${name}`, input }, parentId)
      const { content: wholeContent, failed } = await tools.call(name, input)
      const content = wholeContent.map((part) =>
        stringOrEmpty(part.text).length > maxLength
          ? { ...part, text: stringOrEmpty(part.text).slice(0, TRUNCATED_RESULT_LENGTH) }
          : part,
      )
      const result = { type: 'tool_result', tool_use_id: id, content, is_error: failed }
      send({ type: 'user', parent_tool_use_id: parentId, message: { role: 'user', content: [result] } })
      return { text: content.map((item) => item.text ?? '').join(''), failed }
    }

    function sendAssistant(block: JsonRecord, parent_tool_use_id: string | null) {
      send({ type: 'assistant', parent_tool_use_id, message: { role: 'assistant', content: [block] } })
    }
  }

  async function runStopHook(): Promise<AgentTurn | null> {
    const callback_id = flags.stopHook()
    if (!callback_id) return null
    const input = { hook_event_name: 'Stop', session_id: sessionId, transcript_path: '', cwd: process.cwd() }
    const { decision, reason } = await connection.ask({ subtype: 'hook_callback', callback_id, input })
    return decision === 'block' ? handler.continueReply(String(reason)) : null
  }
}

/** Parses a message. Paragraphs in square brackets contain context from the application, not the merchant's words. */
function parseMessage({ message }: JsonRecord): MerchantMessage {
  const content = isRecord(message) ? message.content : ''
  const parts = Array.isArray(content)
    ? content.map((block) => stringOrEmpty(recordOrEmpty(block).text))
    : [stringOrEmpty(content)]
  const paragraphs = parts[0]?.split('\n\n') ?? []
  const title = /^\[You are in the (.+?) tab\./m.exec(parts[0] ?? '')?.[1]
  return {
    words: paragraphs.filter((part) => !/^\[.*\]$/s.test(part)).join('\n\n'),
    tab: ALL_TABS.find((tab) => TAB_TITLES[tab] === title) ?? 'simulator',
    hasStore: /^\[The store open in the app has id /m.test(parts[0] ?? ''),
    files: parts
      .slice(1)
      .toSorted(compareImagesFirst)
      .flatMap((part) => /^\[Attachment (\S+):/.exec(part)?.[1] ?? []),
  }
}

/** Returns a client for the application's MCP server, which is reached through the SDK connection. */
function createToolClient(connection: SdkConnection) {
  let id = 0
  const request = async (method: string, params: JsonRecord) => {
    id += 1
    const message = { jsonrpc: '2.0', id, method, params }
    const { mcp_response } = await connection.ask({ subtype: 'mcp_message', server_name: TOOL_SERVER, message })
    return isRecord(mcp_response) ? mcp_response : {}
  }
  /** Returns the maximum result length of each tool, keyed by tool name. */
  const loadMaxLengths = async () => {
    await request('initialize', {
      protocolVersion: '2025-06-18',
      capabilities: {},
      clientInfo: { name: 'demo-agent', version: '1' },
    })
    const { result } = await request('tools/list', {})
    const getMaxLength = ({ _meta }: JsonRecord) =>
      recordOrEmpty(_meta)['anthropic/maxResultSizeChars'] ?? MAX_RESULT_LENGTH
    return new Map(
      filterRecords(recordOrEmpty(result).tools).map((tool) => [String(tool.name), Number(getMaxLength(tool))]),
    )
  }
  let maxLengths: ReturnType<typeof loadMaxLengths> | undefined
  return {
    getMaxLengths() {
      maxLengths ??= loadMaxLengths()
      return maxLengths
    },
    async call(name: string, input: JsonRecord): Promise<{ content: JsonRecord[]; failed: boolean }> {
      const { result, error } = await request('tools/call', { name, arguments: input })
      if (isRecord(result)) {
        return { content: Array.isArray(result.content) ? result.content : [], failed: result.isError === true }
      }
      return { content: [{ type: 'text', text: isRecord(error) ? String(error.message) : 'No answer' }], failed: true }
    },
  }
}

function exitWithError(message: string): never {
  process.stderr.write(`${message}\n`)
  process.exit(1)
}

/** Sorts images first: a request for a banner is about the image, whatever else is attached. */
const compareImagesFirst = (a: string, b: string) => Number(isImage(b)) - Number(isImage(a))
const isImage = (label: string) => /^\[Attachment \S+: "[^"]*", image\b/.test(label)
