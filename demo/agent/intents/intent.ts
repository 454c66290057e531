import type { JsonRecord } from '#shared/records'
import type { TabId } from '#shared/tabs'
import type { ToolName } from '../../../src/main/assistant/tool-list/tool-list'
import type { AgentStep, ToolResult } from '../script'

/** A request that the demo's assistant understands, and how it is carried out. */
export type Intent = IntentMatching & (SingleCallIntent | ReplyIntent | { fulfil(context: IntentContext): Fulfilment })

/** How an intent is recognised in a message. */
export interface IntentMatching {
  /** Example sentences. A test runs each of them, and similar messages get one as an option. */
  examples: readonly [string, ...string[]]
  /**
   * Phrases that a sentence must contain, in any order, such as `glass|frosted`, or patterns whose groups capture
   * values. All other words must be common ones, as in "please make the … of my app", so that an intent never ignores a
   * part of the request.
   */
  requiredPatterns: readonly (string | RegExp)[]
  /** Other words that the sentence may contain without a change of meaning. */
  beside?: string
  /** Skipped if the message also contains another intent. */
  isSmallTalk?: true
  /** Carried out before the other intents in a message, as it changes so much. */
  goesFirst?: true
}

/** An intent that needs only one tool call, as most do. */
interface SingleCallIntent {
  call: ToolName
  with: ValueFromCaptures<JsonRecord>
  /** The reply, which describes what is different for shoppers. */
  reply: ValueFromCaptures<string>
  /** A short name of the change for the design history. */
  updated: ValueFromCaptures<string>
  /** Options for the next request. "Undo it" is always added. */
  next?: readonly string[]
}

/** An intent that only gets an answer or a question in reply. */
interface ReplyIntent {
  answer: ValueFromCaptures<Reply>
}

/** A value, or a function that returns it for the captured groups. */
export type ValueFromCaptures<Value> = Value | ((...captures: string[]) => Value)

export const resolveCaptures = <Value>(value: ValueFromCaptures<Value>, captures: readonly string[]) =>
  value instanceof Function ? value(...captures) : value

/** The steps that carry out an intent, with any number of tool calls. Returns the reply. */
export type Fulfilment = AsyncGenerator<AgentStep, Reply, ToolResult | undefined>

/** A tool call as a tuple, for use in tables. */
export type ToolCallTuple = readonly [tool: ToolName, args: JsonRecord]

export interface IntentContext {
  words: string
  /** The message as the merchant wrote it, while `words` is in English. */
  ownWords: string
  /** The previous request or question, in the assistant's wording. */
  before: string
  /** The groups that the intent's patterns captured, in order; an empty string for a group without a match. */
  captures: readonly string[]
  /** The ids of the files attached to this message or the previous one, images first. */
  files: readonly string[]
  /** The tab on which the message was written. Each tab offers its own tools. */
  tab: TabId
  /** The settings that tools have made in this conversation, keyed by tool name. */
  done: JsonRecord
  /** The changes that were reported earlier in this conversation, with their times. */
  changes: readonly { what: string; at: number; section: string; words: string }[]
  /** Whether this conversation has already applied an option that takes one tool call, such as "Glass tab bar". */
  isDone(option: string): boolean
  /** Calls a tool and returns its result. If the tool reports an error, the intent ends with a reply about it. */
  callTool(tool: ToolName, args?: JsonRecord): AsyncGenerator<AgentStep, JsonRecord, ToolResult | undefined>
  /** Opens a page on the phone. Returns false if that fails. */
  show(page: string): AsyncGenerator<AgentStep, boolean, ToolResult | undefined>
}

export interface Reply {
  text: string
  misses?: MissReason
  /** A short name of what was changed. Not set if the reply only answers or asks something. */
  updated?: string
  /** The text that was written into the app. The next message may correct it. */
  writtenText?: string
  /** The text of the reply if the design already was as requested. */
  unchanged?: string
  /** The design already was as requested. The reply is dropped if another request in the message changes something. */
  isAlreadyDone?: true
  /** A short name of what was undone. */
  undone?: string
  options?: readonly string[]
  /** Requests a file. The value describes the file, its recommended size and its format, separated by "|". */
  attach?: string
  /** The request that is carried out if the merchant sends the requested file without any words. */
  sent?: string
  /** The request that the merchant accepts with "yes". It is also the first option. */
  yes?: string
  /** Another request with the same meaning, which is carried out instead. */
  redirectsTo?: string
  /** An incomplete request, which the next message completes. “…” marks the missing words. */
  completes?: string
}

/**
 * Why a reply doesn't do what the merchant wanted: nothing matches the message (`wish`), several requests may be meant
 * (`choice`), or the reply asks whether a single guess is right (`guess`).
 */
type MissReason = 'wish' | 'choice' | 'guess'

/** Thrown if an intent can't be carried out, with a reply that explains why. */
export class UnfulfilledError extends Error {
  constructor(readonly reply: Reply) {
    super(reply.text)
  }
}
